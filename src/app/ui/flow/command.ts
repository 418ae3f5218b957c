import { inject, signal } from '@angular/core';
import type { Reply, ReplyEnvelope, RequestOptions } from '@core/request.service';
import { ToastService } from '@core/toast.service';
import { isSessionOver } from '@core/token';
import { AlertController } from '@ionic/angular';
import { showOnce } from '../popups/show-once';
import { QUIETLY } from './certainly';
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

export interface CommandSteps<Data> {
  /** What the operator is asked first; nothing is sent unless he confirms. */
  ask?: Question;
  /** The words of the loading indicator while the request runs; no indicator when absent. */
  busy?: string;
  send: () => Reply<Data>;
  /**
   * Asks again for what this may have changed, however it ended, also when the operator has left. A lost reply tells
   * nothing, and a refusal may only mean that it was done before: browsers repeat a request that was broken off. After a
   * failure, which he has just read of, it is to ask `QUIETLY`.
   */
  reload?: (how?: RequestOptions) => void;
  /** After a success, always, also when the operator has left: other screens rely on it. */
  changed?: (data: Data | undefined) => void;
  /**
   * After a success, only while the screen of the tap is still on top: a toast, going back.
   * When it takes time, further taps do nothing until it is over.
   */
  done?: (data: Data | undefined) => void | Promise<unknown>;
  /** The same for an operator who has left meanwhile: what he must hear all the same. */
  away?: (data: Data | undefined) => void;
  /**
   * After a refusal (with its reply) or a call without a reply, while the screen is on top; not when the session is over
   * and sign-in takes the screen's place.
   */
  failed?: (reply?: ReplyEnvelope<Data>) => void;
}

type Plan<Data> = CommandSteps<Data> | string | undefined;

/**
 * What one tap does. It runs once at a time: taps meanwhile do nothing. Its target is the one of the tap,
 * whatever the screen shows later. Steps that come out as a text say what the operator has to correct first, undefined
 * ones that there is nothing to do; they may take their time to find out, and come to nothing when the operator has left
 * meanwhile.
 */
export function command<Target = void, Data = unknown>(
  steps: (target: Target) => Plan<Data> | Promise<Plan<Data>>,
) {
  const alerts = inject(AlertController);
  const toast = inject(ToastService);
  // The common indicator would end with the reply to another call.
  const loading = ownLoading();
  const presence = watchPresence();
  const running = signal(false);

  const run = async (target: Target) => {
    if (running()) return;
    const planned = steps(target);
    if (!planned) return;
    if (typeof planned === 'string') return void toast.showToast(planned);
    running.set(true);
    const onTop = presence();

    const plan = planned instanceof Promise ? await planned.catch(() => undefined) : planned;
    if (!plan || !onTop()) return running.set(false);
    if (typeof plan === 'string') {
      toast.showToast(plan);
      return running.set(false);
    }
    // What he confirms is what he sees: the question does not outlive its page.
    if (plan.ask && !((await confirmed(alerts, plan.ask)) && onTop())) return running.set(false);
    if (plan.busy) loading.show(plan.busy);
    const end = (how?: RequestOptions) => {
      running.set(false);
      loading.hide();
      plan.reload?.(how);
    };
    plan.send().subscribe({
      next: reply => {
        end(reply.code === 0 ? undefined : QUIETLY);
        if (reply.code === 0) {
          plan.changed?.(reply.data);
          const ending = onTop() ? plan.done?.(reply.data) : plan.away?.(reply.data);
          if (ending) {
            running.set(true);
            ending.finally(() => running.set(false));
          }
        } else if (onTop()) plan.failed?.(reply);
      },
      error: error => {
        end(QUIETLY);
        if (onTop() && !isSessionOver(error)) plan.failed?.();
      },
    });
  };

  return Object.assign(run, { running: running.asReadonly() });
}

/** Puts a question to the operator; true only when he confirms. */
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
