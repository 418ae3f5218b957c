import { inject } from '@angular/core';
import type { Id } from '@api/values';
import { EventsBusService } from '@core/events-bus.service';
import { NavController } from '@ionic/angular';

/**
 * What every creation of an activity has in common. The list hears of it however it ended: after a lost reply the operator
 * must see whether the activity stands there.
 */
export function creation() {
  const events = inject(EventsBusService);
  return { busy: '正在创建活动', reload: () => events.$emit('activityListRefresh') };
}

/** Shows a new activity in place of its form: going back leads to where the form was opened. */
export function showCreated() {
  const nav = inject(NavController);
  return (page: string, id?: Id) =>
    nav.navigateForward(`/marketing-home/${page}`, { queryParams: { id }, replaceUrl: true });
}
