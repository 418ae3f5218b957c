import { inject, Injectable } from '@angular/core';
import { type RequestOptions, withData } from '@core/request.service';
import { firstValueFrom } from 'rxjs';
import type {
  BatchResult,
  BoundDevice,
  ChangePasswordRequest,
  DeviceDetail,
  DeviceIdKey,
  DeviceKey,
  DeviceListQuery,
  ModuleInfo,
  OrderKey,
  StoreGroup,
} from './device-kind.records';
import { DeviceKindService } from './device-kind.service';
import { StaticFileService } from './static-file.service';
import type { Flag, Id } from './values';
import type {
  ActivateFiltersRequest,
  BatchTapRequest,
  BindWaterRequest,
  DeviceTimer,
  DrainLogEntry,
  EcoSettings,
  FilterDetail,
  MachineFilters,
  SetEcoTemperaturesRequest,
  TapCalibration,
  WaterBrand,
  WaterCalibration,
  WaterDevice,
  WaterFault,
  WaterHistoryQuery,
  WaterMachineInfo,
  WaterRecords,
  WaterRunningData,
  WaterTapCode,
  WaterTemperatureRequest,
} from './water.records';
import { orNone, rowsWithZeros, withFirstState } from './zeros';

/** The platform answers some commands only when the device has. */
const DEVICE_ANSWERS = { timeoutMs: 60_000 };

/** A machine that has measured nothing yet has no data. */
const orNothing = withData((data?: WaterRunningData) => data ?? {});

/** The left outlet has the number 0: left out, it would pass for the right one, and be calibrated as such. */
function withOutlets(detail: DeviceDetail<WaterDevice>): DeviceDetail<WaterDevice> {
  const { tapInfos, pulses, outRatios, timeRatios } = detail.device;
  const device = {
    ...detail.device,
    ...(tapInfos && { tapInfos: rowsWithZeros(tapInfos, 'tapNo') }),
    ...(pulses && { pulses: rowsWithZeros(pulses, 'tapNo') }),
    ...(outRatios && { outRatios: rowsWithZeros(outRatios, 'tapNo') }),
    ...(timeRatios && { timeRatios: rowsWithZeros(timeRatios, 'tapNo') }),
  };
  return { ...detail, device };
}

/** Drinking-water devices and water machines. */
@Injectable({ providedIn: 'root' })
export class WaterService extends DeviceKindService<WaterRecords> {
  protected readonly kind = 'water';
  private readonly files = inject(StaticFileService);
  private faults: Record<string, WaterFault> = {};

  /** The platform wraps this list once more than those of the other kinds. */
  override getDeviceList(query: DeviceListQuery) {
    const reply = this.request.post<{ data: StoreGroup[] | null }>('device/water/list', query);
    return reply.pipe(withData(list => list && (list.data ?? [])));
  }

  override getDeviceDetail(key: DeviceKey, options?: RequestOptions) {
    return super
      .getDeviceDetail(key, options)
      .pipe(withData(detail => (detail?.device ? withOutlets(detail) : detail)));
  }

  // Binding

  getBrandList() {
    return this.request.get<{ water: WaterBrand[] }>('device/water/brandList');
  }

  machineInfo(code: { qrcode: string }) {
    return this.request.post<WaterMachineInfo>('device/water/machineInfo', code);
  }

  bindClearWaterDevices(request: BindWaterRequest) {
    return this.request.post<BoundDevice>('device/water/bind', request, { once: true });
  }

  unbindDevices(device: DeviceKey & { sn: string }) {
    return this.request.post('device/water/unbind', device);
  }

  // One device

  getModuleInfo(device: DeviceKey) {
    return this.request.get<ModuleInfo>('device/water/moduleInfo', device);
  }

  updateDeviceNo(request: DeviceKey & { deviceNo: string }) {
    return this.request.post('device/water/updateDeviceNo', request);
  }

  /** Takes the outlets as the device record lists them, each with its new code. */
  updateQrcode(request: DeviceIdKey & { qrCodes: WaterTapCode[] }) {
    return this.request.post('device/water/updateQrcode', request);
  }

  /** 1 switches the device on, 0 off. */
  shutdown(request: DeviceKey & { mode: 0 | 1 }) {
    return this.request.post('device/water/shutdown', request);
  }

  /** 1 free water, 2 paid water. */
  freeWater(request: DeviceKey & { mode: 1 | 2 }) {
    return this.request.post('device/water/freeWater', request);
  }

  temperature(request: WaterTemperatureRequest) {
    return this.request.post('device/water/temperature', request);
  }

  getPassword(device: DeviceIdKey, options?: RequestOptions) {
    return this.request.post<{ password: string }>('device/water/getPassword', device, options);
  }

  updatePassword(request: ChangePasswordRequest) {
    return this.request.post('device/water/updatePassword', request);
  }

  calibration(request: WaterCalibration) {
    return this.request.post('device/water/calibration', request);
  }

  resetFlowErr(device: DeviceKey) {
    return this.request.post('device/water/resetFlowErr', device);
  }

  /** Takes the filter's name. */
  resetFilter(request: DeviceKey & { filter: string }) {
    return this.request.post('device/water/resetFilter', request);
  }

  /** Makes a fresh code for the device; an inspector reads it there. */
  genDynamicCode(device: DeviceIdKey) {
    return this.request.post('device/water/genDynamicCode', device);
  }

  // Draining and timers

  /** 1 starts, 2 stops. */
  drainWater(request: DeviceIdKey & { mode: 1 | 2 }) {
    return this.request.post('device/water/drainWater', request, { ...DEVICE_ANSWERS });
  }

  /** 0 when the device is not draining. */
  getDrainWaterStatus(device: DeviceIdKey, options?: RequestOptions) {
    return this.request.post<{ drainStatus: number }>('device/water/drainWaterStatus', device, options);
  }

  getDrainWaterLog(query: DeviceIdKey & { skip: number; limit: number }) {
    return this.request.post<DrainLogEntry[]>('device/water/drainWaterLog', query);
  }

  getCronList(device: DeviceKey, options?: RequestOptions) {
    return orNone(this.request.get<DeviceTimer[] | null>('device/water/cronList', device, options));
  }

  /** Each timer takes the place of the device's timer of the same type. */
  upsertCron(request: { parameters: DeviceTimer[] }) {
    return this.request.post('device/water/cronUpsert', request);
  }

  // Water machines

  getDeviceRunningData(device: DeviceKey) {
    return this.request.get<WaterRunningData>('device/water/graph', device).pipe(orNothing);
  }

  getDeviceHistoryRunningData(query: WaterHistoryQuery) {
    return this.request.post<WaterRunningData>('device/water/customGraph', query).pipe(orNothing);
  }

  queryEcoConf(device: DeviceIdKey, options?: RequestOptions) {
    return this.request.post<EcoSettings>('device/water/queryEcoConf', device, options);
  }

  setEco(request: DeviceIdKey & { ecoMode: Flag }) {
    return this.request.post('device/water/setEco', request, DEVICE_ANSWERS);
  }

  setEcoConf(request: SetEcoTemperaturesRequest) {
    return this.request.post('device/water/setEcoConf', request);
  }

  getCalibrateInfo(device: DeviceIdKey, options?: RequestOptions) {
    // The outlets are told apart as in the device's own record.
    return this.request
      .post<{ tapInfos: TapCalibration[] | null }>('device/getCalibrateInfo', device, options)
      .pipe(withData(data => data && { tapInfos: rowsWithZeros(data.tapInfos ?? [], 'tapNo') }));
  }

  /** Lets the tap give its measure once. */
  takeWater(request: DeviceIdKey & { tapNo: number }) {
    return this.request.post('device/takeWater', request, { once: true });
  }

  /** Takes what was measured, in millilitres. */
  calibrateWaterVolume(request: DeviceIdKey & { tapNo: number; volumes: number[] }) {
    return this.request.post('device/calibrateWaterVolume', request);
  }

  /** The fault table of the water machines by fault code; fetched once. */
  async getNorvuMachineErrorConfig() {
    if (Object.keys(this.faults).length) return this.faults;
    const file = this.files.get<{ fault_warn?: Record<string, WaterFault> }>('/data/112ErrorCode.json');
    return (this.faults = (await firstValueFrom(file)).fault_warn ?? {});
  }

  // Filters

  /** Finds the machine by its code or its virtual id. */
  getDeviceFiltersInfo(machine: { qrCode: string } | DeviceKey, options?: RequestOptions) {
    return this.request.post<MachineFilters>('device/water/filter/cartridge/info', machine, options);
  }

  getFilterDetail(filter: { qrCode: string }) {
    return this.request.post<FilterDetail>('device/water/filter/detail', filter);
  }

  activeFilter(request: ActivateFiltersRequest) {
    return this.request.post('device/water/filter/active', request);
  }

  // Orders

  /** A price without its unit stays as it is: it is one per 10 litres, here as in the list of prices. */
  override getOrderDetail(order: OrderKey, options?: RequestOptions) {
    return withFirstState(super.getOrderDetail(order, options), 'payFlag');
  }

  /** Ends a running order. */
  closeOrder(order: OrderKey) {
    return this.request.post('order/water/close', order);
  }

  refundOrder(order: OrderKey) {
    return this.request.post('order/water/refund', order, { once: true });
  }

  // Many devices at once

  batchSetWaterTemperature(request: { deviceIds: string[]; temperature: number }) {
    return this.request.post<{ batchKey: string }>('device/water/batchSetWaterTemperature', request);
  }

  /** Each device's state by its virtual id: "1" set, "0" failed, anything else not settled yet. */
  getBatchSetTemperatureRes(batch: { batchKey: string }, options?: RequestOptions) {
    return this.request.post<Record<string, string>>('device/water/batchSetTemperatureRes', batch, options);
  }

  batchSetDevicePassword(request: { storeIds: Id[]; password: string }, kind: 'water' | 'shower') {
    return this.request.post<BatchResult>(`device/${kind}/batchSetDevicePassword`, request);
  }

  batchSetDeviceTap(request: BatchTapRequest, kind: 'water' | 'shower') {
    return this.request.post<BatchResult>(`device/${kind}/batchSetDeviceTap`, request);
  }
}
