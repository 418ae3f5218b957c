/*
 * Loads the bound bank card each time the page is entered and gives the template what it needs to
 * show the card and its review. Two commands delete the card: one asks first and ends on the
 * operator's own page, the other goes straight on to binding a new one. Both take the card's id
 * from the record handed to them, not from the loaded value.
 */
import { Component, inject } from '@angular/core';
import { approvedStatusName } from '@api/capital.constants';
import type { BankCardRecord } from '@api/capital.records';
import { UserInfoApiService } from '@api/user-info-api.service';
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

/**
 * A template can read only members of its class, so these two are handed on below as inReview and
 * inEffect.
 */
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
    .notice {
      display: grid;
    }
  `,
})
export class BankResultPage {
  private readonly client = inject(UserInfoApiService);
  private readonly nav = inject(NavController);

  protected readonly browser = inject(InAppBrowserService);
  protected readonly chatPage = settings.chatPage;
  protected readonly wechatId = settings.serviceWechatId;

  /**
   * Creating this asks for nothing yet; the request goes out with load() in ionViewWillEnter.
   */
  protected readonly bound = latest<void, BankCardRecord>(() => this.client.getCardBankCard());
  protected readonly statusName = approvedStatusName;
  protected readonly inReview = IN_REVIEW;
  protected readonly inEffect = IN_EFFECT;

  protected readonly remove = command(({ id }: BankCardRecord) => ({
    ask: { header: '谨慎操作', message: '是否要删除收款银行卡?', confirm: '确定' },
    send: () => this.client.deleteCard({ cardId: id }),
    said: () => '银行卡删除成功',
    // Going to a root page drops the pages behind it, so the back button does not return to a card
    // that is gone.
    done: () => this.nav.navigateRoot('/index/my'),
  }));
  /**
   * Deletes the same way as remove, but without a question and without a success message: the
   * operator lands on the page that starts a binding, and by then the old card is deleted.
   */
  protected readonly startOver = command(({ id }: BankCardRecord) => ({
    send: () => this.client.deleteCard({ cardId: id }),
    done: () => this.nav.navigateForward('/my/bankcard'),
  }));

  /** The same page comes up again for the next card that is bound. */
  ionViewWillEnter() {
    // Ionic keeps a page alive while others lie on top of it, so loading once at construction
    // would leave an old card here.
    this.bound.load();
  }

  /**
   * join turns a missing part into nothing, so a card with only a province shows that name alone
   * and never the word undefined.
   */
  protected placeOf({ card_province, card_city }: BankCardRecord) {
    return [card_province, card_city].join('');
  }

  protected goHome() {
    this.nav.navigateRoot('/');
  }
}
