import { HttpClient } from '@angular/common/http';
import { inject, Injectable } from '@angular/core';
import { settings } from '@settings';
import {
  catchError,
  defer,
  delay,
  map,
  Observable,
  of,
  raceWith,
  switchMap,
  tap,
  throwError,
  timer,
  TimeoutError,
} from 'rxjs';
import { OnceService } from './once.service';
import { StorageService } from './storage.service';
import { BAD_LINE, ToastService } from './toast.service';
import { isSessionOver, refusalOf } from './token';

/** What every service of the platform answers. `code` 0 is success, anything else a refusal. */
export interface ReplyEnvelope<T = unknown> {
  code: number;
  message?: string;
  data?: T;
}

export type Reply<T = unknown> = Observable<ReplyEnvelope<T>>;

/** For the pipe of a reply: leaves all as it is but the data. */
export const withData = <T, Other>(change: (data: T | undefined) => Other | undefined) =>
  map(({ data, ...rest }: ReplyEnvelope<T>): ReplyEnvelope<Other> => ({ ...rest, data: change(data) }));

/** Takes a list that came as null for an empty one: else it would seem to be missing, and be asked for again and again. */
export const orNone = <Entry>(reply: Reply<Entry[] | null>): Reply<Entry[]> =>
  reply.pipe(withData(data => data ?? []));

export interface RequestOptions {
  /** The screen reports the outcome itself: no toast, and the loading indicator stays. */
  quiet?: boolean;
  /** The API that knows the path; the management API when absent. */
  base?: 'management' | 'update' | 'advertising';
  /** The longest wait for the reply. */
  timeoutMs?: number;
  /** Needs no session, as signing in does: a 401 is the platform's word on what was typed. */
  open?: true;
  /**
   * For what pays or makes something: after a lost answer the same call goes out again only when the operator says so.
   * A record in place of `true` tells the call from others where its parameters say more than that, such as an SMS code.
   */
  once?: true | object;
}

/** Settings that the platform publishes for the request layer. */
export interface RateLimitConfig {
  pollingTime?: number | null;
}

const BASES = {
  management: settings.baseUrl,
  update: settings.updateUrl,
  advertising: settings.adUrl,
};

const DEFAULT_TIMEOUT_MS = 30_000;
/** A phone that wakes up finds the time over and the reply waiting: it reads the reply first. */
const TO_READ_MS = 300;
/** What the operator hears when the platform may have acted. */
const NOBODY_KNOWS = '网络异常，请确认结果后再试';

/** The one road to the platform's APIs: sends a call once and gives back its envelope. */
@Injectable({ providedIn: 'root' })
export class RequestService {
  private readonly http = inject(HttpClient);
  private readonly toast = inject(ToastService);
  private readonly storage = inject(StorageService);
  private readonly once = inject(OnceService);
  private rateLimit: RateLimitConfig = {};

  get<T>(path: string, params?: object, options: RequestOptions = {}): Reply<T> {
    const url = BASES[options.base ?? 'management'] + path;
    const call = this.http.get<ReplyEnvelope<T>>(url, {
      params: queryOf(params),
      // A browser's cache goes by the address: it would let a call wait for the same one of another operator, or give
      // that operator's answer.
      cache: 'no-store',
    });
    return this.send(call, options, [url, params]);
  }

  post<T>(path: string, params?: object, options: RequestOptions = {}): Reply<T> {
    const url = BASES[options.base ?? 'management'] + path;
    const call = this.http.post<ReplyEnvelope<T>>(url, params);
    return this.send(call, options, [url, params]);
  }

  /** Takes each newly fetched configuration. The platform has published no limits so far. */
  initRateLimitConfig(config: RateLimitConfig) {
    this.rateLimit = config;
  }

  private send<T>(call: Reply<T>, options: RequestOptions, [url, params]: unknown[]): Reply<T> {
    return defer(() => {
      const { once } = options;
      if (!once) return this.report(call, options);
      // What pays or makes something doesn't leave a phone without signal. That is a refusal: all that was typed stays.
      if (!navigator.onLine)
        return this.report(of<ReplyEnvelope<T>>({ code: -1, message: BAD_LINE }), options);
      const key = [this.storage.getItem('token'), url, once === true ? params : once];
      return this.once.send(JSON.stringify(key), this.report(call, options));
    });
  }

  /** Ends the loading indicator and tells the operator about a failure, unless the call is quiet. */
  private report<T>(call: Reply<T>, options: RequestOptions): Reply<T> {
    const { quiet, timeoutMs = DEFAULT_TIMEOUT_MS } = options;
    return call.pipe(
      raceWith(
        timer(timeoutMs - TO_READ_MS).pipe(
          delay(TO_READ_MS),
          switchMap(() => throwError(() => new TimeoutError())),
        ),
      ),
      tap(reply => {
        if (typeof reply?.code !== 'number') throw new Error('The answer is no reply of the platform');
        if (quiet) return;
        this.toast.hideLoading();
        if (reply.code !== 0) this.toast.showToast(reply.message || '操作失败，请重试');
      }),
      catchError(error => {
        if (!quiet) this.toast.hideLoading();
        const text = failureText(error, options);
        if (text) this.toast.showToast(text);
        return throwError(() => error);
      }),
    );
  }
}

/** What the operator is told of a failed call; nothing when that is for the screen to say. */
function failureText(error: unknown, { quiet, once, open }: RequestOptions) {
  if (quiet) return undefined;
  // Sign-in opens then, and says why.
  if (isSessionOver(error)) return open && (refusalOf(error) || '操作失败，请重试');
  // Nobody knows whether the server acted: a refund must not be sent again on a guess.
  if (error instanceof TimeoutError) return '请求超时，请刷新后确认结果';
  return once ? NOBODY_KNOWS : BAD_LINE;
}

/** Query parameters as the platform reads them: absent values left out, lists as repeated keys. */
function queryOf(params: object = {}) {
  const query: Record<string, string | string[]> = {};
  for (const [key, value] of Object.entries(params)) {
    if (value === undefined || value === null) continue;
    query[key] = Array.isArray(value) ? value.map(String) : String(value);
  }
  return query;
}
