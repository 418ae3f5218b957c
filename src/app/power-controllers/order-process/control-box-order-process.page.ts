import { Component, inject, input } from '@angular/core';
import { ControlBoxService } from '@api/control-box.service';
import type { OrderKey } from '@api/device-kind.records';
import { OrderLogComponent } from '@devices/order-log/order-log.component';

/** What a port went through while it worked for an order. */
@Component({
  selector: 'app-control-box-order-process',
  imports: [OrderLogComponent],
  template: `<app-order-log [ask]="ask" [id]="id()" [orderNo]="orderNo()" />`,
})
export class ControlBoxOrderProcessPage {
  private readonly client = inject(ControlBoxService);

  readonly id = input('');
  readonly orderNo = input('');

  protected readonly ask = (order: OrderKey) => this.client.orderLogList(order);
}
