import { inject, signal } from '@angular/core';
import type { ServiceSubjectStores, StoreEntry } from '@api/sales-points.records';
import { SalesPointsService } from '@api/sales-points.service';
import type { Id } from '@api/values';
import type { Reply } from '@core/request.service';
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
  const refresh = () => {
    for (const list of new Set([subjects, offered])) void list.load();
  };

  /**
   * Lets the operator choose one: gives what the picker gives. Where no store fits, `app-no-store-sheet` leads to a new
   * one; a list that is late or has failed does not say so.
   */
  const pick = async (chosen: Id[] = []): Promise<ChosenStore[] | undefined> => {
    // A store made a moment ago stands in the newest list only.
    const known = (offered.state() === 'ready' && offered.value()) || (await offered.reload());
    if (!known) return undefined;
    if (known.some(({ stores }) => stores.some(fits))) return pickers.pickStores({ type, chosen });
    // The sheet offers the operator's schools, or a new one where there is none.
    if (!(subjects.value() ?? (await subjects.reload()))) return undefined;
    isMissing.set(true);
    return undefined;
  };

  return { subjects: subjects.value, isMissing, refresh, pick };
}

export type BindableStores = ReturnType<typeof bindableStores>;
