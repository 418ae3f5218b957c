import { Injectable } from '@angular/core';
import type {
  BindControlBoxRequest,
  CheckControlBoxRequest,
  ControlBoxPricesQuery,
  ControlBoxRecords,
  ControlBoxStorePrices,
  ControlBoxSubject,
  ControlBoxSubjectsQuery,
} from './control-box.records';
import type { BleSign, BoundDevice } from './device-kind.records';
import { WasherAndControllerService } from './device-kind.service';
import type { Id } from './values';
import type { CompensationRequest } from './washer.records';

/** Power controllers: boxes with two ports that start hair dryers and other appliances. */
@Injectable({ providedIn: 'root' })
export class ControlBoxService extends WasherAndControllerService<ControlBoxRecords> {
  protected readonly kind = 'power_controller';

  // Binding

  /** Gives the generation: 1 is a 4G box with one code, anything else a Bluetooth box with two. */
  checkUserQrcodeReq(code: { qrCode: string }) {
    return this.request.post<{ generation: number }>('device/power_controller/checkUserQrCode', code);
  }

  bindDevice(request: BindControlBoxRequest) {
    return this.request.post<BoundDevice>('device/power_controller/bind', request, { once: true });
  }

  bleCheckAndSign(request: CheckControlBoxRequest) {
    return this.request.post<BleSign>('device/power_controller/ble/checkAndSign', request);
  }

  // One controller

  /** The older way to a new number; takes the hub's own id. */
  updateDeviceNo(hubDeviceId: Id, request: { no: string }) {
    return this.request.post(`controlBox/devices/${encodeURIComponent(hubDeviceId)}/update`, request);
  }

  // Orders

  compensateMoney(order: CompensationRequest) {
    const request = { ...order, type: 2, orderType: 1, category: 'power_controller' };
    return this.request.post('order/power_controller/compensateMoney', request, { once: true });
  }

  compensateCoupon(order: CompensationRequest) {
    const request = { ...order, type: 1, orderType: 1, category: 'power_controller' };
    return this.request.post('order/power_controller/compensateCoupon', request, { once: true });
  }

  // The older price overview reports failures itself

  getServiceSubjectList(query: ControlBoxSubjectsQuery) {
    return this.request.post<ControlBoxSubject[]>('controlBox/prices/serviceSubjectList', query, {
      quiet: true,
    });
  }

  getPriceList(query: ControlBoxPricesQuery) {
    return this.request.post<ControlBoxStorePrices[]>('controlBox/prices/storeList', query, { quiet: true });
  }
}
