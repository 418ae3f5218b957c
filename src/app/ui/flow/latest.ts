import { computed, DestroyRef, inject, signal, untracked } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import type { Reply, RequestOptions } from '@core/request.service';
import { Subscription } from 'rxjs';

/**
 * One view of the platform's data (an income, a chart, a record) that always answers the newest question:
 * the reply of an older one is never shown, and a new question takes the old answer off the screen at once. Where `ask`
 * hands its options on, a look at what became of a failed call can be `QUIETLY`.
 */
export function latest<Query, Data>(ask: (query: Query, how?: RequestOptions) => Reply<Data>) {
  const value = signal<Data | undefined>(undefined);
  const state = signal<'new' | 'loading' | 'ready' | 'failed'>('new');
  /** The last question brought no answer: it failed, or the answer was empty. What still stands there is older. */
  const missed = computed(() => state() === 'failed' || (state() === 'ready' && !value()));
  let asked: { query: Query } | undefined;
  let request: Subscription | undefined;
  let waiting: ((answer?: Data) => void)[] = [];
  const settle = (answer?: Data) => {
    const heard = waiting;
    waiting = [];
    for (const hear of heard) hear(answer);
  };
  const screen = inject(DestroyRef);
  screen.onDestroy(() => {
    request?.unsubscribe();
    settle();
  });

  let questions = 0;
  let answered = 0;
  /** Shows an answer, unless a later question has been answered before it. */
  const show = (question: number, answer?: Data) => {
    if (question < answered) return;
    answered = question;
    value.set(answer);
  };

  /**
   * Gives the answer, or undefined when it failed, another question took its place, or the screen is gone. When the same one
   * is asked again meanwhile, whoever waits gets that answer: a tap must not end because the page renews itself.
   */
  const load = async (query: Query, how?: RequestOptions): Promise<Data | undefined> => {
    if (screen.destroyed) return undefined;
    request?.unsubscribe();
    if (JSON.stringify(query) !== JSON.stringify(asked?.query)) {
      show(++questions);
      settle();
    }
    asked = { query };
    state.set('loading');
    const question = ++questions;
    return new Promise(hear => {
      waiting.push(hear);
      // An effect that loads follows its own question, not what the request reads on its way.
      request = untracked(() =>
        ask(query, how).subscribe({
          next: reply => {
            if (reply.code === 0) show(question, reply.data);
            state.set(reply.code === 0 ? 'ready' : 'failed');
            settle(reply.code === 0 ? value() : undefined);
          },
          error: () => {
            state.set('failed');
            settle();
          },
          complete: () => settle(),
        }),
      );
    });
  };

  return {
    value: value.asReadonly(),
    state: state.asReadonly(),
    missed,
    load,
    /** Asks the same question again and keeps the answer until the new one comes. */
    reload: async (how?: RequestOptions) => asked && load(asked.query, how),
    /** The same question on the side, for an act that depends on it: shows nothing, and goes on when the screen is left. */
    again: (how?: RequestOptions) => ask(asked!.query, how),
    /**
     * Shows what comes of the same question when it is asked once more beside a load, which goes on. The answer to the
     * later one stands in the end, whichever comes first.
     */
    beside: (reply: Reply<Data>) => {
      if (screen.destroyed) return;
      const question = ++questions;
      reply.pipe(takeUntilDestroyed(screen)).subscribe({
        next: ({ code, data }) => {
          if (code !== 0 || !data) return;
          show(question, data);
          if (state() === 'failed') state.set('ready');
        },
        error: () => undefined,
      });
    },
    /** Changes the answer in hand, for what the operator has just done. What is on its way by then is older, and not shown. */
    update: (change: (data: Data) => Data) => {
      const data = value();
      if (data) show(++questions, change(data));
    },
  };
}

export type Latest<Query, Data> = ReturnType<typeof latest<Query, Data>>;
