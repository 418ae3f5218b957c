/*
 * Draws one washer order of a list as a card, and puts its price and the name of its status
 * inside. It keeps no state: the order comes in through `info`, and the card's two events go on to
 * the parent, `explain` without a value and `opened` together with the order.
 */
import { Component, input, output } from '@angular/core';
import type { ListedWasherOrder } from '@api/washer.records';
import { OrderCardComponent } from '@devices/order-list/order-card.component';
import { DataBuriedPointDirective } from '@ui/directives/data-buried-point.directive';
import { WasherOrderStatusPipe } from '@ui/pipes/order.pipes';
import { DeviceTypeNamePipe } from '@ui/pipes/washer.pipes';
import { YuanPipe } from '@ui/pipes/yuan.pipe';

@Component({
  selector: 'app-washer-order-item',
  imports: [
    DataBuriedPointDirective,
    DeviceTypeNamePipe,
    OrderCardComponent,
    WasherOrderStatusPipe,
    YuanPipe,
  ],
  template: `
    <app-order-card
      appDataBuriedPoint="洗烘订单-详情按钮"
      [order]="info()"
      [device]="info().deviceNo + '号' + (info().deviceTypeId | deviceTypeName)"
      (explain)="tipShowClick.emit()"
      (opened)="goDetailClick.emit(info())"
    >
      <span amount class="alarm"
        ><b>{{ info().payPrice | yuan }}</b
        >元</span
      >
      {{ info().status | washerOrderStatus }}
    </app-order-card>
  `,
  styles: `
    b {
      font-size: var(--title);
    }
  `,
})
export class WasherOrderItemComponent {
  /**
   * Required, because the template reads its fields without a check for undefined.
   */
  readonly info = input.required<ListedWasherOrder>();
  readonly tipShowClick = output<void>();
  readonly goDetailClick = output<ListedWasherOrder>();
}
