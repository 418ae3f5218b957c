import { inject } from '@angular/core';
import { EventsBusService } from '@core/events-bus.service';
import type { Reply } from '@core/request.service';
import { command, type Given } from '@ui/flow/command';
import type { Latest } from '@ui/flow/latest';
import { leavePage } from '@ui/flow/leave-page';

/** What an operator does to an order. */
interface OrderAct {
  header?: string;
  question: string;
  /** The words while it is under way; none for what shows its progress itself. */
  busy?: string;
  send: () => Reply;
  success: string;
}

/** A text says why not; without a plan there is nothing to do. */
type Plan = OrderAct | string | false | undefined;

/** Does something to the order of a detail page: asks, sends, says so, and goes back. */
export function orderCommand<Query, Order>(
  details: Latest<Query, Order>,
  act: (order: Order, given: Given) => Plan | Promise<Plan>,
) {
  const events = inject(EventsBusService);
  const leave = leavePage();

  const stepsOf = async (planned: Plan | Promise<Plan>) => {
    const plan = await planned;
    if (!plan) return undefined;
    if (typeof plan === 'string') return plan;
    const { header = '温馨提示', question, busy, send, success } = plan;
    return {
      ask: { header, message: question, confirm: '确定', mustAnswer: true },
      busy,
      send,
      changed: () => events.$emit('orderListRefresh'),
      said: () => success,
      done: () => leave(),
      reload: () => details.reload(),
    };
  };
  return command((order: Order, given) => stepsOf(act(order, given)));
}
