import { HttpClient } from '@angular/common/http';
import { inject, Injectable } from '@angular/core';
import { NavigationEnd, NavigationStart, Router } from '@angular/router';
import { settings } from '@settings';
import dayjs from 'dayjs';
import { firstValueFrom } from 'rxjs';
import { AppInfoService } from './app-info.service';
import { CLOUD_LOG_HEADERS, cloudLogBody, cloudLogUrl, CollectorService } from './collector.service';
import { withoutCredentials } from './credentials';
import { idle } from './idle';
import { StorageService } from './storage.service';
import { storedOperator } from './stored-operator';
import { platformName } from './trace-log.service';

/** An address with customers' mobiles in it as the screens show them. */
const masked = (url: string) => url.replace(/\b(1\d\d)\d{4}(\d{4})\b/g, '$1****$2');

/** Reports what the operator does, and what failed. Nobody waits for it, and nothing here ever fails. */
@Injectable({ providedIn: 'root' })
export class LogService {
  private readonly http = inject(HttpClient);
  private readonly collector = inject(CollectorService);
  private readonly appInfo = inject(AppInfoService);
  private readonly storage = inject(StorageService);

  /** Where the operator is, and was before; part of every event. */
  private route = { router: '', fromRouter: '', pid: null as number | null };

  constructor() {
    const router = inject(Router);
    router.events.subscribe(event => {
      if (event instanceof NavigationStart)
        this.route = { ...this.route, pid: event.id, fromRouter: masked(router.url) };
      if (event instanceof NavigationEnd) this.route = { ...this.route, router: masked(event.url) };
    });
  }

  /** Reports a tap, a page shown or a similar act; `details` as a rule hold its `name`. */
  franchiseeEvent(name: string, details: Record<string, unknown> = {}) {
    void this.postEvent(name, details).catch(() => undefined);
  }

  /** Reports a failure, or another act worth a record of its own, to the cloud log. */
  log(fields: Record<string, unknown>) {
    void this.postLog(fields).catch(() => undefined);
  }

  private async postEvent(name: string, details: Record<string, unknown>) {
    const now = Date.now();
    const route = this.route;
    const operator = storedOperator(this.storage);
    // The page that a tap opens comes first.
    await idle();
    const [device, network] = await Promise.all([
      this.appInfo.getVersionNumber(),
      this.appInfo.getNetWorkResult(),
    ]);
    const record = {
      ap: settings.appName,
      t: now,
      cm: {
        mid: device.uuid,
        uid: String(operator?.id ?? ''),
        vc: device.appVersion,
        vn: settings.bundleVersion,
        l: 'zh',
        os: device.osVersion,
        ar: 'CN',
        md: device.model,
        ba: device.manufacturer,
        sv: '28.0.3',
        nw: network.connectionType,
      },
      et: [
        {
          ett: now,
          en: name,
          kv: {
            platform: device.platform,
            lt: operator?.loginType,
            mb: operator?.mobile,
            un: operator?.username,
            fid: operator?.franchiseeId,
            fmb: operator?.franchiseeMobile,
            fn: operator?.franchiseeName,
            ...route,
            ...details,
          },
        },
      ],
    };
    await this.collector.postPacked(settings.eventUrl, JSON.stringify(withoutCredentials(record)));
  }

  private async postLog(fields: Record<string, unknown>) {
    const now = Date.now();
    const operator = storedOperator(this.storage);
    const device = await this.appInfo.getVersionNumber();
    const record = {
      env: settings.environment,
      origin: 'franchisee2.0',
      platform: platformName(device),
      model: device.model,
      osVersion: device.osVersion,
      logType: 'h5',
      version: device.appVersion,
      subVersion: settings.bundleVersion,
      timeStamp: now,
      time: dayjs(now).format('YYYY-MM-DD HH:mm:ss.SSS'),
      ...fields,
      ...(operator && { logId: operator.mobile }),
    };
    const options = { headers: CLOUD_LOG_HEADERS, responseType: 'text' as const };
    await firstValueFrom(this.http.post(`${cloudLogUrl('app')}/track`, cloudLogBody([record]), options));
  }
}
