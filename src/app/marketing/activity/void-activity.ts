import { inject } from '@angular/core';
import { EventsBusService } from '@core/events-bus.service';
import type { Reply } from '@core/request.service';
import { command } from '@ui/flow/command';
import { leavePage } from '@ui/flow/leave-page';

interface Ending {
  /** How the question names what ends. */
  what?: string;
  send: () => Reply;
  /** Shows what became of it when the reply was lost, or somebody else was quicker. */
  renew: () => void;
}

/** What "作废活动" does: asks, ends the activity, tells the list, and goes back. */
export function voidActivity(ending: () => Ending | undefined) {
  const events = inject(EventsBusService);
  const leave = leavePage();
  return command(() => {
    const steps = ending();
    if (!steps) return undefined;
    const { what = '活动', send, renew } = steps;
    return {
      ask: {
        header: '温馨提示',
        message: `${what}作废后，用户无法继续参加您创建的活动，是否继续？`,
        confirm: '确定',
      },
      busy: '正在作废',
      send,
      reload: () => events.$emit('activityListRefresh'),
      done: () => leave(`${what}作废成功`),
      failed: renew,
    };
  });
}
