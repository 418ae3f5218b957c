import {
  Component,
  computed,
  DestroyRef,
  effect,
  inject,
  input,
  numberAttribute,
  signal,
  untracked,
  viewChild,
} from '@angular/core';
import type { InspectionScope, InspectionStoreQuery } from '@api/inspection.records';
import { InspectionService } from '@api/inspection.service';
import { EventsBusService } from '@core/events-bus.service';
import { PermissionService } from '@core/permission.service';
import {
  IonContent,
  IonInfiniteScroll,
  IonInfiniteScrollContent,
  IonRefresher,
  IonRefresherContent,
  NavController,
} from '@ionic/angular';
import { FixConfirmFooterComponent } from '@ui/buttons/fix-confirm-footer.component';
import { DataBuriedPointDirective } from '@ui/directives/data-buried-point.directive';
import { LoadStateComponent } from '@ui/empty/load-state.component';
import { OutOfDateComponent } from '@ui/empty/out-of-date.component';
import { FilterBoxComponent } from '@ui/filter-box/filter-box.component';
import { codesOf, type FilterBoxConfig, type FilterResult } from '@ui/filter-box/filter-box.records';
import { command } from '@ui/flow/command';
import { latest } from '@ui/flow/latest';
import { PagedList } from '@ui/flow/paged-list';
import { NavHeaderComponent } from '@ui/nav-header/nav-header.component';
import { SheetComponent } from '@ui/popups/sheet.component';
import { BaseInfoComponent, type PlanAct } from './base-info.component';
import { deviceInspecting } from './device-inspecting';
import { FinishedListComponent } from './finished-list.component';
import { InspectionStoreComponent } from './inspection-store.component';
import { MoreRowsComponent } from './more-rows.component';
import { ResultFormComponent } from './result-form.component';
import { StatisticComponent } from './statistic.component';

const PAGE_SIZE = 10;

/** One plan: what it is about, what was found, and its devices, which are inspected from here. */
@Component({
  selector: 'app-inspection-detail',
  imports: [
    BaseInfoComponent,
    DataBuriedPointDirective,
    FilterBoxComponent,
    FinishedListComponent,
    FixConfirmFooterComponent,
    InspectionStoreComponent,
    IonContent,
    IonInfiniteScroll,
    IonInfiniteScrollContent,
    IonRefresher,
    IonRefresherContent,
    LoadStateComponent,
    MoreRowsComponent,
    NavHeaderComponent,
    OutOfDateComponent,
    ResultFormComponent,
    SheetComponent,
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
  private readonly events = inject(EventsBusService);
  private readonly screen = inject(DestroyRef);

  readonly inspectionId = input(0, { transform: numberAttribute });

  protected readonly plan = latest((id: number) => this.client.getInspectionDetail({ id }));
  protected readonly statistic = latest((id: number) => this.client.getInspectionStatistic({ id }));
  private readonly covered = latest((planId: number) => this.client.getInspectionSubjectStores({ planId }));
  /** The stores of the plan. When they change, the filter over them begins anew. */
  protected readonly coverage = computed(() => String(this.plan.value()?.storeId ?? ''));
  private readonly wantsHistory = signal(false);
  /** A plan that runs once has none. */
  protected readonly isHistory = computed(() => this.wantsHistory() && !!this.plan.value()?.period);

  /** What the switch and the filter let through. */
  protected readonly type = signal<0 | 1>(0);
  private readonly marks = signal<Partial<FilterResult>>({});
  private readonly scope = computed<InspectionScope>(() => ({
    inspectId: this.inspectionId(),
    serviceSubjectId: codesOf(this.marks(), 'Subject'),
    storeId: codesOf(this.marks(), 'SalesPoint'),
  }));
  protected readonly filters = computed<FilterBoxConfig>(() => ({
    showSubject: true,
    isSubjectMultiple: true,
    showSalesPoint: true,
    isSalesPointMultiple: true,
    useCustomSalePointList: true,
    customSalePointList: this.covered.value() ?? [],
  }));
  protected readonly counts = latest((scope: InspectionScope) => this.client.getDeviceCount(scope));
  protected readonly stores = new PagedList(
    (query: Omit<InspectionStoreQuery, 'skip' | 'limit'>, page) =>
      this.client.getInspectionStoreList({ ...query, ...page }),
    ({ list }) => list ?? [],
    { pageSize: PAGE_SIZE, keyOf: ({ storeId }) => storeId },
  );
  private readonly history = viewChild(FinishedListComponent);
  /** What goes on at the foot of the page. */
  protected readonly rows = computed(() => (this.isHistory() ? this.history()?.plans : this.stores));
  protected readonly sides = computed(() => {
    const counted = this.counts.value()?.count;
    return [
      { type: 0 as const, name: '未巡检', count: counted ? counted.unDoneDeviceCount || 0 : '--' },
      { type: 1 as const, name: '已巡检', count: counted ? counted.doneDeviceCount || 0 : '--' },
    ];
  });

  /** All of them may stand on the other side. */
  protected readonly emptyText = computed(() =>
    this.sides().some(({ count }) => Number(count) > 0) ? '暂无数据～' : '您选择的营业点没有设备',
  );

  protected readonly canStart = computed(() => {
    const plan = this.plan.value();
    const hasBegun = !!plan?.startTime && plan.startTime * 1000 <= Date.now();
    return hasBegun && plan.status < 2 && this.permissions.checkPermission('inspectStart');
  });
  protected readonly inspecting = deviceInspecting({
    id: this.inspectionId,
    canStart: this.canStart,
    changed: () => (this.screen.destroyed ? this.tellList() : void this.renew()),
  });

  constructor() {
    effect(() => {
      if (!this.coverage()) return;
      this.covered.load(this.inspectionId());
      if (Object.keys(untracked(this.marks)).length) this.filter({});
    });
    this.screen.onDestroy(this.events.$on('inspectionListRefresh', () => this.renew()));
  }

  /** He may come from the form of the plan, or from the map while a form of his own is open. */
  ionViewWillEnter() {
    if (this.plan.state() !== 'new') return void this.renew();
    this.loadDevices();
    this.plan.load(this.inspectionId());
  }

  protected filter(marks: Partial<FilterResult>) {
    this.marks.set(marks);
    this.loadDevices();
  }

  /** The filter leaves the screen with the devices, and comes back without marks. */
  protected showHistory(shows: boolean) {
    this.wantsHistory.set(shows);
    if (shows) this.marks.set({});
    else this.loadDevices();
  }

  protected turnTo(type: 0 | 1) {
    this.type.set(type);
    this.loadDevices();
  }

  private loadDevices() {
    this.stores.load({ ...this.scope(), type: this.type() });
    this.count();
  }

  /** The operator keeps his place, and open stores ask for their devices anew. The last device ends the plan. */
  protected renew() {
    this.stores.reload();
    this.history()?.plans.reload();
    this.count();
    return this.plan.load(this.inspectionId());
  }

  /** The list asks again when it comes up; when he has left before the answer, it has done so too early. */
  private tellList() {
    this.events.$emit('inspectionListRefresh');
  }

  private count() {
    this.counts.load(this.scope());
    if (this.permissions.checkPermission('inspectStatistic')) this.statistic.load(this.inspectionId());
  }

  protected async refresh(event: Event) {
    await this.renew();
    (event.target as HTMLIonRefresherElement).complete();
  }

  protected next(event: Event) {
    this.rows()?.more();
    (event.target as HTMLIonInfiniteScrollElement).complete();
  }

  // The plan as a whole

  protected act(act: PlanAct) {
    if (act === 'edit') this.nav.navigateForward(['/inspection-home/form', this.inspectionId()]);
    else this.end(act === 'disable');
  }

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
      reload: () => (this.screen.destroyed ? this.tellList() : void this.plan.reload()),
      said: () => (isVoided ? '作废成功' : '提前结束成功'),
    };
  });
}
