/*
 * Lists the agreements as rows and opens the tapped one in the in-app browser. The list is put
 * together once, when the module loads, so the settings must hold their addresses by then.
 */
import { Component, inject } from '@angular/core';
import { InAppBrowserService } from '@core/in-app-browser.service';
import { IonContent } from '@ionic/angular';
import { settings } from '@settings';
import { IconComponent } from '@ui/icons/icon.component';
import { NavHeaderComponent } from '@ui/nav-header/nav-header.component';

/**
 * Joins the two parts as they are. The paths below bring no leading slash, so the separator has to
 * come from the setting.
 */
const page = (path: string) => `${settings.helpPages}${path}`;

/**
 * Two of the addresses come whole from the settings, the others are built from the help centre's
 * base. The ids are the template's track keys and have to stay unique.
 */
const agreementItems = [
  { id: 0, name: 'Norvu合作方须知', url: page('1c29/c2b7') },
  { id: 1, name: 'Norvu实名认证协议', url: settings.certificationAgreement },
  { id: 2, name: 'Norvu银行卡绑定须知', url: settings.bankCardAgreement },
  { id: 3, name: '店铺小票商家服务协议', url: page('1c29/5a08') },
  { id: 4, name: '投放器使用规范', url: page('1c29/4978') },
];

/** The platform's terms; each opens as a page of the help centre. */
@Component({
  selector: 'app-agreement-list',
  imports: [IonContent, IconComponent, NavHeaderComponent],
  template: `
    <app-nav-header title="条款和协议" />
    <ion-content>
      <main class="page">
        <nav class="card">
          @for (agreement of agreementList; track agreement.id) {
            <button type="button" class="row" (click)="browser.createBrowser(agreement.url)">
              <span>{{ agreement.name }}</span>
              <app-icon class="icon is-minor" name="chevronForward" />
            </button>
          }
        </nav>
      </main>
    </ion-content>
  `,
  styles: `
    .row > span {
      color: var(--ink);
    }
  `,
})
export class AgreementListPage {
  /**
   * Protected rather than private, because the template calls it directly.
   */
  protected readonly browser = inject(InAppBrowserService);
  protected readonly agreementList = agreementItems;
}
