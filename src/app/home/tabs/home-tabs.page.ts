/*
 * Draws the tab bar and keeps two things in step with it: the highlighted icon and the click
 * analytics. Ionic's tabs report each change to didChange, which sets the selected key and logs
 * the tab's name. The page also passes its own enter and leave events down to the tab page in
 * view, using the covered flag to tell a return from the first entry.
 */
import { Component, ElementRef, inject, signal } from '@angular/core';
import { LogService } from '@core/log.service';
import { IonTabBar, IonTabButton, IonTabs } from '@ionic/angular';
import { IconComponent } from '@ui/icons/icon.component';

/**
 * Each key is the name that ion-tab-button hands to the tabs and that comes back in the change
 * event, so it has to match a child route.
 */
const TABS = [
  { key: 'home', label: '首页', analyticsName: '底部首页', icon: 'home', outline: 'homeOutline' },
  {
    key: 'function-center',
    label: '工作台',
    analyticsName: '底部工作台',
    icon: 'grid',
    outline: 'gridOutline',
  },
  { key: 'my', label: '我的', analyticsName: '底部我的', icon: 'person', outline: 'personOutline' },
] as const;

/** Where an operator lives after sign-in: a tab bar, and above it the page of the chosen tab. */
@Component({
  selector: 'app-home-tabs',
  imports: [IconComponent, IonTabBar, IonTabButton, IonTabs],
  template: `
    <ion-tabs (ionTabsDidChange)="didChange($event)">
      <ion-tab-bar slot="bottom">
        @for (tab of tabList; track tab.key) {
          <ion-tab-button [tab]="tab.key">
            <app-icon [name]="selected() === tab.key ? tab.icon : tab.outline" />
            {{ tab.label }}
          </ion-tab-button>
        }
      </ion-tab-bar>
    </ion-tabs>
  `,
  styles: `
    ion-tab-bar {
      block-size: calc(var(--touch) + var(--s8));
    }
    app-icon {
      font-size: var(--icon-l);
    }
  `,
})
export class HomeTabsPage {
  private readonly element: HTMLElement = inject(ElementRef).nativeElement;
  private readonly log = inject(LogService);
  protected readonly tabList = TABS;
  protected readonly selected = signal('home');
  /**
   * True from the moment another page covers the tabs until they are entered again.
   */
  private covered = false;

  protected didChange({ tab }: { tab: string }) {
    this.selected.set(tab);
    // A tab without an entry in TABS is still selected, but nothing is logged for it.
    const name = TABS.find(({ key }) => key === tab)?.analyticsName;
    if (name) this.log.franchiseeEvent('点击按钮', { name });
  }

  // Pages that open above the shell are no business of its inner outlet, so the tab's page
  // hears of them from here.
  ionViewWillEnter() {
    // On the first entry nothing is passed on, because the inner outlet announces the tab's page
    // itself and the page would hear of it twice.
    if (this.covered) this.tellPage('ionViewWillEnter');
    this.covered = false;
  }

  ionViewWillLeave() {
    this.covered = true;
    this.tellPage('ionViewWillLeave');
  }

  /**
   * Ionic keeps visited pages in the outlet and marks those out of view with ion-page-hidden, so
   * the selector finds the visible one. The event doesn't bubble and thus reaches that page's
   * element alone; with no page there, nothing happens.
   */
  private tellPage(event: string) {
    this.element
      .querySelector('ion-router-outlet > .ion-page:not(.ion-page-hidden)')
      ?.dispatchEvent(new CustomEvent(event));
  }
}
