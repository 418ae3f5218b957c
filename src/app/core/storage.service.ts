import { Injectable } from '@angular/core';

/** The phone's local key-value store. Other pages of the web view may read and write the same keys. */
@Injectable({ providedIn: 'root' })
export class StorageService {
  /** What a full phone doesn't take. It lasts until the app ends. */
  private readonly notStored = new Map<string, string>();

  getItem(key: string) {
    return this.notStored.get(key) ?? localStorage.getItem(key);
  }

  setItem(key: string, value: string) {
    this.notStored.delete(key);
    try {
      localStorage.setItem(key, value);
    } catch {
      this.notStored.set(key, value);
    }
  }

  removeItem(key: string) {
    this.notStored.delete(key);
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
