import { Injectable } from '@angular/core';
import type { BoundDevice, DeviceIdKey, DeviceKey } from './device-kind.records';
import { DeviceKindService } from './device-kind.service';
import type {
  ActivateBottleRequest,
  BindLauncherRequest,
  LauncherRecords,
  RefundLauncherCouponRequest,
} from './launcher.records';

/** Launchers: they add detergent and disinfectant to a washer's load. */
@Injectable({ providedIn: 'root' })
export class LauncherService extends DeviceKindService<LauncherRecords> {
  protected readonly kind = 'washing_partner';

  // Binding

  /** Tells whether a washer belongs to the operator's own business. */
  checkSameFranchisee(washer: { qrCode: string }) {
    return this.request.post<{ flag: boolean }>('device/washing_partner/bind/checkSameFranchisee', washer);
  }

  bindDevice(request: BindLauncherRequest) {
    return this.request.post<BoundDevice>('device/washing_partner/bind', request, { once: true });
  }

  unbindDevice(device: DeviceKey) {
    return this.request.post('device/washing_partner/unbind', device);
  }

  // One launcher

  activeQRCode(bottle: ActivateBottleRequest) {
    return this.request.post('device/washing_partner/liquid/active', bottle);
  }

  unlock(device: DeviceIdKey) {
    return this.request.post('device/washing_partner/control/unlock', device);
  }

  /** Measures the liquids; later details show the result. */
  queryLiquid(device: DeviceIdKey) {
    return this.request.post('device/washing_partner/control/query/liquid', device);
  }

  // Orders

  refundCoupon(request: RefundLauncherCouponRequest) {
    return this.request.post('order/washing_partner/franchiseePlate/refundCoupon', request, { once: true });
  }
}
