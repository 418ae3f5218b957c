import type { Reply } from '@core/request.service';
import { map } from 'rxjs';

/** Gives a record that came without these fields as none: it would be shown wrongly, and then saved over the right one. */
export function whole<Data>(reply: Reply<Data>, ...fields: (keyof Data)[]): Reply<Data> {
  const isWhole = (data: Data) => fields.every(field => data[field] !== undefined && data[field] !== null);
  return reply.pipe(
    map(({ data, ...rest }) => ({ ...rest, data: data && isWhole(data) ? data : undefined })),
  );
}

/** Takes amounts that rows came without as none: a sum with one of them would be no number. */
export function withZeros<Data extends object[] | null>(
  reply: Reply<Data>,
  ...fields: (keyof NonNullable<Data>[number])[]
): Reply<Data> {
  const none = Object.fromEntries(fields.map(field => [field, 0]));
  return reply.pipe(
    map(({ data, ...rest }) => ({ ...rest, data: data && (data.map(row => ({ ...none, ...row })) as Data) })),
  );
}
