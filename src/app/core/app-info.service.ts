import { Injectable } from '@angular/core';
import { type DeviceInfo, getDeviceInfo, getNetworkStatus, type NetworkStatus } from '@native/device';

/** What phone this is, and how it is connected. Both always answer. */
@Injectable({ providedIn: 'root' })
export class AppInfoService {
  private device?: Promise<DeviceInfo>;

  /** The phone and the version of the installed app. Asked once: nothing of it changes during a run. */
  getVersionNumber(): Promise<DeviceInfo> {
    this.device ??= getDeviceInfo().then(device => {
      if (!device.appVersion) this.device = undefined;
      return device;
    });
    return this.device;
  }

  getNetWorkResult(): Promise<NetworkStatus> {
    return getNetworkStatus();
  }
}
