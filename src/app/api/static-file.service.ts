import { HttpClient } from '@angular/common/http';
import { inject, Injectable } from '@angular/core';
import { settings } from '@settings';

/** Files that the platform publishes beside its APIs: plain JSON without an envelope. */
@Injectable({ providedIn: 'root' })
export class StaticFileService {
  private readonly http = inject(HttpClient);

  /** Fetches the newest version, past every cache. */
  get<T>(path: string) {
    return this.http.get<T>(settings.staticHost + path, { params: { t: Date.now() } });
  }
}
