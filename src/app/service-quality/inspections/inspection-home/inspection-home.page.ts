/*
 * Lists inspection plans page by page under a row of state tabs and a filter box, and leads on to
 * a plan's detail, the form for a new plan and a tutorial. Tabs and filter box each write their
 * own part into one shared `query` and load the list with it, so a choice in one keeps what was
 * chosen in the other. Both are told to skip their initial change, because the first load comes
 * from entering the view.
 */
import { Component, inject } from '@angular/core';
import { ANY_STATE, inspectionStates } from '@api/inspection.constants';
import type { InspectionListQuery, ListedInspectionPlan } from '@api/inspection.records';
import { InspectionService } from '@api/inspection.service';
import { InAppBrowserService } from '@core/in-app-browser.service';
import { PermissionService } from '@core/permission.service';
import { ToastService } from '@core/toast.service';
import { IonFooter, NavController } from '@ionic/angular';
import { settings } from '@settings';
import { NorvubuttonComponent } from '@ui/buttons/norvubutton.component';
import { endOfDay, startOfDay } from '@ui/dates/day-bounds';
import { CheckPermissionDirective } from '@ui/directives/check-permission.directive';
import { DataBuriedPointDirective } from '@ui/directives/data-buried-point.directive';
import { FilterBoxComponent } from '@ui/filter-box/filter-box.component';
import { codesOf, type FilterBoxConfig, type FilterResult } from '@ui/filter-box/filter-box.records';
import { type Filters, PagedList } from '@ui/flow/paged-list';
import { NavHeaderComponent } from '@ui/nav-header/nav-header.component';
import { PagedListComponent } from '@ui/paged-list/paged-list.component';
import { EasyTabComponent } from '@ui/tabs/easy-tab.component';
import { InspectionItemComponent } from '../inspection-item.component';

/** The inspection plans. */
@Component({
  selector: 'app-inspection-home',
  imports: [
    CheckPermissionDirective,
    DataBuriedPointDirective,
    EasyTabComponent,
    FilterBoxComponent,
    InspectionItemComponent,
    IonFooter,
    NavHeaderComponent,
    NorvubuttonComponent,
    PagedListComponent,
  ],
  template: `
    <app-nav-header title="巡检计划">
      <div class="band">
        <app-easy-tab skipInitChange [list]="tabs" [defaultIndex]="4" (tabChange)="show($event.code)" />
        <app-filter-box [config]="filters" [skipInitChange]="true" (optionsChange)="filter($event)" />
      </div>
    </app-nav-header>

    <app-paged-list [list]="plans" emptyText="～我是有底线的～">
      @for (plan of plans.drawn(); track plan.id) {
        <app-inspection-item
          appDataBuriedPoint="巡检管理-计划列表"
          [inspection]="plan"
          (click)="open(plan)"
        />
      }
    </app-paged-list>

    <ion-footer class="ion-no-border" appCheckPermission="inspectCreate">
      <div class="bar line">
        <button type="button" class="link" (click)="browser.createBrowser(tutorial)">新手教程</button>
        <app-norvubutton
          buttonText="创建计划"
          appDataBuriedPoint="巡检管理-创建计划"
          [buttonStyle]="{ width: '100%' }"
          (clickFn)="nav.navigateForward('/inspection-home/form/0')"
        />
      </div>
    </ion-footer>
  `,
  styles: `
    .bar {
      display: flex;
      gap: var(--s16);
    }
    app-norvubutton {
      flex: 1;
    }
  `,
})
export class InspectionHomePage {
  private readonly client = inject(InspectionService);
  private readonly permissions = inject(PermissionService);
  private readonly toast = inject(ToastService);
  /**
   * The template calls this and `nav` itself, so neither can be private.
   */
  protected readonly browser = inject(InAppBrowserService);
  protected readonly nav = inject(NavController);

  /**
   * Replaced as a whole at each choice, not changed in place. Times are in seconds, with 0 where
   * no day is chosen. The state has to agree with the tab that is open at the start.
   */
  private query: Filters<InspectionListQuery> = {
    startTime: 0,
    endTime: 0,
    serviceSubjectId: [],
    storeId: [],
    status: ANY_STATE,
    category: [],
  };
  /**
   * Joined without a slash in between, so `helpHome` has to end with its own.
   */
  protected readonly tutorial = `${settings.helpHome}acbc/xunjian`;
  /**
   * The keys of an object are text, so the codes are turned back into numbers for the query. The
   * entry for all states comes last, and the template opens index 4: that fits as long as there
   * are four states before it.
   */
  protected readonly tabs = [
    ...Object.entries(inspectionStates).map(([code, name]) => ({ code: Number(code), name })),
    { code: ANY_STATE as number, name: '所有' },
  ];
  /**
   * The parts switched on here are the ones `filter` reads from the result; another part would
   * need its field there too.
   */
  protected readonly filters: FilterBoxConfig = {
    showSubject: true,
    isSubjectMultiple: true,
    showSalesPoint: true,
    isSalesPointMultiple: true,
    showServiceType: true,
    serviceTypeTitle: '品类',
    serviceTypeList: [{ code: 3, name: '饮水' }],
    showTimeRange: true,
    timeRangeTitle: '时间周期',
  };
  /**
   * The page's fields are spread after the query's and win if both bear the same name. Rows are
   * told apart by their id.
   */
  protected readonly plans = new PagedList(
    (query: Filters<InspectionListQuery>, page) => this.client.getInspectList({ ...query, ...page }),
    ({ list }) => list,
    { countOf: ({ count }) => count, keyOf: ({ id }) => id },
  );

  /** The form and the page of a plan may have changed it. */
  ionViewWillEnter() {
    // Coming back to a filled list renews it; an empty one, as on the first visit, is loaded with
    // the choices still held in `query`.
    if (this.plans.rows().length) this.plans.renew();
    else this.plans.load(this.query);
  }

  protected show(status: number) {
    this.query = { ...this.query, status };
    this.plans.load(this.query);
  }

  /**
   * Days become whole seconds: 1700000000999 ms is rounded down to 1700000000. The range runs from
   * the start of its first day to the end of its last, so one day chosen twice still covers that
   * whole day.
   */
  protected filter(marks: FilterResult) {
    const [first, last] = marks.TimeRange;
    this.query = {
      ...this.query,
      startTime: first ? Math.floor(startOfDay(first) / 1000) : 0,
      endTime: last ? Math.floor(endOfDay(last) / 1000) : 0,
      serviceSubjectId: codesOf(marks, 'Subject'),
      storeId: codesOf(marks, 'SalesPoint'),
      category: codesOf(marks, 'ServiceType'),
    };
    this.plans.load(this.query);
  }

  /**
   * The list can be seen without the `inspect` permission, but a tap then ends in a message
   * instead of the detail page.
   */
  protected open({ id }: ListedInspectionPlan) {
    if (!this.permissions.checkPermission('inspect')) return void this.toast.showToast('暂无权限');
    this.nav.navigateForward(['/inspection-home/detail', id]);
  }
}
