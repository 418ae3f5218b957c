import { Component, inject } from '@angular/core';
import { approvedStatusName } from '@api/capital.constants';
import type { BankCardRecord } from '@api/capital.records';
import { UserInfoApiService } from '@api/user-info-api.service';
import type { Id } from '@api/values';
import { InAppBrowserService } from '@core/in-app-browser.service';
import { ToastService } from '@core/toast.service';
import { IonContent, NavController } from '@ionic/angular';
import { settings } from '@settings';
import { NorvubuttonComponent } from '@ui/buttons/norvubutton.component';
import { LoadStateComponent } from '@ui/empty/load-state.component';
import { QUIETLY } from '@ui/flow/certainly';
import { command } from '@ui/flow/command';
import { latest } from '@ui/flow/latest';
import { watchPresence } from '@ui/flow/presence';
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
  private readonly toast = inject(ToastService);
  private readonly nav = inject(NavController);
  private readonly presence = watchPresence();

  protected readonly browser = inject(InAppBrowserService);
  protected readonly chatPage = settings.chatPage;
  protected readonly wechatId = settings.serviceWechatId;

  protected readonly bound = latest<void, BankCardRecord>((_, how) => this.client.getCardBankCard(how));
  protected readonly statusName = approvedStatusName;

  protected readonly remove = command(({ id }: BankCardRecord) => ({
    ask: { header: '谨慎操作', message: '是否要删除收款银行卡?', confirm: '确定' },
    send: () => this.client.deleteCard({ cardId: id }),
    done: () => this.closeRemoved(),
    away: () => this.toast.showToast('银行卡删除成功'),
    failed: () => this.findOut(id, () => this.closeRemoved()),
  }));
  protected readonly startOver = command(({ id }: BankCardRecord) => ({
    send: () => this.client.deleteCard({ cardId: id }),
    done: () => this.openBinding(),
    away: () => this.toast.showToast('银行卡删除成功'),
    failed: () => this.findOut(id, () => this.openBinding()),
  }));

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

  private closeRemoved() {
    this.toast.showToast('银行卡删除成功');
    return this.nav.navigateRoot('/index/my');
  }

  /** After a lost reply the card may be gone all the same: who tried again would delete the next one, which stands there now. */
  private async findOut(id: Id, whenGone: () => void) {
    const isHere = this.presence();
    const bound = await this.bound.reload(QUIETLY);
    if (this.bound.state() === 'ready' && bound?.id !== id && isHere()) whenGone();
  }
}
