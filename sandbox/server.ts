/*
 * The sandbox plays everything that the phone talks to, at one address: the platform's APIs, its static files,
 * the collectors, the object store, and the built app itself.
 *
 * Each area has a folder named as in src/app; what serves them all lies beside this file.
 *
 * To add a path: write `api.post('device/washer/bind', { rights: 'washerDeviceBind', needs: ['qrCode'] },
 * (fields, { operator, sees }) => data)` in a file of its area. The rights stand in
 * `src/assets/data/permissionList.json`. Sign-in, rights, required fields and the scope of
 * `storeId` and `storeIds` are checked before it runs; `refuse('text')` answers with a failure. A new file joins areas.ts.
 * Rows are named, filtered and paged by `oneOf`, `filtered` and `pageOf` of rows.ts.
 *
 * To add records: write a class that seeds itself, and ask for it with `world.the(Washers)`, from any area.
 * Take the time from `world.now()` and chance from `new Dice('washers')`, so that every run finds the same world.
 *
 * To make a path fail: `sandbox.faults.add('user/login', { answer: 'html', times: 1 })` in a journey; by hand
 * `curl localhost:8100/sandbox/faults -d '{"path": "user/login", "slowMs": 5000}'`, and `-X DELETE` to lift all.
 *
 * Updates and advertisements come only when they are asked for: see shell/offers.ts.
 */
import { readFile } from 'node:fs/promises';
import { basename, resolve } from 'node:path';
import { gunzipSync } from 'node:zlib';
import fastifyStatic from '@fastify/static';
import Fastify, { type FastifyReply, type FastifyRequest } from 'fastify';
import { Api, BASES, NotSignedIn } from './api';
import { AREAS } from './areas';
import { checksOf } from './checks';
import { Faults, type Fault } from './faults';
import { addStores } from './large-world';
import { serveObjects } from './object-store';
import { Offers } from './shell/offers';
import { Refusal } from './refuse';
import { Surroundings } from './surroundings';
import { World } from './world';

// Days begin and end where the platform and its operators are.
process.env['TZ'] = 'Asia/Shanghai';

/** A request as it came in, with the answer that it got. */
export interface Received {
  method: string;
  /** Without the base address: 'user/login', 'collect/log'. */
  path: string;
  query: Record<string, string>;
  body: unknown;
  headers: Record<string, unknown>;
  /** The HTTP status; nothing while the answer is on its way, or when it was broken off. */
  status?: number;
  reply?: unknown;
}

interface Options {
  /** The folder of the built app. */
  app?: string;
  /** Takes what a person at the screen should know, such as SMS codes. */
  say?: (text: string) => void;
}

const KEPT_REQUESTS = 5000;

export class Sandbox {
  address = '';
  world!: World;
  readonly faults = new Faults();
  /** Requests to the APIs, static files and collectors, oldest first. */
  received: Received[] = [];
  /** Requests to the APIs that no area answers. A journey that meets one fails. */
  unknownPaths: string[] = [];

  private api!: Api;
  private readonly say: (text: string) => void;
  private readonly server = Fastify({ bodyLimit: 20 * 1024 * 1024, forceCloseConnections: true });

  constructor({ app = 'dist', say = () => undefined }: Options = {}) {
    this.say = say;
    this.reset();
    this.server.removeAllContentTypeParsers();
    this.server.addContentTypeParser('*', { parseAs: 'buffer' }, (request, body, done) =>
      done(null, readBody(request, body as Buffer)),
    );
    this.server.addHook('onRequest', allowOtherOrigins);
    this.server.register(fastifyStatic, { root: resolve(app), cacheControl: false });
    this.server.all('/api/*', (request, reply) => this.serve(request, reply, () => this.askApi(request)));
    this.server.get('/data/:file', (request, reply) => this.serve(request, reply, () => readData(request)));
    this.server.all('/collect/*', (request, reply) => this.serve(request, reply, () => ({ status: 200 })));
    this.server.get('/favicon.ico', (_, reply) => reply.code(204).send());
    for (const page of ['/help', '/help/*', '/service/*']) this.server.get(page, sendStandInPage);
    serveObjects(this.server, () => this.world);
    this.addControls();
  }

  /** Begins a new world, without faults and without memories; its clock starts at `time`. */
  reset(time?: number) {
    this.faults.liftAll();
    this.received = [];
    this.unknownPaths = [];
    this.world = new World(time, this.say);
    this.api = new Api(checksOf(this.world));
    for (const area of AREAS) area(this.api, this.world);
  }

  /** The requests to one path: `requestsTo('order/washer/refund').length`. */
  requestsTo(path: string) {
    return this.received.filter(request => request.path === path);
  }

  /** Port 0 takes a free one. Nobody but this computer is answered, unless the host says so. */
  async listen(port = 0, host = '127.0.0.1') {
    const address = await this.server.listen({ port, host, listenTextResolver: () => '' });
    this.address = address.replace(/\/\/(127\.0\.0\.1|0\.0\.0\.0):/, '//localhost:');
    return this;
  }

  async close() {
    this.faults.liftAll();
    await this.server.close();
  }

  /** Answers one request through whatever fault stands in its way. */
  private async serve(request: FastifyRequest, reply: FastifyReply, work: () => Answer | Promise<Answer>) {
    const received = this.remember(request);
    const active = this.faults.meet(received.path);
    const fault: Fault = active?.fault ?? {};

    await active?.wait(fault.slowMs);
    const replaced = fault.answer !== undefined && fault.answer !== 'wrong types';
    const right = !replaced || fault.done ? await work() : { status: 200 };
    await active?.wait(fault.lateMs);

    if (fault.answer === 'broken off') {
      reply.hijack();
      reply.raw.destroy();
      return;
    }
    const { status, body } = replaced ? wrongAnswer(fault) : right;
    if (fault.answer === 'wrong types') confuse(body);
    received.status = status;
    received.reply = body;
    const html = typeof body === 'string';
    reply.code(status).type(html ? 'text/html; charset=utf-8' : 'application/json; charset=utf-8');
    await reply.send(html ? body : JSON.stringify(body));
  }

  private askApi(request: FastifyRequest): Answer {
    const { method, url, headers } = request;
    const answer = this.api.find(method, url.split('?')[0]);
    if (!answer) {
      this.unknownPaths.push(`${method} ${url}`);
      this.say(`Nobody knows this path: ${method} ${url}`);
      return { status: 404, body: { error: { statusCode: 404, message: 'Unknown path' } } };
    }
    try {
      const data = answer((method === 'GET' ? request.query : request.body) as object, headers.authorization);
      // The reply is what is true now, however late it leaves.
      return { status: 200, body: structuredClone({ code: 0, message: 'success', data }) };
    } catch (error) {
      if (error instanceof Refusal)
        return { status: 200, body: { code: error.code, message: error.message } };
      if (error instanceof NotSignedIn) {
        return { status: 401, body: { error: { statusCode: 401, message: '登录已过期，请重新登录' } } };
      }
      console.error(`${method} ${url}`, error);
      return { status: 500, body: { error: { statusCode: 500, message: String(error) } } };
    }
  }

  private remember({ method, url, query, body, headers }: FastifyRequest) {
    const path = url.split('?')[0];
    const base = Object.values(BASES).find(start => path.startsWith(start)) ?? '/';
    const received = { method, path: path.slice(base.length), query, body, headers } as Received;
    this.received.push(received);
    if (this.received.length > KEPT_REQUESTS) this.received.shift();
    return received;
  }

  /** What a person can do from outside; no part of the platform. */
  private addControls() {
    this.server.get('/sandbox/requests', ({ query }) => {
      const { path } = query as { path?: string };
      return path ? this.requestsTo(path) : this.received;
    });
    this.server.post('/sandbox/faults', ({ body }) => {
      const { path, ...fault } = body as Fault & { path: string };
      this.faults.add(path, fault);
      return { path, fault };
    });
    this.server.delete('/sandbox/faults', () => {
      this.faults.liftAll();
      return {};
    });
    this.server.post('/sandbox/clock', ({ body }) => {
      this.world.pass((body as { passMs: number }).passMs);
      return { now: new Date(this.world.now()).toString() };
    });
    // Some codes lead to a page of this very server, whatever it is called here.
    this.server.get('/sandbox/codes', ({ headers }) =>
      this.world
        .the(Surroundings)
        .allCodes()
        .map(({ name, code }) => ({ name, code: code.replace('{host}', headers.host ?? '') })),
    );
    this.server.get('/sandbox/devices', () => this.world.the(Surroundings).allDevices());
    this.server.post('/sandbox/payments', ({ body }) => ({
      paid: this.world.the(Surroundings).pay((body as { orderInfo: string }).orderInfo),
    }));
    this.server.post('/sandbox/joined', ({ body }) => {
      const { macAddress } = body as { macAddress: string };
      for (const hear of this.world.the(Surroundings).joins) hear(macAddress);
      return {};
    });
    this.server.post('/sandbox/offers', ({ body }) => {
      const { update, ad } = body as { update?: string; ad?: Parameters<Offers['advertise']>[0] };
      if (update) this.world.the(Offers).update(update);
      if (ad) this.world.the(Offers).advertise(ad);
      return {};
    });
    this.server.post('/sandbox/stores', ({ body }) => {
      addStores(this.world, (body as { count: number }).count);
      return {};
    });
    // What is installed is not offered again.
    this.server.post('/sandbox/installed', () => {
      this.world.the(Offers).upgrade = {};
      return {};
    });
    this.server.post('/sandbox/reset', () => {
      this.reset();
      return {};
    });
  }
}

interface Answer {
  status: number;
  /** Text is sent as a page, anything else as JSON. */
  body?: unknown;
}

function wrongAnswer({ answer, message }: Fault): Answer {
  if (answer === 'refusal') return { status: 200, body: { code: 1, message } };
  if (answer === 'no data') return { status: 200, body: { code: 0 } };
  if (answer === 'nothing') return { status: 200 };
  if (answer === 'html') return { status: 200, body: '<!doctype html><title>Gateway</title><p>502' };
  const statusCode = Number(answer);
  return { status: statusCode, body: { error: { statusCode, message } } };
}

/** Nothing where the answer holds lists, and texts for its numbers: how servers err. */
function confuse(body: unknown) {
  const { data } = body as { data?: Record<string, unknown> };
  for (const record of Array.isArray(data) ? data : [data]) {
    if (!record || typeof record !== 'object') continue;
    for (const [key, value] of Object.entries(record)) {
      if (Array.isArray(value)) record[key] = null;
      if (typeof value === 'number') record[key] = String(value);
    }
  }
}

/** JSON where it is JSON, otherwise text; pictures stay as they are. */
function readBody({ headers, url }: FastifyRequest, body: Buffer): unknown {
  if (url.startsWith('/oss/')) return body;
  const text = (headers['content-encoding'] === 'gzip' ? gunzipSync(body) : body).toString();
  try {
    return text ? JSON.parse(text) : undefined;
  } catch {
    return text;
  }
}

async function readData(request: FastifyRequest): Promise<Answer> {
  const file = basename((request.params as { file: string }).file);
  const text = await readFile(new URL(`data/${file}`, import.meta.url), 'utf8').catch(() => undefined);
  return text ? { status: 200, body: JSON.parse(text) } : { status: 404, body: {} };
}

/** On a phone the app's pages come from the phone itself, so every call crosses origins. */
async function allowOtherOrigins(request: FastifyRequest, reply: FastifyReply) {
  if (request.url.startsWith('/sandbox/')) return;
  reply.header('Access-Control-Allow-Origin', '*');
  if (request.method !== 'OPTIONS') return;
  reply.header('Access-Control-Allow-Methods', 'GET, POST, PUT');
  reply.header('Access-Control-Allow-Headers', request.headers['access-control-request-headers'] ?? '*');
  await reply.code(204).send();
}

function sendStandInPage(_: FastifyRequest, reply: FastifyReply) {
  return reply.type('text/html; charset=utf-8').send(`<!doctype html><html lang="zh-CN">
<meta name="viewport" content="width=device-width"><title>演示环境</title>
<body style="font: 16px/1.6 system-ui; margin: 15vh 24px; text-align: center">
<h1 style="font-size: 20px">这里是演示环境</h1><p>帮助中心和在线客服的内容在平台的网站上，演示环境没有这些页面。</p>`);
}
