import { inject } from '@angular/core';
import type { Reply } from '@core/request.service';
import { command } from '@ui/flow/command';
import type { Latest } from '@ui/flow/latest';
import { tap } from 'rxjs';
import { DeviceChangesService } from '../device-changes.service';
import { type Condition, ifStill } from './if-still';

/** What an operator does to an order. */
interface OrderAct<Order> extends Condition<Order> {
  header?: string;
  question: string;
  /** Gets the order as it is once he has confirmed. */
  send: (order: Order) => Reply;
  /** After a success, while the page is still on top: `() => this.leave('订单退款成功')`. */
  done: () => void | Promise<unknown>;
}

/**
 * Does something to the order of a detail page: asks, looks whether it still makes sense, sends it once, goes on. When the
 * reply is lost, nobody knows whether it was done, and a refusal may only mean that the browser itself has sent it twice.
 * So the order is loaded anew after each failure, and until it has come nothing more is sent.
 */
export function orderCommand<Query, Order>(
  details: Latest<Query, Order>,
  act: (order: Order) => OrderAct<Order> | undefined | Promise<OrderAct<Order> | undefined>,
) {
  const changes = inject(DeviceChangesService);
  const onlyIf = ifStill(details);
  const lookAgain = () => void details.reload();
  return command(async (order: Order) => {
    if (details.state() === 'failed') lookAgain();
    if (details.state() !== 'ready') return undefined;
    const plan = await act(order);
    if (!plan?.still(order)) return undefined;
    return {
      ask: { header: plan.header ?? '温馨提示', message: plan.question, confirm: '确定' },
      busy: plan.busy,
      send: () =>
        onlyIf(plan, plan.send).pipe(tap({ next: ({ code }) => code && lookAgain(), error: lookAgain })),
      reload: () => changes.note(),
      done: plan.done,
    };
  });
}
