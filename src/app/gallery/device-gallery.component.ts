/*
 * Shows the parts shared by the device areas on fixed data. One week of figures feeds both the
 * series chart, by way of the trend view, and the fold table beneath it, so the two can be
 * compared. The price question and the signal query are answered in place, each after half a
 * second, so that their waiting state can be seen too. Several parts appear twice, with and
 * without their optional data.
 */
import { Component, signal } from '@angular/core';
import type { Trend } from '@api/device-kind.records';
import type { PriceKind, PriceTypeQuery } from '@api/price.records';
import { PriceSettingService } from '@api/price-setting.service';
import { TicketIncomeComponent } from '@devices/area-home/ticket-income.component';
import { BindNoticeComponent } from '@devices/bind/bind-notice.component';
import { BindResultComponent } from '@devices/bind/bind-result.component';
import { DefaultPriceRowComponent } from '@devices/bind/default-price-row.component';
import { cellularSignal } from '@devices/detail/cellular-signal';
import { SignalSheetComponent } from '@devices/detail/signal-sheet.component';
import { SimRowsComponent } from '@devices/detail/sim-rows.component';
import { unitsInOrder } from '@devices/figures';
import { CustomerRowComponent } from '@devices/order-detail/customer-row.component';
import { FoldTableComponent } from '@devices/statistics/fold-table.component';
import { TrendView } from '@devices/statistics/trend-view';
import { tapNames } from '@devices/tap-names';
import { SeriesChartComponent } from '@ui/charts/series-chart.component';
import { InfoRowComponent } from '@ui/rows/info-row.component';
import { delay, of } from 'rxjs';

/** A week in which one washer ran more often each day. */
const TREND: Trend = {
  tags: [
    { tag: 'income', text: '实际收入', value: 8400 },
    { tag: 'runTimes', text: '订单数', value: 28 },
  ],
  list: [1, 2, 3, 4, 5, 6, 7].map(runs => ({
    key: `05-0${runs}`,
    income: runs * 300,
    runDevices: 1,
    runTimes: runs,
  })),
};

/**
 * Only type 1 has a default price here, whatever the kind, so the two price rows in the template
 * show both answers. The provider offers this one method, and components below this one can call
 * nothing else on the price service.
 */
const isPriced = (_: PriceKind, { typeId }: PriceTypeQuery) =>
  of({ code: 0, data: { flag: typeId === 1 } }).pipe(delay(500));

/** What the device areas share. */
@Component({
  selector: 'app-device-gallery',
  imports: [
    BindNoticeComponent,
    BindResultComponent,
    CustomerRowComponent,
    DefaultPriceRowComponent,
    FoldTableComponent,
    InfoRowComponent,
    SeriesChartComponent,
    SignalSheetComponent,
    SimRowsComponent,
    TicketIncomeComponent,
  ],
  // Nobody has signed in here.
  providers: [{ provide: PriceSettingService, useValue: { getHasDefaultPriceReq: isPriced } }],
  host: { style: 'display: contents' },
  template: `
    <section class="card">
      <app-info-row label="信号值" link="查询" (linkClick)="signal.query()" />
      <app-sim-rows [card]="{ paymentStatus: false, timeLeft: 259200000 }" />
    </section>
    <section class="card">
      <app-sim-rows />
    </section>
    <section class="card">
      <app-info-row label="订单号" value="202605180835210714" copy />
      <app-customer-row mobile="13912345678" [reported]="reported" />
      <app-info-row label="下单方式" value="扫码" />
      <app-customer-row label="手机号码" [reported]="reported" />
    </section>
    <section class="card"><app-ticket-income /></section>
    <section class="card">
      <app-series-chart
        step="日"
        [cards]="trend.cards()"
        [labels]="trend.labels()"
        [series]="trend.series()"
      />
      <app-fold-table [heads]="['', '实际收入', '订单数']" [rows]="rows" />
    </section>
    <app-bind-notice skipKey="gallerySkip">
      <p>第一步，设备安装调试完毕</p>
      <p>第二步，确保设备已通电</p>
    </app-bind-notice>
    <app-bind-result nextText="绑定下一台">
      <section class="card">
        <app-info-row label="设备类型" value="淋浴" />
        <app-default-price-row kind="washer" [query]="{ serviceSubjectId: 101, typeId: 1 }" />
        <app-default-price-row kind="washer" [query]="{ serviceSubjectId: 101, typeId: 2 }" />
      </section>
    </app-bind-result>

    <app-signal-sheet copy [rows]="signal.rows()" [(open)]="signal.open" />
  `,
})
export class DeviceGalleryComponent {
  /**
   * Shared by both customer rows, of which one has a mobile number and the other only a label.
   */
  protected readonly reported = tapNames('部件');
  /**
   * The template starts the query from the link and binds the sheet to the rows and the open state
   * of this same object, so the link and the sheet need no further wiring.
   */
  protected readonly signal = cellularSignal(() =>
    of({ code: 0, data: { signalStrength: 180, linkQuality: 200, signalECL: 1, signalPCI: 56 } }).pipe(
      delay(500),
    ),
  );
  /**
   * The units stand in the order of the tags in TREND, 元 for income and 单 for runTimes, and have
   * to move with them. The tag totals are written by hand: runs of 1 to 7 add up to 28, and at 300
   * each to 8400, so a change to the list needs new totals.
   */
  protected readonly trend = new TrendView(signal(TREND), {
    seriesUnit: unitsInOrder('元', '单'),
    gridUnit: () => undefined,
    // Each tag doubles as the name of the field in the list entries that holds its daily figure.
    seriesField: ({ tag }) => tag,
  });
  /**
   * The cells follow the heads of the table: key, income, count. Income is divided by 100 for
   * display, so 05-01 reads 3 with 1 order and 05-07 reads 21 with 7. The type allows the list to
   * be absent, but TREND always has one.
   */
  protected readonly rows = TREND.list!.map(({ key, income, runTimes }) => [key, income / 100, runTimes]);
}
