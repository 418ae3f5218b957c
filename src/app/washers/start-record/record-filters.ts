import type { Filter } from '@api/device-kind.records';

type Values = Partial<Record<(typeof FIELDS)[number], Filter['values']>>;

const FIELDS = [
  'keyword',
  'serviceSubjectIds',
  'storeIds',
  'cmdType',
  'managerId',
  'deviceIds',
  'createAt',
] as const;

/** The filters of the start records. The platform wants all of them each time, in its order. */
export function recordFilters(values: Values): Filter[] {
  return FIELDS.map(field => ({ field, values: values[field] ?? (field === 'keyword' ? [''] : []) }));
}
