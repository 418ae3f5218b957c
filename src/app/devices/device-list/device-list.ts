import { computed, DestroyRef, inject, linkedSignal, signal } from '@angular/core';
import type {
  DeviceCounts,
  DeviceFilters,
  DeviceKey,
  DeviceListQuery,
  Filter,
  StoreGroup,
} from '@api/device-kind.records';
import type { Id } from '@api/values';
import { type AppEvent, EventsBusService } from '@core/events-bus.service';
import type { Reply, RequestOptions } from '@core/request.service';
import type { FilterDefaultData, FilterResult } from '@ui/filter-box/filter-box.records';
import { latest } from '@ui/flow/latest';
import { onChange } from '@ui/flow/on-change';
import { PagedList } from '@ui/flow/paged-list';
import { defer, from, of, shareReplay, switchMap, tap } from 'rxjs';
import { DeviceChangesService, onDeviceChanges } from '../device-changes.service';
import { DeviceSelection } from './device-selection';

/** The calls behind a device list; the client of a device kind has them. */
export interface DeviceSource<Device> {
  deviceTabList(query: DeviceFilters): Reply<DeviceCounts>;
  getDeviceList(query: DeviceListQuery): Reply<StoreGroup[]>;
  deviceStoreList(query: DeviceFilters, options?: RequestOptions): Reply<Device[]>;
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

interface DeviceListOptions<Device> {
  /** The filters of every request. The platform wants all of them each time, in its order. */
  filters: (chosen: Chosen) => Filter[];
  /** The event after which counts and stores are asked for again, also while a device lies over the list. */
  refreshOn: AppEvent;
  /** Which devices can be ticked; all when absent. */
  canChoose?: (device: Device) => boolean;
  /** Which of them take part when a store is ticked as a whole; all when absent. */
  joins?: (device: Device) => boolean;
}

/** Picks devices from what the counts tell, by their ids. */
type Choice = (counts: DeviceCounts) => string[];

const PAGE_SIZE = 10;

/** Devices by store, under what the operator has chosen above them. `app-device-list` draws it. */
export class DeviceList<Device extends DeviceKey> {
  private readonly screen = inject(DestroyRef);
  private readonly changes = inject(DeviceChangesService);
  private readonly keyword = signal('');
  private readonly marks = signal<Partial<FilterResult>>({});
  private readonly tag = signal<string[]>([]);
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
  readonly hasTips = computed(() => this.status() === 'all' && !this.duration().length);
  readonly parameters = computed(() => this.options.filters(this.chosen()));

  readonly counts = latest((query: DeviceFilters) => this.source.deviceTabList(query));
  /** The chosen tip has left the screen with the newest counts. What nobody sees narrows nothing. */
  private readonly tipIsGone = linkedSignal<string, boolean>({
    source: () => this.counts.state(),
    computation: (state, before) =>
      state === 'loading'
        ? !!before?.value
        : this.tag().some(tag => !this.counts.value()?.customTab?.some(tip => tip.tag === tag)),
  });
  readonly stores = new PagedList(
    (query: DeviceFilters, page): Reply<StoreGroup[]> => {
      // Counts that did not come are asked for again along with the stores.
      if (!page.skip && this.counts.missed()) this.count();
      const ask = ({ parameters }: DeviceFilters) =>
        this.source.getDeviceList({
          pageNumber: page.skip / page.limit + 1,
          pageSize: page.limit,
          parameters,
        });
      return this.pick() ? this.onceNamed(() => ask({ parameters: this.parameters() })) : ask(query);
    },
    stores => this.withOpen(stores),
    // The counts come first: they may name the devices to pick.
    { pageSize: PAGE_SIZE, keyOf: ({ storeId }) => storeId, returnsByScreen: true },
  );
  readonly selection: DeviceSelection<InStore<Device>>;
  /** What asks anew for the devices of each store that stands open, by the store's id. */
  readonly openStores = new Map<Id, () => void>();
  /** Where the devices of opened stores stand: their own records don't say. */
  private readonly storeOf = new Map<string, Id>();
  /** The answer for all open stores, while they ask for it. */
  private together?: Reply<Device[]>;
  private planned?: { counts: boolean };
  private counting?: Promise<unknown>;
  /** The stores are asked for anew, and he has not asked for it. */
  private isRenewing = false;

  constructor(
    private readonly source: DeviceSource<Device>,
    private readonly options: DeviceListOptions<Device>,
  ) {
    this.selection = new DeviceSelection<InStore<Device>>(options.canChoose, options.joins);
    const stopListening = inject(EventsBusService).$on(options.refreshOn, () => this.refresh());
    this.screen.onDestroy(stopListening);
    this.followChanges();
    onChange(this.tipIsGone, () => this.hasTips() && this.tag().length && this.load({ counts: false }));
  }

  /** Begins on a status tab, under what the filter box is going to mark: until it can, the list would show too much. */
  open(status = '', marked: FilterDefaultData = {}) {
    const entries = Object.entries(marked).map(([key, codes = []]) => [
      key,
      codes.map(code => ({ code, name: '' })),
    ]);
    this.marks.set(Object.fromEntries(entries));
    this.chosenStatus.set(status);
    this.load({ counts: true });
  }

  search(answer: string) {
    this.keyword.set(answer);
    this.load({ counts: true });
  }

  /** What the list was opened with is reported once the filters have come; an open store stays open then. */
  filter(marks: FilterResult) {
    const before = JSON.stringify(this.parameters());
    this.marks.set(marks);
    if (JSON.stringify(this.parameters()) !== before) this.load({ counts: true });
  }

  /** Shows one status tab. The counts are those of all tabs, so they stay. */
  show(status: string) {
    this.pick.set(undefined);
    this.chosenStatus.set(status);
    this.load({ counts: false });
  }

  /** In place of a status, shows the devices that the counts name, until the next tab: `deviceId` among the filters. */
  among(pick: Choice) {
    this.pick.set(pick);
    this.chosenStatus.set('');
    this.load({ counts: false });
  }

  isAmong(pick: Choice) {
    return this.pick() === pick;
  }

  /** Narrows the list to the devices of a tip, or to none. */
  narrow(tag?: string) {
    this.tag.set(tag ? [tag] : []);
    this.load({ counts: false });
  }

  /** Asks for everything again and keeps what is shown until it comes. Who has left may be back on a list of its own. */
  refresh() {
    if (this.screen.destroyed) return this.changes.note();
    this.recount();
    this.stores.reload();
  }

  /** Back from a device to which he has done something, the operator finds the list as it was, but for what has changed. */
  private followChanges() {
    let isBack = false;
  }

  /** A new row would close a store that stands open, and let go of what is chosen in it: it keeps the one of before. */
  private withOpen(stores?: StoreGroup[]): StoreGroup[] | undefined {
    const open = this.isRenewing
      ? this.stores.rows().filter(({ storeId }) => this.openStores.has(storeId))
      : [];
    this.isRenewing = false;
    return stores?.map(store => open.find(({ storeId }) => storeId === store.storeId) ?? store);
  }

  /** Asks for the devices of all open stores with one question. */
  private renewStores() {
    if (this.openStores.size > 1)
      this.together = this.devicesIn([...this.openStores.keys()]).pipe(shareReplay(1));
    this.openStores.forEach(renew => renew());
    this.together = undefined;
  }

  /** For a list whose stores are being asked for again. */
  recount() {
    this.isRenewing = false;
    this.selection.clear();
    this.count();
  }

  /** The counts themselves name the devices to pick: they are asked for without them. */
  private count() {
    const parameters = this.parameters().filter(({ field }) => field !== 'deviceId');
    this.counting = this.counts.load({ parameters });
  }

  /** Settles when no counts are on their way. */
  private async counted() {
    for (let seen; seen !== this.counting;) {
      seen = this.counting;
      await seen;
    }
  }

  /** Before the counts name the devices to pick, the platform would send all. */
  private onceNamed<Answer>(ask: () => Reply<Answer>): Reply<Answer> {
    return from(this.counted()).pipe(switchMap(() => (this.counts.value() ? ask() : of({ code: -1 }))));
  }

  /** The devices of one store, under the list's filters. */
  devicesOf({ storeId }: Pick<StoreGroup, 'storeId'>): Reply<Device[]> {
    // Counts that did not come are asked for again along with the devices. Those of before go on naming what is picked.
    if (this.counts.missed()) this.counting = this.counts.reload();
    const alone = defer(() => this.devicesIn([storeId])).pipe(
      tap(({ data }) => data?.forEach(({ virtualId }) => this.storeOf.set(virtualId, storeId))),
    );
    if (!this.together) return alone;
    return this.together.pipe(
      switchMap(reply => {
        const places = reply.data?.map(({ virtualId }) => this.storeOf.get(virtualId)) ?? [];
        if (places.includes(undefined)) return alone;
        return of({ ...reply, data: reply.data?.filter((_, index) => places[index] === storeId) });
      }),
    );
  }

  /** The devices of these stores, under the list's filters. */
  devicesIn(storeIds: Id[]): Reply<Device[]> {
    if (this.pick() && !this.counts.value()) return this.onceNamed(() => this.devicesIn(storeIds));
    const parameters = this.parameters().map(filter =>
      filter.field === 'storeIds' ? { ...filter, values: storeIds } : filter,
    );
    return this.source.deviceStoreList({ parameters });
  }

  /** What changes at the same time, as when a page opens and its parts report, makes one question. */
  private load({ counts }: { counts: boolean }) {
    this.isRenewing = false;
    this.selection.clear();
    if (this.planned) {
      this.planned.counts ||= counts;
      return;
    }
    const planned = (this.planned = { counts });
    setTimeout(() => {
      this.planned = undefined;
      if (planned.counts) this.count();
      this.stores.load({ parameters: this.parameters() });
    });
  }

  private chosen(): Chosen {
    const codesOf = (key: string) => (this.marks()[key] ?? []).map(({ code }) => code);
    const filter = (field: string, values: Filter['values']) => ({ field, values });
    return {
      keyword: filter('keyword', [this.keyword()]),
      status: filter('status', [this.status()]),
      serviceSubjectIds: filter('serviceSubjectIds', codesOf('Subject')),
      storeIds: filter('storeIds', codesOf('SalesPoint')),
      duration: filter('duration', this.duration()),
      tag: filter('tag', this.hasTips() && !this.tipIsGone() ? this.tag() : []),
      deviceId: filter('deviceId', this.picked()),
      marked: code => filter(code, codesOf(code)),
    };
  }
}

/** The platform's word for a length of time that the filter box offers: "1-3天" is 1_3, "30天以上" is 30_. */
function daysOf(name: string) {
  return name.replace('天', '').replace('以上', '_').replace('-', '_');
}
