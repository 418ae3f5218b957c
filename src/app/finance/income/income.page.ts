/*
 * Draws the income screen. Each time the page is entered, the income records and a banner are
 * fetched side by side, neither waiting for the other. The records feed both the rows and the
 * total, which sums only categories listed in IncomeCategory and stays undefined until an answer
 * is there. Tapping a row hands its category on to the next page through the query, unless that
 * row is still to come.
 */
import { Component, computed, inject, signal } from '@angular/core';
import { AdInfoService } from '@api/ad-info.service';
import type { AdBid } from '@api/ad.records';
import { IncomeCategory } from '@api/capital.constants';
import type { IncomeRecord } from '@api/capital.records';
import { UserInfoApiService } from '@api/user-info-api.service';
import { ToastService } from '@core/toast.service';
import { UserInfoService } from '@core/user-info.service';
import { IonContent, NavController } from '@ionic/angular';
import { settings } from '@settings';
import { AdBannerComponent } from '@ui/ad-banner/ad-banner.component';
import { NorvubuttonComponent } from '@ui/buttons/norvubutton.component';
import { CheckPermissionDirective } from '@ui/directives/check-permission.directive';
import { DataBuriedPointDirective } from '@ui/directives/data-buried-point.directive';
import { OutOfDateComponent } from '@ui/empty/out-of-date.component';
import { RetryLinkComponent } from '@ui/empty/retry-link.component';
import { latest } from '@ui/flow/latest';
import { IconComponent } from '@ui/icons/icon.component';
import { NavHeaderComponent } from '@ui/nav-header/nav-header.component';
import { AlertService } from '@ui/popups/alert.service';
import { isComing, PersonIncomeItemComponent } from './person-income-item.component';
import { SumCardComponent } from './sum-card.component';

/** What each business has earned and can be transferred now, and the ways to the money and its records. */
@Component({
  selector: 'app-income',
  imports: [
    AdBannerComponent,
    CheckPermissionDirective,
    DataBuriedPointDirective,
    IconComponent,
    IonContent,
    NavHeaderComponent,
    NorvubuttonComponent,
    OutOfDateComponent,
    PersonIncomeItemComponent,
    RetryLinkComponent,
    SumCardComponent,
  ],
  templateUrl: './income.page.html',
  styles: `
    /* Their place is kept until they come: they would push "申请转出" away from under a thumb. */
    .businesses:empty {
      block-size: 19.2rem;
    }
  `,
})
export class IncomePage {
  private readonly client = inject(UserInfoApiService);
  private readonly userInfo = inject(UserInfoService);
  private readonly ads = inject(AdInfoService);
  private readonly alerts = inject(AlertService);
  private readonly toast = inject(ToastService);
  private readonly nav = inject(NavController);

  /**
   * Holds the one answer from which both the rows and the total are drawn, so they cannot
   * disagree. An empty list gives a total of 0, which differs from the undefined of a list that
   * has not come yet.
   */
  protected readonly incomes = latest<void, IncomeRecord[]>(() => this.client.getIncomeList());
  /** Only the businesses that the app knows count. */
  protected readonly total = computed(() =>
    this.incomes
      .value()
      ?.filter(({ category }) => IncomeCategory.some(({ code }) => code === category))
      .reduce((sum, { income }) => sum + income, 0),
  );
  protected readonly isPosting = signal(false);
  protected readonly banner = signal<AdBid | undefined>(undefined);

  ionViewWillEnter() {
    // Settled only on entering: a page left open past the posting minutes keeps what was decided
    // here until it is entered again.
    this.isPosting.set(isPostingTime() && this.isToldOfPosting());
    this.incomes.load();
    void this.fillBanner();
  }

  protected explain() {
    const message =
      '可转出收入=洗烘+电源控制器可转出收入+店铺小票可转收入+投放器+饮水+充电桩可转收入空调不计入计算';
    this.alerts.commonAlert('提示', message, true, '确认');
  }

  protected open(income: IncomeRecord) {
    // Uses the same test as the row itself, so a row that reads "查看" in place of an amount gives a
    // toast here and leads nowhere.
    if (isComing(income)) return void this.toast.showToast('开发中...');
    const { category, categoryName } = income;
    return void this.nav.navigateForward('/my/income-type', { queryParams: { category, categoryName } });
  }

  protected go(page: string) {
    this.nav.navigateForward(`/my/${page}`);
  }

  private isToldOfPosting() {
    return settings.incomeNoticeMobiles.includes(this.userInfo.getUserInfo()?.mobile ?? '');
  }

  private async fillBanner() {
    const place = await this.ads.getAdPlacementInfo('income', 3, 1);
    const reply = place?.id ? await this.ads.getBid(place.id) : undefined;
    // Without a placement id no bid is asked for, and the undefined reply ends here as well, as
    // does any code but 0. The banner then keeps what it had, and nothing is reported.
    if (reply?.code !== 0) return;
    this.banner.set(reply.data);
    this.ads.adReport(2, reply.data?.extend?.events);
  }
}

/** Yesterday's income is credited in the first minutes after noon. */
function isPostingTime(now = new Date()) {
  // Goes by the device's clock and time zone. Both ends count: 12:00:00 to 12:10:59 is posting
  // time, 12:11 is not.
  return now.getHours() === 12 && now.getMinutes() <= 10;
}
