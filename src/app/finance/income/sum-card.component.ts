import { Component, input } from '@angular/core';
import type { Fen } from '@api/values';
import { YuanPipe } from '@ui/pipes/yuan.pipe';

/** The one sum that a page is about, over its caption. What is put inside stands beside the caption. */
@Component({
  selector: 'app-sum-card',
  imports: [YuanPipe],
  host: { class: 'card' },
  template: `
    <b class="money">{{ amount() === undefined ? '--' : (amount() | yuan) }}</b>
    <p class="line">{{ caption() }}<ng-content /></p>
    <ng-content select="[under]" />
  `,
  styles: `
    :host {
      padding-block: var(--s16) var(--s8);
    }
    .money {
      font-size: var(--hero);
      line-height: 1.2;
    }
    .line {
      min-block-size: var(--s24);
      color: var(--ink-2);
    }
  `,
})
export class SumCardComponent {
  /** Nothing as long as it is not known. */
  readonly amount = input<Fen | null>();
  readonly caption = input.required<string>();
}
