import { isWasherOrderOver } from '@api/order.constants';
import type { WasherOrder } from '@api/washer.records';

export function isUnderWay({ status }: WasherOrder) {
  return !isWasherOrderOver(status);
}

/** Paid, and the washer does not work yet. */
export function canStart({ status }: WasherOrder) {
  return Number(status) >= 20 && Number(status) <= 39;
}

/** The washer is stuck in its start. */
export function canSetIdle({ status }: WasherOrder) {
  return [21, 22, 23, 25, 26, 27].includes(Number(status));
}

/** The washer has begun with it. What a fault or a lost line has stopped has not. */
export function hasStarted(order: WasherOrder) {
  return canSetIdle(order) || [30, 40].includes(Number(order.status));
}
