import { inject, Injectable } from '@angular/core';
import { RequestService } from '@core/request.service';
import type {
  ChangePasswordRequest,
  DeviceCounts,
  DeviceDetail,
  DeviceFilters,
  DeviceIdKey,
  DeviceIncome,
  DeviceKey,
  DeviceKind,
  DeviceKindRecords,
  DeviceListQuery,
  RankedDevice,
  DeviceStatisticsQuery,
  DisuseRequest,
  Figure,
  ModuleInfo,
  OrderCount,
  OrderCountQuery,
  OrderKey,
  OrderLogEntry,
  OrderQuery,
  OverviewQuery,
  ScannedDevice,
  StatisticsQuery,
  RankedStore,
  StoreStatisticsQuery,
  Trend,
} from './device-kind.records';
import type { Id } from './values';

/** What the platform offers for every kind of device. Each kind's client adds the calls of its own. */
export abstract class DeviceKindService<Records extends DeviceKindRecords> {
  protected readonly request = inject(RequestService);
  protected abstract readonly kind: DeviceKind;

  scanDevice(query: { qrCode: string }) {
    return this.request.get<ScannedDevice>(`device/${this.kind}/scanDevice`, query);
  }

  /** How many devices each status tab holds, and the tips above the list. */
  deviceTabList(query: DeviceFilters) {
    return this.request.post<DeviceCounts>(`device/${this.kind}/tab/list`, query);
  }

  /** The stores that have matching devices, page by page. */
  getDeviceList(query: DeviceListQuery) {
    return this.request.post<Records['deviceList']>(`device/${this.kind}/list`, query);
  }

  /** All matching devices at once; the screens ask for one store. */
  deviceStoreList(query: DeviceFilters) {
    return this.request.post<Records['listedDevice'][]>(`device/${this.kind}/store/list`, query);
  }

  getDeviceDetail(device: DeviceKey) {
    return this.request.get<DeviceDetail<Records['device']>>(`device/${this.kind}/detail`, device);
  }

  getDeviceIncome(device: DeviceKey) {
    return this.request.get<DeviceIncome>(`device/${this.kind}/income`, device);
  }

  getSignal(device: DeviceKey) {
    return this.request.get<Records['signal']>(`device/${this.kind}/signal`, device);
  }

  disuse(request: DisuseRequest) {
    return this.request.post(`device/${this.kind}/disuse`, request);
  }

  getStatisticsOverview(query: OverviewQuery) {
    return this.request.post<{ tags: Figure[] }>(`statistics/${this.kind}/overview`, query);
  }

  getStatisticsTrend(query: StatisticsQuery) {
    return this.request.post<Trend>(`statistics/${this.kind}/trend`, query);
  }

  getStatisticsStores(query: StoreStatisticsQuery) {
    return this.request.post<{ stores: RankedStore[] }>(`statistics/${this.kind}/stores`, query);
  }

  getStatisticsDevices(query: DeviceStatisticsQuery) {
    return this.request.post<{ devices: RankedDevice[] | null }>(
      `statistics/store/${this.kind}/devices`,
      query,
    );
  }

  /** The order counters of the area's home; the last one counts complaints. */
  getAllOrdersCount(query: OrderCountQuery) {
    return this.request.post<OrderCount[]>(`order/${this.kind}/all/count`, query);
  }

  getOrderList(query: OrderQuery) {
    return this.request.post<Records['orderList']>(`order/${this.kind}/list`, query);
  }

  getOrderDetail(order: OrderKey) {
    return this.request.post<Records['order']>(`order/${this.kind}/detail`, order);
  }
}

/** What the platform offers besides for washers and power controllers. */
export abstract class WasherAndControllerService<
  Records extends DeviceKindRecords,
> extends DeviceKindService<Records> {
  /** Gives the module type that the device is to be bound with. */
  checkSnQrcodeReq(code: { qrCodeSn: string }) {
    return this.request.post<{ module: number }>(`device/${this.kind}/checkSnQrCode`, code);
  }

  unbindDevice(device: DeviceKey) {
    return this.request.post(`device/${this.kind}/unbind`, device);
  }

  /** Removes a Bluetooth device that can't be reached. */
  forceDeleteReq(device: DeviceIdKey) {
    return this.request.post(`device/${this.kind}/forceDelete`, device);
  }

  modifyNo(request: DeviceIdKey & { deviceNo: string }) {
    return this.request.post(`device/${this.kind}/modifyNo`, request);
  }

  modifyQrCode(request: DeviceIdKey & { qrCode: string }) {
    return this.request.post(`device/${this.kind}/modifyQrCode`, request);
  }

  /** Sets a washer, or one port of a controller, idle: a running order ends. */
  resetDeviceReq(device: DeviceKey) {
    return this.request.post(`device/${this.kind}/reset`, device);
  }
}

/** What the platform offers besides for water devices and showers. */
export abstract class WaterAndShowerService<
  Records extends DeviceKindRecords,
> extends DeviceKindService<Records> {
  updateDeviceNo(request: DeviceKey & { deviceNo: string }) {
    return this.request.post(`device/${this.kind}/updateDeviceNo`, request);
  }

  getPassword(device: DeviceIdKey) {
    return this.request.post<{ password: string }>(`device/${this.kind}/getPassword`, device);
  }

  updatePassword(request: ChangePasswordRequest) {
    return this.request.post(`device/${this.kind}/updatePassword`, request);
  }

  resetFlowErr(device: DeviceKey) {
    return this.request.post(`device/${this.kind}/resetFlowErr`, device);
  }

  /** Ends a running order. */
  closeOrder(order: OrderKey) {
    return this.request.post(`order/${this.kind}/close`, order);
  }

  refundOrder(order: OrderKey) {
    return this.request.post(`order/${this.kind}/refund`, order, { once: true });
  }
}

interface AnyDevice {
  brandId?: Id;
  /** One of the two, by its kind. */
  deviceIsRemoved?: boolean;
  isRemoved?: boolean | number;
}

/** For pages that serve several kinds of devices: the caller names the kind. */
@Injectable({ providedIn: 'root' })
export class AnyDeviceService {
  private readonly request = inject(RequestService);

  getDeviceDetail(kind: DeviceKind, device: DeviceKey) {
    return this.request.get<DeviceDetail<AnyDevice>>(`device/${kind}/detail`, device);
  }

  /** Washers and showers tell of their module by `SimInfoService`. */
  getModuleInfo(kind: DeviceKind, device: DeviceKey) {
    return this.request.get<ModuleInfo>(`device/${kind}/moduleInfo`, device);
  }

  /** Water devices and showers keep no log. */
  orderLogList(kind: DeviceKind, order: OrderKey) {
    return this.request.post<OrderLogEntry[]>(`order/${kind}/orderLogList`, order);
  }
}
