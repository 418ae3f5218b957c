import { Component, input } from '@angular/core';
import { InfoRowComponent } from '@ui/rows/info-row.component';

/** How far an order is. */
@Component({
  selector: 'app-order-status-row',
  imports: [InfoRowComponent],
  host: { class: 'rows' },
  template: `
    <app-info-row label="订单状态">
      @if (status() === undefined) {
        <span class="hint" role="status">正在获取数据</span>
      } @else {
        <b>{{ status() }}</b>
      }
    </app-info-row>
  `,
})
export class OrderStatusRowComponent {
  /** Absent until the order has come. */
  readonly status = input.required<string | undefined>();
}
