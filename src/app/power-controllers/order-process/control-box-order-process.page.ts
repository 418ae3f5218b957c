import { Component, input } from '@angular/core';
import { OrderLogComponent } from '@devices/order-log/order-log.component';

/** What a power controller went through while it worked for an order. */
@Component({
  selector: 'app-control-box-order-process',
  imports: [OrderLogComponent],
  template: `<app-order-log kind="power_controller" [id]="id()" [orderNo]="orderNo()" />`,
})
export class ControlBoxOrderProcessPage {
  readonly id = input('');
  readonly orderNo = input('');
}
