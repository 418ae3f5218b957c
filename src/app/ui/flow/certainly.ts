import { inject, Injectable } from '@angular/core';
import {
  BAD_LINE,
  NOBODY_KNOWS,
  type Reply,
  type ReplyEnvelope,
  type RequestOptions,
} from '@core/request.service';
import { StorageService } from '@core/storage.service';
import { ToastService } from '@core/toast.service';
import { isSessionOver, readToken, watchSession } from '@core/token';
import { defer, finalize, firstValueFrom, of, share, tap } from 'rxjs';
import { openPages, pageOf } from './cover';

/** For looking what became of a call: the operator has been told already that something went wrong. */
export const QUIETLY: RequestOptions = { quiet: true, timeoutMs: 10_000 };

/** How a setting is known to be as asked. Sent twice it does no harm. */
export interface Setting<Seen> {
  look: (how: RequestOptions) => Reply<Seen>;
  isSet: (now: Seen) => boolean;
  /** But this one is refused the second time, as a code that a device bears by then: the look tells whose it is. */
  takenOnce?: true;
}

/** How to find out whether a call has done its work, when money, a machine or a record hangs on it. */
export interface Proof<Data, Seen> {
  /**
   * Names the call and all that he asks for, so that a second try of the same is known: without the SMS code and the moment
   * of sending, with the hours and weekdays that he chose.
   */
  of: [what: string, ...asked: unknown[]];
  /** What stands there. It is asked before the call, too. */
  look: (how: RequestOptions) => Reply<Seen>;
  /**
   * What the call has made, told by what stood there before it: the data of its reply, or `true` where that has none. When
   * it has made nothing, nothing. It fails when nobody can tell, as of a card that was used meanwhile.
   */
  made: (now: Seen, before: Seen) => Made<Data> | Promise<Made<Data>>;
  /** Stops or ends something: it goes out even when nobody can tell how things stand. */
  ends?: true;
}

type Made<Data> = Data | boolean | undefined;

/** What a look brought. One that was refused says as little as one without an answer: it fails. */
export async function found<Data>(look: Reply<Data>): Promise<Data> {
  const { code, data } = await firstValueFrom(look);
  if (code !== 0 || !data) throw new Error('Nobody could find out');
  return data;
}

/** The platform may do late what the phone has given up waiting for. Who asks for the same later wants it once more. */
const UNSURE_MS = 10 * 60_000;
/**
 * A refusal that may only mean that the first try has done it: browsers repeat a request that was broken off. By then the
 * money is no longer there, and the old password is another one.
 */
const REPEATED = /已|不存在|没有|重复|待支付|验证码|不足|密码/;
const isOwnWord = ({ message = '' }: ReplyEnvelope) => !REPEATED.test(message);
/** So long after an answer that he was not waiting for any more he may not know of it. */
const UNHEARD_MS = 60_000;
/** What comes of a look that failed. */
const UNKNOWN = Symbol();

/**
 * Sends what must not be done twice, and gives a success whenever it was done, though the answer got lost. Until then the
 * operator hears of no failure. While nobody knows, what stood there before is kept for the next try: that one finds what
 * came late, and sends nothing.
 */
@Injectable({ providedIn: 'root' })
export class Certainty {
  private readonly toast = inject(ToastService);
  private readonly storage = inject(StorageService);
  private readonly unsure = new Map<string, { before: unknown; at: number }>();
  private readonly underWay = new Map<string, Reply<unknown>>();
  /** What was done only after he had left, with the pages that were open by then. */
  private readonly unheard = new Map<string, { pages: Element[]; at: number }>();

  readonly certainly = <Data, Seen>(
    send: Reply<Data>,
    how: Proof<Data, Seen> | Setting<Seen>,
  ): Reply<Data> => {
    if ('isSet' in how) return defer(() => this.set(send, how));
    return defer(() => {
      // What one account of this phone asks for is no try of another's.
      const key = JSON.stringify([readToken(this.storage.getItem('token'))?.id, ...how.of]);
      const page = pageOf();
      const unheard = this.unheard.get(key);
      this.unheard.delete(key);
      // He was back, and had begun anew, before the answer to the first. Who means it a second time taps once more.
      if (page && unheard?.pages.includes(page) && Date.now() - unheard.at < UNHEARD_MS && !how.ends) {
        void this.toast.showFailure('刚才的操作已有结果，请确认后再试');
        return of({ code: -1 });
      }
      const note = ({ code }: ReplyEnvelope) => {
        if (code === 0 && pageOf() !== page) this.unheard.set(key, { pages: openPages(), at: Date.now() });
      };
      // Whoever comes back and does the same again gets the answer of the first.
      const first =
        this.underWay.get(key) ??
        defer(() => this.done(send, how, key)).pipe(
          tap(note),
          finalize(() => this.underWay.delete(key)),
          share(),
        );
      this.underWay.set(key, first);
      return first as Reply<Data>;
    });
  };

  private set<Data, Seen>(send: Reply<Data>, { look, isSet, takenOnce }: Setting<Seen>) {
    return this.send(send, {
      isMeant: refusal => !takenOnce || isOwnWord(refusal),
      made: async () => isSet(await seen(look)),
    });
  }

  private async done<Data, Seen>(
    send: Reply<Data>,
    { look, made, ends }: Proof<Data, Seen>,
    key: string,
  ): Promise<ReplyEnvelope<Data>> {
    const isOver = watchSession(this.storage);
    // On a slow line he may wait for this as for any answer; what stops a machine does not.
    const now = await seen(look, ends ? QUIETLY : { quiet: true }).catch((error: unknown) => {
      // Nothing goes out, and nothing is said, in the name of the next operator.
      if (isOver()) throw error;
      if (ends) return UNKNOWN;
      // Nobody knows how things stand, and nothing is sent. Of a session that is over he has read.
      if (!isSessionOver(error))
        void this.toast.showFailure(error instanceof Refused ? error.message : BAD_LINE);
      throw error;
    });
    if (now === UNKNOWN) return firstValueFrom(send);
    const earlier = this.unsure.get(key);
    const isSecondTry = !!earlier && Date.now() - earlier.at < UNSURE_MS;
    const before = (isSecondTry ? earlier.before : now) as Seen;
    const whatCameLate = async () => isSecondTry && made(now as Seen, before);
    const late: Made<Data> = await whatCameLate().catch(error => {
      void this.toast.showFailure(NOBODY_KNOWS);
      throw error;
    });
    const answer = late
      ? success(late)
      : await this.send(send, {
          isMeant: isOwnWord,
          made: async () => made(await seen(look), before),
          lost: () => this.unsure.set(key, { before, at: Date.now() }),
        });
    if (answer.code === 0) this.unsure.delete(key);
    return answer;
  }

  private async send<Data>(
    send: Reply<Data>,
    after: {
      /** A refusal that says nothing of the call itself. */
      isMeant: (refusal: ReplyEnvelope) => boolean;
      made: () => Promise<Made<Data>>;
      lost?: () => void;
    },
  ): Promise<ReplyEnvelope<Data>> {
    const isOver = watchSession(this.storage);
    const failures = this.toast.holdFailures();
    const answer = await firstValueFrom(send).catch((error: unknown) => ({ error }));
    failures.take();
    const isLost = 'error' in answer;
    if (isLost && !isSessionOver(answer.error)) after.lost?.();
    // As another operator he does not see what it was about: it would look done.
    const isSettled =
      isOver() || (isLost ? isSessionOver(answer.error) : answer.code === 0 || after.isMeant(answer));
    const made = isSettled ? false : await after.made().catch(() => UNKNOWN);
    // So a refusal that nobody could look into is no word on the first try.
    if (made === UNKNOWN) after.lost?.();
    if (made && made !== UNKNOWN) return success(made as Data | true);
    if (!isOver()) failures.tell(isLost && made ? NOBODY_KNOWS : undefined);
    if (isLost) throw answer.error;
    return answer;
  }
}

async function seen<Seen>(look: Proof<never, Seen>['look'], how = QUIETLY): Promise<Seen> {
  const { code, data, message } = await firstValueFrom(look(how));
  if (code !== 0) throw new Refused(message || BAD_LINE);
  return data as Seen;
}

/** The platform itself says why there is nothing to see: he may have lost the right, or a colleague has deleted it. */
class Refused extends Error {}

const success = <Data>(made: Data | true): ReplyEnvelope<Data> =>
  made === true ? { code: 0 } : { code: 0, data: made };
