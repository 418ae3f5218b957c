import { Injectable } from '@angular/core';
import { Subject } from 'rxjs';
import { PickerDoor, PickerOpening } from '../pickers/picker-door';

export interface PhoneRow {
  phone: string;
}

/** Keeps the rows of the phone entry screen until they are cleared. Ask for the numbers through `PickerService`. */
@Injectable({ providedIn: 'root' })
export class PhoneSelectorService {
  private readonly saved = new Subject<string[]>();
  private readonly door = new PickerDoor<void, string[]>();

  /** Numbers saved on an entry screen that nobody opened through `PickerService`. */
  readonly phoneSelected$ = this.saved.asObservable();
  result: PhoneRow[] = [{ phone: '' }];

  initResult(phones: string[]) {
    this.result = phones.map(phone => ({ phone }));
  }

  /** The rows themselves: the entry screen changes them in place. */
  getResult() {
    return this.result;
  }

  save(phones: string[]) {
    this.saved.next(phones);
  }

  clear() {
    this.result = [{ phone: '' }];
  }

  askPhones(open: () => Promise<unknown>) {
    return this.door.ask(undefined, open);
  }

  /** For the entry screen, while it is built: where its answer goes. */
  enter(): PickerOpening<void, string[]> {
    return this.door.enter() ?? { preset: undefined, answer: phones => this.save(phones) };
  }
}
