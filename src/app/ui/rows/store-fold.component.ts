import { Component, input, model } from '@angular/core';
import { DataBuriedPointDirective } from '../directives/data-buried-point.directive';
import { IconComponent } from '../icons/icon.component';

/**
 * A store that opens: `<app-store-fold #fold [subject]="…" [store]="…">@if (fold.open()) { its rows }</app-store-fold>`.
 * What is put inside with `end` stands at the end of its header.
 */
@Component({
  selector: 'app-store-fold',
  imports: [DataBuriedPointDirective, IconComponent],
  host: { class: 'store', '[class.is-open]': 'open()' },
  template: `
    <button
      type="button"
      [attr.aria-expanded]="open()"
      [appDataBuriedPoint]="reported()"
      (click)="open.set(!open())"
    >
      <app-icon class="icon" name="caretForward" />
      <span>
        <small>{{ subject() }}</small>
        <b>{{ store() }}</b>
      </span>
      <span class="end"><ng-content select="[end]" /></span>
    </button>
    <ng-content />
  `,
  styles: `
    :host {
      display: block;
    }
  `,
})
export class StoreFoldComponent {
  /** What stands small over the name: its service subject. */
  readonly subject = input<string | null>('');
  readonly store = input<string | null>('');
  readonly open = model(false);
  readonly reported = input('');
}
