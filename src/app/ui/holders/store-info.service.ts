import { Injectable } from '@angular/core';

/** The stores that the price being set applies to. */
@Injectable({ providedIn: 'root' })
export class StoreInfoService {
  private result: object[] = [];

  saveStoreInfo<Store extends object>(stores: Store[]) {
    this.result = stores;
    return stores;
  }

  getStoreInfo<Store extends object>() {
    return this.result as Store[];
  }

  clearStoreInfo() {
    this.result = [];
  }
}
