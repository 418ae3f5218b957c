import { linkedSignal, type Signal } from '@angular/core';

/** The record in a sheet: the open one, and still the last one while the sheet slides down. */
export const lastOpened = <Record>(opened: Signal<Record | undefined>) =>
  linkedSignal<Record | undefined, Record | undefined>({
    source: opened,
    computation: (record, before) => record ?? before?.value,
  }).asReadonly();
