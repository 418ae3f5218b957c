import { Injectable } from '@angular/core';
import type { Id } from '@api/values';

interface PricedStore {
  code: Id;
  name: string;
}

/** The stores that the price being set applies to. */
@Injectable({ providedIn: 'root' })
export class StoreInfoService {
  private result: PricedStore[] = [];

  saveStoreInfo(stores: PricedStore[]) {
    this.result = stores;
    return stores;
  }

  getStoreInfo() {
    return this.result;
  }

  clearStoreInfo() {
    this.result = [];
  }
}
