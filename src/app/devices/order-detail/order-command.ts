import { inject } from '@angular/core';
import type { OrderKey } from '@api/device-kind.records';
import type { Reply, ReplyEnvelope } from '@core/request.service';
import type { Guard } from '@device-link/ble-operation';
import { command, type Given } from '@ui/flow/command';
import type { Latest } from '@ui/flow/latest';
import { leavePage } from '@ui/flow/leave-page';
import { defer, of, tap } from 'rxjs';
import { DeviceChangesService } from '../device-changes.service';
import { type Condition, ifStill } from './if-still';

/** What an operator does to an order. */
interface OrderAct<Order> extends Condition<Order> {
  header?: string;
  question: string;
  /** The words while it is under way; none for what shows its progress itself. */
  busy?: string;
  /** Gets the order as it is once he has confirmed, and a guard for what can be tried again much later. */
  send: (order: Order, onlyIf: Guard) => Reply;
  /** Whether it was done, as the order tells by what it was before; when it no longer is `still` so, if absent. */
  isDone?: (now: Order, before: Order) => boolean;
  /** What the operator hears after a success, wherever he is by then. */
  success: string;
  /** What he has chosen, where several choices end in the same words: another choice is no second try. */
  chosen?: unknown;
  /** Set for what is between the operator and his customer alone: no device has to obey, so the lists ask once. */
  isMoney?: boolean;
  /** What follows a success while the page is still on top; without it the page closes. */
  done?: () => Promise<unknown>;
}

/** Does something to the order of a detail page: asks, looks whether it still makes sense, sends it once, goes on. */
export function orderCommand<Query, Order extends OrderKey & { orderNo?: string }>(
  details: Latest<Query, Order>,
  act: (order: Order, given: Given) => OrderAct<Order> | Promise<OrderAct<Order>>,
) {
  const changes = inject(DeviceChangesService);
  const leave = leavePage();
  const onlyIf = ifStill(details);

  return command(async (order: Order, given) => {
    const plan = await given(Promise.resolve(act(order, given)));
    const { still, isDone = (now: Order) => !still(now) } = plan;
    if (!still(order)) return undefined;
    /** The order as it is right before anything is sent. */
    let found: ReplyEnvelope<Order> = { code: -1 };
    const send = () => onlyIf(plan, now => plan.send(now, again => () => onlyIf(plan, again)), of(found));
    return {
      ask: {
        header: plan.header ?? '温馨提示',
        message: plan.question,
        confirm: '确定',
        mustAnswer: true,
      },
      busy: plan.busy,
      send: () => defer(send),
      // The page itself asks for the order again, too: nobody knows what became of a lost request.
      reload: () => (plan.isMoney ? changes.note() : changes.noteCommand()),
      said: () => plan.success,
      done: () => (plan.done ?? leave)(),
    };
  });
}
