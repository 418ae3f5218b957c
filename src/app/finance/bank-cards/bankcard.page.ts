/*
 * Tells the owner whether a bank card is bound and how far its review is, and leads to the binding
 * form. The kind of certification decides the way: a person binds a private account or goes on to
 * choose another payee, anybody else is sent to the form for a corporate account. Operators
 * without the owner's permission see an empty page, and no card is requested for them.
 */
import { Component, computed, inject } from '@angular/core';
import { approvedStatusName } from '@api/capital.constants';
import type { BankCardRecord } from '@api/capital.records';
import { UserInfoApiService } from '@api/user-info-api.service';
import { UserInfoService } from '@core/user-info.service';
import { IonContent, NavController } from '@ionic/angular';
import { NorvubuttonComponent } from '@ui/buttons/norvubutton.component';
import { EmptyDataComponent } from '@ui/empty/empty-data.component';
import { latest } from '@ui/flow/latest';
import { NavHeaderComponent } from '@ui/nav-header/nav-header.component';
import { BankBannerComponent } from './bank-banner.component';
import { ownerOnly } from './owner-only';

const PERSON = 0;

/** Says that no bank card is bound, unless one is, and starts the binding. */
@Component({
  selector: 'app-bankcard',
  imports: [BankBannerComponent, EmptyDataComponent, IonContent, NavHeaderComponent, NorvubuttonComponent],
  template: `
    <app-nav-header title="银行卡" />
    <ion-content>
      <main class="page">
        @if (isOwner()) {
          <app-bank-banner>{{ words() }}</app-bank-banner>
          <section class="card tips">
            <p>
              1.银行卡必须是“实名认证”同名的银行卡，若不是本人的银行卡，请点击点击【开始绑定】--【其他收款人】
            </p>
            <p>2.银行卡暂不支持信用卡和个人存折</p>
          </section>
          <app-norvubutton buttonText="开始绑定" (clickFn)="bind()" />
          @if (isPerson()) {
            <button type="button" class="link is-wide" (click)="chooseType()">其他收款人（非本人）</button>
          }
        } @else {
          <app-empty-data emptyText="暂无权限" />
        }
      </main>
    </ion-content>
  `,
  styles: `
    .tips {
      padding-block-start: var(--s12);
    }
  `,
})
export class BankcardPage {
  private readonly nav = inject(NavController);
  private readonly userInfo = inject(UserInfoService);
  private readonly client = inject(UserInfoApiService);

  /**
   * ownerOnly injects services, so it must run while the page is being constructed, as in this
   * initializer. It also shows the 暂无权限 toast at that moment, not on each entry.
   */
  protected readonly isOwner = ownerOnly();
  /** Certified as a person, not as a company. */
  protected readonly isPerson = computed(() => this.userInfo.getUserInfo()?.idAuthType === PERSON);

  private readonly bound = latest<void, BankCardRecord>(() => this.client.getCardBankCard());
  /** A card under review is bound, though no money can go to it yet. */
  protected readonly words = computed(() => {
    const card = this.bound.value();
    // Until an answer is ready the banner just says 银行卡; otherwise somebody with a bound card
    // would read that none is bound while the request is still under way.
    if (this.bound.state() !== 'ready') return '银行卡';
    // An answer without an id means that there is no card.
    return card?.id ? `银行卡${approvedStatusName(card.approvedStatus)}` : '您的银行卡未绑定';
  });

  ionViewWillEnter() {
    // Runs on each entry, so the words are right again after a card was bound or deleted on a
    // later page.
    if (this.isOwner()) this.bound.load();
  }

  protected bind() {
    // A company goes out with isOwner false although the account is its own: the form recognises
    // it by type 2 together with the company certification and fills in its name. User information
    // that is missing also takes this second way.
    const queryParams = this.isPerson() ? { type: 0, isOwner: true } : { type: 2, isOwner: false };
    this.nav.navigateForward('/my/bind-bank-card', { queryParams });
  }

  /**
   * Offered to persons only; the page it opens sets the type and passes isOwner false.
   */
  protected chooseType() {
    this.nav.navigateForward('/my/payee-type');
  }
}
