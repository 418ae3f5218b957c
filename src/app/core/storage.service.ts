import { Injectable } from '@angular/core';

/** The phone's local key-value store. Other pages of the web view may read and write the same keys. */
@Injectable({ providedIn: 'root' })
export class StorageService {
  getItem(key: string) {
    return localStorage.getItem(key);
  }

  setItem(key: string, value: string) {
    localStorage.setItem(key, value);
  }

  removeItem(key: string) {
    localStorage.removeItem(key);
  }

  /** The JSON value under a key; undefined when it is absent or damaged. */
  readJson<T>(key: string): T | undefined {
    try {
      return JSON.parse(this.getItem(key) ?? '') ?? undefined;
    } catch {
      return undefined;
    }
  }
}
