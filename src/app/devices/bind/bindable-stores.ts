import { inject, signal } from '@angular/core';
import type { ServiceSubjectStores, StoreEntry } from '@api/sales-points.records';
import { SalesPointsService } from '@api/sales-points.service';
import type { Id } from '@api/values';
import type { Reply } from '@core/request.service';
import { command } from '@ui/flow/command';
import { latest } from '@ui/flow/latest';
import type { ChosenStore } from '@ui/holders/stores-selector.service';
import { PickerService } from '@ui/pickers/picker.service';

/** The store of a bind form, as it is also kept for the next bind. */
export interface StoreChoice {
  storeIds: Id[];
  storeName: string;
  serviceSubjectId: Id;
}

export function storeChoice(stores: ChosenStore[]): StoreChoice | undefined {
  if (!stores.length) return undefined;
  const [{ storeName, serviceSubjectId }] = stores;
  return { storeIds: stores.map(({ storeId }) => storeId), storeName, serviceSubjectId };
}

export interface BindableStoresPlan {
  /** The business whose stores the picker offers, as `pickStores` takes it. */
  type: Id;
  /** Whether a device can be bound in this store; in any when absent. */
  fits?: (store: StoreEntry) => boolean;
  /** Gives the stores to look among; all of the operator's when absent. */
  among?: () => Reply<ServiceSubjectStores[]>;
}

/** The stores that a device can be bound in. Refresh them each time the page appears. */
export function bindableStores({ type, fits = () => true, among }: BindableStoresPlan) {
  const pickers = inject(PickerService);
  const salesPoints = inject(SalesPointsService);

  const subjects = latest<void, ServiceSubjectStores[]>(() => salesPoints.getFiltrateServiceSubject());
  const offered = among ? latest<void, ServiceSubjectStores[]>(among) : subjects;
  const lists = [...new Set([subjects, offered])];
  const areKnown = () => lists.every(list => !!list.value() || list.state() === 'ready');
  const isMissing = signal(false);

  let refreshing: Promise<unknown> = Promise.resolve();
  const refresh = () => {
    refreshing = Promise.all(lists.map(list => list.load()));
    return refreshing;
  };

  const find = async () => {
    await refreshing;
    if (!areKnown()) await refresh();
    return areKnown();
  };
  /** Goes on once the lists are there, unless he has left. */
  const whenKnown = command(async (goOn: () => void, given) => {
    if (!areKnown()) await given(find());
    goOn();
    return undefined;
  });

  /**
   * Lets the operator choose one: gives what the picker gives. When he has none, `app-no-store-sheet` leads him to one,
   * but never because a list is late or has failed: he would create a store that he has.
   */
  const pick = async (chosen: Id[] = []): Promise<ChosenStore[] | undefined> => {
    const found: boolean[] = [];
    await whenKnown(() => found.push(!!offered.value()?.some(({ stores }) => stores.some(fits))));
    if (found[0]) return pickers.pickStores({ type, chosen });
    isMissing.set(found[0] === false);
    return undefined;
  };

  return { subjects: subjects.value, isMissing, refresh, pick };
}

export type BindableStores = ReturnType<typeof bindableStores>;
