import { Component, input, signal } from '@angular/core';

/** A section of a long detail, open until the operator folds it. What is put inside with `head` stands beside the title. */
@Component({
  selector: 'app-fold-card',
  host: { class: 'card' },
  template: `
    <header class="section-title">
      <h2>{{ title() }}</h2>
      <ng-content select="[head]" />
      <button type="button" class="link end" [attr.aria-expanded]="open()" (click)="open.set(!open())">
        {{ open() ? '收起' : '展开' }}
      </button>
    </header>
    @if (open()) {
      <ng-content />
    }
  `,
  styles: `
    :host {
      display: block;
    }
    .section-title > .link.end {
      margin-inline-end: 0;
    }
  `,
})
export class FoldCardComponent {
  readonly title = input.required<string>();
  protected readonly open = signal(true);
}
