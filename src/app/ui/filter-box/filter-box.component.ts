import { Component, effect, inject, input, OnInit, output, signal } from '@angular/core';
import { MarketingService } from '@api/marketing.service';
import type { ServiceSubjectStores } from '@api/sales-points.records';
import { SalesPointsService } from '@api/sales-points.service';
import { ToastService } from '@core/toast.service';
import dayjs from 'dayjs';
import { ChoiceFooterComponent } from '../choosers/choice-footer.component';
import { ChoiceRowComponent } from '../choosers/choice-row.component';
import { DropPanelComponent } from '../choosers/drop-panel.component';
import { dateText } from '../dates/day-bounds';
import { LoadStateComponent } from '../empty/load-state.component';
import { type Latest, latest } from '../flow/latest';
import { reportLater } from '../flow/report-later';
import { IconComponent } from '../icons/icon.component';
import { DateWheelService } from '../wheel/date-wheel.service';
import type { FilterBoxConfig, FilterDefaultData, FilterOption, FilterResult } from './filter-box.records';
import { builtInTabs, CustomFilterTab, FilterTab } from './filter-tab';

const RESULT_KEYS = [
  'Subject',
  'SalesPoint',
  'DeviceModel',
  'KeepTime',
  'CouponOperator',
  'ServiceType',
  'WaterDeviceModel',
  'WasherBatchOperation',
  'TimeRange',
];

/** For a filter box without a configuration. */
const DEFAULT_CONFIG: FilterBoxConfig = {
  showSubject: true,
  showSalesPoint: true,
  showKeepTime: true,
  showTimeRange: true,
};

const emptyResult = () => Object.fromEntries(RESULT_KEYS.map(key => [key, []])) as unknown as FilterResult;
const hasCode = (codes: unknown[] = []) => {
  const texts = codes.map(String);
  return ({ code }: FilterOption) => texts.includes(String(code));
};

/**
 * The chips under the header of a list, each with a panel of choices. Reports every applied choice, and what holds at the
 * start. Marks that are not yet applied stay in their panel until any panel is confirmed or cancelled.
 */
@Component({
  selector: 'app-filter-box',
  imports: [ChoiceFooterComponent, ChoiceRowComponent, DropPanelComponent, IconComponent, LoadStateComponent],
  templateUrl: './filter-box.component.html',
  styleUrl: './filter-box.component.css',
})
export class FilterBoxComponent implements OnInit {
  private readonly salesPoints = inject(SalesPointsService);
  private readonly marketing = inject(MarketingService);
  private readonly toast = inject(ToastService);
  private readonly wheel = inject(DateWheelService);
  private readonly later = reportLater();

  readonly config = input<FilterBoxConfig>(DEFAULT_CONFIG);
  readonly defaultData = input<FilterDefaultData>({});
  /** Reports only what the operator applies, not what holds at the start. */
  readonly skipInitChange = input(false);
  readonly optionsChange = output<FilterResult>();

  protected tabs: FilterTab[] = [];
  /** The chip that shows as open. After a refused tap no panel, or still another one, is on the screen. */
  protected readonly openChip = signal<FilterTab | undefined>(undefined);
  protected readonly panel = signal<FilterTab | undefined>(undefined);
  protected readonly range = signal({ start: '', end: '' });
  protected readonly isTimeAll = signal(true);
  /** The result that holds. */
  private readonly last = signal(emptyResult());
  private hasReported = false;
  /** The custom tab whose panel was tapped last. */
  private lastCustom = '';
  private readonly subjects = latest<void, ServiceSubjectStores[]>(() =>
    this.salesPoints.getFiltrateServiceSubjectAndStores(),
  );
  private readonly operators = latest<void, { managers: { id: number; name: string }[] }>(() =>
    this.marketing.getManagersV2(),
  );
  /** The tabs whose entries the platform gives. */
  protected readonly sources: Record<string, Omit<Latest<never, unknown>, 'load' | 'update'> | undefined> = {
    Subject: { ...this.subjects, reload: () => this.loadSubjects() },
    CouponOperator: { ...this.operators, reload: () => this.loadOperators() },
  };

  constructor() {
    // A screen's own list may come later, in a new configuration.
    effect(() => {
      const { useCustomSalePointList, customSalePointList = [] } = this.config();
      if (useCustomSalePointList) this.later(() => this.takeSubjects(customSalePointList));
    });
  }

  ngOnInit() {
    const config = this.config();
    if (config.showTimeRange)
      this.range.set({ start: dateText(dayjs().subtract(3, 'month')), end: dateText(dayjs()) });
    const customTabs = (config.customOptions ?? []).map(option => new CustomFilterTab(option, this.config));
    this.tabs = [...builtInTabs(config), ...customTabs];
    for (const tab of customTabs) tab.result.set(tab.entries.filter(hasCode(this.defaultData()[tab.key])));
    if (!this.skipInitChange()) this.later(() => this.apply());
    this.loadSubjects();
    this.loadOperators();
  }

  // Chips and panels

  protected isChosen(tab: FilterTab) {
    return tab instanceof CustomFilterTab ? !!tab.result().length : !!this.last()[tab.key]?.length;
  }

  protected textOf({ key, name, shape }: FilterTab) {
    const [first, ...others] = (shape !== 'time' && this.last()[key]) || [];
    return others.length ? `已选${others.length + 1}个` : (first?.name ?? name);
  }

  /** Stores stand under the names of their subjects; all other entries form one group without a name. */
  protected groupsOf(tab: FilterTab) {
    if (tab.shape !== 'stores') return [{ name: '', entries: tab.entries }];
    return tab.list().map(({ name, stores }) => ({ name, entries: stores ?? [] }));
  }

  protected toggle(tab: FilterTab) {
    this.openChip.update(open => (open === tab ? undefined : tab));
    if (this.openChip() && !this.prepare(tab)) return;
    this.panel.set(this.openChip());
  }

  protected tap(tab: FilterTab, entry: FilterOption) {
    this.note(tab);
    tab.tap(entry);
    this.afterMark(tab);
  }

  protected clear(tab: FilterTab) {
    this.note(tab);
    tab.clear();
    this.afterMark(tab);
  }

  protected confirm(tab: FilterTab) {
    // Stores chosen under one subject must not stay chosen under another.
    if (tab.key === 'Subject') this.resetStores();
    this.apply();
  }

  /** Puts every pending choice back as it was last applied. Stores of several subjects are dropped, and that applies. */
  protected cancel() {
    for (const tab of this.tabs) {
      if (tab.shape === 'stores') tab.clear();
      else if (tab.shape !== 'time') tab.mark(hasCode(this.last()[tab.key]?.map(({ code }) => code)));
    }
    const [start, end] = this.last().TimeRange;
    this.isTimeAll.set(!start);
    if (start) this.range.set({ start, end });
    if (this.config().isSalesPointMultiple) this.apply();
    else this.close();
  }

  // Time range

  /** The first tap on a date only takes "不限" away; the next one opens the wheel. */
  protected async pickDate(side: 'start' | 'end') {
    if (this.isTimeAll()) return this.isTimeAll.set(false);
    const accept = (date: string) => {
      const next = { ...this.range(), [side]: date };
      const isInOrder = !next.start || !next.end || next.start <= next.end;
      if (!isInOrder) this.toast.showToast('开始时间不允许超过结束时间');
      return isInOrder;
    };
    const picked = await this.wheel.pickDate({ value: this.range()[side], accept });
    if (picked.role === 'confirm') this.range.update(range => ({ ...range, [side]: picked.value }));
  }

  // What happens underneath

  private tab(key: string) {
    return this.tabs.find(tab => tab.key === key);
  }

  private note(tab: FilterTab) {
    if (tab instanceof CustomFilterTab) this.lastCustom = tab.key;
  }

  private afterMark(tab: FilterTab) {
    if (!tab.instant) return;
    if (tab.key === 'Subject') this.resetStores();
    this.apply();
  }

  /** Whether a panel may open, with its entries made ready: stores need a subject, question types a category. */
  private prepare(tab: FilterTab) {
    if (tab.key === 'SalesPoint') {
      const subjects = this.last()['Subject'];
      if (!subjects.length) {
        this.toast.showToast('请先选择主体');
        return false;
      }
      if (tab.shape === 'stores') tab.list.set(subjects);
      else if (!tab.list().length) tab.list.set(subjects[0].stores ?? []);
    }
    if (tab.key === 'questionTypeId' && !this.last()['category']?.length) {
      this.toast.showToast('请先选择品类');
      return false;
    }
    return true;
  }

  private resetStores() {
    const stores = this.tab('SalesPoint');
    if (!stores) return;
    stores.clear();
    stores.list.set([]);
  }

  /** Builds the result from the pending choice of every tab, reports it and closes the panel. */
  private apply(isReported = true) {
    const result = emptyResult();
    if (this.lastCustom === 'category') this.tab('questionTypeId')?.clear();
    for (const tab of this.tabs) if (tab.shape !== 'time') result[tab.key] = tab.result();
    const { start, end } = this.range();
    if (this.tab('TimeRange') && !this.isTimeAll() && start && end)
      Object.assign(result, { TimeRange: [start, end] });
    this.last.set(result);
    this.close();
    if (!isReported) return;
    this.hasReported = true;
    this.optionsChange.emit(result);
  }

  private close() {
    this.openChip.set(undefined);
    this.panel.set(undefined);
  }

  private async loadSubjects() {
    const { showSubject, useCustomSalePointList } = this.config();
    if (!showSubject || useCustomSalePointList) return;
    const subjects = await this.subjects.load();
    if (subjects) this.takeSubjects(subjects);
  }

  private takeSubjects(subjects: ServiceSubjectStores[]) {
    const tab = this.tab('Subject');
    if (!tab) return;
    tab.list.set(
      subjects.map(subject => ({
        code: subject.serviceSubjectId,
        name: subject.serviceSubjectName,
        stores: (subject.stores ?? []).map(store => ({ code: store.storeId, name: store.storeName })),
      })),
    );
    this.markDefaultStores(tab);
  }

  private markDefaultStores(subjects: FilterTab) {
    const { Subject, SalesPoint } = this.defaultData();
    const subject = Subject && SalesPoint && subjects.list().find(hasCode(Subject.slice(0, 1)));
    if (!subject) return;
    this.tap(subjects, subject);
    const stores = this.tab('SalesPoint');
    if (!stores) return;
    stores.list.set(stores.shape === 'stores' ? subjects.result() : (subject.stores ?? []));
    if (!SalesPoint.length) return;
    stores.mark(hasCode(SalesPoint));
    // A screen that has begun with these stores has lost them to a choice that was applied before they could be marked. An
    // open panel closes, and what is marked in it holds, too.
    this.apply(!this.skipInitChange() || this.hasReported || !!this.panel());
  }

  private async loadOperators() {
    const tab = this.tab('CouponOperator');
    if (!tab) return;
    const { managers } = (await this.operators.load()) ?? {};
    if (managers) tab.list.set(managers.map(({ id, name }) => ({ code: id, name })));
  }
}
