/*
 * Holds the state of a plan's page and decides what is loaded when. Entering the page or sending a
 * result runs `loadAll`, which adds the statistics to the plan and its devices, while a pull to
 * refresh goes without them. A change of filter or side loads only the counts and the stores.
 * Status, start time, clock and permission decide together whether inspecting may begin, and
 * `deviceInspecting` asks for that decision through `canStart`.
 */
import { Component, computed, inject, input, numberAttribute, signal } from '@angular/core';
import type { InspectionScope, InspectionStoreQuery } from '@api/inspection.records';
import { InspectionService } from '@api/inspection.service';
import { PermissionService } from '@core/permission.service';
import { IonContent, IonFooter, IonRefresher, IonRefresherContent, NavController } from '@ionic/angular';
import { DataBuriedPointDirective } from '@ui/directives/data-buried-point.directive';
import { LoadStateComponent } from '@ui/empty/load-state.component';
import { OutOfDateComponent } from '@ui/empty/out-of-date.component';
import { FilterBoxComponent } from '@ui/filter-box/filter-box.component';
import { codesOf, type FilterBoxConfig, type FilterResult } from '@ui/filter-box/filter-box.records';
import { command } from '@ui/flow/command';
import { latest } from '@ui/flow/latest';
import { type Filters, PagedList } from '@ui/flow/paged-list';
import { NavHeaderComponent } from '@ui/nav-header/nav-header.component';
import { PopupCustomComponent } from '@ui/popups/popup-custom.component';
import { minuteClock } from '../../minute-clock';
import { BaseInfoComponent, type PlanAct } from './base-info.component';
import { deviceInspecting } from './device-inspecting';
import { FinishedListComponent } from './finished-list.component';
import { InspectionStoreComponent } from './inspection-store.component';
import { MoreRowsComponent } from './more-rows.component';
import { ResultFormComponent } from './result-form.component';
import { StatisticComponent } from './statistic.component';

/** One plan: what it is about, what was found, and its devices, which are inspected from here. */
@Component({
  selector: 'app-inspection-detail',
  imports: [
    BaseInfoComponent,
    DataBuriedPointDirective,
    FilterBoxComponent,
    FinishedListComponent,
    InspectionStoreComponent,
    IonContent,
    IonFooter,
    IonRefresher,
    IonRefresherContent,
    LoadStateComponent,
    MoreRowsComponent,
    NavHeaderComponent,
    OutOfDateComponent,
    ResultFormComponent,
    PopupCustomComponent,
    StatisticComponent,
  ],
  templateUrl: './inspection-detail.page.html',
  styles: `
    .devices > .choice {
      padding-block: var(--s12);
    }
  `,
})
export class InspectionDetailPage {
  private readonly client = inject(InspectionService);
  private readonly permissions = inject(PermissionService);
  private readonly nav = inject(NavController);

  readonly inspectionId = input(0, { transform: numberAttribute });

  protected readonly plan = latest((id: number) => this.client.getInspectionDetail({ id }));
  protected readonly statistic = latest((id: number) => this.client.getInspectionStatistic({ id }));
  /** The earlier cycles of a periodic plan, in place of the present one. */
  protected readonly showsHistory = signal(false);

  /**
   * The stores that the plan covers, which the filter box offers as its own list of choices.
   */
  private readonly covered = latest((planId: number) => this.client.getInspectionSubjectStores({ planId }));
  protected readonly filters = computed<FilterBoxConfig>(() => ({
    showSubject: true,
    isSubjectMultiple: true,
    showSalesPoint: true,
    isSalesPointMultiple: true,
    useCustomSalePointList: true,
    customSalePointList: this.covered.value() ?? [],
  }));
  /**
   * A plain field and not a signal: a change has no effect by itself, so whoever sets it must call
   * `loadDevices` afterwards.
   */
  private marks: Partial<FilterResult> = {};
  /**
   * 0 is the side of devices still to inspect, 1 the side of those done.
   */
  protected readonly type = signal<0 | 1>(0);
  protected readonly counts = latest((scope: InspectionScope) => this.client.getDeviceCount(scope));
  protected readonly stores = new PagedList(
    (query: Filters<InspectionStoreQuery>, page) => this.client.getInspectionStoreList({ ...query, ...page }),
    ({ list }) => list,
    { countOf: ({ count }) => count, keyOf: ({ storeId }) => storeId },
  );
  /**
   * Both numbers come from one answer that is asked for without a side, so they stay the same when
   * the operator turns from one to the other. Until it arrives they are undefined.
   */
  protected readonly sides = computed(() => {
    const count = this.counts.value()?.count;
    return [
      { type: 0 as const, name: '未巡检', count: count?.unDoneDeviceCount },
      { type: 1 as const, name: '已巡检', count: count?.doneDeviceCount },
    ];
  });

  private readonly now = minuteClock();
  protected readonly canStart = computed(() => {
    const plan = this.plan.value();
    // The start time is in seconds and is brought to milliseconds for the comparison. A plan that
    // is not loaded yet, or has no start time, counts as not begun.
    const hasBegun = !!plan?.startTime && plan.startTime * 1000 <= this.now();
    // `hasBegun` is true only with a plan at hand, so `plan` can be read here without another
    // check. Statuses 0 and 1 may start.
    return hasBegun && plan.status < 2 && this.permissions.checkPermission('inspectStart');
  });
  /**
   * Takes the signals themselves and not their values, so each use sees the present id and state.
   * Class fields are set in order, so this one must stand below `inspectionId` and `canStart`.
   */
  protected readonly inspecting = deviceInspecting({
    id: this.inspectionId,
    canStart: this.canStart,
    reload: () => this.loadAll(),
  });

  /** The operator may come from the form of the plan, or from the map while a result is being filled in. */
  ionViewWillEnter() {
    // Ionic keeps a page alive beneath the one pushed over it, so the constructor does not run
    // again on the way back, but this hook does.
    this.loadAll();
  }

  private loadAll() {
    // Without this right the statistics are not requested at all.
    if (this.permissions.checkPermission('inspectStatistic')) this.statistic.load(this.inspectionId());
    return this.load();
  }

  protected load() {
    // Loaded anew, they would take the marks off the filter.
    if (!this.covered.value()) this.covered.load(this.inspectionId());
    // The requests for devices and plan go out side by side; neither waits for the other.
    this.loadDevices();
    return this.plan.load(this.inspectionId());
  }

  /**
   * Counts and stores get the same scope, so the numbers on the sides fit the stores below them.
   * The side itself goes only to the stores.
   */
  private loadDevices() {
    const scope = {
      inspectId: this.inspectionId(),
      serviceSubjectId: codesOf(this.marks, 'Subject'),
      storeId: codesOf(this.marks, 'SalesPoint'),
    };
    this.counts.load(scope);
    this.stores.load({ ...scope, type: this.type() });
  }

  protected filter(marks: Partial<FilterResult>) {
    this.marks = marks;
    this.loadDevices();
  }

  protected turnTo(type: 0 | 1) {
    this.type.set(type);
    this.loadDevices();
  }

  /**
   * Leaving the history clears the marks and loads the devices again. Entering it, or a call that
   * changes nothing, loads nothing.
   */
  protected showHistory(shows: boolean) {
    // The filter comes back without marks.
    if (this.showsHistory() && !shows) this.filter({});
    // Set last, because the check above needs the earlier value.
    this.showsHistory.set(shows);
  }

  protected refresh(event: Event) {
    this.load();
    // The refresher closes at once and does not wait for the answers.
    (event.target as HTMLIonRefresherElement).complete();
  }

  protected act(act: PlanAct) {
    if (act === 'edit') this.nav.navigateForward(['/inspection-home/form', this.inspectionId()]);
    else this.end(act === 'disable');
  }

  /**
   * Voiding and ending early run through the same steps; the flag picks the question, the request
   * and the message.
   */
  private readonly end = command((isVoided: boolean) => {
    const plan = { id: this.inspectionId() };
    return {
      ask: {
        header: '温馨提示',
        message: isVoided ? '确认要作废巡检计划吗' : '确认要提前结束巡检计划吗',
        confirm: '确定',
      },
      send: () =>
        isVoided ? this.client.disableInspectionPlan(plan) : this.client.finishInspectionPlan(plan),
      said: () => (isVoided ? '作废成功' : '提前结束成功'),
      // Only the plan is asked for again. Its new status then settles which acts are offered and
      // whether devices can still be inspected.
      reload: () => this.plan.reload(),
    };
  });
}
