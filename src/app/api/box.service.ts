import { Injectable } from '@angular/core';
import { withData } from '@core/request.service';
import type { DeviceFilters, DeviceListQuery, OrderCountQuery, OrderQuery } from './device-kind.records';
import { WasherService } from './washer.service';

/** Washing boxes. The platform keeps them among the washers, and gives them only to those who ask for them. */
@Injectable({ providedIn: 'root' })
export class BoxService extends WasherService {
  /** The tips that come with the counts are about washers. */
  override deviceTabList(query: DeviceFilters) {
    return super
      .deviceTabList(onlyBoxes(query))
      .pipe(withData(tabs => tabs && { ...tabs, customTab: undefined }));
  }

  override getDeviceList(query: DeviceListQuery) {
    return super.getDeviceList(onlyBoxes(query));
  }

  override deviceStoreList(query: DeviceFilters) {
    return super.deviceStoreList(onlyBoxes(query));
  }

  override getAllOrdersCount(query: OrderCountQuery) {
    return super.getAllOrdersCount({ ...query, isBox: true });
  }

  override getOrderList(query: OrderQuery) {
    return super.getOrderList({ ...query, isBox: true });
  }
}

function onlyBoxes<Query extends DeviceFilters>(query: Query): Query {
  return { ...query, parameters: [...query.parameters, { field: 'isBox', values: [true] }] };
}
