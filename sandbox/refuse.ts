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
