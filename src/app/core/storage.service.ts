import { Injectable } from '@angular/core';

/** The phone's local key-value store. Other pages of the web view may read and write the same keys. */
@Injectable({ providedIn: 'root' })
export class StorageService {
  /** What a full store did not take: it is known until the app is closed. */
  private readonly unsaved = new Map<string, string>();

  getItem(key: string): string | null {
    // Another page may have saved one since.
    return localStorage.getItem(key) ?? this.unsaved.get(key) ?? null;
  }

  setItem(key: string, value: string) {
    this.removeItem(key);
    try {
      localStorage.setItem(key, value);
    } catch {
      // The value before is gone as well: at the next start it would speak of another operator or time.
      this.unsaved.set(key, value);
    }
  }

  removeItem(key: string) {
    this.unsaved.delete(key);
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
