import type { Milliseconds } from '../../src/app/api/values';

/** The number by which people know an order: its moment in the platform's time zone, as 14 digits, and the end of its id. */
export function orderNoOf(id: number, at: Milliseconds) {
  const time = new Date(at + 8 * 3_600_000);
  // Each world numbers tens of thousands of orders: this takes a fraction of what cutting a formatted date takes.
  const day = (time.getUTCFullYear() * 100 + time.getUTCMonth() + 1) * 100 + time.getUTCDate();
  const digits = ((day * 100 + time.getUTCHours()) * 100 + time.getUTCMinutes()) * 100 + time.getUTCSeconds();
  return `${digits}${String(id % 10_000).padStart(4, '0')}`;
}
