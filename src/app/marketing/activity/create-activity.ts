import { inject } from '@angular/core';
import type { Id } from '@api/values';
import { EventsBusService } from '@core/events-bus.service';
import { ToastService } from '@core/toast.service';
import { NavController } from '@ionic/angular';
import { command, type CommandSteps } from '@ui/flow/command';

type Creation<Data> = Pick<CommandSteps<Data>, 'send' | 'done'>;

/**
 * What creates an activity once its form is right; a text says what is wrong with it. The list hears of it however it
 * ended: after a lost reply the operator must see whether he has given the money away already.
 */
export function createActivity<Data>(steps: () => string | Creation<Data>) {
  const events = inject(EventsBusService);
  return command((): string | CommandSteps<Data> => {
    const plan = steps();
    if (typeof plan === 'string') return plan;
    return { busy: '正在创建活动', reload: () => events.$emit('activityListRefresh'), ...plan };
  });
}

/** Shows a new activity in place of its form: going back leads to where the form was opened. */
export function showCreated() {
  const toast = inject(ToastService);
  const nav = inject(NavController);
  return async (saying: string, page: string, id?: Id) => {
    toast.showToast(saying);
    await nav.navigateForward(`/marketing-home/${page}`, { queryParams: { id }, replaceUrl: true });
  };
}
