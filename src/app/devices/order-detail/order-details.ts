import { computed, effect } from '@angular/core';
import type { OrderKey } from '@api/device-kind.records';
import { isWasherOrderOver } from '@api/order.constants';
import type { Reply, RequestOptions } from '@core/request.service';
import { latest } from '@ui/flow/latest';
import { onDeviceChanges } from '../device-changes.service';

/**
 * The order that a page is about: loaded by its id, and anew when the operator comes back after a while, or has done
 * something to a device: that may have ended the order.
 */
export function orderDetails<Order>(
  client: { getOrderDetail(order: OrderKey): Reply<Order> },
  id: () => string,
) {
  const details = latest((order: OrderKey) => client.getOrderDetail(order));
  effect(() => void details.load({ id: Number(id()) }));
  return details;
}

/** Whether an order is in serious timeout. The list says so, and may not know yet that it has ended meanwhile. */
export function lateOrder(details: { value: () => { status: number } | undefined }, expired: () => boolean) {
  return computed(() => expired() && !isWasherOrderOver(details.value()?.status ?? 0));
}
