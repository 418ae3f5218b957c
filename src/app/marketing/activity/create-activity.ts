import { inject } from '@angular/core';
import type { Id } from '@api/values';
import { EventsBusService } from '@core/events-bus.service';
import type { Reply } from '@core/request.service';
import { ToastService } from '@core/toast.service';
import { NavController } from '@ionic/angular';
import { command, type CommandSteps } from '@ui/flow/command';

interface Creation<Data> {
  send: () => Reply<Data>;
  /** What the operator hears after a success, wherever he is by then. */
  says: (created: Data | undefined) => string;
  /** After a success, while the form is still on top. */
  done?: (created: Data | undefined) => void | Promise<unknown>;
}

/** A text says what is wrong with the form; undefined that the operator thinks better of it. */
type Plan<Data> = string | undefined | Creation<Data>;

/**
 * What creates an activity. The list hears of it however it ended: after a lost reply the operator must see whether the
 * activity stands there.
 */
export function createActivity<Data>(plan: () => Plan<Data> | Promise<Plan<Data>>) {
  const events = inject(EventsBusService);
  const toast = inject(ToastService);

  const steps = (creation: Plan<Data>): string | undefined | CommandSteps<Data> => {
    if (typeof creation !== 'object') return creation;
    const { says, ...how } = creation;
    return {
      busy: '正在创建活动',
      reload: () => events.$emit('activityListRefresh'),
      changed: created => void toast.showToast(says(created)),
      ...how,
    };
  };
  return command<void, Data>(() => {
    const planned = plan();
    return planned instanceof Promise ? planned.then(steps) : steps(planned);
  });
}

/** Shows a new activity in place of its form: going back leads to where the form was opened. */
export function showCreated() {
  const nav = inject(NavController);
  return (page: string, id?: Id) =>
    nav.navigateForward(`/marketing-home/${page}`, { queryParams: { id }, replaceUrl: true });
}
