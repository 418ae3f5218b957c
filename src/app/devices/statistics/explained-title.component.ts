/*
 * Draws a section's heading and, when `tips` holds entries, a button and the sheet that lists
 * them. A tap sets `open`, which the sheet shares through a two-way binding, and content from the
 * page follows last.
 */
import { Component, input, signal } from '@angular/core';
import { DataBuriedPointDirective } from '@ui/directives/data-buried-point.directive';
import { IconComponent } from '@ui/icons/icon.component';
import { TipSheetComponent } from '@ui/popups/tip-sheet.component';
import type { Tip } from '@ui/tables/tip-list.component';

/** The title of a section. With tips a question mark stands beside it and explains the section's figures. */
@Component({
  selector: 'app-explained-title',
  imports: [DataBuriedPointDirective, IconComponent, TipSheetComponent],
  host: { class: 'section-title' },
  template: `
    <h2>{{ text() }}</h2>
    @if (tips().length) {
      <button
        type="button"
        [attr.aria-label]="text() + '说明'"
        [appDataBuriedPoint]="reported()"
        (click)="open.set(true)"
      >
        <app-icon class="icon" name="helpCircleOutline" />
      </button>
      <app-tip-sheet [label]="text()" [tips]="tips()" [(open)]="open" />
    }
    <ng-content />
  `,
})
export class ExplainedTitleComponent {
  readonly text = input.required<string>();
  /**
   * Left empty, it removes both button and sheet, so `reported` then has no effect.
   */
  readonly tips = input<Tip[]>([]);
  readonly reported = input('');

  /**
   * Starts closed; the button only ever sets it to true.
   */
  protected readonly open = signal(false);
}
