import { inject } from '@angular/core';
import type { Id } from '@api/values';
import { NavController } from '@ionic/angular';
import { tellsList } from '@ui/flow/tells-list';

/** What every creation of an activity has in common. */
export const creation = () => ({ busy: '正在创建活动', ...tellsList('activityListRefresh') });

/** Shows a new activity in place of its form: going back leads to where the form was opened. */
export function showCreated() {
  const nav = inject(NavController);
  return (page: string, id?: Id) =>
    nav.navigateForward(`/marketing-home/${page}`, { queryParams: { id }, replaceUrl: true });
}
