import { inject, Injectable } from '@angular/core';
import { orNone, RequestService } from '@core/request.service';
import type { BatchResult } from './device-kind.records';
import type {
  DeletePricesRequest,
  PricedDeviceType,
  PriceGroup,
  PriceGroupsQuery,
  PriceInputs,
  PriceItems,
  PriceKind,
  PriceStore,
  PriceSubject,
  PriceSubjectsQuery,
  PriceTypeQuery,
  SavePricesRequest,
  WasherPriceItem,
} from './price.records';
import type { Id } from './values';

/** What customers pay, for every kind of device. */
@Injectable({ providedIn: 'root' })
export class PriceSettingService {
  private readonly request = inject(RequestService);

  /** The service subjects with the number of their prices. */
  getServiceSubjectByConditions(query: PriceSubjectsQuery, kind: PriceKind) {
    return this.request.post<PriceSubject[]>(`${kind}/price/serviceSubject/priceIndex`, query);
  }

  getPriceGroupList<Kind extends PriceKind>(query: PriceGroupsQuery, kind: Kind) {
    return orNone(
      this.request.post<PriceGroup<PriceItems[Kind]>[] | null>(`${kind}/getPriceGroupList`, query),
    );
  }

  getHasDefaultPriceReq(kind: PriceKind, query: PriceTypeQuery) {
    return this.request.post<{ flag: boolean }>(`${kind}/price/serviceSubject/checkHasDefaultPrice`, query);
  }

  /** Showers answer on how many devices the prices took effect. */
  setDefaultPriceReq<Kind extends PriceKind>(kind: Kind, prices: SavePricesRequest<PriceInputs[Kind]>) {
    return this.request.post<BatchResult>(`${kind}/setServiceSubjectPrice`, prices);
  }

  /** Prices for some stores only; answers like the default ones. Without a group id it makes a new group. */
  setSpecialPriceReq<Kind extends PriceKind>(kind: Kind, prices: SavePricesRequest<PriceInputs[Kind]>) {
    return this.request.post<BatchResult>(`${kind}/setStorePrice`, prices, {
      once: !prices.groupId || undefined,
    });
  }

  deleteSpecialPrice(kind: PriceKind, prices: DeletePricesRequest) {
    return this.request.post<BatchResult>(`${kind}/price/deleteSpecialPrice`, prices);
  }

  /** The stores that can join a special price group. */
  getStoreList(kind: PriceKind, query: PriceTypeQuery) {
    return orNone(
      this.request.post<PriceStore[] | null>(`${kind}/price/store/getStoreListAndPriceInfo`, query),
    );
  }

  /** The programs of a washer type, ready to be priced. */
  getWasherPriceDetail(kind: PriceKind, query: { storeId: Id; typeId: Id }) {
    return this.request.get<WasherPriceItem[]>(`${kind}/price/getPriceDetail`, query);
  }

  getWasherPriceInfo(query: { serviceSubjectId: Id }, kind: PriceKind) {
    return this.request.get<PricedDeviceType[]>(`${kind}/price/allWasherPriceInfo`, query);
  }

  getAllPowerControllerPriceInfo(query: { serviceSubjectId: Id }, kind: PriceKind) {
    return this.request.get<PricedDeviceType[]>(`${kind}/price/allPowerControllerPriceInfo`, query);
  }

  /** The names of the washer programs by their id, as one service subject calls them. */
  getWorkPrograms(query: { serviceSubjectId: Id }) {
    return this.request.get<Record<string, string>>('commonality/serviceSubject/workPrograms', query);
  }

  /** The stores of a service subject. */
  getStoreFilter(query: { serviceSubjectIds: Id[] }) {
    return this.request.post<{ id: Id; name: string }[]>('commonality/store/list/plate/filter', query);
  }
}
