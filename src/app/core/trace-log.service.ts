import { HttpErrorResponse } from '@angular/common/http';
import { inject, Injectable } from '@angular/core';
import type { DeviceInfo } from '@native/device';
import { settings } from '@settings';
import { AppInfoService } from './app-info.service';
import { CLOUD_LOG_HEADERS, cloudLogBody, cloudLogUrl, CollectorService } from './collector.service';
import { formatTimestamp } from './common-utils';
import { withoutCredentials } from './credentials';
import { idle } from './idle';
import { StorageService } from './storage.service';
import { storedOperator } from './stored-operator';

export type TraceLevel = 'info' | 'warn' | 'error' | 'debug' | 'event';

/** Which levels are recorded, as the platform decides. */
export type TraceSwitches = Partial<Record<TraceLevel, unknown>>;

export interface TraceInput {
  moduleType?: string;
  name?: string;
  page?: string;
  reqUrl?: string;
  reqParams?: string;
  reqRes?: string;
  header?: string;
  content?: string | object;
}

/** The fields of a record, or a function that makes them: it runs only when the level is recorded. */
export type TraceSource = TraceInput | (() => TraceInput);

export type TraceRecord = ReturnType<typeof traceRecord>;

/** So many events are posted together. */
const BATCH = 5;

/** Diagnostic records of what happens on the phone. Nobody waits for them, and nothing here ever fails. */
@Injectable({ providedIn: 'root' })
export class TraceLogService {
  private readonly appInfo = inject(AppInfoService);
  private readonly storage = inject(StorageService);
  private readonly collector = inject(CollectorService);

  /** Nothing is recorded until the platform has decided about the levels. */
  private logResult: TraceSwitches = {};
  private traceInfo = { traceId: '', spanId: '' };
  private traceArray: TraceRecord[] = [];

  readonly info = (source: TraceSource) => void this.record('info', source);
  readonly warn = (source: TraceSource) => void this.record('warn', source);
  readonly error = (source: TraceSource) => void this.record('error', source);
  readonly debug = (source: TraceSource) => void this.record('debug', source);
  readonly event = (source: TraceSource) => void this.record('event', source);

  /** The events not yet posted, oldest first. */
  getTraceArray = () => this.traceArray;
  setTraceArray(records: TraceRecord[]) {
    this.traceArray = records;
  }

  /** The ids that join the records of one run. */
  getTraceInfo = () => this.traceInfo;
  setTraceInfo(info: { traceId: string; spanId: string }) {
    this.traceInfo = info;
  }

  getLogResult = () => this.logResult;
  setLogResult(switches: TraceSwitches) {
    this.logResult = switches;
  }

  /** Posts the waiting events, or the one record. What the collector refuses goes to the cloud log. */
  async postToServe(batch: boolean, record?: TraceRecord): Promise<void> {
    const records = batch ? this.traceArray : record ? [record] : [];
    if (batch) this.traceArray = [];
    if (!records.length) return;
    try {
      await this.collector.postPacked(settings.traceUrl, records.map(withoutCredentials), this.headers());
    } catch (error) {
      if (isRefusal(error)) await this.postLogger(records);
      else if (batch) this.traceArray = [...records, ...this.traceArray];
    }
  }

  /** Posts records to the cloud log. */
  async postLogger(records: TraceRecord[]): Promise<void> {
    if (!records.length) return;
    const headers = { ...CLOUD_LOG_HEADERS, ...this.headers() };
    await this.collector
      .post(`${cloudLogUrl('franchisee')}/track`, cloudLogBody(records), headers)
      .catch(() => undefined);
  }

  private async record(level: TraceLevel, source: TraceSource) {
    if (!this.logResult[level]) return;
    const now = Date.now();
    // A tap brings many records, and none of them is worth a moment of the page that it opens.
    await idle();
    try {
      const input = typeof source === 'function' ? source() : source;
      const userId = storedOperator(this.storage)?.id ?? null;
      const device = await this.appInfo.getVersionNumber();
      const record = traceRecord(level, now, device, userId, input, this.traceInfo);
      if (level !== 'event') return await this.postToServe(false, record);
      this.traceArray.push(record);
      if (this.traceArray.length >= BATCH) await this.postToServe(true);
    } catch {
      // A record that can't be made is not worth a word to anybody.
    }
  }

  private headers() {
    return {
      ...this.traceInfo,
      project: settings.projectName,
      logStoreName: 'franchisee',
      logStoreProject: settings.cloudLogProject,
    };
  }
}

/** How the collectors name the phone's system. */
export function platformName({ platform }: Pick<DeviceInfo, 'platform'>) {
  return { ios: 'IOS', android: 'Android' }[platform] ?? 'Web';
}

/** Whether a server has answered, as opposed to a network that broke. */
function isRefusal(error: unknown) {
  const { status, message } = error as Partial<HttpErrorResponse>;
  return (status ?? 0) > 200 || message === 'Error';
}

function traceRecord(
  level: TraceLevel,
  now: number,
  device: DeviceInfo,
  userId: number | null,
  input: TraceInput,
  trace: { traceId: string; spanId: string },
) {
  return {
    level,
    env: settings.environment,
    timeStamp: now,
    time: formatTimestamp(now, 'ms'),
    platform: platformName(device),
    version: device.appVersion,
    subVersion: settings.bundleVersion,
    osVersion: device.osVersion,
    userId,
    project: settings.projectName,
    category: '',
    logType: '',
    brand: device.manufacturer,
    model: device.model,
    serviceSubjectId: '',
    orderId: '',
    moduleType: input.moduleType ?? '',
    name: input.name ?? '',
    page: input.page ?? '',
    reqUrl: input.reqUrl ?? '',
    reqParams: input.reqParams ?? '',
    resData: input.reqRes ?? '',
    header: input.header ?? '',
    content: input.content ?? '',
    traceId: trace.traceId,
    spanId: trace.spanId,
  };
}
