import type { HttpErrorResponse } from '@angular/common/http';

/** What the app reads of the operator's token. */
export interface TokenPayload {
  /** The operator's user id. */
  id?: number;
  /** Expiry in seconds since 1970. */
  exp?: number;
}

/** The payload of a JSON web token; undefined when there is none or it can't be read. */
export function readToken(token?: string | null): TokenPayload | undefined {
  try {
    const payload = token!.split('.')[1].replace(/-/g, '+').replace(/_/g, '/');
    const bytes = Uint8Array.from(atob(payload), char => char.charCodeAt(0));
    return JSON.parse(new TextDecoder().decode(bytes)) ?? undefined;
  } catch {
    return undefined;
  }
}

/** Whether a token's time is over. One that can't be read is left to the server. */
export function isExpired(token?: string | null) {
  const exp = readToken(token)?.exp;
  return exp !== undefined && Date.now() > exp * 1000;
}

/** Whether a call failed because the platform no longer takes the operator's token, or not for this. */
export function isSessionOver(error: unknown) {
  const { statusCode } = refusal(error);
  return statusCode === 401 || statusCode === 403;
}

/** What the platform itself says of such a failure. */
export const refusalOf = (error: unknown) => refusal(error).message;

function refusal(error: unknown): { statusCode?: number; message?: string } {
  return (error as HttpErrorResponse | undefined)?.error?.error ?? {};
}
