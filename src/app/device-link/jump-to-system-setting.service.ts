import { Injectable } from '@angular/core';
import { permission } from '@native/permission';

@Injectable({ providedIn: 'root' })
export class JumpToSystemSettingService {
  /** Opens the app's own page in the settings of the phone. */
  jumpToSystem() {
    permission.jumpToSystemSetting({ permission: 'appDetail' }).catch(() => undefined);
  }
}
