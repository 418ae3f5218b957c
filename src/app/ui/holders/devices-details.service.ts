import { Injectable } from '@angular/core';

/** The detail record of the water device in hand, for the screens below its detail. */
@Injectable({ providedIn: 'root' })
export class DevicesDetailsService {
  private result: object = {};

  saveInfo<Detail extends object>(detail: Detail) {
    this.result = detail;
    return detail;
  }

  /** The very record that was saved; without one, a record without fields. */
  getInfo<Detail extends object>() {
    return this.result as Partial<Detail>;
  }

  clearInfo() {
    this.result = {};
  }
}
