import { createHmac } from 'node:crypto';

/** Signs the tokens of the sandbox; nothing outside it accepts them. It stays the same, so a restart signs nobody out. */
const KEY = 'franchisee sandbox';

interface Payload {
  id: number;
  /** Seconds since 1970. */
  exp: number;
}

/** A JSON web token (HS256). */
export function signToken(payload: Payload) {
  const content = `${encode({ alg: 'HS256', typ: 'JWT' })}.${encode(payload)}`;
  return `${content}.${signatureOf(content)}`;
}

/** The payload of a token that this sandbox signed and that has not expired. */
export function readToken(token: string, now: number): Payload | undefined {
  const [head, body, signature] = token.split('.');
  if (!signature || signature !== signatureOf(`${head}.${body}`)) return undefined;
  const payload = JSON.parse(Buffer.from(body, 'base64url').toString()) as Payload;
  return payload.exp * 1000 > now ? payload : undefined;
}

function encode(value: object) {
  return Buffer.from(JSON.stringify(value)).toString('base64url');
}

function signatureOf(content: string) {
  return createHmac('sha256', KEY).update(content).digest('base64url');
}
