import { Component, inject, input } from '@angular/core';
import type { OrderKey } from '@api/device-kind.records';
import { WasherService } from '@api/washer.service';
import { OrderLogComponent } from '@devices/order-log/order-log.component';

/** What a washer went through while it worked for an order. */
@Component({
  selector: 'app-washer-order-process',
  imports: [OrderLogComponent],
  template: `<app-order-log [ask]="ask" [id]="id()" [orderNo]="orderNo()" />`,
})
export class WasherOrderProcessPage {
  private readonly client = inject(WasherService);

  readonly id = input('');
  readonly orderNo = input('');

  protected readonly ask = (order: OrderKey) => this.client.orderLogList(order);
}
