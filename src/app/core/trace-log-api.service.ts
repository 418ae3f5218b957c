/*
 * Asks the update server, by user id and app type, which trace levels to record; `logResult` may
 * be absent, so callers need a default.
 */
import { inject, Injectable } from '@angular/core';
import { RequestService } from './request.service';
import type { TraceSwitches } from './trace-log.service';

/** The platform's configuration of the diagnostic records. */
@Injectable({ providedIn: 'root' })
export class TraceLogApiService {
  private readonly request = inject(RequestService);

  getConfigV2Req(query: { userId: number; type: string }) {
    return this.request.get<{ logResult?: TraceSwitches }>('config/appConfigV2', query, {
      quiet: true,
      base: 'update',
    });
  }
}
