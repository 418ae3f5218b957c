/*
 * Turns the prices of one washer order into labelled rows, one for each entry of a computed list
 * that follows the order input.
 */
import { Component, computed, input } from '@angular/core';
import type { WasherOrder } from '@api/washer.records';
import { YuanPipe } from '@ui/pipes/yuan.pipe';
import { InfoRowComponent } from '@ui/rows/info-row.component';

/** What the program of a washer or a box cost. What was sold beside it stands there only when it was. */
@Component({
  selector: 'app-program-price-rows',
  imports: [InfoRowComponent, YuanPipe],
  host: { class: 'rows' },
  template: `
    @for (price of prices(); track price.label) {
      <app-info-row [label]="price.label" [value]="order() && (price.amount | yuan) + '元'" />
    }
  `,
})
export class ProgramPriceRowsComponent {
  readonly order = input<WasherOrder>();

  /**
   * Three rows always stand; the extras between them drop out when zero or missing. With heatPrice
   * 0, selfCleanPrice 200 and no uvDisinfectPrice, four rows remain. The template tracks rows by
   * label, so labels must stay distinct.
   */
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
