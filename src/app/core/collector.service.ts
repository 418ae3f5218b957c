import { HttpBackend, HttpClient } from '@angular/common/http';
import { inject, Injectable } from '@angular/core';
import { settings } from '@settings';
import { firstValueFrom, timeout } from 'rxjs';
import { withoutCredentials } from './credentials';
import { idle } from './idle';

/** From this length on a body is compressed. */
const PACKED_FROM = 1024;

type Headers = Record<string, string>;

/**
 * Posts records past the app's interceptor: what reports requests is not reported itself. Nobody waits for them, so they
 * leave when the phone has nothing more urgent to do.
 */
@Injectable({ providedIn: 'root' })
export class CollectorService {
  private readonly http = new HttpClient(inject(HttpBackend));

  /** Settles when the records are taken, and fails when they aren't. */
  async post(url: string, body: object | string, headers: Headers = {}) {
    await idle();
    const reply = this.http.post(url, body, { headers, responseType: 'text' });
    await firstValueFrom(reply.pipe(timeout(30_000)));
  }

  /** The same, with a long body compressed. */
  async postPacked(url: string, body: object | string, headers: Headers = {}) {
    const text = typeof body === 'string' ? body : JSON.stringify(body);
    if (text.length < PACKED_FROM) return this.post(url, body, headers);
    const { gzip } = await import('pako');
    return this.post(url, gzip(text).buffer, { ...headers, 'Content-Encoding': 'gzip' });
  }
}

/** Where the records of a logstore of the cloud log go. */
export const cloudLogUrl = (logstore = '') => `${settings.cloudLogHost}logstores/${logstore}`;

export const CLOUD_LOG_HEADERS: Headers = { 'x-log-apiversion': '0.6.0', 'x-log-bodyrawsize': '1234' };

/** Records as the cloud log takes them: without credentials, and each field as a JSON text. */
export function cloudLogBody(records: object[]) {
  const asTexts = (record: object) =>
    Object.fromEntries(Object.entries(record).map(([name, value]) => [name, JSON.stringify(value)]));
  return { __logs__: records.map(record => asTexts(withoutCredentials(record))) };
}
