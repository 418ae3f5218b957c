import { inject, signal } from '@angular/core';
import type { Id } from '@api/values';
import { command, type CommandSteps } from '../flow/command';
import { savesInTurn } from '../flow/saves-in-turn';
import { PickerService } from '../pickers/picker.service';

export interface StoreBatchPlan<Data> {
  /** The business whose stores can be chosen; all stores when absent. */
  type?: () => Id | undefined;
  /** Says that no store is chosen yet. */
  missing: string;
  /** Names what is set at more than one address: an older save from another one must not arrive last. */
  setting?: string;
  /** What saving does, or what the operator has to correct first. */
  save: (storeIds: Id[]) => CommandSteps<Data> | string;
}

/** One value set for many stores at once: the choice of the stores, and a save that runs once at a time. */
export function storeBatch<Data>({ type, missing, setting, save }: StoreBatchPlan<Data>) {
  const pickers = inject(PickerService);
  const waiting = savesInTurn(setting);
  const storeIds = signal<Id[]>([]);

  const submit = command<void, Data>(() => {
    const steps = storeIds().length ? save(storeIds()) : missing;
    if (typeof steps === 'string') return steps;
    return { ...steps, send: certainly => waiting(steps.send(certainly)) };
  });

  const choose = async () => {
    const stores = await pickers.pickStores({ mode: 'multiple', type: type?.(), chosen: storeIds() });
    if (stores) storeIds.set(stores.map(store => store.storeId));
  };

  return { storeIds, choose, submit };
}

export type StoreBatch = Pick<ReturnType<typeof storeBatch>, 'storeIds' | 'choose' | 'submit'>;
