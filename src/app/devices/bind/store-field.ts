import { inject, signal } from '@angular/core';
import type { CategoryId } from '@api/sales-points.records';
import { SalesPointsService } from '@api/sales-points.service';
import { bindableStores, type BindableStoresPlan, storeChoice, type StoreChoice } from './bindable-stores';
import { lastChoice } from './last-choice';

/** The store of a bind form, and those to choose it from. */
export function storeField(plan: BindableStoresPlan) {
  const stores = bindableStores(plan);
  const store = signal<StoreChoice | undefined>(undefined);

  return {
    store,
    stores,
    choose: async () => {
      const chosen = await stores.pick(store()?.storeIds);
      if (chosen) store.set(storeChoice(chosen));
    },
  };
}

/** The same among the stores of one business; the last choice, kept under `key`, is offered again. */
export function rememberedStoreField(type: (typeof CategoryId)[keyof typeof CategoryId], key: string) {
  const salesPoints = inject(SalesPointsService);
  const among = () => salesPoints.getFiltrateServiceSubjectAndStores({ type });
  const field = storeField({ type, among });
  const last = lastChoice<StoreChoice>(key);

  return {
    ...field,
    last,
    takeLast: () => {
      field.store.set(last.offered());
      last.dismiss();
    },
  };
}
