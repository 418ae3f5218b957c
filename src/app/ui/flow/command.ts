import { DestroyRef, ElementRef, inject, signal } from '@angular/core';
import type { Reply, ReplyEnvelope } from '@core/request.service';
import { ToastService } from '@core/toast.service';
import { isSessionOver } from '@core/token';
import { AlertController } from '@ionic/angular';
import { firstValueFrom, isObservable } from 'rxjs';
import { showOnce } from '../popups/show-once';
import { coverOf, isCovered } from './cover';
import { ownLoading } from './own-loading';
import { watchPresence } from './presence';

export interface Question {
  header?: string;
  message?: string;
  confirm: string;
  cancel?: string;
  /** A tap beside the question doesn't close it. */
  mustAnswer?: boolean;
  /** "取消" stands where a hasty finger looks for the other button. */
  cancelLast?: boolean;
}

/** Waits on the way of a tap. The tap ends there when what it waits for does not come, or when its page was left. */
export interface Given {
  /** Until the operator has confirmed. */
  (question: Question): Promise<true>;
  /** Until the platform has answered; the request layer tells of a refusal, but not of a quiet call. */
  <Data>(reply: Reply<Data>): Promise<Data>;
  /**
   * Until a scanner, a picker or a record has brought something: neither nothing nor `false` nor an empty text. What never
   * brings anything is simply awaited.
   */
  <Answer extends object | string | number | boolean | null | undefined>(
    answer: Promise<Answer>,
  ): Promise<Exclude<NonNullable<Answer>, false | ''>>;
}

/** What a tap does, in this order. */
export interface CommandSteps<Data> {
  /** The question before anything is sent. */
  ask?: Question;
  /** The words of the loading indicator while the request runs; after a moment a wheel turns when absent. */
  busy?: string;
  /** An act of several calls gives the answer that decides. Those before it go through `given`, which may end the tap. */
  send: () => Reply<Data> | Promise<ReplyEnvelope<Data>>;
  /** After a success, always, also when the operator has left: other screens rely on it. */
  changed?: (data: Data | undefined) => void;
  /** What the operator hears of a success, on whatever page by then. */
  said?: (data: Data | undefined) => string;
  /** After a success, only while the screen of the tap is still on top: going back, or on. */
  done?: (data: Data | undefined) => unknown;
  /**
   * After a refusal (with its reply) or a call without a reply, while the screen is on top; not when the session is over
   * and sign-in takes the screen's place.
   */
  failed?: (reply?: ReplyEnvelope<Data>) => unknown;
  /**
   * Loads again what this may have changed: after a success and after a lost answer, unless the page has closed. Its page
   * stays covered until the promise that this gives has settled.
   */
  reload?: () => unknown;
}

type Plan<Data> = CommandSteps<Data> | string | undefined;

/** Ends a tap where it stands. */
const OVER = Symbol();

/**
 * What one tap does, from the finger to the last answer. Its page can't be touched meanwhile, so that what it was made of
 * still holds, and a second tap does nothing. Steps that come out as a text say what the operator has to correct first,
 * undefined ones that there is nothing to do. What they wait for on their way goes through `given`.
 */
export function command<Target = void, Data = unknown>(
  steps: (target: Target, given: Given) => Plan<Data> | Promise<Plan<Data>>,
) {
  const alerts = inject(AlertController);
  const toast = inject(ToastService);
  const destroyRef = inject(DestroyRef);
  const presence = watchPresence();
  const element: Element | undefined = inject(ElementRef, { optional: true })?.nativeElement;
  // The common indicator would end with the reply to another call.
  const loading = ownLoading();
  const running = signal(false);

  const run = async (target: Target) => {
    if (running() || isCovered(element)) return;
    const isHere = presence();
    const cover = coverOf(element);
    const ask = (question: Question) => {
      cover.turns(false);
      return confirmed(alerts, question).finally(() => cover.turns(true));
    };
    const given = async (wait: Question | Reply | Promise<unknown>) => {
      if (!isHere()) throw OVER;
      const answer = await (isObservable(wait) ? answerOf(wait) : wait instanceof Promise ? wait : ask(wait));
      if (!isHere() || answer === undefined || answer === null || answer === false || answer === '')
        throw OVER;
      return answer;
    };

    const planned = steps(target, given as Given);
    if (!planned) return;
    if (typeof planned === 'string') return void toast.showToast(planned);

    const hold = (holds: boolean) => {
      running.set(holds);
      cover.open(!holds);
    };
    cover.lay();
    hold(true);
    try {
      const plan = await planned;
      if (!plan || !isHere()) return;
      if (typeof plan === 'string') return void toast.showToast(plan);
      if (plan.ask) await given(plan.ask);
      cover.turns(!plan.busy);
      if (plan.busy) loading.show(plan.busy);

      const { reply, error } = await outcomeOf(plan.send());
      loading.hide();
      if (error === OVER) return;
      cover.turns(true);
      const isDone = reply?.code === 0;
      if (isDone) {
        plan.changed?.(reply.data);
        const words = plan.said?.(reply.data);
        if (words) void toast.showToast(words);
      }
      if (isSessionOver(error)) return;
      if (isHere()) {
        // What follows may be a command of its own.
        hold(false);
        const next = isDone ? plan.done?.(reply.data) : plan.failed?.(reply);
        hold(true);
        await next;
      }
      if ((isDone || !reply) && !destroyRef.destroyed) await plan.reload?.();
    } catch (error) {
      if (error !== OVER) throw error;
    } finally {
      hold(false);
      cover.lift();
    }
  };

  return Object.assign(run, { running: running.asReadonly() });
}

/** What the platform answers; nothing when it refuses, or when no answer comes. An answer may be empty. */
async function answerOf(reply: Reply) {
  const { code, data } = await firstValueFrom(reply).catch(() => ({ code: -1 }) as ReplyEnvelope);
  return code === 0 ? (data ?? {}) : undefined;
}

const outcomeOf = <Data>(reply: Reply<Data> | Promise<ReplyEnvelope<Data>>) =>
  (isObservable(reply) ? firstValueFrom(reply) : reply).then(
    reply => ({ reply, error: undefined }),
    (error: unknown) => ({ reply: undefined, error }),
  );

/** Puts a question to the operator; true only after the confirming button. */
export async function confirmed(alerts: AlertController, question: Question) {
  const { header, message, confirm, cancel = '取消', mustAnswer, cancelLast } = question;
  const buttons = [
    { text: cancel, role: 'cancel' },
    { text: confirm, role: 'confirm' },
  ];
  if (cancelLast) buttons.reverse();
  return (
    (await showOnce(alerts, { header, message, buttons, backdropDismiss: !mustAnswer })).role === 'confirm'
  );
}
