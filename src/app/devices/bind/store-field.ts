import { inject, signal } from '@angular/core';
import type { CategoryId } from '@api/sales-points.records';
import { SalesPointsService } from '@api/sales-points.service';
import { bindableStores, storeChoice, type StoreChoice } from './bindable-stores';
import { lastChoice } from './last-choice';

/** The store of a bind form: chosen among those of one business, or the last one again, kept under `key`. */
export function storeField(type: (typeof CategoryId)[keyof typeof CategoryId], key: string) {
  const salesPoints = inject(SalesPointsService);
  const stores = bindableStores({
    type,
    among: () => salesPoints.getFiltrateServiceSubjectAndStores({ type }),
  });
  const last = lastChoice<StoreChoice>(key);
  const store = signal<StoreChoice | undefined>(undefined);

  return {
    store: store.asReadonly(),
    stores,
    last,
    choose: async () => {
      const chosen = await stores.pick(store()?.storeIds);
      if (chosen) store.set(storeChoice(chosen));
    },
    takeLast: () => {
      store.set(last.offered());
      last.dismiss();
    },
    clear: () => store.set(undefined),
  };
}
