import { Injectable } from '@angular/core';

/** The price group in hand, from the screen that chose it to the one that edits it. */
@Injectable({ providedIn: 'root' })
export class PriceInfoService {
  private priceInfo: object = {};

  savePriceInfo<PriceGroup extends object>(group: PriceGroup) {
    this.priceInfo = group;
    return group;
  }

  /** The very record that was saved; without one, a record without fields. */
  getPriceInfo<PriceGroup extends object>() {
    return this.priceInfo as Partial<PriceGroup>;
  }

  clearPriceInfo() {
    this.priceInfo = {};
  }
}
