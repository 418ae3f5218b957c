import { Injectable } from '@angular/core';
import type { BatchResult, BoundDevice, DeviceIdKey, DeviceKey } from './device-kind.records';
import { WaterAndShowerService } from './device-kind.service';
import type {
  BatchFreeRequest,
  BatchOfflineFreeRequest,
  BindShowerRequest,
  CheckShowerCodeRequest,
  CreateRouterRequest,
  KeySensitivity,
  MeshInfo,
  Router,
  RouterDevice,
  RouterProgress,
  ShowerCalibration,
  ShowerPayMode,
  ShowerRecords,
} from './shower.records';
import type { Id } from './values';

/** Showers, and the routers through which mesh devices reach the network. */
@Injectable({ providedIn: 'root' })
export class ShowerService extends WaterAndShowerService<ShowerRecords> {
  protected readonly kind = 'shower';

  // Binding

  checkSnType(request: CheckShowerCodeRequest) {
    return this.request.post('device/shower/checkSnType', request);
  }

  /** Checks that 4G showers may go to a store with this business: 6 public showers, 4 showers in rooms. */
  checkSdkType(request: { serviceSubjectId: Id; storeBizType: 4 | 6 }) {
    return this.request.post('device/shower/checkSdkType', request);
  }

  getMeshInfo(store: { storeId: Id }) {
    return this.request.post<MeshInfo>('commonality/store/meshInfo', store);
  }

  /** Gives the MAC address. */
  getMeshAddress(query: { sn: string }) {
    return this.request.get<string>('device/shower/wifi/mac', query);
  }

  bindCheck(request: BindShowerRequest) {
    return this.request.post('device/shower/wifi/bindCheck', request);
  }

  bindShowerDevices(request: BindShowerRequest) {
    return this.request.post<BoundDevice>('device/shower/wifi/bind', request, { once: true });
  }

  /** What a Bluetooth controller wants to hear, and its virtual id. */
  bleSign(code: { qrCode: string }) {
    return this.request.post<{ sign: string; deviceId: string }>('device/shower/ble/sign', code);
  }

  unbindDevice(device: DeviceIdKey & { moduleType: number }) {
    return this.request.post('device/shower/wifi/unbind', device);
  }

  // One shower

  restartDeviceReq(device: DeviceIdKey & { moduleType: number }) {
    return this.request.post('device/shower/reboot', device);
  }

  calibration(request: ShowerCalibration) {
    return this.request.post('device/shower/calibration', request);
  }

  keySensitivityQuery(device: DeviceIdKey) {
    return this.request.post<KeySensitivity>('device/shower/keySensitivityQuery', device);
  }

  keySensitivityUpdate(request: DeviceIdKey & { keySensitivity: KeySensitivity }) {
    return this.request.post('device/shower/keySensitivityUpdate', request);
  }

  resetValveError(device: DeviceKey) {
    return this.request.post('device/shower/resetValveErr', device);
  }

  // Free water

  setPayModeReq(request: ShowerPayMode) {
    return this.request.post('device/shower/freeWater', request);
  }

  setBatchFreeReq(request: BatchFreeRequest) {
    return this.request.post('device/shower/freeWaterBatch', request);
  }

  /** For showers that lose the network. */
  freeWaterOfflineBatch(request: BatchOfflineFreeRequest) {
    return this.request.post<BatchResult>('device/shower/freeWaterOfflineBatch', request);
  }

  // Routers

  getRouterListReq(query: { skip: number; limit: number }) {
    return this.request.post<{ routers: Router[] | null }>('commonality/router/list', query);
  }

  /** The name is empty when the store has no router. */
  getRouterInfoByStoreId(query: { storeId: Id }) {
    return this.request.get<{ routerId: Id; routerName: string }>(
      'commonality/router/getRouterInfoByStoreId',
      query,
    );
  }

  getRouterDetailReq(router: { id: number }) {
    return this.request.post<Router>('commonality/router/detail', router);
  }

  createRouterReq(router: CreateRouterRequest) {
    return this.request.post('commonality/router/create', router, { once: true });
  }

  /** Takes the whole record as it was loaded; gives the number of devices that must learn the change. */
  updateRouterReq(router: Router) {
    return this.request.post<{ total: number }>('commonality/router/update', router);
  }

  deleteRouterReq(router: { id: number }) {
    return this.request.post('commonality/router/delete', router);
  }

  getRelatedDevicesReq(router: { id: number }) {
    return this.request.post<{ devices: RouterDevice[] | null }>('commonality/router/devices', router);
  }

  getRouterStatusReq(router: { routerId: number }) {
    return this.request.post<RouterProgress>('commonality/router/updateStatus', router);
  }
}
