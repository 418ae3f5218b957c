import { Component, DestroyRef, inject } from '@angular/core';
import { approvedStatusName } from '@api/capital.constants';
import type { BankCardRecord } from '@api/capital.records';
import { UserInfoApiService } from '@api/user-info-api.service';
import type { Id } from '@api/values';
import { EventsBusService } from '@core/events-bus.service';
import { InAppBrowserService } from '@core/in-app-browser.service';
import { IonContent, NavController } from '@ionic/angular';
import { settings } from '@settings';
import { NorvubuttonComponent } from '@ui/buttons/norvubutton.component';
import { LoadStateComponent } from '@ui/empty/load-state.component';
import { command } from '@ui/flow/command';
import { latest } from '@ui/flow/latest';
import { NavHeaderComponent } from '@ui/nav-header/nav-header.component';
import { InfoRowComponent } from '@ui/rows/info-row.component';
import { BankBannerComponent } from './bank-banner.component';

const IN_REVIEW = 1;
const IN_EFFECT = 2;

/** The bank card that income is transferred to, and how far its review has come. */
@Component({
  selector: 'app-bank-result',
  imports: [
    BankBannerComponent,
    InfoRowComponent,
    IonContent,
    LoadStateComponent,
    NavHeaderComponent,
    NorvubuttonComponent,
  ],
  templateUrl: './bank-result.page.html',
  styles: `
    .approved {
      color: var(--accent);
    }
    .notice {
      display: grid;
    }
  `,
})
export class BankResultPage {
  private readonly client = inject(UserInfoApiService);
  private readonly nav = inject(NavController);
  private readonly events = inject(EventsBusService);
  private readonly screen = inject(DestroyRef);

  protected readonly browser = inject(InAppBrowserService);
  protected readonly chatPage = settings.chatPage;
  protected readonly wechatId = settings.serviceWechatId;

  protected readonly bound = latest<void, BankCardRecord>(_ => this.client.getCardBankCard());
  protected readonly statusName = approvedStatusName;

  protected readonly remove = command(({ id }: BankCardRecord) => ({
    ask: { header: '谨慎操作', message: '是否要删除收款银行卡?', confirm: '确定' },
    send: this.deletion(id),
    reload: () => this.bound.reload(),
    said: () => '银行卡删除成功',
    done: () => this.nav.navigateRoot('/index/my'),
  }));
  protected readonly startOver = command(async ({ id }: BankCardRecord, given) => {
    // The review may have passed meanwhile.
    const card = await given(this.bound.reload());
    if (card.id !== id || this.isInEffect(card)) return `银行卡${this.statusName(card.approvedStatus)}`;
    return {
      send: this.deletion(id),
      reload: () => this.bound.reload(),
      said: () => '银行卡删除成功',
      done: () => this.openBinding(),
    };
  });

  constructor() {
    const stop = this.events.$on('bankCardRefresh', () => void this.bound.reload());
    this.screen.onDestroy(stop);
  }

  /** Each time: the page may lie there from the card before. */
  ionViewWillEnter() {
    this.bound.load();
  }

  protected isInReview({ approvedStatus }: BankCardRecord) {
    return Number(approvedStatus) === IN_REVIEW;
  }

  protected isInEffect({ approvedStatus }: BankCardRecord) {
    return Number(approvedStatus) === IN_EFFECT;
  }

  protected placeOf({ card_province, card_city }: BankCardRecord) {
    return [card_province, card_city].join('');
  }

  protected openBinding() {
    return this.nav.navigateForward('/my/bankcard');
  }

  protected goHome() {
    this.nav.navigateRoot('/');
  }

  private deletion(cardId: Id) {
    return () => this.client.deleteCard({ cardId });
  }
}
