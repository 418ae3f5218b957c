import { DestroyRef, inject } from '@angular/core';
import { Router } from '@angular/router';
import { ToastService } from '@core/toast.service';
import { NavController } from '@ionic/angular';

/**
 * How a page closes after a success: `leave('保存成功')`, or `leave('密码修改成功！', 1000)` to let the words be read first.
 * When the operator has left by himself meanwhile, nothing more is closed.
 */
export function leavePage() {
  const nav = inject(NavController);
  const router = inject(Router);
  const toast = inject(ToastService);
  let gone = false;
  inject(DestroyRef).onDestroy(() => (gone = true));

  return async (saying = '', afterMs = 0) => {
    const { url } = router;
    if (saying) toast.showToast(saying);
    if (afterMs) await new Promise(resolve => setTimeout(resolve, afterMs));
    if (!gone && router.url === url) await nav.pop();
  };
}
