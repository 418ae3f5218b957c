import { effect } from '@angular/core';
import type { OrderKey } from '@api/device-kind.records';
import type { Reply } from '@core/request.service';
import { latest } from '@ui/flow/latest';

/** The order that a page is about, loaded by its id. */
export function orderDetails<Order>(
  client: { getOrderDetail(order: OrderKey): Reply<Order> },
  id: () => string,
) {
  const details = latest((order: OrderKey) => client.getOrderDetail(order));
  effect(() => void details.load({ id: Number(id()) }));
  return details;
}
