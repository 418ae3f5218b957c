import { Injectable } from '@angular/core';
import { getDeviceInfo, getNetworkStatus } from '@native/device';

/** What phone this is, and how it is connected. Both always answer. */
@Injectable({ providedIn: 'root' })
export class AppInfoService {
  /** The phone, and the version of the installed app. */
  getVersionNumber() {
    return getDeviceInfo();
  }

  getNetWorkResult() {
    return getNetworkStatus();
  }
}
