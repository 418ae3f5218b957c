import { computed, DestroyRef, inject, signal, untracked } from '@angular/core';
import type { Reply } from '@core/request.service';
import { finalize, type Subscription } from 'rxjs';

/**
 * One view of the platform's data (an income, a chart, a record) that always answers the newest question:
 * the reply to an older one is never shown, and another question takes the old answer off the screen at once.
 */
export function latest<Query, Data>(ask: (query: Query) => Reply<Data>) {
  const value = signal<Data | undefined>(undefined);
  const state = signal<'new' | 'loading' | 'ready' | 'failed'>('new');
  /** The last question brought no answer: it failed, or the answer was empty. What still stands there is older. */
  const missed = computed(() => state() === 'failed' || (state() === 'ready' && !value()));
  let asked: { query: Query } | undefined;
  let request: Subscription | undefined;
  const destroyRef = inject(DestroyRef);
  destroyRef.onDestroy(() => request?.unsubscribe());

  /** Gives the answer, or undefined when it failed, another question took its place, or the screen is gone. */
  const load = (query: Query): Promise<Data | undefined> => {
    if (destroyRef.destroyed) return Promise.resolve(undefined);
    request?.unsubscribe();
    if (JSON.stringify(query) !== JSON.stringify(asked?.query)) value.set(undefined);
    asked = { query };
    state.set('loading');
    return new Promise(settle => {
      let answer: Data | undefined;
      // An effect that loads follows its own question, not what the request reads on its way.
      request = untracked(() =>
        ask(query)
          .pipe(finalize(() => settle(answer)))
          .subscribe({
            next: ({ code, data }) => {
              if (code === 0) value.set((answer = data));
              state.set(code === 0 ? 'ready' : 'failed');
            },
            error: () => state.set('failed'),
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
    reload: async () => asked && load(asked.query),
    /** Asks the same question again and takes the answer away, as when it was about another day. */
    renew: async () => {
      value.set(undefined);
      return asked && load(asked.query);
    },
    /**
     * The newest answer, for a tap that goes on with it: waits for one on its way, and asks once more when that or the last
     * one has failed. Gives nothing when it does not come.
     */
    current: async () => {
      if (state() === 'loading') await new Promise<void>(settle => request?.add(settle));
      if (state() === 'failed') await load(asked!.query);
      return state() === 'ready' ? value() : undefined;
    },
    /** Changes the answer in hand, for what the operator has just done. */
    update: (change: (data: Data) => Data) => value.update(data => data && change(data)),
  };
}

export type Latest<Query, Data> = ReturnType<typeof latest<Query, Data>>;
