import { inject } from '@angular/core';
import { NavController } from '@ionic/angular';

/** Shows the result of a bind in place of the form: going back, nobody meets a form that is through. */
export function openResult() {
  const nav = inject(NavController);
  return (virtualId: string | undefined) =>
    nav.navigateForward('/shower-home/bind-result', { queryParams: { virtualId }, replaceUrl: true });
}
