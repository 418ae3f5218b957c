import { type Reply, withData } from '@core/request.service';
import type { BatchResult } from './device-kind.records';
import { rowsWithZeros } from './zeros';

/** Gives a record that came without these fields as none: it would be shown wrongly, and then saved over the right one. */
export function whole<Data>(reply: Reply<Data>, ...fields: (keyof Data)[]): Reply<Data> {
  const isWhole = (data: Data) => fields.every(field => data[field] !== undefined && data[field] !== null);
  return reply.pipe(withData(data => (data && isWhole(data) ? data : undefined)));
}

/** How many devices a setting reached, also where all have heard of it, or none. An answer without any count tells nothing. */
export function counted(reply: Reply<BatchResult>): Reply<BatchResult> {
  const isTold = ({ success, failed }: Partial<BatchResult>) => typeof (success ?? failed) === 'number';
  return reply.pipe(
    withData(data => (data && isTold(data) ? rowsWithZeros([data], 'success', 'failed')[0] : data)),
  );
}
