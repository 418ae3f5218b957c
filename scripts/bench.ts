// How fast the built app is on a cheap phone: Chromium with its processor slowed, medians of several runs, one table.
// Figures to compare come from an idle machine; `RUNS=9 npm run bench` takes more of them. The same build takes twice as
// long on another machine, or in another hour: measure a change and the state before it in turn.
import { loadavg } from 'node:os';
import { brotliCompressSync } from 'node:zlib';
import { type BrowserContext, chromium, devices, type Page, type Response } from '@playwright/test';
import { sessionOf, store } from '../e2e/fixtures';
import { Accounts } from '../sandbox/accounts/accounts';
import { addStores } from '../sandbox/large-world';
import { Sandbox } from '../sandbox/server';
import buildIfOld from './build-if-old';
import { findChromium } from './chromium';

const RUNS = Number(process.env['RUNS'] ?? 5);
const SLOWDOWN = 4;

/** A tap on a row, and what stands on the page that it opens once its content is there. */
const TAPS = [
  {
    name: 'washer',
    from: '/washer-home/device-list/0',
    open: 'app-sales-point-item > *',
    row: 'app-device-item',
    content: 'app-washer-device-detail .summary',
  },
  {
    name: 'washer order',
    from: '/washer-home/order',
    row: 'app-order-card button:text-is("详情")',
    content: 'app-washer-order-details .card b',
  },
  {
    name: 'store',
    from: '/sales-points-home',
    open: 'app-subject-card > *',
    row: 'app-sales-points-item',
    content: 'app-outlets-management .card',
  },
  {
    name: 'staff member',
    from: '/staff-manage',
    row: 'app-staff-item',
    content: 'app-personnel-detail .card',
  },
  {
    name: 'washers from home',
    from: '/index/home',
    row: 'app-category-item button',
    content: 'app-washer-home app-devices-meter',
    // Its figures, not the dashes in their places.
    words: '：\\d',
    limit: 160,
  },
];

const LISTS = {
  washers: '/washer-home/device-list/0',
  boxes: '/norvubox-home/device-list/0',
  launchers: '/launcher-home/devices-list/0',
  'water devices': '/clearwater-home/devices-list/0',
  showers: '/shower-home/device-list/0',
  'power controllers': '/control-box-home/device-list/0',
};

/** Ten screens, opened and left in turn. */
const SCREENS = [
  '/washer-home',
  '/washer-home/device-list/0',
  '/washer-home/device-detail/80213402',
  '/washer-home/order',
  '/washer-home/statistics',
  '/sales-points-home',
  '/outlets-management/add',
  '/staff-manage',
  '/setting',
  '/function-center',
];

interface Figure {
  unit: string;
  limit?: number;
  values: number[];
}

const figures = new Map<string, Figure>();

function note(name: string, unit: string, value: number, limit?: number) {
  const figure = figures.get(name) ?? { unit, limit, values: [] };
  figure.values.push(value);
  figures.set(name, figure);
}

buildIfOld();
const sandbox = await new Sandbox().listen();
const browser = await chromium.launch({ executablePath: findChromium() });
/** Compiles nothing ahead, so that its heap holds what the app keeps: compiled code alone grows by a fifth. */
const plainBrowser = await chromium.launch({
  executablePath: findChromium(),
  args: ['--js-flags=--no-opt --no-maglev --no-sparkplug'],
});
const load = [loadavg()[0]];
for (let run = 1; run <= RUNS; run++) {
  process.stdout.write(`\rRun ${run} of ${RUNS}…`);
  for (const measure of [firstScreen, home, taps, largeLists, memory]) {
    sandbox.reset();
    const context = await (measure === memory ? plainBrowser : browser).newContext({
      ...devices['Pixel 5'],
      locale: 'zh-CN',
      baseURL: sandbox.address,
    });
    await measure(context);
    await context.close();
  }
}
load.push(loadavg()[0]);
await browser.close();
await plainBrowser.close();
await sandbox.close();
print();

/** From nothing on the phone to the sign-in form. */
async function firstScreen(context: BrowserContext) {
  const page = await slowPage(context);
  const answers: Response[] = [];
  page.on('response', answer => answers.push(answer));
  await page.goto('/');
  note('sign-in form', 'ms', await seen(page, 'app-login input'));
  // Servers send texts compressed, the sandbox does not. Only now: meanwhile the sandbox could not answer.
  const sizes = await Promise.all(
    answers.map(answer =>
      answer.body().then(
        body =>
          (/image\/(?!svg)|font/.test(answer.headers()['content-type']) ? body : brotliCompressSync(body))
            .length,
        () => 0,
      ),
    ),
  );
  note('transferred before it (brotli)', 'kB', sizes.reduce((sum, size) => sum + size, 0) / 1000, 250);
}

/** The app opens for someone whose income it has shown before. */
async function home(context: BrowserContext) {
  const page = await slowPage(context);
  const { id } = await signIn(page);
  await page.goto('/');
  await seen(page, 'app-home');
  await page.evaluate(key => {
    const tags = ['incomeToday', 'incomeYesterday', 'incomeThisMonth'].map(tag => ({ tag, value: 123_400 }));
    localStorage.setItem(
      key,
      JSON.stringify({ time: Date.now(), data: { tags, deviceCount: { washer: 49 } } }),
    );
  }, `homeIncomeCache_${id}`);
  await page.reload();
  const shown = await seen(page, 'app-home-tabs ion-tab-bar');
  const figuresShown = await seen(page, 'app-home-top .figures b', '1234');
  note('home tab', 'ms', shown, 1050);
  note('its figures after it, cached', 'ms', Math.max(0, figuresShown - shown), 300);
}

async function taps(context: BrowserContext) {
  const page = await slowPage(context);
  await signIn(page);
  await page.goto('/');
  await seen(page, 'app-home');
  await pagesFetched(page);
  for (const { name, from, open, row, content, words = '\\S', limit } of TAPS) {
    await page.evaluate(hash => (location.hash = hash), from);
    if (open) await page.locator(open).first().tap();
    const target = page.locator(`.ion-page:not(.ion-page-hidden) ${row}`).first();
    await target.waitFor();
    await page.waitForTimeout(500);
    await page.evaluate(() =>
      addEventListener('click', ({ timeStamp }) => (document.body.dataset['tap'] = String(timeStamp)), {
        capture: true,
        once: true,
      }),
    );
    const seen = page.evaluate(opened, [content, words]);
    await target.tap();
    const tapped = await page.evaluate(() => Number(document.body.dataset['tap']));
    const [shown, settled] = await seen;
    note(`tap to content: ${name}`, 'ms', shown - tapped, limit);
    note(`tap until it stands alone: ${name}`, 'ms', settled - tapped, 400);
  }
}

/** Tells when the content of a page is first there, and when the page before it is gone; it looks once a frame. */
async function opened([content, words]: string[]) {
  let shown = 0;
  for (;;) {
    await new Promise(requestAnimationFrame);
    const element = document.querySelector(content);
    if (!element || !new RegExp(words).test(element.textContent)) continue;
    // Only now: asked in every frame, this would have the page laid out once more each time.
    if (!shown && !element.checkVisibility({ visibilityProperty: true, opacityProperty: true })) continue;
    shown ||= performance.now();
    const pages = document.querySelectorAll('ion-app > ion-router-outlet > .ion-page:not(.ion-page-hidden)');
    if (shown && pages.length === 1) return [shown, performance.now()];
  }
}

/** A thousand devices of each kind in a hundred stores: each list scrolled to the end, then a store opened. */
async function largeLists(context: BrowserContext) {
  addStores(sandbox.world, 100);
  const page = await slowPage(context);
  await signIn(page);
  await page.goto('/');
  await seen(page, 'app-home');
  await pagesFetched(page);
  const frames = () =>
    page.evaluate(() => (window as unknown as { slowFrames: number[] }).slowFrames.splice(0));
  const devtools = await context.newCDPSession(page);
  for (const [kind, address] of Object.entries(LISTS)) {
    await page.evaluate(hash => (location.hash = hash), address);
    const list = page.locator('.ion-page:not(.ion-page-hidden)').last();
    await list.locator('app-sales-point-item').nth(5).waitFor();
    await page.waitForTimeout(1000);
    await frames();

    const end = list.getByText('～我是有底线的～');
    while (!(await end.isVisible())) {
      await devtools.send('Input.synthesizeScrollGesture', { x: 200, y: 600, yDistance: -3000, speed: 4000 });
    }
    note(`1,000 ${kind}: longest frame while scrolling`, 'ms', Math.max(0, ...(await frames())), 50);
    // The last rows are still being drawn over the end line: the third from below would be another one by and by.
    await page.waitForTimeout(500);
    await frames();
    const store = list.locator('app-sales-point-item').nth(-3);
    await store.locator('> *').first().tap();
    // Meanwhile nothing asks the page anything: looking for the rows would take its share of every frame.
    await page.waitForTimeout(2000);
    if ((await store.locator('app-device-item').count()) !== 10)
      throw new Error(`No store of ${kind} opened`);
    note(`1,000 ${kind}: longest frame while a store opens`, 'ms', Math.max(0, ...(await frames())), 50);
  }
}

/** What a hundred screens leave behind, in per cent of the heap after the first ten. */
async function memory(context: BrowserContext) {
  const page = await context.newPage();
  await signIn(page);
  await page.goto('/');
  await seen(page, 'app-home');
  await pagesFetched(page);
  const devtools = await context.newCDPSession(page);
  const heap = async () => {
    await devtools.send('HeapProfiler.collectGarbage');
    return (await devtools.send('Runtime.getHeapUsage')).usedSize;
  };
  const openAll = async () => {
    for (const screen of SCREENS) {
      await page.getByRole('button', { name: /切换/ }).tap();
      await seen(page, 'app-account-switch');
      // It takes the place of the page just opened, and home lies under it.
      await page.evaluate(hash => (location.hash = hash), screen);
      await page.locator('app-account-switch').waitFor({ state: 'detached' });
      await page.waitForTimeout(150);
      await page.locator('.ion-page:visible').last().locator('app-nav-header .back').tap();
      await page.locator('app-home').waitFor();
    }
    await page.waitForTimeout(500);
  };
  await openAll();
  const afterTen = await heap();
  for (let round = 2; round <= 10; round++) await openAll();
  note('heap growth from 10 to 100 screens', '%', (100 * (await heap())) / afterTen - 100, 20);
}

async function slowPage(context: BrowserContext) {
  const page = await context.newPage();
  await page.addInitScript(() => {
    const slowFrames: number[] = [];
    Object.assign(window, { slowFrames });
    // Reports every frame that took longer than 50 ms.
    new PerformanceObserver(list =>
      slowFrames.push(...list.getEntries().map(({ duration }) => duration)),
    ).observe({
      type: 'long-animation-frame',
    });
  });
  const devtools = await context.newCDPSession(page);
  await devtools.send('Emulation.setCPUThrottlingRate', { rate: SLOWDOWN });
  return page;
}

async function signIn(page: Page) {
  const accounts = sandbox.world.the(Accounts);
  const owner = accounts.owner('13800000001')!;
  await store(page, sessionOf(owner, accounts));
  return owner;
}

/**
 * Waits until something stands on the screen, and tells how long after the page's start that was. It looks once a frame:
 * Playwright's own waits look ever more seldom, and would measure in steps.
 */
async function seen(page: Page, selector: string, words = '') {
  const at = page.evaluate(
    async ([wanted, pattern]) => {
      for (;;) {
        await new Promise(requestAnimationFrame);
        const element = document.querySelector<HTMLElement>(wanted);
        const there = element?.checkVisibility({ visibilityProperty: true, opacityProperty: true });
        if (there && new RegExp(pattern).test(element!.innerText)) return performance.now();
      }
    },
    [selector, words],
  );
  const limit = new Promise<never>((_, reject) =>
    setTimeout(() => reject(new Error(`Nothing to see of ${selector}`)), 60_000).unref(),
  );
  return Promise.race([at, limit]);
}

/** Waits until the app has fetched its pages ahead, as it has on a phone in use. */
async function pagesFetched(page: Page) {
  const count = () => page.evaluate(() => performance.getEntriesByType('resource').length);
  await page.waitForTimeout(4000);
  for (let before = -1; before !== (await count()); await page.waitForTimeout(1500)) before = await count();
}

function print() {
  const rows = [...figures].map(([name, { unit, limit, values }]) => {
    const sorted = values.toSorted((a, b) => a - b);
    const show = (value: number) => `${value.toFixed(0)} ${unit}`;
    const median = sorted[Math.floor(sorted.length / 2)];
    return {
      '': name,
      median: show(median),
      range: `${show(sorted[0])} to ${show(sorted.at(-1)!)}`,
      limit: limit === undefined ? '' : show(limit),
      met: limit === undefined ? '' : median <= limit ? 'yes' : 'NO',
    };
  });
  console.log(
    `\r${RUNS} runs, processor slowed ${SLOWDOWN} times, load of this machine ${load.map(it => it.toFixed(1)).join(' to ')}`,
  );
  console.table(rows);
}
