/*
 * Draws the marketing menu as cards of icons, leaving out what the user may not open. The groups
 * are built once, when the module loads, from the table of activity kinds. The page then narrows
 * them by its input and by the menu service's permissions, and a tap hands the entry back to that
 * service to open.
 */
import { Component, computed, inject, input } from '@angular/core';
import { IonContent } from '@ionic/angular';
import { DataBuriedPointDirective } from '@ui/directives/data-buried-point.directive';
import { EmptyDataComponent } from '@ui/empty/empty-data.component';
import { IconComponent } from '@ui/icons/icon.component';
import { IconfontPipe } from '@ui/icons/iconfont.pipe';
import type { MenuEntry } from '@ui/menu/menu-entry';
import { MenuService } from '@ui/menu/menu.service';
import { NavHeaderComponent } from '@ui/nav-header/nav-header.component';
import { type ActivityKey, activityKinds } from '../activity-kinds';

interface Group {
  title: string;
  /** It is about shop tickets, which the homes of some devices leave out. */
  ofTickets: boolean;
  /**
   * Before any check of permissions; the page works on narrowed copies.
   */
  entries: MenuEntry[];
}

/**
 * Takes each name, icon and permission from the kinds table, so the keys are all that has to be
 * listed here.
 */
const group = (title: string, kinds: ActivityKey[], ofTickets = false): Group => {
  const entries = kinds.map((type): MenuEntry => {
    const { title: name, icon: iconfont, permission } = activityKinds[type];
    // All kinds share one list route and differ in the query alone: freeCoupon opens
    // marketing-home/list with type=freeCoupon.
    return { name, iconfont, permission, route: ['marketing-home', 'list'], queryParams: { type } };
  });
  return { title, ofTickets, entries };
};

/**
 * The order here, of groups and of keys, is the order on the page.
 */
const groups = [
  group('优惠券相关', ['freeCoupon', 'snapupCoupon']),
  group('店铺小票相关', ['freeTicket', 'rechargeGift', 'newUser', 'periodAllowance'], true),
  group('闲时促销', ['freeTimePromotion']),
];

/** Every way to win customers begins here. */
@Component({
  selector: 'app-marketing-home',
  imports: [
    DataBuriedPointDirective,
    EmptyDataComponent,
    IconComponent,
    IconfontPipe,
    IonContent,
    NavHeaderComponent,
  ],
  template: `
    <app-nav-header title="营销管理" />
    <ion-content>
      <main class="page">
        @for (group of permitted(); track group.title) {
          <section class="card">
            <header class="section-title">
              <h2>{{ group.title }}</h2>
            </header>
            <nav class="icons">
              @for (entry of group.entries; track entry.name) {
                <button
                  type="button"
                  [appDataBuriedPoint]="'营销管理-' + group.title + '-' + entry.name"
                  (click)="menu.open(entry)"
                >
                  <app-icon class="icon" [src]="entry.iconfont | iconfont" />
                  {{ entry.name }}
                </button>
              }
            </nav>
          </section>
        } @empty {
          <app-empty-data emptyText="暂无权限" />
        }
      </main>
    </ion-content>
  `,
})
export class MarketingHomePage {
  protected readonly menu = inject(MenuService);

  /** "hidden" leaves out what is about shop tickets. */
  readonly showMarketing = input('');

  /**
   * Groups emptied by the permissions go last, so no card is left with a bare title; if none
   * remains, the template shows its empty text. The spread makes copies, because `groups` is
   * shared and must stay whole for the next run. With "hidden", at most the first and third groups
   * are left.
   */
  protected readonly permitted = computed(() =>
    groups
      .filter(({ ofTickets }) => !ofTickets || this.showMarketing() !== 'hidden')
      .map(group => ({ ...group, entries: this.menu.permitted(group.entries) }))
      .filter(({ entries }) => entries.length),
  );
}
