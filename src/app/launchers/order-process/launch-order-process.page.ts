import { Component, input } from '@angular/core';
import { OrderLogComponent } from '@devices/order-log/order-log.component';

/** What a launcher went through while it worked for an order. */
@Component({
  selector: 'app-launch-order-process',
  imports: [OrderLogComponent],
  template: `<app-order-log kind="washing_partner" [id]="id()" [orderNo]="wpOrderNo()" />`,
})
export class LaunchOrderProcessPage {
  readonly id = input('');
  /** The launcher's own order number. */
  readonly wpOrderNo = input('');
}
