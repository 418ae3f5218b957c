import { inject, Injectable } from '@angular/core';
import { RequestService } from '@core/request.service';
import type {
  CreateStoresRequest,
  FilteredServiceSubject,
  ListedServiceSubject,
  ListedStore,
  Room,
  ServiceSubjectListQuery,
  ServiceSubjectSettings,
  ServiceSubjectWithStores,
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
    return this.request.get<ServiceSubjectWithStores[]>('commonality/serviceSubject/list/filter', query);
  }

  /** All service subjects with the stores that run a business (a `CategoryId`) and whose name holds the text. */
  getFiltrateServiceSubjectAndStores(query: { type?: Id; name?: string } = {}) {
    return this.request.get<FilteredServiceSubject[]>('commonality/store/list/filtrate', query);
  }

  getServiceSubject(query: ServiceSubjectListQuery) {
    return this.request.post<{ serviceSubjects: ListedServiceSubject[] }>(
      'commonality/serviceSubject/list',
      query,
    );
  }

  // Stores

  getSalesPoints(query: StoreListQuery) {
    return this.request.post<{ stores: ListedStore[] }>('commonality/store/list', query);
  }

  getStoreDetail(storeId: Id) {
    return this.request.get<StoreDetail>('commonality/store/detail', { storeId });
  }

  createStoreDetail(stores: CreateStoresRequest) {
    return this.request.post('commonality/store/create', stores);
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
    return this.request.post<Room[]>('commonality/room/list', query);
  }

  createRoom(room: { storeId: Id; serviceSubjectId: Id; name: string }) {
    return this.request.post('commonality/room/create', room);
  }

  /** Adds a room that the platform numbers. */
  createNextRoom(room: { storeId: Id; serviceSubjectId: Id }) {
    return this.request.post('commonality/room/createNextRoom', room);
  }

  deleteRoom(rooms: { storeId: Id; roomIds: Id[] }) {
    return this.request.post('commonality/room/delete', rooms);
  }

  // Phones and hours of many stores

  getServiceAndStoreMobileList(query: StoreSettingsQuery) {
    return this.request.post<ServiceSubjectSettings<StoreMobile>[]>(
      'commonality/store/getServcieAndStoreMobileList',
      query,
    );
  }

  batchModifyStoreMobile(request: SetStoreMobileRequest) {
    return this.request.post('commonality/store/batchModifyStoreMobile', request);
  }

  getServiceAndStoreTimeList(query: StoreSettingsQuery) {
    return this.request.post<ServiceSubjectSettings<StoreHours>[]>(
      'commonality/store/getServcieAndStoreTimeList',
      query,
    );
  }

  batchModifyStoreBusinessTime(request: SetStoreHoursRequest) {
    return this.request.post('commonality/store/batchModifyStoreBusinessTime', request);
  }
}
