import { Injectable } from '@angular/core';
import type {
  BleSign,
  BoundDevice,
  DeviceIdKey,
  DeviceKey,
  DeviceListQuery,
  OrderKey,
} from './device-kind.records';
import { WasherAndControllerService } from './device-kind.service';
import type { Id } from './values';
import type {
  BatchStartDevice,
  BatchStartRecord,
  BatchStartRequest,
  BindWasherRequest,
  CloseWasherOrderRequest,
  CoinPrices,
  HighTemperatureSwitch,
  ReservationSwitch,
  SaveWashParamsRequest,
  SelfCleanSwitch,
  SetCoinPriceRequest,
  StoreWashParamsQuery,
  WasherCommand,
  CompensationRequest,
  WasherFaultQuery,
  WasherFaults,
  WasherModel,
  WasherProgram,
  WasherRecords,
  WashParamValues,
  WashProgramParams,
} from './washer.records';

/** Washers, dryers and shoe washers; the box product uses it too. */
@Injectable({ providedIn: 'root' })
export class WasherService extends WasherAndControllerService<WasherRecords> {
  protected readonly kind = 'washer';

  getStatisticsFault(query: WasherFaultQuery) {
    return this.request.post<WasherFaults>('statistics/washer/fault', query);
  }

  // Binding

  checkUserQrcodeReq(code: { qrCode: string }) {
    return this.request.post('device/washer/checkUserQrCode', code);
  }

  /** Gives the name of the type. */
  getDeviceTypeBySn(code: { qrCodeSn: string }) {
    return this.request.post<string>('device/washer/type/name', code);
  }

  bindDeviceReq(request: BindWasherRequest) {
    return this.request.post<BoundDevice>('device/washer/bind', request, { once: true });
  }

  bleCheckAndSign(request: BindWasherRequest & { source: 1 }) {
    return this.request.post<BleSign>('device/washer/ble/checkAndSign', request);
  }

  getMeshAddress(query: { sn: string }) {
    return this.request.get<{ meshSN: string }>('device/washer/wifi/mac', query);
  }

  // One washer

  getDeviceModelInfoBySn(query: { sn: string }) {
    return this.request.get<WasherModel>('device/washer/model', query);
  }

  getProgramsById(query: { deviceTypeId: number; serviceSubjectId: Id; sn?: string }) {
    return this.request.get<{ list: WasherProgram[] }>('device/washer/programs', query);
  }

  /** The status of the washer's latest order; no status when it has none. */
  getOrderStatusByDeviceId(device: DeviceKey) {
    return this.request.get<{ status?: number }>('device/washer/queryOrderByDeviceId', device);
  }

  controlDeviceSingle(command: WasherCommand, device: DeviceIdKey) {
    return this.request.post(`device/washer/control/${command}`, device);
  }

  // Orders

  getErrorOrder(query: DeviceIdKey & { product: 'washer' }) {
    return this.request.post<OrderKey>('order/washer/lastFaultOrder', query);
  }

  startDevice(order: OrderKey) {
    return this.request.post('order/washer/startDevice', order, { once: true });
  }

  /** Ends the order that is running on the device, whichever it is. */
  switchOffV2(request: CloseWasherOrderRequest) {
    return this.request.post('order/washer/close', request);
  }

  compensateMoney(order: CompensationRequest) {
    return this.request.post('manager/compensateMoney', { ...order, type: 2, orderType: 0 }, { once: true });
  }

  compensateCoupon(order: CompensationRequest) {
    return this.request.post('manager/compensateCoupon', { ...order, type: 1, orderType: 0 }, { once: true });
  }

  // Batch start

  batchStartReq(request: BatchStartRequest) {
    return this.request.post<{ recordId: Id }>('device/washer/batchStart/execute', request, { once: true });
  }

  batchStartDetail(query: { recordId: Id }) {
    return this.request.get<{ record: BatchStartRecord; devices: BatchStartDevice[] }>(
      'device/washer/batchStart/record/detail',
      query,
    );
  }

  batchStartRecordList(query: DeviceListQuery) {
    return this.request.post<BatchStartRecord[]>('device/washer/batchStart/record/list', query);
  }

  // Settings of whole stores

  updateSelfClean(request: SelfCleanSwitch) {
    return this.request.post('commonality/store/updateSelfClean', request);
  }

  updateReservationEnable(request: ReservationSwitch) {
    return this.request.post('commonality/store/updateReservationEnable', request);
  }

  updateWaterTemp(request: HighTemperatureSwitch) {
    return this.request.post('commonality/store/updateWaterTemp', request);
  }

  /** The programs of a washer type with their default parameters. */
  getDefaultParams(deviceTypeId: Id) {
    return this.request.get<WashProgramParams[]>('device/washer/store/params/get', { deviceTypeId });
  }

  /** What a store has saved for one program; no data when it has saved nothing. */
  getProgramSettingByStore(query: StoreWashParamsQuery, deviceTypeId: Id) {
    const request = { ...query, deviceTypeId };
    return this.request.post<WashProgramParams>('device/washer/store/params/get', request);
  }

  /** How many minutes a program takes with these values. */
  getRunningTime(values: WashParamValues, deviceTypeId: Id) {
    return this.request.post<{ timeRemaining: number }>('device/washer/wash/mode/params', {
      ...values,
      deviceTypeId,
    });
  }

  saveParamsToStores(request: SaveWashParamsRequest, deviceTypeId: Id) {
    return this.request.post('device/washer/store/params', { ...request, deviceTypeId });
  }

  // Coin box

  getCoinPrice(device: DeviceKey) {
    return this.request.post<CoinPrices>('device/washer/getCoinPrice', device);
  }

  setCoinPrice(request: SetCoinPriceRequest) {
    return this.request.post('device/washer/setCoinPrice', request);
  }

  /** Disconnects the coin box. */
  deleteCoinPrice(device: DeviceKey) {
    return this.request.get('device/washer/deleteCoinPrice', device);
  }
}
