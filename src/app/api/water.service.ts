import { inject, Injectable } from '@angular/core';
import { orNone, withData } from '@core/request.service';
import { firstValueFrom } from 'rxjs';
import type {
  BatchResult,
  BoundDevice,
  DeviceIdKey,
  DeviceKey,
  DeviceListQuery,
  StoreGroup,
} from './device-kind.records';
import { WaterAndShowerService } from './device-kind.service';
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
  WaterFault,
  WaterHistoryQuery,
  WaterMachineInfo,
  WaterRecords,
  WaterRunningData,
  WaterTapCode,
  WaterTemperatureRequest,
} from './water.records';

/** The platform answers some commands only when the device has. */
const DEVICE_ANSWERS = { timeoutMs: 60_000 };

/** A machine that has measured nothing yet has no data. */
const orNothing = withData((data?: WaterRunningData) => data ?? {});

/** Drinking-water devices and water machines. */
@Injectable({ providedIn: 'root' })
export class WaterService extends WaterAndShowerService<WaterRecords> {
  protected readonly kind = 'water';
  private readonly files = inject(StaticFileService);
  private faults: Record<string, WaterFault> = {};

  /** The platform wraps this list once more than those of the other kinds. */
  override getDeviceList(query: DeviceListQuery) {
    const reply = this.request.post<{ data: StoreGroup[] | null }>('device/water/list', query);
    return reply.pipe(withData(list => list && (list.data ?? [])));
  }

  // Binding

  getBrandList() {
    const reply = this.request.get<{ water?: WaterBrand[] }>('device/water/brandList');
    return reply.pipe(withData(data => data?.water ?? []));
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

  calibration(request: WaterCalibration) {
    return this.request.post('device/water/calibration', request);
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
    return this.request.post('device/water/drainWater', request, DEVICE_ANSWERS);
  }

  /** 0 when the device is not draining. */
  getDrainWaterStatus(device: DeviceIdKey) {
    return this.request.post<{ drainStatus: number }>('device/water/drainWaterStatus', device);
  }

  getDrainWaterLog(query: DeviceIdKey & { skip: number; limit: number }) {
    return this.request.post<DrainLogEntry[]>('device/water/drainWaterLog', query);
  }

  getCronList(device: DeviceKey) {
    return orNone(this.request.get<DeviceTimer[] | null>('device/water/cronList', device));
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

  queryEcoConf(device: DeviceIdKey) {
    return this.request.post<EcoSettings>('device/water/queryEcoConf', device);
  }

  setEco(request: DeviceIdKey & { ecoMode: Flag }) {
    return this.request.post('device/water/setEco', request, DEVICE_ANSWERS);
  }

  setEcoConf(request: SetEcoTemperaturesRequest) {
    return this.request.post('device/water/setEcoConf', request);
  }

  getCalibrateInfo(device: DeviceIdKey) {
    return this.request.post<{ tapInfos: TapCalibration[] }>('device/getCalibrateInfo', device);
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
    const file = this.files.get<{ fault_warn?: Record<string, WaterFault> }>('data/112ErrorCode.json');
    return (this.faults = (await firstValueFrom(file)).fault_warn ?? {});
  }

  // Filters

  /** Finds the machine by its code or its virtual id. */
  getDeviceFiltersInfo(machine: { qrCode: string } | DeviceKey) {
    return this.request.post<MachineFilters>('device/water/filter/cartridge/info', machine);
  }

  getFilterDetail(filter: { qrCode: string }) {
    return this.request.post<FilterDetail>('device/water/filter/detail', filter);
  }

  activeFilter(request: ActivateFiltersRequest) {
    return this.request.post('device/water/filter/active', request);
  }

  // Many devices at once

  batchSetWaterTemperature(request: { deviceIds: string[]; temperature: number }) {
    return this.request.post<{ batchKey: string }>('device/water/batchSetWaterTemperature', request);
  }

  /** Each device's state by its virtual id: "1" set, "0" failed, anything else not settled yet. */
  getBatchSetTemperatureRes(batch: { batchKey: string }) {
    return this.request.post<Record<string, string>>('device/water/batchSetTemperatureRes', batch);
  }

  batchSetDevicePassword(request: { storeIds: Id[]; password: string }, kind: 'water' | 'shower') {
    return this.request.post<BatchResult>(`device/${kind}/batchSetDevicePassword`, request);
  }

  batchSetDeviceTap(request: BatchTapRequest, kind: 'water' | 'shower') {
    return this.request.post<BatchResult>(`device/${kind}/batchSetDeviceTap`, request);
  }
}
