import { inject, Injectable } from '@angular/core';
import { firstValueFrom } from 'rxjs';
import { StorageService } from './storage.service';
import { storedOperator } from './stored-operator';
import { TraceLogApiService } from './trace-log-api.service';
import { TraceLogService } from './trace-log.service';

/** Lets the platform decide which diagnostic records this operator's phone sends. */
@Injectable({ providedIn: 'root' })
export class LogConfigService {
  private readonly api = inject(TraceLogApiService);
  private readonly traceLog = inject(TraceLogService);
  private readonly storage = inject(StorageService);

  /** Fetches the level switches. Without an answer nothing is recorded. */
  async getConfigV2() {
    const userId = storedOperator(this.storage)?.id;
    if (!userId) return;
    const reply = await firstValueFrom(this.api.getConfigV2Req({ userId, type: 'fapp' })).catch(
      () => undefined,
    );
    this.traceLog.setLogResult((reply?.code === 0 && reply.data?.logResult) || {});
  }
}
