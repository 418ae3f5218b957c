import { Component, computed, input } from '@angular/core';
import type { BillMarketActivity } from '@api/marketing.records';
import { LoadStateComponent } from '@ui/empty/load-state.component';
import type { Latest } from '@ui/flow/latest';
import { YuanPipe } from '@ui/pipes/yuan.pipe';
import { InfoRowComponent } from '@ui/rows/info-row.component';
import { ActivityOriginComponent } from '../activity/activity-origin.component';
import { originOf } from '../activity/origin-of';
import { receiptTypeName } from './gift-ticket-form';

/** Tickets that were given: who got how much. Nothing about it can be changed. */
@Component({
  selector: 'app-gift-ticket-detail',
  imports: [ActivityOriginComponent, InfoRowComponent, LoadStateComponent, YuanPipe],
  template: `
    @if (record().value(); as activity) {
      <section class="card">
        <app-info-row label="活动范围" [value]="activity.serviceSubjectName" />
        <app-info-row label="票类型" [value]="typeName()" />
      </section>
      <section class="card">
        <header class="section-title"><h2>发放信息</h2></header>
        @for (gift of gifts(); track $index) {
          <app-info-row [label]="'手机号码 ' + ($index + 1) + ': '">
            {{ gift.mobile }}<br />赠票：{{ gift.giftAmount | yuan }}元
          </app-info-row>
        }
      </section>
      <section class="card">
        <app-info-row label="备注" [value]="activity.remarks" />
        <app-activity-origin [of]="{ by: origin().by, at: origin().at }" />
      </section>
    } @else {
      <app-load-state [of]="record()" />
    }
  `,
  styles: `
    :host {
      display: contents;
    }
  `,
})
export class GiftTicketDetailComponent {
  readonly record = input.required<Latest<number, BillMarketActivity>>();

  protected readonly gifts = computed(() => {
    const content = this.record().value()?.content;
    return Array.isArray(content) ? content : [];
  });
  protected readonly typeName = computed(() => receiptTypeName(this.record().value()?.receiptType));
  protected readonly origin = computed(() => originOf(this.record().value()));
}
