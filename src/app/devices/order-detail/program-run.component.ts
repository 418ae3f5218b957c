import { Component, computed, input } from '@angular/core';
import type { WasherOrder } from '@api/washer.records';
import { WasherFinishTypePipe } from '@ui/pipes/order.pipes';
import { TimeFormatPipe } from '@ui/pipes/time.pipes';
import { YuanPipe } from '@ui/pipes/yuan.pipe';
import { InfoRowComponent } from '@ui/rows/info-row.component';
import { PaymentRowsComponent } from './payment-rows.component';

/**
 * What the program of a washer or a box cost, and when it ran: two cards. What was sold beside it stands there only when it
 * was. What the page puts inside stands before the payment.
 */
@Component({
  selector: 'app-program-run',
  imports: [InfoRowComponent, PaymentRowsComponent, TimeFormatPipe, WasherFinishTypePipe, YuanPipe],
  template: `
    <section class="card">
      @for (price of prices(); track price.label) {
        <app-info-row [label]="price.label" [value]="order() && (price.amount | yuan) + '元'" />
      }
      <ng-content />
      <app-payment-rows [order]="order()" />
    </section>

    <section class="card">
      <app-info-row label="开始时间" [value]="order()?.createAt | timeFormat" />
      <app-info-row label="设备结束时间" [value]="order()?.deviceEndTime | timeFormat" />
      <app-info-row label="订单结束时间" [value]="order()?.endTime | timeFormat" />
      <app-info-row label="订单结束方式" [value]="order() && (order()!.finishType | washerFinishType)" />
    </section>
  `,
  styles: ':host { display: contents; }',
})
export class ProgramRunComponent {
  /** Empty until the order has come. */
  readonly order = input<WasherOrder>();

  protected readonly prices = computed(() => {
    const order = this.order();
    return [
      { label: '程序价格', amount: order?.washPrice },
      ...[
        { label: '高温洗价格', amount: order?.heatPrice },
        { label: '筒自洁价格', amount: order?.selfCleanPrice },
        { label: 'UV杀菌价格', amount: order?.uvDisinfectPrice },
      ].filter(({ amount }) => amount),
      { label: '促销价', amount: order?.promotionPrice },
      { label: '优惠券支付', amount: order?.couponPrice },
    ];
  });
}
