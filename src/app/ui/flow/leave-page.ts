import { inject } from '@angular/core';
import { ToastService } from '@core/toast.service';
import { NavController } from '@ionic/angular';
import { watchPresence } from './presence';

/**
 * How a page closes after a success: `leave('保存成功')`, or `leave('密码修改成功！', 1000)` to let the words be read first.
 * When the operator has left by himself meanwhile, nothing more is closed. Home opens where no page lies behind, as under
 * one that was opened by its address: Ionic lets it take the place of the page before.
 */
export function leavePage() {
  const nav = inject(NavController);
  const toast = inject(ToastService);
  const presence = watchPresence();

  return async (saying = '', afterMs = 0) => {
    const isHere = presence();
    if (saying) toast.showSuccess(saying);
    if (afterMs) await new Promise(resolve => setTimeout(resolve, afterMs));
    if (isHere() && !(await nav.pop())) await nav.navigateRoot('/index/home');
  };
}
