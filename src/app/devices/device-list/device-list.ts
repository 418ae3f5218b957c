import { computed, DestroyRef, inject, signal } from '@angular/core';
import type {
  DeviceCounts,
  DeviceFilters,
  DeviceKey,
  DeviceListQuery,
  DeviceTip,
  Filter,
  StoreGroup,
} from '@api/device-kind.records';
import type { Id } from '@api/values';
import { type AppEvent, EventsBusService } from '@core/events-bus.service';
import type { Reply } from '@core/request.service';
import type { FilterDefaultData, FilterResult } from '@ui/filter-box/filter-box.records';
import { latest } from '@ui/flow/latest';
import { PagedList } from '@ui/flow/paged-list';
import { from, of, switchMap } from 'rxjs';
import { UNKNOWN } from '../figures';
import { DeviceSelection } from './device-selection';

/** The calls behind a device list; the client of a device kind has them. */
export interface DeviceSource<Device> {
  deviceTabList(query: DeviceFilters): Reply<DeviceCounts>;
  getDeviceList(query: DeviceListQuery): Reply<StoreGroup[]>;
  deviceStoreList(query: DeviceFilters): Reply<Device[]>;
}

/** A listed device that knows its store. */
export type InStore<Device> = Device & { serviceSubject: string; storeName: string; storeId: Id };

/** What the operator has chosen above the list, each as the platform's filter of that name. */
export type Chosen = Record<
  'keyword' | 'status' | 'serviceSubjectIds' | 'storeIds' | 'duration' | 'tag' | 'deviceId',
  Filter
> & {
  /** What is marked under an option that the page added to the filter box. */
  marked(code: string): Filter;
};

/** Picks devices from what the counts tell, by their ids. */
export type Choice = (counts: DeviceCounts) => string[];

interface DeviceListOptions<Device> {
  /** The filters of every request. The platform wants all of them each time, in its order. */
  filters: (chosen: Chosen) => Filter[];
  /** The event after which counts and stores are asked for again, also while a device lies over the list. */
  refreshOn: AppEvent;
  /** Which devices can be ticked; all when absent. */
  canChoose?: (device: Device) => boolean;
  /** Which of them take part when a store is ticked as a whole; all when absent. */
  joins?: (device: Device) => boolean;
  /** What the list begins with in place of a status. */
  begins?: Choice;
  /** The platform has no tips for these devices. */
  hasNoTips?: true;
  /** The first counts are asked for without a status. */
  countsAllFirst?: true;
  /** Further stores let go of what was ticked before. */
  dropsTicksOnMore?: true;
}

/** Devices by store, under what the operator has chosen above them. `app-device-list` draws it. */
export class DeviceList<Device extends DeviceKey> {
  private readonly keyword = signal('');
  private readonly marks = signal<Partial<FilterResult>>({});
  private readonly chosenTip = signal<DeviceTip | undefined>(undefined);
  private readonly duration = computed(() => (this.marks().KeepTime ?? []).map(({ name }) => daysOf(name)));
  private readonly chosenStatus = signal('');
  /** The status tab in force; empty when the page shows something else. */
  readonly status = this.chosenStatus.asReadonly();

  private readonly pick = signal<Choice | undefined>(undefined);
  private readonly picked = computed(() => {
    const counts = this.counts.value();
    return (counts && this.pick()?.(counts)) ?? [];
  });

  /** Tips narrow the whole list only: not one status, not one length of time. */
  readonly hasTips = computed(
    () => !this.options.hasNoTips && this.status() === 'all' && !this.duration().length,
  );
  readonly parameters = computed(() => this.options.filters(this.chosen()));

  readonly counts = latest((query: DeviceFilters) => this.source.deviceTabList(query));
  private counting: Promise<unknown> = Promise.resolve();
  /** The chosen tip stays among them until the operator lets go of it: nothing else on the screen could undo it. */
  readonly tips = computed(() => {
    const counts = this.counts.value();
    const tips = counts?.customTab ?? [];
    const chosen = this.chosenTip();
    if (!chosen || tips.some(({ tag }) => tag === chosen.tag)) return tips;
    return [...tips, { ...chosen, count: counts ? 0 : UNKNOWN }];
  });

  readonly stores = new PagedList(
    (_: DeviceFilters, { skip, limit }): Reply<StoreGroup[]> => {
      if (skip && this.options.dropsTicksOnMore) this.selection.clear();
      const ask = () =>
        this.source.getDeviceList({
          pageNumber: skip / limit + 1,
          pageSize: limit,
          parameters: this.parameters(),
        });
      return this.pick() ? this.onceCounted(ask) : ask();
    },
    stores => stores,
    { keyOf: ({ storeId }) => storeId },
  );
  readonly selection: DeviceSelection<InStore<Device>>;

  constructor(
    private readonly source: DeviceSource<Device>,
    private readonly options: DeviceListOptions<Device>,
  ) {
    this.pick.set(options.begins);
    this.selection = new DeviceSelection<InStore<Device>>(options.canChoose, options.joins);
    const events = inject(EventsBusService);
    inject(DestroyRef).onDestroy(events.$on(options.refreshOn, () => this.refresh()));
    // An order that was ended has set its device free. That may come late: a choice that has begun meanwhile stays.
    inject(DestroyRef).onDestroy(events.$on('orderListRefresh', () => this.renew()));
  }

  /** Begins on a status tab, under what the filter box is going to mark: until it can, the list would show too much. */
  open(status = '', marked: FilterDefaultData = {}) {
    const entries = Object.entries(marked).map(([key, codes = []]) => [
      key,
      codes.map(code => ({ code, name: '' })),
    ]);
    this.marks.set(Object.fromEntries(entries));
    if (this.options.countsAllFirst) this.count();
    this.chosenStatus.set(status);
    if (!this.options.countsAllFirst) this.count();
    this.load();
  }

  search(answer: string) {
    this.keyword.set(answer);
    this.begin();
  }

  filter(marks: FilterResult) {
    this.marks.set(marks);
    this.begin();
  }

  /** Shows one status tab. The counts are those of all tabs, so they stay. */
  show(status: string) {
    this.pick.set(undefined);
    this.chosenStatus.set(status);
    this.load();
  }

  /** In place of a status, shows the devices that the counts name, until the next tab: `deviceId` among the filters. */
  among(pick: Choice) {
    this.pick.set(pick);
    this.chosenStatus.set('');
    this.load();
  }

  isAmong(pick: Choice) {
    return this.pick() === pick;
  }

  /** Narrows the list to the devices of a tip, or to none. */
  narrow(tip?: DeviceTip) {
    this.chosenTip.set(tip);
    this.load();
  }

  /** Asks for everything again. What is shown stays until it comes, and the operator where they are in the list. */
  refresh() {
    this.selection.clear();
    this.renew();
  }

  private renew() {
    this.count();
    void this.stores.renew();
  }

  /** The devices of one store, under the list's filters. */
  devicesOf({ storeId }: Pick<StoreGroup, 'storeId'>): Reply<Device[]> {
    const parameters = this.parameters().map(filter =>
      filter.field === 'storeIds' ? { ...filter, values: [storeId] } : filter,
    );
    return this.source.deviceStoreList({ parameters });
  }

  /** The counts themselves name the devices to pick: they are asked for without them. */
  private count() {
    const parameters = this.parameters().filter(({ field }) => field !== 'deviceId');
    this.counting = this.counts.load({ parameters });
  }

  private begin() {
    this.count();
    this.load();
  }

  private load() {
    this.selection.clear();
    void this.stores.load({ parameters: this.parameters() });
  }

  /** Before the counts name the devices to pick, the platform would send all. */
  private onceCounted<Answer>(ask: () => Reply<Answer>): Reply<Answer> {
    if (this.counts.missed()) this.count();
    return from(this.counting).pipe(switchMap(() => (this.counts.missed() ? of({ code: -1 }) : ask())));
  }

  private chosen(): Chosen {
    const codesOf = (key: string) => (this.marks()[key] ?? []).map(({ code }) => code);
    const filter = (field: string, values: Filter['values']) => ({ field, values });
    const tip = this.chosenTip();
    return {
      keyword: filter('keyword', [this.keyword()]),
      status: filter('status', [this.status()]),
      serviceSubjectIds: filter('serviceSubjectIds', codesOf('Subject')),
      storeIds: filter('storeIds', codesOf('SalesPoint')),
      duration: filter('duration', this.duration()),
      tag: filter('tag', this.hasTips() && tip?.tag ? [tip.tag] : []),
      deviceId: filter('deviceId', this.picked()),
      marked: code => filter(code, codesOf(code)),
    };
  }
}

/** The platform's word for a length of time that the filter box offers: "1-3天" is 1_3, "30天以上" is 30_. */
function daysOf(name: string) {
  return name.replace('天', '').replace('以上', '_').replace('-', '_');
}
