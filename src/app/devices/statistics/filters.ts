import { linkedSignal } from '@angular/core';
import type { ChecklistEntry } from '@ui/choosers/checklist';
import type { SubjectEntry } from '@ui/choosers/fix-multiple-subject.component';

/** The stores of the chosen service subjects, as a checklist without marks. */
export function storesOf(subjects: SubjectEntry[]): ChecklistEntry[] {
  return subjects.flatMap(({ stores = [] }) =>
    stores.map(({ storeId, storeName }) => ({ id: storeId, name: storeName, choose: false })),
  );
}

/** What is chosen of a checklist; nothing whenever the list is a new one. */
export function noneOf<Option extends ChecklistEntry>(options: () => Option[]) {
  return linkedSignal<Option[], Option[]>({ source: options, computation: () => [] });
}
