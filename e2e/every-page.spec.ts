import { existsSync } from 'node:fs';
import type { Page, Request } from '@playwright/test';
import type { Fault } from '../sandbox/faults';
import { allAddresses } from './addresses';
import { expect, test } from './fixtures';

const HOME = '/index/home';
const AN_HOUR = 3_600_000;

/** What the platform does while an operator opens one page after the other. What breaks off fares like what never answers. */
const PLATFORM = {
  answers: undefined,
  'never answers': { slowMs: AN_HOUR },
  refuses: { answer: 'refusal', message: '系统维护中' },
} satisfies Record<string, Fault | undefined>;

const JOURNEYS: { who: 'owner' | 'staff'; does: string; fault?: Fault }[] = [
  ...Object.entries(PLATFORM).map(([does, fault]) => ({ who: 'owner' as const, does, fault })),
  { who: 'staff', does: 'answers' },
];

/** Nothing stands on it yet. */
const TO_COME = '/marketing-home/activity-statistics';

/** So many pages make one journey: the journeys run side by side. */
const PER_JOURNEY = 56;
// Home is where every visit begins.
const pages = (await allAddresses()).filter(address => ![HOME, '/splash'].includes(address));
const parts = Array.from({ length: Math.ceil(pages.length / PER_JOURNEY) }, (_, part) => ({
  name: `part ${part + 1}`,
  pages: pages.slice(part * PER_JOURNEY, (part + 1) * PER_JOURNEY),
}));

for (const { who, does, fault, part } of JOURNEYS.flatMap(journey =>
  parts.map(part => ({ ...journey, part })),
)) {
  test(`the ${who} finds something on every page, and the way back, while the platform ${does}, ${part.name}`, async ({
    page,
    top,
    phone,
    sandbox,
    signIn,
    open,
    pass,
  }) => {
    test.setTimeout(180_000);
    const isQuiet = watchTraffic(page);
    const comesToRest = (address: string) =>
      soon(`${address} comes to rest`, async () => {
        if (does === 'never answers') await pass(31_000);
        return [...(await look(page)).waiting, ...isQuiet()];
      }).toEqual([]);

    const visit = async (address: string) => {
      if (!address.startsWith('/index/')) {
        await page.getByRole('button', { name: /切换/ }).dispatchEvent('click');
        await expect(top).toContainText('切换账号');
      }
      const active = fault && sandbox.faults.add('*', fault);
      // The page takes the place of the one just opened, and home lies under it.
      await open(address);
      if (address !== '/account-switch') await expect(page.locator('app-account-switch')).toHaveCount(0);
      await soon(`${address} opens`, async () => (await look(page)).isHome).toBe(false);
      await comesToRest(address);
      if (address !== TO_COME)
        await soon(`${address} is blank`, async () => (await look(page)).isBlank).toBe(false);
      if (does === 'answers') await soon(`${address} is in reach`, () => outOfReach(page)).toEqual([]);

      const back = top.locator('app-nav-header .back app-icon');
      await expect(async () => {
        // An indicator that covers the page lets nobody leave before its request has ended.
        if (await page.locator('ion-loading').isVisible()) active?.lift();
        if (address.startsWith('/index/')) await open(HOME);
        // An agreement that has to be signed first covers the page, but not the phone's own way back.
        else if (await back.isVisible()) await back.click({ timeout: 1000 }).catch(() => phone.pressBack());
        else await phone.pressBack();
      }).toPass({ intervals: [50] });
      await soon(`${address} leads back`, async () => {
        // Some pages ask first whether to save.
        const no = page.locator('ion-alert').getByRole('button', { name: '取消' });
        // Answered, it may stand there for another moment.
        if (await no.isVisible()) await no.click({ timeout: 1000 }).catch(() => undefined);
        return (await look(page)).isHome;
      }).toBe(true);
      active?.lift();
    };

    // A phone has the app's files in itself. Here they come over the few connections that waiting calls hold.
    if (fault && 'slowMs' in fault)
      await page.route(
        ({ pathname }) => /\.\w+$/.test(pathname) && existsSync(`dist${pathname}`),
        file => file.fulfill({ path: `dist${new URL(file.request().url()).pathname}` }),
      );
    await signIn(who);
    // The terms for shop tickets, unaccepted, would lie over their pages.
    await page.evaluate(() => localStorage.setItem('isAgreeTicket', 'agreeTicket'));
    await phone.allows({});
    await phone.answers('ZelmorLocationPlugin.getCurrentLocation', { errorCode: '1' });
    await comesToRest(HOME);
    for (const address of part.pages) await test.step(address, () => visit(address));
  });
}

/** Looks again at short intervals: the pages are many. */
function soon<T>(message: string, look: () => T) {
  return expect.poll(look, { message, intervals: [10, 20, 50, 100] });
}

/** What stands on the screen at this moment. */
function look(page: Page) {
  return page.evaluate(() => {
    const isSeen = (element: Element) => element.checkVisibility({ visibilityProperty: true });
    const top = [...document.querySelectorAll('.ion-page:not(.ion-page-invisible)')].filter(isSeen).at(-1);
    const content = top?.querySelector<HTMLElement>('ion-content') ?? (top as HTMLElement | undefined);
    const indicators =
      'ion-loading, ion-spinner, [role=status] app-skeleton-device-item, app-load-state [role=status]:not(.empty), .refresher-refreshing';
    const waiting = [...document.querySelectorAll(indicators)].filter(isSeen).map(it => it.localName);
    // Some lists leave only their search or their button when they are empty.
    return {
      isHome: !!top?.matches('app-home-tabs app-home'),
      isBlank:
        !waiting.length &&
        !content?.innerText.trim() &&
        !top?.querySelector('img, canvas, input, textarea, ion-footer .btn, app-search-row'),
      waiting,
    };
  });
}

/** Controls that lie under something else in their middle, where a finger comes down. */
function outOfReach(page: Page) {
  return page.evaluate(() => {
    const isSeen = (element: Element) =>
      element.checkVisibility({ visibilityProperty: true, opacityProperty: true });
    const seen = (selector: string) => [...document.querySelectorAll(selector)].filter(isSeen).at(-1);
    const place = seen('[aria-modal=true]') ?? seen('.ion-page:not(.ion-page-invisible)');
    const controls = [
      ...(place?.querySelectorAll('button, a, input, textarea, [role=button], [role=link]') ?? []),
    ];
    return controls.filter(isSeen).flatMap(control => {
      control.scrollIntoView({ block: 'center', inline: 'center', behavior: 'instant' });
      const { left, top, width, height } = control.getBoundingClientRect();
      const met = document.elementFromPoint(left + width / 2, top + height / 2);
      // What stands on a later slide is out of the screen.
      if (!met || control.contains(met)) return [];
      return `${control.outerHTML.slice(0, 150)} under ${met.outerHTML.slice(0, 150)}`;
    });
  });
}

/** Gives the calls that are still under way. */
function watchTraffic(page: Page) {
  const calls = new Set<Request>();
  page.on('request', call => call.url().includes('/api/') && calls.add(call));
  page.on('requestfinished', call => calls.delete(call));
  page.on('requestfailed', call => calls.delete(call));
  return () => [...calls].map(call => call.url());
}
