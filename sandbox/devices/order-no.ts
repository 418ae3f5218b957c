import type { Milliseconds } from '../../src/app/api/values';

/** The number by which people know an order: its moment in the platform's time zone, as 14 digits, and the end of its id. */
export function orderNoOf(id: number, at: Milliseconds) {
  const [day, time] = new Date(at + 8 * 3_600_000).toISOString().split('T');
  return (
    day.replaceAll('-', '') + time.slice(0, 8).replaceAll(':', '') + String(id % 10_000).padStart(4, '0')
  );
}
