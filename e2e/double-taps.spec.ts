import type { Page } from '@playwright/test';
import type { Sandbox } from '../sandbox/server';
import { ACCOUNTS } from './accounts/writes';
import { BOXES } from './box/writes';
import { FINANCE } from './finance/writes';
import { expect, test } from './fixtures';
import { LAUNCHERS } from './launchers/writes';
import { MARKETING } from './marketing/writes';
import { CONTROLLERS } from './power-controllers/writes';
import { PRICES } from './prices/writes';
import { SERVICE_QUALITY } from './service-quality/writes';
import { SHOWERS } from './showers/writes';
import { STORES } from './stores/writes';
import { TICKETS } from './tickets/writes';
import { ORDERS, WASHERS } from './washers/writes';
import { WATER_MACHINES } from './water-machines/writes';
import { WATER } from './water/writes';

const AN_HOUR = 3_600_000;

/**
 * Everything that an impatient finger could do twice, by the folder of its journeys, so that `-g` finds both. Binding and
 * batch starts are tapped twice in their own journeys.
 */
const WRITES = {
  accounts: ACCOUNTS,
  stores: STORES,
  washers: WASHERS,
  'washers, orders': ORDERS,
  showers: SHOWERS,
  launchers: LAUNCHERS,
  'power-controllers': CONTROLLERS,
  box: BOXES,
  water: WATER,
  'water-machines': WATER_MACHINES,
  finance: FINANCE,
  prices: PRICES,
  tickets: TICKETS,
  marketing: MARKETING,
  'service-quality': SERVICE_QUALITY,
};

for (const [area, writes] of Object.entries(WRITES)) {
  test(`on a slow line every button that writes sends once, however often it is tapped: ${area}`, async ({
    page,
    top,
    phone,
    sandbox,
    signIn,
    open,
  }) => {
    test.slow();
    await page.addInitScript(() =>
      addEventListener(
        'click',
        ({ clientX, clientY }) => Object.assign(window, { at: [clientX, clientY] }),
        true,
      ),
    );
    await signIn('owner');
    const home = page.locator('app-home');
    const goTo = async (address: string) => {
      await open('/index/home');
      await expect(home).toBeVisible();
      await open(address);
      await expect(home).toBeHidden();
    };
    for (const [what, { at, act, path, says, isDear }] of Object.entries(writes)) {
      await test.step(what, async () => {
        const address = typeof at === 'string' ? at : at(sandbox.world);
        const slow = sandbox.faults.add(path, { slowMs: AN_HOUR });
        const before = sandbox.requestsTo(path).length;
        const hands = { page, top, phone, sandbox };
        await goTo(address);
        await act(hands);
        await expect.poll(() => sandbox.requestsTo(path).length, `${what} is sent`).toBeGreaterThan(before);
        // Still nothing happens: the impatient finger taps the same place once more.
        await page.touchscreen.tap(
          ...(await page.evaluate(() => (window as never as { at: [number, number] }).at)),
        );
        await page.clock.runFor(500);
        if (isDear) {
          await goTo(address);
          await act(hands);
          await calm(page, sandbox, path);
        }
        slow.lift();
        // Its message is soon gone again, and the one before it may still be leaving.
        if (says) await expect(page.getByText(says).last()).toBeVisible();
        await expect
          .poll(() => sandbox.requestsTo(path)[before].reply, `${what} is done`)
          .toMatchObject({ code: 0 });
      });
    }
    const paths = Object.values(writes).map(({ path }) => path);
    for (const path of paths) {
      const sent = sandbox.requestsTo(path).map(({ body }) => body);
      const why = `${path} goes out once: by a \`command\`, and marked \`once\` in its client if it makes something`;
      expect(sent, why).toHaveLength(paths.filter(one => one === path).length);
    }
  });
}

/**
 * Until the app has sent all that it wants to send, and has heard all answers but those from `mute`: a button reports
 * 300 ms after the tap.
 */
async function calm(page: Page, sandbox: Sandbox, mute: string) {
  const answers = () => sandbox.received.filter(({ status }) => status).length;
  const isAsking = () => sandbox.received.some(({ path, status }) => !status && path !== mute);
  let before: number;
  do {
    before = answers();
    await page.clock.runFor(700);
    // By the time that the page hears this answer, all that it had sent before has arrived.
    await page.evaluate(() => fetch('/help/').then(page => page.text()));
  } while (answers() > before || isAsking());
}
