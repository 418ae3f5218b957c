import type { Api } from '../api';
import { orderLists } from '../devices/order-lists';
import { Ledger } from '../ledger';
import type { World } from '../world';
import { type KeptWaterOrder, WaterOrderStatus, Waters } from './waters';

/** What customers drew, and what an operator does about it. */
export function waterOrders(api: Api, world: World) {
  const waters = world.the(Waters);
  const isRunning = ({ status }: KeptWaterOrder) => status < WaterOrderStatus.done;
  world.the(Ledger).join(6, () => waters.orders);

  orderLists(api, world, 'water', {
    all: () => waters.orders,
    isRunning,
    rowOf: ({ expired }) => ({ expired }),
    tabs: {
      1: { count: 'running', holds: isRunning },
      2: { count: 'refunded', holds: order => !!order.isCashBack },
      3: { count: 'expired', holds: order => order.expired },
      4: { count: 'faceOrder', holds: order => order.orderType === 9 },
    },
    feedback: 3,
  });
}
