/*
 * Shows how many days a promotion holds and, after a click on the row, lists them with their
 * weekdays in a popup. With no days the link text is empty and opens is false, so there is nothing
 * to follow.
 */
import { Component, input, signal } from '@angular/core';
import { PopupCustomComponent } from '@ui/popups/popup-custom.component';
import { InfoRowComponent } from '@ui/rows/info-row.component';
import type { PromotionDay } from './promotion-days';

/** On how many days a promotion holds, and which these are. */
@Component({
  selector: 'app-promotion-days',
  imports: [InfoRowComponent, PopupCustomComponent],
  host: { class: 'rows' },
  template: `
    <app-info-row
      [label]="'促销日共' + days().length + '天'"
      [link]="days().length ? '点击查看' : ''"
      [opens]="!!days().length"
      (linkClick)="open.set(true)"
    />
    <app-popup-custom
      [isShowPopup]="open()"
      [tipText]="'促销日期（共' + days().length + '天）'"
      (closePopupClick)="open.set(false)"
    >
      @if (open()) {
        @for (day of days(); track day.date) {
          <app-info-row class="day" [label]="day.date" [value]="day.week" />
        }
      }
    </app-popup-custom>
  `,
  styles: `
    .day {
      content-visibility: auto;
      contain-intrinsic-block-size: auto var(--touch);
    }
  `,
})
export class PromotionDaysComponent {
  readonly days = input.required<PromotionDay[]>();

  protected readonly open = signal(false);
}
