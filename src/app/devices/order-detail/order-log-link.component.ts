/*
 * Draws a button that reports its tap and emits `open`; it knows neither the order nor a route, so
 * whoever listens does the navigating.
 */
import { Component, input, output } from '@angular/core';
import { DataBuriedPointDirective } from '@ui/directives/data-buried-point.directive';
import { IconComponent } from '@ui/icons/icon.component';
import type { TapName } from '../tap-names';

/** Leads from an order to the log of what was done for it. */
@Component({
  selector: 'app-order-log-link',
  imports: [DataBuriedPointDirective, IconComponent],
  template: `
    <button
      type="button"
      class="link is-wide"
      [appDataBuriedPoint]="reported()('订单执行过程')"
      (click)="open.emit()"
    >
      订单执行过程<app-icon class="icon is-minor" name="chevronForward" />
    </button>
  `,
  styles: ':host { display: contents; }',
})
export class OrderLogLinkComponent {
  readonly reported = input.required<TapName>();
  /**
   * Carries no value, so the listener must know itself which order is meant.
   */
  readonly open = output<void>();
}
