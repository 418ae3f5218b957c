/*
 * Draws a bar of buttons, marks the one whose url equals the address given by the host page, and
 * goes to another page on a tap. The mark follows that input and not the last tap, so a page that
 * shows the bar has to pass its own address.
 */
import { Component, inject, input } from '@angular/core';
import { IonFooter, NavController } from '@ionic/angular';
import { CheckPermissionDirective } from '@ui/directives/check-permission.directive';

/** The bar under the three SIM screens. */
@Component({
  selector: 'app-tariff-tab-nav',
  imports: [CheckPermissionDirective, IonFooter],
  template: `
    <ion-footer class="ion-no-border">
      <nav>
        @for (tab of tabs; track tab.url) {
          <button
            type="button"
            [appCheckPermission]="tab.permission"
            [attr.aria-current]="tab.url === url() ? 'page' : null"
            (click)="open(tab.url)"
          >
            {{ tab.name }}
          </button>
        }
      </nav>
    </ion-footer>
  `,
  styles: `
    :host {
      display: contents;
    }
    nav {
      display: flex;
      padding-block-end: var(--ion-safe-area-bottom, 0);
      border-block-start: 1px solid var(--line);
      background: var(--surface);
    }
    button {
      flex: 1;
      min-block-size: calc(var(--touch) + var(--s4));
      border-block-end: 2px solid transparent;
      color: var(--ink-2);
      text-align: center;
    }
    [aria-current] {
      border-color: var(--accent);
      background: var(--accent-tint);
      color: var(--accent);
      font-weight: var(--strong);
    }
  `,
})
export class TariffTabNavComponent {
  private readonly nav = inject(NavController);

  /** The address of the page that shows the bar. */
  readonly url = input.required<string>();

  /**
   * Written without a leading slash, as the input has to be; open() adds it. A url passed in as
   * /settlement-center would match no tab, and no button would be marked. The permission is handed
   * to appCheckPermission, and 缴费记录 is the one entry that names any.
   */
  protected readonly tabs = [
    { url: 'tariff-card-list', name: '通信卡', permission: '' },
    { url: 'settlement-center', name: '结算中心', permission: '' },
    { url: 'payment-record', name: '缴费记录', permission: 'simcardPayList' },
  ];

  protected open(url: string) {
    // On settlement-center a tap on 结算中心 does nothing, while one on 通信卡 goes to /tariff-card-list.
    if (url !== this.url()) this.nav.navigateForward(`/${url}`);
  }
}
