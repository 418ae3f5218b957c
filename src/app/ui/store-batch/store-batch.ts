import { inject, linkedSignal } from '@angular/core';
import type { Id } from '@api/values';
import { command, type CommandSteps } from '../flow/command';
import { PickerService } from '../pickers/picker.service';

export interface StoreBatchPlan<Data> {
  /** The business whose stores can be chosen; all stores when absent. */
  type?: () => Id | undefined;
  /** The store that is chosen from the beginning. */
  first?: () => Id | undefined;
  /** Says that no store is chosen yet. */
  missing: string;
  /** What saving does, or what the operator has to correct first. */
  save: (storeIds: Id[]) => CommandSteps<Data> | string;
}

/** One value set for many stores at once: the choice of the stores, and a save that runs once at a time. */
export function storeBatch<Data>({ type, first, missing, save }: StoreBatchPlan<Data>) {
  const pickers = inject(PickerService);
  const storeIds = linkedSignal((): Id[] => {
    const id = first?.();
    return id ? [id] : [];
  });

  const submit = command<void, Data>(() => (storeIds().length ? save(storeIds()) : missing));

  const choose = async () => {
    const stores = await pickers.pickStores({ mode: 'multiple', type: type?.(), chosen: storeIds() });
    if (stores) storeIds.set(stores.map(store => store.storeId));
  };

  return { storeIds, choose, submit };
}

export type StoreBatch = Pick<ReturnType<typeof storeBatch>, 'storeIds' | 'choose' | 'submit'>;
