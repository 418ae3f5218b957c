import { inject } from '@angular/core';
import type { Reply } from '@core/request.service';
import { ToastService } from '@core/toast.service';
import type { Guard } from '@device-link/ble-operation';
import { command } from '@ui/flow/command';
import type { Latest } from '@ui/flow/latest';
import { leavePage } from '@ui/flow/leave-page';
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
  /** What the operator hears after a success, wherever he is by then. */
  success: string;
  /** Set for what is between the operator and his customer alone: no device has to obey, so the lists ask once. */
  isMoney?: boolean;
  /** What follows a success while the page is still on top; without it the page closes. */
  done?: () => Promise<unknown>;
}

/** Does something to the order of a detail page: asks, looks whether it still makes sense, sends it once, goes on. */
export function orderCommand<Query, Order>(
  details: Latest<Query, Order>,
  act: (order: Order) => OrderAct<Order> | undefined | Promise<OrderAct<Order> | undefined>,
) {
  const changes = inject(DeviceChangesService);
  const toast = inject(ToastService);
  const leave = leavePage();
  const onlyIf = ifStill(details);
  return command(async (order: Order) => {
    const plan = await act(order);
    if (!plan?.still(order)) return undefined;
    return {
      ask: {
        header: plan.header ?? '温馨提示',
        message: plan.question,
        confirm: '确定',
        mustAnswer: true,
      },
      busy: plan.busy,
      send: () => onlyIf(plan, now => plan.send(now, again => () => onlyIf(plan, again))),
      // The page itself asks for the order again, too: nobody knows what became of a lost request.
      reload: () => (plan.isMoney ? changes.note() : changes.noteCommand()),
      done: () => {
        if (!plan.done) return leave(plan.success);
        toast.showToast(plan.success);
        return plan.done();
      },
      away: () => toast.showToast(plan.success),
    };
  });
}
