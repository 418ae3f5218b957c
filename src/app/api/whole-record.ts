import type { Reply } from '@core/request.service';
import { map } from 'rxjs';
import type { BatchResult } from './device-kind.records';

/** Gives a record that came without these fields as none: it would be shown wrongly, and then saved over the right one. */
export function whole<Data>(reply: Reply<Data>, ...fields: (keyof Data)[]): Reply<Data> {
  const isWhole = (data: Data) => fields.every(field => data[field] !== undefined && data[field] !== null);
  return reply.pipe(
    map(({ data, ...rest }) => ({ ...rest, data: data && isWhole(data) ? data : undefined })),
  );
}

type Row = Record<string, unknown>;

/** Takes amounts that rows came without as none, and those that came as text as numbers: their sum would be wrong. */
export function withZeros<Data extends object[] | null>(
  reply: Reply<Data>,
  ...fields: (keyof NonNullable<Data>[number])[]
): Reply<Data> {
  const numbers = (rows: Row[]) => rowsWithZeros(rows, ...(fields as string[])) as Data;
  return reply.pipe(map(({ data, ...rest }) => ({ ...rest, data: data && numbers(data as Row[]) })));
}

/**
 * The first state of many records has the code 0. One that came without it is in that state, not in one that nobody knows.
 */
export function withFirstState<Data extends object>(
  reply: Reply<Data>,
  ...fields: (keyof Data)[]
): Reply<Data> {
  return reply.pipe(
    map(({ data, ...rest }) => ({ ...rest, data: data && rowsWithZeros([data], ...fields)[0] })),
  );
}

/** The same for rows inside a record. */
export function rowsWithZeros<Row extends object>(rows: Row[], ...fields: (keyof Row)[]): Row[] {
  return rows.map(row => ({
    ...row,
    ...Object.fromEntries(fields.map(field => [field, Number(row[field] ?? 0)])),
  }));
}

/** How many devices a setting reached, also where all have heard of it, or none. An answer without any count tells nothing. */
export function counted(reply: Reply<BatchResult>): Reply<BatchResult> {
  const isTold = ({ success, failed }: Partial<BatchResult>) => typeof (success ?? failed) === 'number';
  return reply.pipe(
    map(({ data, ...rest }) => ({
      ...rest,
      data: data && isTold(data) ? rowsWithZeros([data], 'success', 'failed')[0] : data,
    })),
  );
}

/** Leaves out what came as null: whoever reads a record provides for fields that are missing. */
export function withoutNulls<Data extends object>(data: Data): Data {
  return Object.fromEntries(Object.entries(data).filter(([, value]) => value !== null)) as Data;
}
