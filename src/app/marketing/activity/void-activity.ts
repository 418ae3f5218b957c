import type { Reply } from '@core/request.service';
import { command } from '@ui/flow/command';
import { leavePage } from '@ui/flow/leave-page';
import { tellsList } from '@ui/flow/tells-list';

interface Ending {
  /** How the question names what ends. */
  what?: string;
  send: () => Reply;
  /** Loads the activity anew. */
  reload: () => unknown;
}

/** What "作废活动" does: asks, ends the activity, and goes back to the list. */
export function voidActivity(ending: () => Ending | undefined) {
  const leave = leavePage();
  const news = tellsList('activityListRefresh');
  return command(() => {
    const steps = ending();
    if (!steps) return undefined;
    const { what = '活动', send, reload } = steps;
    return {
      ask: {
        header: '温馨提示',
        message: `${what}作废后，用户无法继续参加您创建的活动，是否继续？`,
        confirm: '确定',
        mustAnswer: true,
      },
      busy: '正在作废',
      send,
      ...news,
      said: () => `${what}作废成功`,
      done: () => leave(),
      reload,
    };
  });
}
