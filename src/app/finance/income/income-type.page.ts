/*
 * Shows the income figures of one category and explains how they come about. The category arrives
 * as an input; an effect loads the details for it, and a new day loads them again. Explanations of
 * the terms open through a signal, the one about the loan as an alert. From here the operator goes
 * on to the loans or to the single movements.
 */
import { Component, effect, inject, input, signal } from '@angular/core';
import { UserInfoApiService } from '@api/user-info-api.service';
import { UNKNOWN } from '@devices/figures';
import { IonContent, IonFooter, NavController } from '@ionic/angular';
import { settings } from '@settings';
import { CheckPermissionDirective } from '@ui/directives/check-permission.directive';
import { DataBuriedPointDirective } from '@ui/directives/data-buried-point.directive';
import { OutOfDateComponent } from '@ui/empty/out-of-date.component';
import { RetryLinkComponent } from '@ui/empty/retry-link.component';
import { latest } from '@ui/flow/latest';
import { onNewDay } from '@ui/flow/on-new-day';
import { IconComponent } from '@ui/icons/icon.component';
import { NavHeaderComponent } from '@ui/nav-header/nav-header.component';
import { YuanPipe } from '@ui/pipes/yuan.pipe';
import { AlertService } from '@ui/popups/alert.service';
import { backCloses } from '@ui/popups/back-closes';
import { NoticeCardComponent } from '@ui/popups/notice-card.component';
import { OverPageDirective } from '@ui/popups/over-page.directive';
import { InfoRowComponent } from '@ui/rows/info-row.component';
import { SumCardComponent } from './sum-card.component';

/** The income of one business: what is still there, what of it can be transferred, and the loan due. */
@Component({
  selector: 'app-income-type',
  imports: [
    CheckPermissionDirective,
    DataBuriedPointDirective,
    IconComponent,
    InfoRowComponent,
    IonContent,
    IonFooter,
    NavHeaderComponent,
    NoticeCardComponent,
    OutOfDateComponent,
    OverPageDirective,
    RetryLinkComponent,
    SumCardComponent,
    YuanPipe,
  ],
  templateUrl: './income-type.page.html',
})
export class IncomeTypePage {
  private readonly client = inject(UserInfoApiService);
  private readonly alerts = inject(AlertService);
  private readonly nav = inject(NavController);

  /**
   * Empty until the router or a parent sets it; the constructor waits for a value before it loads.
   */
  readonly category = input('');
  readonly categoryName = input('');

  protected readonly detail = latest((category: string) => this.client.getIncomeDetail({ category }));
  protected readonly unknown = UNKNOWN;
  protected readonly explaining = signal(false);
  protected readonly terms = [
    {
      name: '未转收入:',
      text: '未转收入=实际收入总和-已转出收入（若不转出每日实际收入累加）；每天中午12:00后可转出昨日收入。',
    },
    {
      name: '可转出:',
      text: '(当日12:00前)可转出=前天之前(含前天)所有未转收入；(当日12:00后)可转出=昨天之前(含昨天)所有未转收入；',
    },
    { name: '转出中:', text: '转出中=申请转出的金额，正在走银行代付流程。' },
    {
      name: '已冻结:',
      text: '(当日12:00前)已冻结=昨日实际收入(这部分收入，在当天12:00后不再冻结)；(当日12:00后)已冻结=0；',
    },
    { name: '今日营业额:', text: '今日营业额=今日实际收入，“已冻结”中不含今日营业额' },
  ];

  constructor() {
    // Runs again when the category changes. The empty default is skipped, while a category of '0'
    // is loaded, since a string that is not empty counts as true.
    effect(() => {
      if (this.category()) void this.detail.load(this.category());
    });
    // The figures are defined by today and yesterday, so those of a page left open overnight would
    // be out of date.
    onNewDay(() => this.detail.reload());
    // Gives the back action a way to close the explanation by clearing the signal that opened it.
    backCloses(this.explaining, () => this.explaining.set(false));
  }

  protected explainLoan() {
    const message = [
      '1，当‘未转收入’>‘本期贷款应还’，你可以提现扣除了‘本期贷款应还’的部分资金',
      '2，若您已经还款了‘本期贷款应还’的资金，请联系贷款方进行确认',
      '3，贷款方进行确认后，您才可以提现所有的资金。',
      `若存在疑问，请联系${settings.lenderContact}`,
    ];
    // The four sentences become one text with line breaks between them.
    this.alerts.commonAlert('贷款对可转入资金的影响', message.join('\n'), true, '我知道了');
  }

  /**
   * The default stands in when the sum is undefined, so the loan list gets a number even then.
   */
  protected openLoans(totalNum = 0) {
    this.nav.navigateForward('/my/load-list', { queryParams: { totalNum } });
  }

  protected openFlows() {
    this.nav.navigateForward('/my/incomes-details', { queryParams: { category: this.category() } });
  }
}
