/*
 * Draws a tab bar whose choice lives in a signal alone: a tap marks the tab and opens no route.
 */
import { Component, signal } from '@angular/core';
import { IonTabBar, IonTabButton } from '@ionic/angular';

/** The three SIM screens as tabs, without pages as yet. */
@Component({
  selector: 'app-tariff-card-tabs',
  imports: [IonTabBar, IonTabButton],
  template: `
    <ion-tab-bar [selectedTab]="chosen()">
      @for (tab of tabs; track tab.url) {
        <ion-tab-button [tab]="tab.url" (click)="chosen.set(tab.url)">{{ tab.name }}</ion-tab-button>
      }
    </ion-tab-bar>
  `,
  styles: `
    :host {
      justify-content: flex-end;
    }
  `,
})
export class TariffCardTabsPage {
  /**
   * The url is the key of a tab throughout: it tracks the loop, identifies the button and is what
   * chosen holds.
   */
  protected readonly tabs = [
    { url: 'tariff-card-list', name: '通信卡' },
    { url: 'settlement-center', name: '结算中心' },
    { url: 'payment-record', name: '缴费记录' },
  ];
  /**
   * Has to stand below tabs, since fields are set in the order in which they are written.
   */
  protected readonly chosen = signal(this.tabs[0].url);
}
