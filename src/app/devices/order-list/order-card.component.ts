import { Component, input, output } from '@angular/core';
import type { ListedOrder } from '@api/device-kind.records';
import { DataBuriedPointDirective } from '@ui/directives/data-buried-point.directive';
import { IconComponent } from '@ui/icons/icon.component';
import { TimeFormatPipe } from '@ui/pipes/time.pipes';
import { YuanPipe } from '@ui/pipes/yuan.pipe';

/**
 * An order among others. Inside stands its state. An element marked `place`, `amount` or `customer` takes the place of
 * the store, the price or the mobile number.
 */
@Component({
  selector: 'app-order-card',
  imports: [DataBuriedPointDirective, IconComponent, TimeFormatPipe, YuanPipe],
  host: { class: 'card' },
  template: `
    <div class="entry" [appDataBuriedPoint]="reported()" (click)="opened.emit()">
      <p>
        <ng-content select="[place]">{{ order().storeName }}({{ order().serviceSubjectName }})</ng-content>
      </p>
      <p [class.is-late]="order().expired">
        <b>{{ device() }}</b>
        @if (order().expired) {
          <button type="button" class="link alarm" (click)="$event.stopPropagation(); explain.emit()">
            {{ late() }}<app-icon class="icon is-minor" name="helpCircleOutline" />
          </button>
        }
        <span class="end">
          <ng-content select="[amount]"
            ><b class="money">{{ order().payPrice | yuan }}</b
            >元</ng-content
          >
        </span>
      </p>
      <p>
        <ng-content select="[customer]">{{ order().userMobile }}</ng-content>
        <span class="end"><ng-content /></span>
      </p>
      <p>
        {{ order().createAt | timeFormat }}
        <button type="button" class="link end">详情</button>
      </p>
    </div>
  `,
  styles: `
    :host {
      display: block;
    }
    .entry {
      padding-block: var(--s8);
      border: 0;
    }
    b {
      font-size: var(--title);
    }
    /* In large letters the amount stands below the warning. */
    .is-late {
      flex-wrap: wrap;
    }
  `,
})
export class OrderCardComponent {
  readonly order = input.required<ListedOrder & { expired?: boolean }>();
  /** Its number and its kind. */
  readonly device = input.required<string>();
  /** Reports taps on the order under this name. */
  readonly reported = input('');
  /** The word for an order that takes too long. */
  readonly late = input('严重超时');
  /** The operator asks what that word means. */
  readonly explain = output<void>();
  readonly opened = output<void>();
}
