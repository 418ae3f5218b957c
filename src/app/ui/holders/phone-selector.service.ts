import { Injectable } from '@angular/core';
import { Subject } from 'rxjs';

export interface PhoneRow {
  phone: string;
}

/** Keeps the rows of the phone entry screen until they are cleared, and tells which numbers were saved there. */
@Injectable({ providedIn: 'root' })
export class PhoneSelectorService {
  private readonly saved = new Subject<string[]>();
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
}
