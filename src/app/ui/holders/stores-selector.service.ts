import { Injectable } from '@angular/core';
import type { StoreEntry } from '@api/sales-points.records';
import type { Id } from '@api/values';
import { Subject } from 'rxjs';
import { PickerDoor, PickerOpening } from '../pickers/picker-door';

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

/** What a staff member manages: single stores, and service subjects whose new stores he gets by themselves. */
export interface StaffScopePreset {
  storeIds: Id[];
  serviceSubjectId: Id[];
}

/** Ids already chosen. The service subject selector in mode "multiple" takes one list of ids as its first entry. */
export type SelectorPreset = Id[] | Id[][] | StaffScopePreset;
type Selection = ChosenStore[] | ChosenServiceSubject[];

/**
 * Between the screens that need stores or service subjects and the two selector screens. Ask through `PickerService`:
 * only then does the answer reach the asker alone.
 */
@Injectable({ providedIn: 'root' })
export class StoresSelectorService {
  private readonly saved = new Subject<Selection | undefined>();
  private readonly stores = new PickerDoor<SelectorPreset, ChosenStore[]>();
  private readonly subjects = new PickerDoor<SelectorPreset, ChosenServiceSubject[]>();

  /** Choices of selectors that nobody opened through `PickerService`; every screen that listens hears them. */
  readonly storesSelected$ = this.saved.asObservable();
  result?: SelectorPreset;

  initResult(preset: SelectorPreset) {
    this.result = preset;
  }

  clear() {
    this.result = [];
  }

  save(selection: Selection) {
    this.saved.next(selection);
  }

  nextResult() {
    this.saved.next(undefined);
  }

  askStores(preset: SelectorPreset, open: () => Promise<unknown>) {
    return this.stores.ask(preset, open);
  }

  askServiceSubjects(preset: SelectorPreset, open: () => Promise<unknown>) {
    return this.subjects.ask(preset, open);
  }

  /** For the store selector, while it is built: its preset, and where its answer goes. */
  enterStores(): PickerOpening<SelectorPreset, ChosenStore[]> {
    return this.stores.enter() ?? this.broadcast();
  }

  /** For the service subject selector, while it is built. */
  enterServiceSubjects(): PickerOpening<SelectorPreset, ChosenServiceSubject[]> {
    return this.subjects.enter() ?? this.broadcast();
  }

  private broadcast(): PickerOpening<SelectorPreset, Selection> {
    return { preset: this.result, answer: selection => this.save(selection) };
  }
}
