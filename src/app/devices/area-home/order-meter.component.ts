import { Component, inject, input, output } from '@angular/core';
import { DataBuriedPointDirective } from '@ui/directives/data-buried-point.directive';
import { IconComponent } from '@ui/icons/icon.component';
import { MenuService } from '@ui/menu/menu.service';
import type { AreaHome } from './area-home';
import { MeterTitleComponent } from './meter-title.component';

/** The order counters of an area's home. The last one stands out: mostly it counts complaints, and leads to them. */
@Component({
  selector: 'app-order-meter',
  imports: [DataBuriedPointDirective, IconComponent, MeterTitleComponent],
  host: { class: 'card' },
  template: `
    @if (home().drawsRest()) {
      <app-meter-title
        title="订单"
        [home]="home()"
        [shown]="home().orderCounts"
        [link]="allText()"
        [route]="orders()"
        [reported]="home().reported(allReported() || allText())"
      />
      <div class="figures" style="--columns: 4">
        @for (counter of home().orders(); track $index) {
          @if ($last && complaints()) {
            <button
              type="button"
              [appDataBuriedPoint]="home().reported(counter.text)"
              (click)="openComplaints()"
            >
              <b class="alarm">{{ counter.value }}</b>
              <span>{{ counter.text }}<app-icon class="icon is-minor" name="chevronForward" /></span>
            </button>
          } @else {
            <p [appDataBuriedPoint]="home().reported(counter.text)">
              <b [class.alarm]="$last">{{ counter.value }}</b>
              <span>{{ counter.text }}</span>
            </p>
          }
        }
      </div>
    }
  `,
  styles: `
    /* Its place is kept until it is drawn. */
    :host {
      min-block-size: calc(2.5 * var(--touch));
    }
    button {
      display: grid;
      align-content: start;
      min-block-size: var(--touch);
      white-space: nowrap;
    }
    .figures .alarm {
      color: var(--danger);
    }
    .icon {
      vertical-align: -0.15em;
    }
  `,
})
export class OrderMeterComponent {
  private readonly menu = inject(MenuService);

  readonly home = input.required<AreaHome>();
  /** The route of the order list. */
  readonly orders = input.required<string>();
  /** The category under which the complaints about these devices are kept; none when there are no such. */
  readonly complaints = input<number>();
  /** The operator may see the orders, and a tap opens them. */
  readonly complaintsOpened = output<void>();
  readonly allText = input('全部订单');
  /** What names a tap on that link among the home's, where its own words don't. */
  readonly allReported = input('');

  protected openComplaints() {
    const queryParams = { category: this.complaints() };
    const entry = { name: '问题反馈', iconfont: '', route: ['complain-list'], permission: 'feedback' };
    if (this.menu.open({ ...entry, queryParams })) this.complaintsOpened.emit();
  }
}
