import { Component, input } from '@angular/core';
import { OrderLogComponent } from '@devices/order-log/order-log.component';

/** What a washer went through while it worked for an order. */
@Component({
  selector: 'app-washer-order-process',
  imports: [OrderLogComponent],
  template: `<app-order-log kind="washer" [id]="id()" [orderNo]="orderNo()" />`,
})
export class WasherOrderProcessPage {
  readonly id = input('');
  readonly orderNo = input('');
}
