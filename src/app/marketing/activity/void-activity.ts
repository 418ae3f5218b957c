import { inject } from '@angular/core';
import { ActivityStatus } from '@api/marketing.constants';
import type { Id } from '@api/values';
import { EventsBusService } from '@core/events-bus.service';
import type { Reply } from '@core/request.service';
import type { Proof } from '@ui/flow/certainly';
import { command } from '@ui/flow/command';
import type { Latest } from '@ui/flow/latest';
import { leavePage } from '@ui/flow/leave-page';
import type { ActivityKey } from '../activity-kinds';

interface Ending {
  /** How the question names what ends. */
  what?: string;
  /** Names the activity among all: each kind counts its ids by itself. */
  of: [kind: ActivityKey, id: Id];
  send: () => Reply;
  record: ActivityRecord;
}

type ActivityRecord = Pick<Latest<never, { status?: number }>, 'again'>;

/** How an activity is known to have been ended early. */
export function isVoided(of: Ending['of'], { again }: ActivityRecord): Proof<unknown, { status?: number }> {
  const isOver = (activity: { status?: number }) => Number(activity?.status) === ActivityStatus.voided;
  return { of, look: again, made: (now, before) => isOver(now) && !isOver(before), ends: true };
}

/** What "作废活动" does: asks, ends the activity, tells the list, and goes back. */
export function voidActivity(ending: () => Ending | undefined) {
  const events = inject(EventsBusService);
  const leave = leavePage();
  return command(() => {
    const steps = ending();
    if (!steps) return undefined;
    const { what = '活动', of, send, record } = steps;
    return {
      ask: {
        header: '温馨提示',
        message: `${what}作废后，用户无法继续参加您创建的活动，是否继续？`,
        confirm: '确定',
        mustAnswer: true,
      },
      busy: '正在作废',
      send: () => send(),
      reload: () => events.$emit('activityListRefresh'),
      said: () => `${what}作废成功`,
      done: () => leave(),
    };
  });
}
