/*
 * Lets the owner pick between a private and a corporate account for another payee and passes the
 * choice to the binding form in its query. Nothing is stored here. Operators without the owner's
 * permission get the empty page instead of the cards.
 */
import { Component, inject } from '@angular/core';
import { IonContent, NavController } from '@ionic/angular';
import { EmptyDataComponent } from '@ui/empty/empty-data.component';
import { NavHeaderComponent } from '@ui/nav-header/nav-header.component';
import { RealNameCardComponent } from '../real-name-card.component';
import { ownerOnly } from './owner-only';

/** Whether the account of somebody else is a person's or a company's. */
@Component({
  selector: 'app-payee-type',
  imports: [EmptyDataComponent, IonContent, NavHeaderComponent, RealNameCardComponent],
  template: `
    <app-nav-header title="其他收款人" />
    <ion-content>
      <main class="page">
        @if (isOwner()) {
          <p>请选择收款类型</p>
          <app-real-name-card [realNameCard]="person" (click)="bind(0)" />
          <app-real-name-card [realNameCard]="company" (click)="bind(2)" />
        } @else {
          <app-empty-data emptyText="暂无权限" />
        }
      </main>
    </ion-content>
  `,
})
export class PayeeTypePage {
  private readonly nav = inject(NavController);

  /**
   * Has to be called during construction because it injects services; a refusal shows its toast
   * right then.
   */
  protected readonly isOwner = ownerOnly();
  protected readonly person = {
    title: '对私账户',
    subTitle: '无企业营业执照的个人账户请选择对私账户',
    imgSrc: 'assets/images/real-name-person-card.png',
  };
  protected readonly company = {
    title: '对公账户',
    subTitle: '有企业营业执照的对公账户请选择对公账户',
    imgSrc: 'assets/images/real-name-company-card.png',
  };

  /**
   * isOwner is false for both cards, so with type 0 the form asks for the payee's own name and ID
   * number instead of taking the operator's certified name.
   */
  protected bind(type: 0 | 2) {
    this.nav.navigateForward('/my/bind-bank-card', { queryParams: { type, isOwner: false } });
  }
}
