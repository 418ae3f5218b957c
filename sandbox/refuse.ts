import { sameId } from './world';

/** An answer with a `code` other than 0. */
export class Refusal extends Error {
  constructor(
    message: string,
    readonly code: number,
  ) {
    super(message);
  }
}

/** Answers the request with this message; nothing after it runs. */
export function refuse(message: string, code = 1000): never {
  throw new Refusal(message, code);
}

/** The row whose `key` is this id, or a refusal that names what is missing: `oneOf(stores, 'storeId', id, '营业点')`. */
export function oneOf<T>(rows: readonly T[], key: keyof T, id: unknown, name: string): T {
  return rows.find(row => sameId(row[key], id)) ?? refuse(`${name}不存在`, 1404);
}
