import type { WasherOrder } from '@api/washer.records';

/** Paid, and the washer does not work yet. */
export function canStart({ status }: WasherOrder) {
  return Number(status) >= 20 && Number(status) <= 39;
}

/** The washer is stuck in its start. */
export function canSetIdle({ status }: WasherOrder) {
  return [21, 22, 23, 25, 26, 27].includes(Number(status));
}
