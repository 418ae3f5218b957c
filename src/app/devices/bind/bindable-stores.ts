import { inject, signal } from '@angular/core';
import type { ServiceSubjectStores, StoreEntry } from '@api/sales-points.records';
import { SalesPointsService } from '@api/sales-points.service';
import type { Id } from '@api/values';
import type { Reply } from '@core/request.service';
import { coverOf } from '@ui/flow/cover';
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
  const isMissing = signal(false);
  let coming: Promise<unknown> = Promise.resolve();
  const refresh = () => {
    coming = Promise.all([...new Set([subjects, offered])].map(list => list.load()));
  };
  /** Waits for the answer on its way: asked for anew with each tap, it would never come. */
  const read = async (list: typeof subjects) => {
    await coming;
    return (list.state() === 'ready' && list.value()) || list.reload();
  };

  /**
   * Lets the operator choose one: gives what the picker gives. Where no store fits, `app-no-store-sheet` leads to a new
   * one; a list that is late or has failed does not say so.
   */
  const pick = async (chosen: Id[] = []): Promise<ChosenStore[] | undefined> => {
    const cover = coverOf();
    cover.lay();
    const known = await read(offered);
    const isAny = known?.some(({ stores }) => stores.some(fits));
    // The sheet offers the operator's schools, or a new one where there is none.
    const isNone = known && !isAny && (await read(subjects));
    cover.lift();
    if (isAny) return pickers.pickStores({ type, chosen });
    if (isNone) isMissing.set(true);
    return undefined;
  };

  return { subjects: subjects.value, isMissing, refresh, pick };
}

export type BindableStores = ReturnType<typeof bindableStores>;
