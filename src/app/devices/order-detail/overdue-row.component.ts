import { Component, input, signal } from '@angular/core';
import { DataBuriedPointDirective } from '@ui/directives/data-buried-point.directive';
import { IconComponent } from '@ui/icons/icon.component';
import { TimeoutTipComponent } from '../order-list/timeout-tip.component';

/** Warns that an order is in serious timeout, and explains it at a tap. It stands first in its card. */
@Component({
  selector: 'app-overdue-row',
  imports: [DataBuriedPointDirective, IconComponent, TimeoutTipComponent],
  host: { class: 'rows' },
  template: `
    <button
      type="button"
      class="row is-danger"
      [appDataBuriedPoint]="reported()"
      (click)="explaining.set(true)"
    >
      <span>订单预警</span>
      <b>严重超时未结束</b>
      <app-icon class="icon" name="helpCircleOutline" />
    </button>
    <app-timeout-tip [(open)]="explaining" />
  `,
})
export class OverdueRowComponent {
  readonly reported = input.required<string>();
  protected readonly explaining = signal(false);
}
