// How fast the built app is on a cheap phone: Chromium with its processor slowed, medians of several runs, one table.
// Milliseconds depend on the machine and the hour, so `npm run bench <commit>` measures that commit's build in turn with
// today's. Only an idle machine shows small changes. `RUNS=2 npm run bench` is quicker, but can't tell a change from chance.
import { brotliCompressSync } from 'node:zlib';
import { type BrowserContext, chromium, devices, type Page, type Response } from '@playwright/test';
import { sessionOf, store } from '../e2e/fixtures';
import { Accounts } from '../sandbox/accounts/accounts';
import { addStores } from '../sandbox/large-world';
import { Sandbox } from '../sandbox/server';
import buildIfOld from './build-if-old';
import { buildOf } from './build-of';
import { findChromium } from './chromium';

/** So many that hardly one of the two dozen figures differs by chance. */
const RUNS = Number(process.env['RUNS'] ?? 7);
const SLOWDOWN = 4;

/** What hardly depends on the machine has a limit, and needs no spread. */
const LIMITS: Record<string, number> = {
  'kB before the sign-in form, compressed': 250,
  'heap after 100 screens, % of that after 10': 120,
};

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

interface Build {
  name: string;
  sandbox: Sandbox;
  figures: Record<string, number[]>;
}

const commit = process.argv[3];
buildIfOld();
const builds = [await serve('today', 'dist')];
if (commit) builds.push(await serve(commit, buildOf(commit)));
/** The one that is being measured. */
let build = builds[0];

const browser = await chromium.launch({ executablePath: findChromium() });
/** Compiles nothing ahead, so that its heap holds what the app keeps: compiled code alone grows by a fifth. */
const plainBrowser = await chromium.launch({
  executablePath: findChromium(),
  args: ['--js-flags=--no-opt --no-maglev --no-sparkplug'],
});
for (let run = 1; run <= RUNS; run++) {
  console.log(`Run ${run} of ${RUNS}…`);
  for (const measure of [firstScreen, home, taps, largeLists]) {
    for (build of run % 2 ? builds : builds.toReversed()) await onPhone(measure);
  }
}
for (build of builds) await onPhone(memory);
console.table(Object.fromEntries(Object.keys(build.figures).map(name => [name, row(name)])));
process.exit();

async function serve(name: string, app: string): Promise<Build> {
  return { name, sandbox: await new Sandbox({ app }).listen(), figures: {} };
}

async function onPhone(measure: (context: BrowserContext) => Promise<void>) {
  build.sandbox.reset();
  const context = await (measure === memory ? plainBrowser : browser).newContext({
    ...devices['Pixel 5'],
    locale: 'zh-CN',
    baseURL: build.sandbox.address,
  });
  await measure(context).catch(cause => {
    throw new Error(`${build.name} can't be measured; an old commit may not fit today's sandbox`, { cause });
  });
  await context.close();
}

function note(name: string, value: number) {
  (build.figures[name] ??= []).push(value);
}

/** A row of the table. Two builds differ when even the nearest of their runs do: then 1 lies outside the spread. */
function row(name: string) {
  const sorted = builds.map(({ figures }) => figures[name].toSorted((a, b) => a - b));
  const medians = sorted.map(values => values[Math.floor(values.length / 2)]);
  const shown = Object.fromEntries(builds.map((it, at) => [it.name, Math.round(medians[at])]));
  if (LIMITS[name]) return { ...shown, limit: LIMITS[name] };
  if (!commit) return shown;
  const [today, then] = sorted;
  const [least, most] = [today[0] / then.at(-1)!, today.at(-1)! / then[0]];
  const ratio = (medians[0] / medians[1]).toFixed(2);
  const differs = least > 1 ? 'more' : most < 1 ? 'less' : '';
  return { ...shown, ratio, spread: `${least.toFixed(2)} to ${most.toFixed(2)}`, differs };
}

/** From nothing on the phone to the sign-in form. */
async function firstScreen(context: BrowserContext) {
  const page = await slowPage(context);
  const answers: Response[] = [];
  page.on('response', answer => answers.push(answer));
  await page.goto('/');
  note('sign-in form, ms', await seen(page, 'app-login input'));
  // Servers send texts compressed, the sandbox does not. Only now: meanwhile the sandbox could not answer.
  const bodies = await Promise.all(answers.map(answer => answer.body().catch(() => '')));
  const sizes = bodies.map(body => brotliCompressSync(body).length);
  note('kB before the sign-in form, compressed', sizes.reduce((sum, size) => sum + size, 0) / 1000);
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
  note('home tab, ms', await seen(page, 'app-home-tabs ion-tab-bar'));
  note('its figures of last time, ms', await seen(page, 'app-home-top .figures b', '1234'));
}

async function taps(context: BrowserContext) {
  const page = await slowPage(context);
  await signIn(page);
  await page.goto('/');
  await seen(page, 'app-home');
  await pagesFetched(page);
  for (const { name, from, open, row, content, words = '\\S' } of TAPS) {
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
    const moments = page.evaluate(opened, [content, words]);
    await target.tap();
    const tapped = await page.evaluate(() => Number(document.body.dataset['tap']));
    const [shown, settled] = await moments;
    note(`tap to content: ${name}, ms`, shown - tapped);
    note(`tap until it stands alone: ${name}, ms`, settled - tapped);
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
  addStores(build.sandbox.world, 100);
  const page = await slowPage(context);
  await signIn(page);
  await page.goto('/');
  await seen(page, 'app-home');
  await pagesFetched(page);
  // Frames are reported from 50 ms on.
  const longestFrame = () =>
    page.evaluate(() =>
      Math.max(50, ...(window as unknown as { slowFrames: number[] }).slowFrames.splice(0)),
    );
  const devtools = await context.newCDPSession(page);
  for (const [kind, address] of Object.entries(LISTS)) {
    await page.evaluate(hash => (location.hash = hash), address);
    const list = page.locator('.ion-page:not(.ion-page-hidden)').last();
    await list.locator('app-sales-point-item').nth(5).waitFor();
    await page.waitForTimeout(1000);
    await longestFrame();

    const end = list.getByText('～我是有底线的～');
    while (!(await end.isVisible())) {
      await devtools.send('Input.synthesizeScrollGesture', { x: 200, y: 600, yDistance: -3000, speed: 4000 });
    }
    note(`1,000 ${kind}: longest frame while scrolling, ms`, await longestFrame());
    // The last rows are still being drawn over the end line: the third from below would be another one by and by.
    await page.waitForTimeout(500);
    await longestFrame();
    const store = list.locator('app-sales-point-item').nth(-3);
    await store.locator('> *').first().tap();
    // Meanwhile nothing asks the page anything: looking for the rows would take its share of every frame.
    await page.waitForTimeout(2000);
    if ((await store.locator('app-device-item').count()) !== 10)
      throw new Error(`No store of ${kind} opened`);
    note(`1,000 ${kind}: longest frame while a store opens, ms`, await longestFrame());
  }
}

/** What a hundred screens leave behind. */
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
  note('heap after 100 screens, % of that after 10', (100 * (await heap())) / afterTen);
}

async function slowPage(context: BrowserContext) {
  const page = await context.newPage();
  await page.addInitScript(() => {
    const slowFrames: number[] = [];
    Object.assign(window, { slowFrames });
    const observer = new PerformanceObserver(list =>
      slowFrames.push(...list.getEntries().map(({ duration }) => duration)),
    );
    observer.observe({ type: 'long-animation-frame' });
  });
  const devtools = await context.newCDPSession(page);
  await devtools.send('Emulation.setCPUThrottlingRate', { rate: SLOWDOWN });
  return page;
}

async function signIn(page: Page) {
  const accounts = build.sandbox.world.the(Accounts);
  const owner = accounts.owner('13800000001')!;
  await store(page, sessionOf(owner, accounts));
  return owner;
}

/** Waits until something stands on the screen, looking at every frame, and tells how long after the page's start that was. */
async function seen(page: Page, selector: string, words = '') {
  const at = await page.waitForFunction(
    ([wanted, pattern]) => {
      const element = document.querySelector<HTMLElement>(wanted);
      const there = element?.checkVisibility({ visibilityProperty: true, opacityProperty: true });
      return there && new RegExp(pattern).test(element!.innerText) && performance.now();
    },
    [selector, words],
  );
  return Number(await at.jsonValue());
}

/** Waits until the app has fetched its pages ahead, as it has on a phone in use. */
async function pagesFetched(page: Page) {
  const count = () => page.evaluate(() => performance.getEntriesByType('resource').length);
  await page.waitForTimeout(4000);
  for (let before = -1; before !== (await count()); await page.waitForTimeout(1500)) before = await count();
}
