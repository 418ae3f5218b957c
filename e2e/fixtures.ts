import { writeFile } from 'node:fs/promises';
import { test as base, expect, type Locator, type Page } from '@playwright/test';
import { Accounts } from '../sandbox/accounts/accounts';
import type { Account } from '../sandbox/accounts/account';
import { Sandbox } from '../sandbox/server';
import { Phone } from './phone';

export { expect };

/** Every journey begins on this Wednesday morning, on the phone and on the platform. */
export const START = Date.parse('2026-05-20T10:00:00+08:00');

const PAGE = 'ion-app > ion-router-outlet > .ion-page:visible';

const MOBILES = { owner: '13800000001', staff: '13800000002', 'second owner': '13800000003' };

interface Journey {
  /** Whether the phone fetches only the pages that are opened. Most journeys don't need the others. */
  savesData: boolean;
  /** The platform of this journey alone: its world, the requests that it received, and faults on demand. */
  sandbox: Sandbox;
  /** Opens the app as someone who signed in earlier, and waits for the home tab. */
  signIn: (who: keyof typeof MOBILES) => Promise<Account>;
  /** Goes to a route of the running app: `open('/account-switch')`. */
  open: (route: string) => Promise<void>;
  /** Lets time pass on the phone and on the platform. */
  pass: (ms: number) => Promise<void>;
  /** The page on top. Covered pages stay in the document, and `page.getByText` finds their texts too. */
  top: Locator;
  /** What the phone answers to the app, and what the app asked of it. */
  phone: Phone;
}

export const test = base.extend<Journey, { app: string; server: Sandbox }>({
  /** The folder of the built app. */
  app: ['dist', { option: true, scope: 'worker' }],

  server: [
    async ({ app }, use) => {
      const server = await new Sandbox({ app }).listen();
      await use(server);
      await server.close();
    },
    { scope: 'worker' },
  ],

  baseURL: async ({ server }, use) => use(server.address),

  savesData: [true, { option: true }],

  sandbox: async ({ server }, use, info) => {
    server.reset(START);
    await use(server);
    if (info.status !== info.expectedStatus) {
      const lines = server.received.map(({ method, path, status, body, reply }) =>
        [method, path, status ?? 'no answer', JSON.stringify(body), '→', JSON.stringify(reply)].join(' '),
      );
      await writeFile(info.outputPath('requests.txt'), lines.join('\n'));
    }
    expect(server.unknownPaths, 'paths that no file in sandbox/areas.ts answers').toEqual([]);
  },

  page: async ({ page, savesData, sandbox: _ }, use) => {
    const errors = watchErrors(page);
    await page.clock.install({ time: START });
    await page.addInitScript(saveData => {
      // Two pages at once, one of them leaving, would make every text ambiguous. Answered dialogs leave at once, too.
      const done = () => Promise.resolve();
      const leave = () => ({ duration: done, beforeAddWrite: done, play: done, destroy: done });
      const leaves = { alertLeave: leave, modalLeave: leave, actionSheetLeave: leave, loadingLeave: leave };
      Object.assign(window, { Ionic: { config: { animated: false, ...leaves } } });
      Object.defineProperty(navigator, 'connection', { value: { saveData } });
    }, savesData);
    // Before every touch and expectation the page draws what it has to draw, as it would for a person.
    await page.addLocatorHandler(page.locator('html'), () => page.clock.runFor(20), { noWaitAfter: true });
    await use(page);
    expect(errors, 'errors in the page').toEqual([]);
  },

  signIn: async ({ page, sandbox }, use) =>
    use(async who => {
      const accounts = sandbox.world.the(Accounts);
      const account = accounts.withMobile(MOBILES[who]);
      await store(page, sessionOf(account, accounts));
      await page.goto('/');
      // What is opened before home has come in would stand on the start screen.
      await page.locator('app-home-tabs:not(.ion-page-invisible)').waitFor();
      return account;
    }),

  open: async ({ page }, use) =>
    use(async route => {
      const before = await page.locator(PAGE).last().elementHandle();
      const isSame = screenOf(route) === screenOf(new URL(page.url()).hash.slice(1));
      await page.evaluate(hash => (location.hash = hash), route);
      // Until it has gone, the page before would answer for the new one.
      if (!isSame) await before?.waitForElementState('hidden');
    }),

  pass: async ({ page, sandbox }, use) =>
    use(async ms => {
      sandbox.world.pass(ms);
      await page.clock.fastForward(ms);
    }),

  top: async ({ page }, use) => use(page.locator('.ion-page:visible').last()),

  phone: async ({ page }, use) => use(new Phone(page)),
});

/** The tabs of home share their page, and so do records of one kind. */
function screenOf(route: string) {
  return /^\/index|^(\/[^/?]+){1,2}/.exec(route)?.[0];
}

/** What the phone keeps of someone who signed in earlier. */
export function sessionOf(account: Account, accounts: Accounts) {
  const { token, USER_INFO, ...entry } = accountEntry(account, accounts);
  return { token, USER_INFO, al: [{ ...entry, token, USER_INFO, isCurrent: true }] };
}

/** An account among those that have signed in on the phone. */
export function accountEntry(account: Account, accounts: Accounts, validForMs?: number) {
  const record = accounts.detailOf(account);
  const { id: userId, username: name, mobile } = record;
  const token = accounts.token(account, validForMs);
  return { index: 0, userId, token, name, mobile, type: account.staff ? 1 : 0, USER_INFO: record };
}

/** Writes into the phone's local store before the app starts; what is not text is stored as JSON. */
export async function store(page: Page, values: Record<string, unknown>) {
  await page.goto('/help/');
  const texts = Object.entries(values).map(([key, value]) => [
    key,
    typeof value === 'string' ? value : JSON.stringify(value),
  ]);
  await page.evaluate(entries => entries.forEach(([key, value]) => localStorage.setItem(key, value)), texts);
}

/** What the app keeps under a key of the local store, read as JSON where it is JSON. */
export function stored(page: Page, key: string) {
  return page.evaluate(name => {
    const text = localStorage.getItem(name);
    try {
      return JSON.parse(text ?? 'null');
    } catch {
      return text;
    }
  }, key);
}

/**
 * Collects crashes and logged errors. A refused request is the journey's own affair, and so is code that it keeps from
 * arriving; a missing file is not.
 */
function watchErrors(page: Page) {
  const errors: string[] = [];
  page.on('pageerror', error => errors.push(`${error.stack ?? error.message} on ${page.url()}`));
  page.on('console', message => {
    if (message.type() !== 'error') return;
    const { url } = message.location();
    const refused =
      message.text().startsWith('Failed to load resource') && /\/(api|collect|data|oss)\//.test(url);
    const keptBack = message.text().endsWith('net::ERR_FAILED') && /(\/|\.js)$/.test(url);
    if (!refused && !keptBack) errors.push(`${message.text()} (${url}) on ${page.url()}`);
  });
  return errors;
}

/** Moves a finger over the screen: a scroll, a pull or a push, by what lies there. */
export async function drag(page: Page, x: number, y: number, byX: number, byY: number) {
  const session = await page.context().newCDPSession(page);
  const touch = (type: 'touchStart' | 'touchMove' | 'touchEnd', part?: number) => {
    const touchPoints = part === undefined ? [] : [{ x: x + byX * part, y: y + byY * part }];
    return session.send('Input.dispatchTouchEvent', { type, touchPoints });
  };
  await touch('touchStart', 0);
  for (let step = 1; step <= 8; step++) await touch('touchMove', step / 8);
  // What it moves follows a frame later.
  await page.clock.runFor(100);
  await touch('touchEnd');
  await session.detach();
}

/** Pulls the page on screen down until it loads anew. */
export async function pullDown(page: Page) {
  await expect(page.locator('ion-refresher.refresher-active'), 'an earlier pull is over').toHaveCount(0);
  await drag(page, 195, 300, 0, 340);
}
