import type { Filter } from '../src/app/api/device-kind.records';
import { refuse } from './refuse';

// How requests name the rows that they are about: by id, by filter, page by page.

/** Ids come back as numbers or as text; both mean the same record. */
export function sameId(one: unknown, other: unknown) {
  return String(one) === String(other);
}

/** Whether a filter lets this id through: an empty list lets all through. */
export function amongIds(ids: readonly unknown[], id: unknown) {
  return !ids.length || ids.some(other => sameId(other, id));
}

/** The row whose `key` is this id, or a refusal that names what is missing: `oneOf(stores, 'storeId', id, '营业点')`. */
export function oneOf<T>(rows: readonly T[], key: keyof T, id: unknown, name: string): T {
  return rows.find(row => sameId(row[key], id)) ?? refuse(`${name}不存在`, 1404);
}

/** What each filter of a request lets through, by its field. */
export type FilterTests<Row> = Record<string, (row: Row, values: Filter['values']) => boolean>;

/** The rows that pass every filter. One without values lets all through; one that the request must not have is refused. */
export function filtered<Row>(rows: readonly Row[], filters: Filter[], tests: FilterTests<Row>): Row[] {
  const asked = filters
    .map(({ field, values }) => ({ field, values: values.filter(value => value !== '') }))
    .filter(({ values }) => values.length > 0);
  const unknown = asked.find(({ field }) => !tests[field]);
  if (unknown) refuse(`未知的筛选条件：${unknown.field}`, 1400);
  return rows.filter(row => asked.every(({ field, values }) => tests[field](row, values)));
}

type Count = number | string;

/** One page of rows. Some requests say how many to skip, others which page they want, the first being 1. */
export function pageOf<Row>(
  rows: readonly Row[],
  asked: { skip: Count; limit: Count } | { page: Count; size: Count },
): Row[] {
  const size = Number('size' in asked ? asked.size : asked.limit);
  const skip = 'page' in asked ? (Number(asked.page) - 1) * size : Number(asked.skip);
  return rows.slice(skip, skip + size);
}

export function removeRow<Row>(rows: Row[], row: Row) {
  rows.splice(rows.indexOf(row), 1);
}
