import { inject } from '@angular/core';
import { ActivityStatus } from '@api/marketing.constants';
import { EventsBusService } from '@core/events-bus.service';
import type { Reply } from '@core/request.service';
import { ToastService } from '@core/toast.service';
import { certainly, QUIETLY } from '@ui/flow/certainly';
import { command } from '@ui/flow/command';
import type { Latest } from '@ui/flow/latest';
import { leavePage } from '@ui/flow/leave-page';
import { firstValueFrom } from 'rxjs';

interface Ending {
  /** How the question names what ends. */
  what?: string;
  send: () => Reply;
  record: ActivityRecord;
}

type ActivityRecord = Pick<Latest<never, { status?: number }>, 'again' | 'reload'>;

/**
 * Ends an activity, and gives a success whenever it has been ended early: a lost reply or a refusal may only mean that the
 * first try has done it. Only then the record comes with it.
 */
export function certainlyVoided(send: Reply, record: ActivityRecord) {
  return certainly<unknown>(send, async () => {
    const { data } = await firstValueFrom(record.again(QUIETLY));
    return Number(data?.status) === ActivityStatus.voided ? data : undefined;
  });
}

/** What "作废活动" does: asks, ends the activity, tells the list, and goes back. */
export function voidActivity(ending: () => Ending | undefined) {
  const events = inject(EventsBusService);
  const toast = inject(ToastService);
  const leave = leavePage();
  return command(() => {
    const steps = ending();
    if (!steps) return undefined;
    const { what = '活动', send, record } = steps;
    return {
      ask: {
        header: '温馨提示',
        message: `${what}作废后，用户无法继续参加您创建的活动，是否继续？`,
        confirm: '确定',
        mustAnswer: true,
      },
      busy: '正在作废',
      send: () => certainlyVoided(send(), record),
      reload: () => events.$emit('activityListRefresh'),
      done: () => leave(`${what}作废成功`),
      away: () => toast.showToast(`${what}作废成功`),
      failed: () => record.reload(QUIETLY),
    };
  });
}
