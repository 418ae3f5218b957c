import { HttpClient } from '@angular/common/http';
import { inject, Injectable } from '@angular/core';
import { settings } from '@settings';
import { firstValueFrom, timeout } from 'rxjs';
import { RateLimitConfig, RequestService } from './request.service';

const VERSION = settings.environment === 'prod' ? 'prod' : 'test';
const FILE = `${settings.staticHost}data/franchiseeAppRateLimit_${VERSION}.json`;

/** Keeps the limits fresh that the platform publishes for the request layer. */
@Injectable({ providedIn: 'root' })
export class ConfigService {
  private readonly http = inject(HttpClient);
  private readonly request = inject(RequestService);
  private next?: ReturnType<typeof setTimeout>;

  /** Fetches the limits and plans the next fetch; the file says when. A failure ends the polling. */
  async getRateLimitConfig(): Promise<RateLimitConfig> {
    const file = this.http.get<RateLimitConfig>(FILE, { params: { t: Date.now() } });
    const config = await firstValueFrom(file.pipe(timeout(30_000)));
    this.request.initRateLimitConfig(config);
    const pause = config?.pollingTime ?? 30_000;
    if (pause > 0) this.startRateLimitConfigPolling(pause);
    return config;
  }

  startRateLimitConfigPolling(ms: number) {
    clearTimeout(this.next);
    this.next = setTimeout(() => this.getRateLimitConfig().catch(() => undefined), ms);
  }
}
