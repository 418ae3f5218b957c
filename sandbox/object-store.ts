/*
 * Keeps uploaded pictures in memory and serves them back. An operator first fetches a key pair
 * with a token; the upload then carries that token in a header and a signature made with the key,
 * and a PUT is kept when both fit. Reading asks for neither. The routes look the store up through
 * `current()` on each request, so they follow a change of world.
 */
import { createHmac } from 'node:crypto';
import type { FastifyInstance, FastifyRequest } from 'fastify';
import type { Api } from './api';
import { refuse } from './refuse';
import { Dice, type World } from './world';

const CREDENTIALS_MS = 60 * 60_000;
const KEY_ID = 'sandbox-key-id';
const KEY_SECRET = 'sandbox-key-secret';

interface StoredObject {
  type: string;
  content: Buffer;
}

/** Takes pictures that come with credentials of the last hour, and gives them back to everyone. */
export class ObjectStore {
  readonly objects = new Map<string, StoredObject>();
  private readonly dice = new Dice('object store');
  private readonly issued = new Map<string, number>();

  constructor(private readonly world: World) {}

  issueToken() {
    const token = `sts-${this.dice.number(1e8, 9e8)}`;
    this.issued.set(token, this.world.now() + CREDENTIALS_MS);
    return token;
  }

  /**
   * An unknown token counts as expired at 0, and a missing header turns into the string
   * "undefined" and ends the same way. The comparison is strict: a token issued at time t is good
   * until just before t + 3,600,000 ms.
   */
  accepts(token: unknown) {
    return (this.issued.get(String(token)) ?? 0) > this.world.now();
  }
}

export function objectStore(api: Api, world: World) {
  api.get('oss/sts/getToken', {}, (_, { operator }) => {
    if (!operator.enable) refuse('账号已停用');
    return {
      accessKeyId: KEY_ID,
      accessKeySecret: KEY_SECRET,
      bucket: 'franchisee-pictures',
      securityToken: world.the(ObjectStore).issueToken(),
      userIconDir: `certification/${operator.franchiseeId}`,
      inspectionDir: `inspection/${operator.franchiseeId}`,
    };
  });
}

/** PUT and GET of `oss/<bucket>/<key>`. */
export function serveObjects(server: FastifyInstance, current: () => World) {
  server.put('/oss/*', (request, reply) => {
    const store = current().the(ObjectStore);
    if (!store.accepts(request.headers['x-oss-security-token'])) {
      return reply
        .code(403)
        .send({ Code: 'InvalidAccessKeyId', Message: 'The credentials are missing or expired.' });
    }
    if (request.headers.authorization !== signatureOf(request)) {
      return reply
        .code(403)
        .send({ Code: 'SignatureDoesNotMatch', Message: 'The request is signed wrongly.' });
    }
    const content = request.body as Buffer;
    // The URL as sent is the key, with `/oss` and its escapes left in, so a GET has to spell it in
    // the same way. A second PUT replaces the first.
    store.objects.set(request.url, { type: request.headers['content-type'] ?? 'image/png', content });
    return reply.header('ETag', `"${content.length}"`).send();
  });

  server.get('/oss/*', (request, reply) => {
    const found = current().the(ObjectStore).objects.get(request.url);
    return found ? reply.type(found.type).send(found.content) : reply.code(404).send();
  });
}

/** The `Authorization` that belongs to a request, as the store's protocol defines it. */
function signatureOf({ method, url, headers }: FastifyRequest) {
  const storeHeaders = Object.keys(headers).filter(name => name.startsWith('x-oss-'));
  // Order and line breaks are part of what is signed, so an absent header leaves an empty line.
  // The path goes in unescaped and without its prefix: `/oss/franchisee-pictures/a%20b.png`
  // becomes `/franchisee-pictures/a b.png`.
  const text = [
    method,
    headers['content-md5'] ?? '',
    headers['content-type'] ?? '',
    headers['x-oss-date'] ?? headers.date,
    ...storeHeaders.sort().map(name => `${name}:${headers[name]}`),
    decodeURIComponent(url.replace(/^\/oss/, '')),
  ].join('\n');
  return `OSS ${KEY_ID}:${createHmac('sha1', KEY_SECRET).update(text).digest('base64')}`;
}
