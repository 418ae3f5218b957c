import { Injectable } from '@angular/core';
import { PickerDoor } from '../pickers/picker-door';

export interface PhoneRow {
  phone: string;
}

/** Keeps the rows of the phone entry screen until they are cleared. Ask for the numbers through `PickerService`. */
@Injectable({ providedIn: 'root' })
export class PhoneSelectorService extends PickerDoor<void, string[]> {
  private result: PhoneRow[] = [{ phone: '' }];

  /** The rows themselves: the entry screen changes them in place. */
  getResult() {
    return this.result;
  }

  clear() {
    this.result = [{ phone: '' }];
  }
}
