/*
 * Lays out the page of an order list and hands what the operator does to the OrderList it is
 * given. Search, filters, days, tabs and pulling each call a method of that object, which keeps
 * the choices and loads again; the page itself holds no state. The rows are projected by the
 * parent, which draws them from the same list.
 */
import { Component, input } from '@angular/core';
import type { ListedOrder } from '@api/device-kind.records';
import { DatetimeComponent } from '@ui/dates/datetime.component';
import { DataBuriedPointDirective } from '@ui/directives/data-buried-point.directive';
import { FilterBoxComponent } from '@ui/filter-box/filter-box.component';
import { NavHeaderComponent } from '@ui/nav-header/nav-header.component';
import { PagedListComponent } from '@ui/paged-list/paged-list.component';
import type { OrderList } from './order-list';

/** The page of an order list: search, filters, days and tabs over the orders, which the template draws inside it. */
@Component({
  selector: 'app-order-list',
  imports: [
    DatetimeComponent,
    DataBuriedPointDirective,
    FilterBoxComponent,
    NavHeaderComponent,
    PagedListComponent,
  ],
  template: `
    <app-nav-header
      title="订单"
      [showSearchBar]="true"
      searchBarPlaceholder="搜索手机号、设备id、订单号"
      [searchFilterKeyList]="searchKeys()"
      [defaultSearchFilterKey]="searchKeys().split(',')[0]"
      [searchReported]="reported() + '-搜索'"
      (handleSearchBar)="list().search($event)"
    >
      <div class="band">
        <app-filter-box
          [config]="filters"
          [skipInitChange]="true"
          [appDataBuriedPoint]="filterReported() || reported() + '-筛选'"
          (optionsChange)="list().filter($event)"
        />
        <div [hidden]="list().searching()" [appDataBuriedPoint]="reported() + '-时间筛选'">
          <app-datetime
            isInitEmit="0"
            [timeRange]="list().days()"
            (handleTimeClick)="list().within($event)"
          />
        </div>
        @if (list().tabs.length) {
          <div class="chips">
            @for (tab of list().tabs; track tab.name) {
              <button
                type="button"
                class="chip"
                [attr.aria-pressed]="tab === list().tab()"
                [appDataBuriedPoint]="reported() + '-' + tab.name"
                (click)="list().toggle(tab)"
              >
                {{ tab.name }} {{ list().countOf(tab) }}单
              </button>
            }
          </div>
        }
      </div>
    </app-nav-header>

    <app-paged-list [list]="list().pages" emptyText="暂无订单～" (pulled)="list().load()">
      <ng-content />
    </app-paged-list>
  `,
  styles: `
    :host {
      display: contents;
    }
  `,
})
export class OrderListComponent<Page, Order extends ListedOrder> {
  /**
   * Chips compare tabs by identity, so the chosen tab must be one of the objects in the list's own
   * tabs. Tapping the pressed chip clears the choice. During a search the days are hidden, not
   * removed, because the list then asks for three months instead.
   */
  readonly list = input.required<OrderList<Page, Order>>();
  /** What the names of reported taps begin with. */
  readonly reported = input.required<string>();
  /** The filter box's own name, where it has one. */
  readonly filterReported = input('');
  /** What the search offers to look for, joined by commas; the first is chosen. */
  readonly searchKeys = input('');

  /**
   * Several subjects and several sales points may be chosen; the list turns them into
   * serviceSubjectId and storeId. The list loads once when it is built, so the template tells the
   * filter box to skip its first change. A first event from the days would do more harm: it would
   * count as the operator's choice and keep the last week from moving on with today.
   */
  protected readonly filters = {
    showSubject: true,
    isSubjectMultiple: true,
    showSalesPoint: true,
    isSalesPointMultiple: true,
  };
}
