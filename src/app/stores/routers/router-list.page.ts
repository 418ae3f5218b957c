/*
 * Lists routers page by page and opens the detail page for one of them or for a new one. The list
 * loads once, when the page is created, and afterwards reloads on the `refreshRouterList` event.
 * That event is what keeps it current, because Ionic keeps this page alive beneath the one opened
 * from it and doesn't build it anew on the way back.
 */
import { Component, DestroyRef, inject } from '@angular/core';
import type { Router } from '@api/shower.records';
import { ShowerService } from '@api/shower.service';
import { EventsBusService } from '@core/events-bus.service';
import { NavController } from '@ionic/angular';
import { FixConfirmFooterComponent } from '@ui/buttons/fix-confirm-footer.component';
import { DataBuriedPointDirective } from '@ui/directives/data-buried-point.directive';
import { PagedList } from '@ui/flow/paged-list';
import { IconComponent } from '@ui/icons/icon.component';
import { NavHeaderComponent } from '@ui/nav-header/nav-header.component';
import { PagedListComponent } from '@ui/paged-list/paged-list.component';

/** The routers through which the operator's mesh devices reach the network. */
@Component({
  selector: 'app-router-list',
  imports: [
    DataBuriedPointDirective,
    FixConfirmFooterComponent,
    IconComponent,
    NavHeaderComponent,
    PagedListComponent,
  ],
  template: `
    <app-nav-header title="我的路由器" />
    <app-paged-list [list]="routers">
      @for (router of routers.drawn(); track router.id) {
        <button
          type="button"
          class="card router"
          appDataBuriedPoint="我的路由器-我的路由器列表"
          (click)="open(router)"
        >
          <b>{{ router.name }}</b>
          <span>{{ router.position }}</span>
          <span class="line">
            <span class="tag">营业点：{{ router.storeCount }}个</span>
            <span class="tag">关联设备：{{ router.deviceCount }}台</span>
          </span>
          <app-icon class="icon is-minor" name="chevronForward" />
        </button>
      }
      <span empty></span>
    </app-paged-list>
    <app-fix-confirm-footer
      title="+新增路由器"
      appDataBuriedPoint="我的路由器-+新增路由器"
      (confirmFun)="add()"
    />
  `,
  styles: `
    .router {
      display: grid;
      gap: var(--s4);
      inline-size: 100%;
      padding-block: var(--s12);
      padding-inline-end: calc(var(--s16) + var(--icon));
      color: var(--ink-2);
      & > b {
        color: var(--ink);
        font-size: var(--title);
      }
      & > .line {
        min-block-size: 0;
      }
      & > .icon {
        position: absolute;
        inset: 0 var(--s16) 0 auto;
        margin-block: auto;
        color: var(--ink-3);
      }
    }
  `,
})
export class RouterListPage {
  private readonly client = inject(ShowerService);
  private readonly nav = inject(NavController);

  /**
   * There is nothing to filter by, so the query is an empty object that the request leaves aside;
   * only the page matters. An answer without routers counts as an empty page. The id serves as the
   * key of a row.
   */
  protected readonly routers = new PagedList(
    (_: object, page) => this.client.getRouterListReq(page),
    ({ routers }): Router[] => routers ?? [],
    { keyOf: ({ id }) => id },
  );

  constructor() {
    // `inject` works only while the page is being constructed, so the subscription is made here.
    // `$on` gives back the function that ends it; without handing that to `onDestroy`, the bus
    // would go on calling a page that is gone.
    const stopListening = inject(EventsBusService).$on('refreshRouterList', () => this.routers.reload());
    inject(DestroyRef).onDestroy(stopListening);
    this.routers.load({});
  }

  protected open({ id, deviceCount }: Router) {
    // The device count travels along because the detail page takes it from its input, not from the
    // router it loads. It decides there whether saving warns first and whether deleting is
    // refused.
    this.nav.navigateForward('/shower-home/router-detail', { queryParams: { id, deviceCount } });
  }

  protected add() {
    // Without an id the detail page starts a new router.
    this.nav.navigateForward('/shower-home/router-detail');
  }
}
