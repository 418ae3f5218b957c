import { Location } from '@angular/common';
import { HttpClient, provideHttpClient, withInterceptors } from '@angular/common/http';
import { HttpTestingController, provideHttpClientTesting } from '@angular/common/http/testing';
import { TestBed } from '@angular/core/testing';
import { provideRouter, Router } from '@angular/router';
import { settings } from '@settings';
import { authInterceptor } from './auth.interceptor';
import { LogService } from './log.service';
import { TraceLogService } from './trace-log.service';

const tokenUntil = (exp: number) => `x.${btoa(JSON.stringify({ id: 7, exp }))}.x`;
const VALID = tokenUntil(4e9);
const EXPIRED = tokenUntil(1e9);
const DETAIL = `${settings.baseUrl}user/detail`;

describe('authInterceptor', () => {
  let http: HttpTestingController;
  let client: HttpClient;
  const log = vi.fn();

  beforeEach(() => {
    localStorage.clear();
    log.mockClear();
    TestBed.configureTestingModule({
      providers: [
        provideHttpClient(withInterceptors([authInterceptor])),
        provideHttpClientTesting(),
        provideRouter([{ path: '**', children: [] }]),
        { provide: LogService, useValue: { log } },
      ],
    });
    http = TestBed.inject(HttpTestingController);
    client = TestBed.inject(HttpClient);
  });

  const send = (url: string, body?: object) => {
    const outcome = vi.fn();
    (body ? client.post(url, body) : client.get(url)).subscribe({ next: outcome, error: outcome });
    return http.expectOne(url);
  };
  const goTo = (url: string) => TestBed.inject(Router).navigateByUrl(url);
  const path = async () => {
    await new Promise(resolve => setTimeout(resolve, 5));
    return TestBed.inject(Location).path();
  };

  it('shows the token to the platform only, and the versions to everyone', () => {
    localStorage.setItem('token', VALID);
    localStorage.setItem('appCode', '3.2.0');
    const headers = (url: string) => {
      const { headers } = send(url).request;
      return ['Authorization', 'x-app-code', 'x-app-version', 'x-page-version'].map(name =>
        headers.get(name),
      );
    };
    expect(headers(DETAIL)).toEqual([`Bearer ${VALID}`, 'AA', '3.2.0', settings.bundleVersion]);
    expect(headers('/data/file.json')).toEqual([null, 'AA', '3.2.0', settings.bundleVersion]);
    localStorage.clear();
    expect(headers(`${settings.adUrl}ads`)).toEqual(['Bearer ', 'AA', '', settings.bundleVersion]);
  });

  it.each([
    ['an expired token leads to sign-in', EXPIRED, '/index/home', '/login'],
    [
      'not away from a form that needs no session',
      EXPIRED,
      '/forgetpassword?step=2',
      '/forgetpassword?step=2',
    ],
    ['a valid token stays', VALID, '/index/home', '/index/home'],
    ['a damaged token is left to the server', 'a.b.c', '/index/home', '/index/home'],
  ])('%s', async (_name, token, start, end) => {
    localStorage.setItem('token', token);
    await goTo(start);
    send(DETAIL).flush({ code: 0 });
    expect(await path()).toBe(end);
  });

  it.each([
    ['refusals for want of a session', 401, '/login', 0],
    ['other errors', 500, '/index/home', 1],
  ])('after %s', async (_name, statusCode, end, records) => {
    localStorage.setItem('token', VALID);
    await goTo('/index/home');
    send(DETAIL).flush({ error: { statusCode } }, { status: statusCode, statusText: 'no' });
    expect(await path()).toBe(end);
    expect(log).toHaveBeenCalledTimes(records);
  });

  it('enters failed calls in the cloud log, but not those to the cloud log', () => {
    localStorage.setItem('token', VALID);
    send(DETAIL).flush({ code: 0 });
    expect(log).not.toHaveBeenCalled();
    send(DETAIL, { amount: 1 }).flush({ code: 1204, message: '余额不足' });
    expect(log).toHaveBeenLastCalledWith({
      method: 'POST',
      requestURL: DETAIL,
      header: { 'x-app-code': ['AA'], 'x-app-version': [''], 'x-page-version': [settings.bundleVersion] },
      params: { amount: 1 },
      response: { code: 1204, message: '余额不足' },
    });
    send(DETAIL).error(new ProgressEvent('error'));
    expect(log).toHaveBeenLastCalledWith(expect.objectContaining({ response: '' }));
    send(`${settings.cloudLogHost}logstores/app/track`, {}).error(new ProgressEvent('error'));
    expect(log).toHaveBeenCalledTimes(2);
  });

  it('traces what was sent and answered', () => {
    const records: object[] = [];
    const traceLog = TestBed.inject(TraceLogService);
    for (const level of ['info', 'warn', 'error'] as const) {
      Object.assign(traceLog, { [level]: (make: () => object) => records.push({ level, ...make() }) });
    }
    send(DETAIL, { id: 1 }).flush({ code: 5 });
    send(DETAIL).flush('', { status: 500, statusText: 'no' });
    const exchange = { reqUrl: DETAIL, reqParams: '{"id":1}', reqRes: '{"code":5}' };
    expect(records).toEqual([
      {
        level: 'info',
        name: '请求入参',
        reqUrl: DETAIL,
        reqParams: '{"id":1}',
        header: expect.not.stringContaining('Bearer'),
      },
      { level: 'warn', name: '请求结果异常', ...exchange },
      { level: 'info', name: '请求结果', ...exchange },
      {
        level: 'error',
        name: '请求结果异常',
        reqUrl: DETAIL,
        content: expect.stringContaining('"status":500'),
      },
    ]);
  });
});
