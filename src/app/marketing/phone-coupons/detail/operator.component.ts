/*
 * Prints three fields of the coupon it is given, with "无" for a note that is missing or an empty
 * string, which is why the template uses || there.
 */
import { Component, input } from '@angular/core';
import type { PhoneCoupon } from '@api/marketing.records';
import { InfoRowComponent } from '@ui/rows/info-row.component';

/** Who gave a phone coupon, when, and why. */
@Component({
  selector: 'app-operator',
  imports: [InfoRowComponent],
  host: { class: 'card' },
  template: `
    <header class="section-title"><h2>操作记录</h2></header>
    <app-info-row label="操作人" [value]="couponDetail().managerName" />
    <app-info-row label="操作时间" [value]="couponDetail().createTime" />
    <app-info-row label="备注" [value]="couponDetail().description || '无'" />
  `,
})
export class OperatorComponent {
  readonly couponDetail = input.required<PhoneCoupon>();
}
