/*
 * Sends requests about service subjects, stores and rooms through RequestService and evens out the
 * replies whose form differs from the app's records. Lists of subjects with stores run through
 * `listed`, which turns absent data into an empty list and then converts entry by entry; the store
 * detail has a translation of its own. The remaining calls hand their reply on without renaming
 * anything. The calls that create pass `once: true`, and no state is held between calls.
 */
import { inject, Injectable } from '@angular/core';
import { orNone, type Reply, RequestService, withData } from '@core/request.service';
import type {
  CreateStoresRequest,
  ListedServiceSubject,
  ListedStore,
  Room,
  ServiceSubjectListQuery,
  ServiceSubjectSettings,
  ServiceSubjectStores,
  StoreBusinessInfo,
  StoreEntry,
  SetStoreHoursRequest,
  SetStoreMobileRequest,
  StoreDetail,
  StoreHours,
  StoreListQuery,
  StoreMobile,
  StoreSettingsQuery,
  UpdateStoreRequest,
} from './sales-points.records';
import type { Id } from './values';

/** Service subjects (schools, hotels, apartments), their stores and the stores' rooms. */
@Injectable({ providedIn: 'root' })
export class SalesPointsService {
  private readonly request = inject(RequestService);

  // Service subjects

  /** All service subjects with all their stores, or those whose name holds the keyword. */
  getFiltrateServiceSubject(query: { keyword?: string } = {}) {
    const reply = this.request.get<ListFilterEntry[]>('commonality/serviceSubject/list/filter', query);
    // Both levels call their label `name`, so each is renamed. The inner `name` is taken out
    // before the spread and does not linger beside `storeName`: { storeId: 2, name: 'A-1' }
    // becomes { storeId: 2, storeName: 'A-1' }.
    return listed(reply, ({ id, name, storeList }): ServiceSubjectStores => ({
      serviceSubjectId: id,
      serviceSubjectName: name,
      stores: (storeList ?? []).map(({ name: storeName, ...store }) => ({ ...store, storeName })),
    }));
  }

  /** All service subjects with the stores that run a business (a `CategoryId`) and whose name holds the text. */
  getFiltrateServiceSubjectAndStores(query: { type?: Id; name?: string } = {}) {
    const reply = this.request.get<ServiceSubjectStores[]>('commonality/store/list/filtrate', query);
    // The field names already fit here; only a missing `stores` has to become an empty array.
    return listed(reply, subject => ({ ...subject, stores: subject.stores ?? [] }));
  }

  getServiceSubject(query: ServiceSubjectListQuery) {
    return this.request.post<{ serviceSubjects: ListedServiceSubject[] }>(
      'commonality/serviceSubject/list',
      query,
    );
  }

  // Stores

  getSalesPoints(query: StoreListQuery) {
    // Not evened out like the lists above: `stores` may be null, and the caller has to allow for
    // it.
    return this.request.post<{ stores: ListedStore[] | null }>('commonality/store/list', query);
  }

  /**
   * After translation the business infos have the form that `updateStoreDetail` accepts, with
   * times as joined text.
   */
  getStoreDetail(storeId: Id) {
    const reply = this.request.get<StoreDetailReply>('commonality/store/detail', { storeId });
    // `join()` without an argument puts "," between the entries, so ['08:00', '12:00'] becomes
    // '08:00,12:00'. An absent `businessInfos` or time list stays undefined, while an empty time
    // list becomes an empty text.
    const translate = (store: StoreDetailReply): StoreDetail => ({
      ...store,
      businessInfos: store.businessInfos?.map(joinTimes),
    });
    // Without the check, a reply that carries no store would throw on reading `businessInfos`.
    return reply.pipe(withData(store => store && translate(store)));
  }

  createStoreDetail(stores: CreateStoresRequest) {
    return this.request.post('commonality/store/create', stores, { once: true });
  }

  updateStoreDetail(store: UpdateStoreRequest) {
    return this.request.post('commonality/store/update', store);
  }

  deleteStore(store: { storeId: Id }) {
    return this.request.get('commonality/store/delete', store);
  }

  /** Puts all the stores at one place: longitude and latitude as texts. */
  updateStorePosition(request: { storeIds: Id[]; coordinate: [string, string] }) {
    return this.request.post('commonality/store/updateStorePosition', request);
  }

  // Rooms

  getRoomList(query: { storeId: Id; page: number; size: number }) {
    // A null list reaches the caller as an empty one, so a page without rooms needs no special
    // case.
    return orNone(this.request.post<Room[] | null>('commonality/room/list', query));
  }

  createRoom(room: { storeId: Id; serviceSubjectId: Id; name: string }) {
    return this.request.post('commonality/room/create', room, { once: true });
  }

  /** Adds a room that the platform numbers. */
  createNextRoom(room: { storeId: Id; serviceSubjectId: Id }) {
    return this.request.post('commonality/room/createNextRoom', room, { once: true });
  }

  deleteRoom(rooms: { storeId: Id; roomIds: Id[] }) {
    return this.request.post('commonality/room/delete', rooms);
  }

  // Phones and hours of many stores

  getServiceAndStoreMobileList(query: StoreSettingsQuery) {
    return this.settings<StoreMobile>('commonality/store/getServcieAndStoreMobileList', query);
  }

  batchModifyStoreMobile(request: SetStoreMobileRequest) {
    return this.request.post('commonality/store/batchModifyStoreMobile', request);
  }

  getServiceAndStoreTimeList(query: StoreSettingsQuery) {
    return this.settings<StoreHours>('commonality/store/getServcieAndStoreTimeList', query);
  }

  batchModifyStoreBusinessTime(request: SetStoreHoursRequest) {
    return this.request.post('commonality/store/batchModifyStoreBusinessTime', request);
  }

  /**
   * Shared by the phone and the hours list, which differ only in path and in the fields of each
   * store. `Settings` exists for the compiler alone; the store entries are passed on untouched,
   * and only `storeList` is renamed to `stores`, empty if missing.
   */
  private settings<Settings>(path: string, query: StoreSettingsQuery) {
    const reply = this.request.post<SettingsEntry<Settings>[]>(path, query);
    return listed(reply, ({ storeList, ...subject }): ServiceSubjectSettings<Settings> => ({
      ...subject,
      stores: storeList ?? [],
    }));
  }
}

// What the platform sends where its names or forms differ from the app's.

interface ListFilterEntry {
  id: Id;
  name: string;
  storeList?: (Omit<StoreEntry, 'storeName'> & { name: string })[];
}

interface SettingsEntry<Settings> extends Omit<ServiceSubjectSettings<Settings>, 'stores'> {
  storeList?: ServiceSubjectSettings<Settings>['stores'];
}

type Times = 'businessStartTime' | 'businessEndTime';
/**
 * Takes the two time fields out before adding them back as lists; a plain intersection would
 * demand text and list at once.
 */
type BusinessInfoReply = Omit<StoreBusinessInfo, Times> & Partial<Record<Times, string[]>>;
type StoreDetailReply = Omit<StoreDetail, 'businessInfos'> & { businessInfos?: BusinessInfoReply[] };

/** Only the detail sends times as lists; everywhere else they come and go joined by ",". */
const joinTimes = (info: BusinessInfoReply): StoreBusinessInfo => ({
  ...info,
  businessStartTime: info.businessStartTime?.join(),
  businessEndTime: info.businessEndTime?.join(),
});

/**
 * The order matters: `orNone` first replaces null by an empty list, then `change` runs on each
 * entry, so null ends as []. The `?.` covers data that is still undefined at that point.
 */
const listed = <From, To>(reply: Reply<From[]>, change: (entry: From) => To): Reply<To[]> =>
  orNone(reply).pipe(withData(entries => entries?.map(change)));
