/*
 * Checks what leaves the phone as diagnostics: trace records for the collector, operator events,
 * and records for the cloud log. Real services run on a fake HTTP backend, and device data comes
 * from a stub. Each test triggers records, waits with `posted` until the requests are there, then
 * answers, refuses or breaks them and looks at what follows. Stored operator and token are laid
 * down afresh before each test, since records take the operator from them.
 */
import { provideHttpClient } from '@angular/common/http';
import { HttpTestingController, provideHttpClientTesting, TestRequest } from '@angular/common/http/testing';
import { TestBed } from '@angular/core/testing';
import { provideRouter, Router } from '@angular/router';
import { settings } from '@settings';
import { ungzip } from 'pako';
import { AppInfoService } from './app-info.service';
import { LogConfigService } from './log-config.service';
import { LogService } from './log.service';
import { TraceLogService } from './trace-log.service';

const operator = {
  id: 7,
  mobile: '13800000001',
  username: '周老板',
  loginType: 'franchisee',
  franchiseeId: 3,
};
const device = {
  platform: 'ios',
  model: 'iPhone14,2',
  osVersion: '17.1',
  appVersion: '3.2.0',
  manufacturer: 'Apple',
  uuid: 'u-1',
};

const COLLECTOR = settings.traceUrl;
/**
 * `postLogger` sends refused trace records to this store; plain log entries go to the one below.
 */
const REFUSED = `${settings.cloudLogHost}logstores/franchisee/track`;
const CLOUD_LOG = `${settings.cloudLogHost}logstores/app/track`;

describe('telemetry', () => {
  let http: HttpTestingController;
  let trace: TraceLogService;

  /** Lets what is under way arrive. */
  const settle = () => new Promise(resolve => setTimeout(resolve, 5));
  /** Waits for so many posts; the first long one also waits for the compression to load. */
  const posted = async (url: string, count = 1) => {
    // Kept outside the retry, because `match` takes requests out of the open ones: those found by
    // an earlier attempt must still count.
    const requests: TestRequest[] = [];
    // `push` returns the new length, so the wait ends when exactly `count` requests have gathered;
    // with more than that it times out.
    await vi.waitFor(() => expect(requests.push(...http.match(url))).toBe(count));
    return requests;
  };
  const events = (...list: string[]) => list.forEach(name => trace.event({ name }));
  // An error of this kind has status 0, which `postToServe` takes for a broken network and not for
  // a refusal.
  const offline = (request: TestRequest) => request.error(new ProgressEvent('error'));

  beforeEach(() => {
    // Runs idle callbacks at once, so that records put off to a quiet moment don't hold up a test.
    vi.stubGlobal('requestIdleCallback', (post: () => void) => post());
    localStorage.clear();
    localStorage.setItem('USER_INFO', JSON.stringify(operator));
    // `storedOperator` accepts a stored record only if its id equals the one in the token; here
    // both are 7.
    localStorage.setItem('token', tokenOf(operator.id));
    const appInfo = {
      getVersionNumber: async () => device,
      getNetWorkResult: async () => ({ connectionType: 'wifi', connected: true }),
    };
    TestBed.configureTestingModule({
      providers: [
        provideHttpClient(),
        provideHttpClientTesting(),
        provideRouter([{ path: '**', children: [] }]),
        { provide: AppInfoService, useValue: appInfo },
      ],
    });
    http = TestBed.inject(HttpTestingController);
    trace = TestBed.inject(TraceLogService);
  });

  // A request that no test has matched fails here, so a surplus post can't go unnoticed.
  afterEach(() => http.verify());

  it('records only the levels that are switched on, each at once', async () => {
    const make = vi.fn(() => ({ name: 'a' }));
    // The level is looked up before the first wait, so switches set on the next line come too late
    // for this call.
    trace.warn(make);
    trace.setLogResult({ warn: true, info: false });
    trace.info(make);
    trace.event(make);
    trace.setTraceInfo({ traceId: 't', spanId: 's' });
    trace.warn({ name: 'b', reqRes: '{"code":1,"token":"x"}', content: { canGoBack: false } });
    const [request] = await posted(COLLECTOR);
    // Functions are called after the level check, so a level that is off costs nothing.
    expect(make).not.toHaveBeenCalled();
    expect(request.request.body).toEqual([
      expect.objectContaining({
        level: 'warn',
        platform: 'IOS',
        version: '3.2.0',
        userId: 7,
        name: 'b',
        page: '',
        resData: '{"code":1}',
        content: { canGoBack: false },
        traceId: 't',
      }),
    ]);
    expect(request.request.headers.get('spanId')).toBe('s');
    expect(request.request.headers.get('logStoreName')).toBe('franchisee');
    // `postToServe` cares whether the post fails, not what the reply says.
    request.flush('<html>ok</html>');
  });

  it('posts events by fives, and keeps them through a broken network', async () => {
    trace.setLogResult({ event: true });
    events('1', '2', '3', '4');
    // Recording passes through several waits; without this pause the check below would hold before
    // any event had been stored.
    await settle();
    http.expectNone(COLLECTOR);
    events('5');
    const [first] = await posted(COLLECTOR);
    // The first five have left the list for the post under way, so this one waits alone and starts
    // no second post.
    events('6');
    await settle();
    offline(first);
    await settle();
    // The failed batch goes back in front of what came meanwhile, which keeps the order. Six are
    // waiting now, but nothing is posted until another event arrives.
    expect(trace.getTraceArray().map(({ name }) => name)).toEqual(['1', '2', '3', '4', '5', '6']);
    events('7');
    const [second] = await posted(COLLECTOR);
    expect(bodyOf(second)).toEqual(
      ['1', '2', '3', '4', '5', '6', '7'].map(name => expect.objectContaining({ name })),
    );
    second.flush('');
    // The list was emptied when the post began, so there is nothing to wait for here.
    expect(trace.getTraceArray()).toEqual([]);
  });

  it('hands records that the collector refuses to the cloud log, and then forgets them', async () => {
    trace.setLogResult({ error: true });
    trace.error({ name: 'a' });
    const [refused] = await posted(COLLECTOR);
    // Status 500 is above 200, so it counts as a server's answer: the record moves to the cloud
    // log instead of being kept.
    refused.flush('', { status: 500, statusText: 'Error' });
    const [fallback] = await posted(REFUSED);
    const [record] = fallback.request.body['__logs__'];
    // Values arrive as JSON text: a string has its own quotes, the number 7 becomes "7".
    expect(record).toMatchObject({ name: '"a"', env: '"dev"', userId: '7', content: '""' });
    offline(fallback);
    await settle();
    http.expectNone(COLLECTOR);
  });

  it('compresses bodies from 1024 characters on', async () => {
    const log = TestBed.inject(LogService);
    log.franchiseeEvent('e', { name: '' });
    const [empty] = await posted(settings.eventUrl);
    // The empty name gives the length of everything else. If that were 400, `room` would be 624,
    // and names of 623 and 624 characters would make bodies of 1023 and 1024.
    const room = 1024 - empty.request.body.length;
    // This character takes three bytes in UTF-8, so a limit counted in bytes would already
    // compress this body.
    log.franchiseeEvent('e', { name: '水'.repeat(room - 1) });
    log.franchiseeEvent('e', { name: '水'.repeat(room) });
    const [short, long] = await posted(settings.eventUrl, 2);
    expect(short.request.body).toHaveLength(1023);
    expect(short.request.headers.has('Content-Encoding')).toBe(false);
    expect(long.request.headers.get('Content-Encoding')).toBe('gzip');
    expect(bodyOf(long).et[0].kv.name).toBe('水'.repeat(room));
  });

  it('tells with each act who the operator is and which page came before', async () => {
    const log = TestBed.inject(LogService);
    const router = TestBed.inject(Router);
    await router.navigateByUrl('/index/home');
    await router.navigateByUrl('/washer?id=1&mobile=13700000092');
    // The `un` given here must win over the stored username, and the number in the address must
    // come out masked.
    log.franchiseeEvent('首页', { name: '首页-我知道了', un: '别名' });
    // The next operator has signed in, and the record has not come yet.
    localStorage.setItem('token', tokenOf(8));
    log.franchiseeEvent('登录');
    const [known, unknown] = (await posted(settings.eventUrl, 2)).map(({ request }) =>
      JSON.parse(request.body),
    );
    expect(known.cm).toMatchObject({ mid: 'u-1', uid: '7', vc: '3.2.0', nw: 'wifi' });
    expect(known.et[0].kv).toEqual({
      platform: 'ios',
      lt: 'franchisee',
      mb: '13800000001',
      un: '别名',
      fid: 3,
      router: '/washer?id=1&mobile=137****0092',
      fromRouter: '/index/home',
      pid: 2,
      name: '首页-我知道了',
    });
    // Nothing of operator 7 may appear under the token of 8, and `name` is missing because the
    // call gave no details.
    expect(Object.keys(unknown.et[0].kv)).toEqual(['platform', 'router', 'fromRouter', 'pid']);
  });

  it('signs cloud log records with the operator, and drops their failure', async () => {
    const log = TestBed.inject(LogService);
    log.log({ method: 'POST', params: { code: 4711 }, logId: 'mine' });
    const [request] = await posted(CLOUD_LOG);
    const [record] = request.request.body['__logs__'];
    // The `code` parameter is left out, and the operator's mobile replaces the caller's `logId`.
    expect(record).toMatchObject({
      origin: '"franchisee2.0"',
      method: '"POST"',
      params: '{}',
      logId: '"13800000001"',
    });
    offline(request);
    await settle();
  });

  it.each([
    ['the published switches', { code: 0, data: { logResult: { info: true } } }, { info: true }],
    ['none without switches', { code: 0 }, {}],
    ['none after a refusal', { code: 5, data: { logResult: { info: true } } }, {}],
    ['none after a failure', undefined, {}],
  ])('takes %s', async (_name, reply, switches) => {
    // Switched on beforehand, so that each case shows the old switches being replaced, even when
    // no usable reply comes.
    trace.setLogResult({ debug: true });
    const done = TestBed.inject(LogConfigService).getConfigV2();
    const request = http.expectOne(`${settings.updateUrl}config/appConfigV2?userId=7&type=fapp`);
    if (reply) request.flush(reply);
    else offline(request);
    await done;
    expect(trace.getLogResult()).toEqual(switches);
  });
});

/**
 * `readToken` looks at the part between the first two dots alone, so header and signature can stay
 * empty.
 */
const tokenOf = (id: number) => `.${btoa(JSON.stringify({ id }))}.`;

function bodyOf({ request: { body } }: TestRequest) {
  if (!(body instanceof ArrayBuffer)) return typeof body === 'string' ? JSON.parse(body) : body;
  const bytes = new Uint8Array(body);
  // The two bytes with which gzip data begins.
  expect([...bytes.slice(0, 2)]).toEqual([0x1f, 0x8b]);
  return JSON.parse(ungzip(bytes, { toText: true }));
}
