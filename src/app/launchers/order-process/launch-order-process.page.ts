import { Component, inject, input } from '@angular/core';
import type { OrderKey } from '@api/device-kind.records';
import { LauncherService } from '@api/launcher.service';
import { OrderLogComponent } from '@devices/order-log/order-log.component';

/** What a launcher went through while it worked for an order. */
@Component({
  selector: 'app-launch-order-process',
  imports: [OrderLogComponent],
  template: `<app-order-log [ask]="ask" [id]="id()" [orderNo]="wpOrderNo()" />`,
})
export class LaunchOrderProcessPage {
  private readonly client = inject(LauncherService);

  readonly id = input('');
  /** The launcher's own order number. */
  readonly wpOrderNo = input('');

  protected readonly ask = (order: OrderKey) => this.client.orderLogList(order);
}
