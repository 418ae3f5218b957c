import { Component, input, model } from '@angular/core';
import { DataBuriedPointDirective } from '../directives/data-buried-point.directive';
import { IconComponent } from '../icons/icon.component';

/**
 * A store that opens: `<app-store-fold #fold [above]="…" [name]="…">@if (fold.open()) { its rows }</app-store-fold>`.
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
        <small>{{ above() }}</small>
        <b>{{ name() }}</b>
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
  /** Stands small over the name. */
  readonly above = input<string | null>('');
  readonly name = input<string | null>('');
  readonly open = model(false);
  readonly reported = input('');
}
