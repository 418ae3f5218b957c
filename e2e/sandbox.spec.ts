/*
 * Checks the sandbox's own API, mostly with plain requests and without opening a page. The first
 * test signs tokens through Accounts and compares what an owner, a clerk and callers without a
 * valid session get back. The second adds faults to the sign-in path and checks how long they hold
 * and that a held request goes on once its fault is lifted.
 */
import { Accounts } from '../sandbox/accounts/accounts';
import { expect, test } from './fixtures';

const api = '/api/manager_app/v1/';

test('the platform answers by who asks', async ({ sandbox, request }) => {
  const accounts = sandbox.world.the(Accounts);
  const [owner, clerk] = ['13800000001', '13800000002'].map(mobile => accounts.withMobile(mobile));
  // Posts when there is data and gets otherwise. It returns the parsed body, so the checks below
  // read the code inside the answer and not the HTTP status.
  const ask = async (token: string, path: string, data?: object) => {
    const headers = { Authorization: `Bearer ${token}` };
    const reply = await request.fetch(api + path, { headers, data, method: data ? 'POST' : 'GET' });
    return reply.json();
  };

  // Nobody, a session that has run out, and a forged token are sent to sign-in.
  const [head, , signature] = accounts.token(clerk).split('.');
  // The owner's payload stands between the clerk's header and signature, so the signature doesn't
  // belong to what the token claims.
  const forged = [head, accounts.token(owner).split('.')[1], signature].join('.');
  for (const token of ['', accounts.token(owner, -1), forged]) {
    expect((await ask(token, 'user/detail')).error?.statusCode).toBe(401);
  }

  // A missing right is a refusal with a text, never a reason to sign in again.
  const newMobile = { mobile: '13700000001', captcha: '1234' };
  expect(await ask(accounts.token(clerk), 'user/changeMobile', newMobile)).toMatchObject({
    code: 1403,
    message: expect.stringContaining('权限'),
  });

  // Stores come in groups, so they are counted across them: groups of 2 and 3 stores give 5.
  const storesSeenBy = async (token: string) => {
    const { data } = await ask(token, 'commonality/store/list/filtrate');
    return data.flatMap((group: { stores: unknown[] }) => group.stores).length;
  };
  expect(await storesSeenBy(accounts.token(owner))).toBe(9);
  expect(await storesSeenBy(accounts.token(clerk))).toBe(2);
});

test('a fault meets as many requests as it was asked for', async ({ sandbox, request }) => {
  const signIn = () =>
    request.post(`${api}user/login`, { data: { mobile: '13800000001', password: 'abc123456' } });

  sandbox.faults.add('user/login', { answer: 'refusal', message: '系统繁忙', times: 1 });
  // With times: 1 the first sign-in meets the fault, and the same request succeeds right after it.
  expect(await (await signIn()).json()).toEqual({ code: 1, message: '系统繁忙' });
  expect((await (await signIn()).json()).code).toBe(0);

  sandbox.faults.add('user/login', { answer: 'broken off', done: true });
  await expect(signIn()).rejects.toThrow();
  sandbox.faults.liftAll();

  const held = sandbox.faults.add('user/login', { lateMs: 60_000 });
  const late = signIn();
  // Two answered sign-ins, the broken off one and the held one make 4. Waiting for this count
  // makes sure that the last request has arrived before its fault is lifted.
  await expect.poll(() => sandbox.requestsTo('user/login').length).toBe(4);
  held.lift();
  expect((await late).status()).toBe(200);
});
