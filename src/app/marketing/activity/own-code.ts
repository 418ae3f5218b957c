import { inject } from '@angular/core';
import { LoginregisterService } from '@api/loginregister.service';
import { UserInfoService } from '@core/user-info.service';

/**
 * Has an SMS code sent to the operator himself. Without his record nobody knows where to send it: it is asked for, and says
 * itself when it does not come.
 */
export function ownCode() {
  const client = inject(LoginregisterService);
  const operator = inject(UserInfoService);
  return async () => {
    if (!operator.getUserInfo()) await operator.asyncUserInfoData();
    const mobile = operator.getUserInfo()?.mobile;
    return mobile ? client.getSms(mobile) : undefined;
  };
}
