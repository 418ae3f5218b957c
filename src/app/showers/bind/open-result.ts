import { inject } from '@angular/core';
import { ToastService } from '@core/toast.service';
import { NavController } from '@ionic/angular';

/** Shows the result of a bind in place of the form: going back, nobody meets a form that is through. */
export function openResult() {
  const nav = inject(NavController);
  const toast = inject(ToastService);
  return async (virtualId: string | undefined, saying = '') => {
    await nav.navigateForward('/shower-home/bind-result', { queryParams: { virtualId }, replaceUrl: true });
    if (saying) toast.showToast(saying);
  };
}
