import { type Reply, withData } from '@core/request.service';

type Row = Record<string, unknown>;

/** Takes a list that came as nothing for an empty one: else it would seem to be missing, and be asked for again and again. */
export const orNone = <Entry>(reply: Reply<Entry[] | null>): Reply<Entry[]> =>
  reply.pipe(withData(data => data ?? []));

/** Takes amounts that rows came without as none, and those that came as text as numbers: their sum would be wrong. */
export function withZeros<Data extends object[] | null>(
  reply: Reply<Data>,
  ...fields: (keyof NonNullable<Data>[number])[]
): Reply<Data> {
  const numbers = (rows: Row[]) => rowsWithZeros(rows, ...(fields as string[])) as Data;
  return reply.pipe(withData(data => (data && numbers(data as Row[])) as Data));
}

/**
 * The first state of many records has the code 0. One that came without it is in that state, not in one that nobody knows.
 */
export function withFirstState<Data extends object>(
  reply: Reply<Data>,
  ...fields: (keyof Data)[]
): Reply<Data> {
  return reply.pipe(withData(data => data && rowsWithZeros([data], ...fields)[0]));
}

/** The same for rows inside a record. */
export function rowsWithZeros<Row extends object>(rows: Row[], ...fields: (keyof Row)[]): Row[] {
  return rows.map(row => ({
    ...row,
    ...Object.fromEntries(fields.map(field => [field, Number(row[field] ?? 0)])),
  }));
}
