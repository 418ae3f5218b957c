/*
 * Loads one promotion by the id and category in its inputs and shows its status, scope, prices and
 * periods for reading only, with a way to void it. What is on screen derives from that single
 * record: the weekday tags, the day list and the program in the popup are computed from it and
 * stay empty until it is there. The category decides which kind the service is asked for and how
 * the price rows look. Voiding hands a question, a request and a reload to a command, so the same
 * record then comes back with its new status.
 */
import { Component, computed, inject, input, numberAttribute, OnInit, signal } from '@angular/core';
import { ActivityStatus } from '@api/marketing.constants';
import type { PromotionProgram } from '@api/marketing.records';
import { MarketingService, promotionKind } from '@api/marketing.service';
import { ToggleComponent } from '@ui/buttons/toggle.component';
import { dateText } from '@ui/dates/day-bounds';
import { command } from '@ui/flow/command';
import { latest } from '@ui/flow/latest';
import { PickerService } from '@ui/pickers/picker.service';
import { PopupCustomComponent } from '@ui/popups/popup-custom.component';
import { InfoRowComponent } from '@ui/rows/info-row.component';
import { StoreRowComponent } from '@ui/rows/store-row.component';
import { ActivityDetailComponent } from '../activity/activity-detail.component';
import { ActivityOriginComponent } from '../activity/activity-origin.component';
import { ActivityStatusComponent } from '../activity/activity-status.component';
import { tellsList } from '@ui/flow/tells-list';
import { promotionDays, WEEKDAYS } from './promotion-days';
import { PromotionDaysComponent } from './promotion-days.component';

/** When and where programs are cheaper, and by how much. Here an operator ends it early. */
@Component({
  selector: 'app-free-time-promotion-detail',
  imports: [
    ActivityDetailComponent,
    ActivityOriginComponent,
    ActivityStatusComponent,
    InfoRowComponent,
    PromotionDaysComponent,
    PopupCustomComponent,
    StoreRowComponent,
    ToggleComponent,
  ],
  template: `
    <app-activity-detail kind="freeTimePromotion" [record]="promotion" (voided)="end()">
      @if (promotion.value(); as info) {
        <section class="card">
          <app-info-row label="状态">
            <app-activity-status [status]="info.status" />
          </app-info-row>
          <app-info-row label="名称" [value]="info.name" />
          <app-store-row
            label="活动范围"
            [value]="'已选' + info.scope.length + '个'"
            (choose)="showStores()"
          />
          <app-info-row
            label="活动有效期"
            [value]="dayOf(info.promotionStartTime) + '至' + dayOf(info.promotionEndTime)"
          />
          <app-info-row label="机型" [value]="info.deviceTypeName" />
        </section>

        <section class="card">
          <header class="section-title"><h2>设置促销价</h2></header>
          <p>查询营业点原始价格，隐藏/展示程序，请进入计费价格模块处理</p>
          @for (program of info.promotionPriceInfo; track $index) {
            @switch (category()) {
              @case (1) {
                <app-info-row [label]="program.workModelName ?? ''" [value]="priceOf(program)" />
              }
              @case (2) {
                <app-info-row opens [label]="'程序' + ($index + 1)" (click)="show($index)">
                  {{ program.workModel }} {{ program.time }}分钟
                  {{ priceOf(program) }}
                </app-info-row>
              }
              @case (7) {
                <app-info-row [label]="program.workModelName ?? ''" [value]="priceOf(program)" />
              }
            }
          }
        </section>

        @if (info.isPeriodOpen) {
          <section class="card">
            <app-info-row
              label="优惠时段"
              [value]="info.promotionPeriodFrom + '-' + info.promotionPeriodTo"
            />
            <div class="row">
              <span>周期重复</span>
              <span class="days">
                @for (day of weekdays(); track day) {
                  <span class="tag">{{ day }}</span>
                }
              </span>
            </div>
            <app-promotion-days [days]="days()" />
          </section>
        }

        <section class="card">
          <app-info-row label="活动备注" [value]="info.remark" />
          <app-activity-origin
            [of]="{
              by: info.creator ?? '',
              at: info.createAt ?? '',
              voidedBy: info.status === voided ? info.updater : '',
              voidedAt: info.status === voided ? info.updateAt : '',
            }"
          />
        </section>
      }
    </app-activity-detail>

    <app-popup-custom
      [isShowPopup]="isShown()"
      [tipText]="'程序' + (index() + 1)"
      (closePopupClick)="isShown.set(false)"
    >
      @if (shown(); as program) {
        <app-info-row label="程序名称" [value]="program.workModel" />
        <app-info-row label="时间(分钟)" [value]="program.time" />
        <app-info-row label="价格" [value]="program.price" />
        <app-info-row
          label="促销价"
          [value]="program.isPromotionOpen ? program.promotionPrice : '无促销价'"
        />
        <div class="row">
          <span>是否启用促销价</span>
          <app-toggle aria-label="是否启用促销价" [value]="program.isPromotionOpen === 1" />
        </div>
      }
    </app-popup-custom>
  `,
  styles: `
    .days {
      display: flex;
      flex-wrap: wrap;
      justify-content: flex-end;
      gap: var(--s4);
    }
  `,
})
export class FreeTimePromotionDetailPage implements OnInit {
  private readonly client = inject(MarketingService);
  private readonly news = tellsList('activityListRefresh');
  private readonly pickers = inject(PickerService);

  readonly activityId = input(0, { transform: numberAttribute });
  /**
   * Besides the service kind it picks the row layout: 1 and 7 give a model name with its price, 2
   * gives numbered programs that open the popup. With another number, such as the default 0, no
   * program row is drawn.
   */
  readonly category = input(0, { transform: numberAttribute });

  /**
   * A field because the template reaches only members of the class. The origin card compares the
   * status with it, so the last updater and time of update pass for the voiding only once the
   * promotion is voided.
   */
  protected readonly voided = ActivityStatus.voided;
  protected readonly dayOf = dateText;
  /**
   * The category is read inside the function, when a request goes out; while the fields are being
   * set up the input still has its default of 0.
   */
  protected readonly promotion = latest((query: { activityId: number }) =>
    this.client.promotionActivityDetail(query, promotionKind(this.category())),
  );
  /**
   * The empty list covers two cases: no record yet, and a record for which promotionDays gives
   * null or undefined.
   */
  protected readonly days = computed(() => {
    const promotion = this.promotion.value();
    return (promotion && promotionDays(promotion)) ?? [];
  });
  /**
   * A weekday's place in WEEKDAYS is its digit in the record. With promotionDays '13' the entries
   * at places 1 and 3 stay, in the order of WEEKDAYS. Without a record or without digits nothing
   * passes the filter.
   */
  protected readonly weekdays = computed(() =>
    WEEKDAYS.filter((_, digit) => this.promotion.value()?.promotionDays?.includes(String(digit))),
  );

  /** The program in the sheet stays there while that slides down. */
  protected readonly index = signal(0);
  protected readonly isShown = signal(false);
  /**
   * Looked up by place rather than stored, so a reloaded record also renews the open sheet. A
   * place beyond the list gives undefined, and the sheet's rows go away.
   */
  protected readonly shown = computed(() => this.promotion.value()?.promotionPriceInfo?.[this.index()]);

  /**
   * The record is read when the function is called, not when the field is set up. With none loaded
   * it returns undefined, so there is no question and no request.
   */
  protected readonly end = command(() => {
    const promotion = this.promotion.value();
    return (
      promotion && {
        ask: { header: '谨慎操作', message: '确认提前结束，作废该活动?', confirm: '确定' },
        busy: '正在作废',
        // The id is the page's input, but the kind comes from the category of the loaded record,
        // unlike the loading above, which goes by the category input.
        send: () =>
          this.client.updatePromotionIsRemoved({ id: this.activityId() }, promotionKind(promotion.category)),
        ...this.news,
        // The status, the updater and the time of update are set elsewhere, so the record is read
        // again instead of being patched here.
        reload: () => this.promotion.reload(),
      }
    );
  });

  /**
   * Inputs are bound by now, which they are not in the constructor. The hook runs once, so a later
   * change of activityId loads nothing by itself.
   */
  ngOnInit() {
    // Both 0, the default, and NaN, which numberAttribute makes of text that is no number, are
    // falsy; then no request goes out.
    if (this.activityId()) this.promotion.load({ activityId: this.activityId() });
  }

  /**
   * The flag goes before the price: with isPromotionOpen 0 the text is 无促销价 even if a price is
   * stored, with 1 and a price of 2.5 it is 2.5元.
   */
  protected priceOf({ isPromotionOpen, promotionPrice }: PromotionProgram) {
    return isPromotionOpen ? `${promotionPrice}元` : '无促销价';
  }

  /**
   * The picker opens in readonly mode with the promotion's stores as the chosen ones. Its result
   * is dropped, because the scope can't be changed here.
   */
  protected showStores() {
    void this.pickers.pickStores({ mode: 'readonly', chosen: this.promotion.value()?.scope ?? [] });
  }

  /**
   * Takes the row's place counted from 0, which is also its place in promotionPriceInfo. The
   * heading adds 1, so show(0) opens 程序1.
   */
  protected show(index: number) {
    this.index.set(index);
    this.isShown.set(true);
  }
}
