import { Injectable } from '@angular/core';
import type { StoreEntry } from '@api/sales-points.records';
import type { Id } from '@api/values';
import { PickerDoor } from '../pickers/picker-door';

/** A chosen store, with every field that the platform listed it with, and its service subject. */
export interface ChosenStore extends StoreEntry {
  serviceSubjectId: Id;
  serviceSubjectName: string;
  /** Whether its service subject hands new stores on by itself; only while a staff member's stores are chosen. */
  enable?: boolean;
}

export interface ChosenServiceSubject {
  serviceSubjectId: Id;
  serviceSubjectName: string;
}

/** What a staff member manages: single stores, and service subjects whose new stores come by themselves. */
export interface StaffScopePreset {
  storeIds: Id[];
  serviceSubjectId: Id[];
}

/** Ids already chosen. The service subject selector in mode "multiple" takes one list of ids as its first entry. */
export type SelectorPreset = Id[] | Id[][] | StaffScopePreset;

/** Between the screens that need stores or service subjects and the two selector screens. Ask through `PickerService`. */
@Injectable({ providedIn: 'root' })
export class StoresSelectorService {
  readonly stores = new PickerDoor<SelectorPreset, ChosenStore[]>();
  readonly subjects = new PickerDoor<SelectorPreset, ChosenServiceSubject[]>();
}
