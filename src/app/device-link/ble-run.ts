import type { Reply, ReplyEnvelope } from '@core/request.service';
import { BAD_LINE } from '@core/toast.service';
import { firstValueFrom } from 'rxjs';

/**
 * One Bluetooth operation from beginning to end. Everything that an operation does is a step of its run: when the run
 * has ended, by whatever reason, its steps fail at once, so that nothing of it can act later.
 */
export class BleRun {
  isOver = false;
  private timer?: ReturnType<typeof setTimeout>;
  /** Whether the device has been told what to do: from then on the loss of an answer may hide a success. */
  isCommanded = false;
  /** How many answers the platform still owes. */
  private owed = 0;
  private stop!: (reason: unknown) => void;
  private readonly stopped = new Promise<never>((_, reject) => (this.stop = reject));

  constructor() {
    // Nobody may be waiting when it ends.
    this.stopped.catch(() => undefined);
  }

  /** Waits for the first end: that of the operation, a failure of what runs beside it, or the limit. */
  async result<T>(operation: Promise<T>): Promise<T> {
    try {
      return await Promise.race([operation, this.stopped]);
    } finally {
      this.end();
    }
  }

  /** Lets the run end by itself after so long, counted from now. */
  limit(ms: number) {
    clearTimeout(this.timer);
    this.timer = setTimeout(() => {
      const isUnanswered = this.isCommanded && this.owed > 0;
      this.end({ errorCode: -1, ...(isUnanswered && { isUnanswered }) });
    }, ms);
  }

  end(reason: unknown = { errorCode: -1 }) {
    clearTimeout(this.timer);
    this.isOver = true;
    this.stop(reason);
  }

  step<T>(work: () => Promise<T>): Promise<T> {
    return this.isOver ? this.stopped : Promise.race([work(), this.stopped]);
  }

  /** Cleans up when the run ends, whatever ends it. */
  atEnd(cleanUp: () => void) {
    this.stopped.catch(cleanUp);
  }

  /** Goes on without waiting for this; when it fails, the run does. */
  beside(work: Promise<unknown>) {
    work.catch(reason => this.end(reason));
  }

  delay(ms: number): Promise<void> {
    return this.step(() => new Promise(resolve => setTimeout(resolve, ms)));
  }

  /**
   * The `data` of a reply. A refusal fails with its code and says `refusal`, or what the platform says; so does a phone
   * without signal, which can't ask. A reply that gets lost leaves the run waiting: the device may have the last word yet, or
   * the limit.
   */
  async ask<T>(reply: Reply<T>, refusal?: string): Promise<T | undefined> {
    const lost = navigator.onLine
      ? new Promise<never>(() => undefined)
      : Promise.resolve<ReplyEnvelope<T>>({ code: -1, message: BAD_LINE });
    this.owed++;
    const { code, message, data } = await this.step(() => firstValueFrom(reply).catch(() => lost));
    this.owed--;
    if (code === 0) return data;
    throw refusal ? { errorCode: code, message: refusal, refusal: message } : { errorCode: code, message };
  }
}
