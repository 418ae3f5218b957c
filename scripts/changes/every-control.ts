import { mkdirSync, writeFileSync } from 'node:fs';
import type { Page } from '@playwright/test';
import { allAddresses } from '../../e2e/addresses';
import { test } from '../../e2e/fixtures';

const { WORD = '', RECORDS = '' } = process.env;
mkdirSync(RECORDS, { recursive: true });

const MOST_TAPS = 15;
/** A list has many rows alike, and three of them show what a tap does. */
const ALIKE = 3;
/** Telemetry, and what home asks whenever it comes back. */
const NOISE =
  /^(collect|data\/questionnaire|homeNotification|complaint\/questionCount|inspect\/count|user\/halviFul|franchisee\/upgrade)/;

for (const address of await allAddresses()) {
  if (address === '/splash' || !address.includes(WORD)) continue;
  test(address, async ({ page, sandbox, signIn, phone }) => {
    await signIn('owner');
    // Else the agreement on tickets would lie over all their pages.
    await page.evaluate(() => localStorage.setItem('isAgreeTicket', 'agreeTicket'));
    await phone.allows({});

    /** Until nothing is asked any more, and all of it is drawn. */
    const calm = async () => {
      await page.waitForTimeout(300);
      for (let quiet = 0, before = -1; quiet < 3; await page.waitForTimeout(60)) {
        const { length } = sandbox.received;
        const isBusy = sandbox.received.some(({ status, path }) => !status && !NOISE.test(path));
        quiet = !isBusy && length === before ? quiet + 1 : 0;
        before = length;
      }
    };
    /** Opens the page anew, does something there, and tells what it says and what it has asked for. */
    const record = async (act?: () => Promise<void>) => {
      await page.evaluate(() => {
        const dialogs = document.querySelectorAll<HTMLIonAlertElement>(
          'ion-alert, ion-modal, ion-action-sheet',
        );
        for (const dialog of dialogs) void dialog.dismiss();
        location.hash = '/index/home';
      });
      await page.waitForTimeout(150);
      let from = sandbox.received.length;
      await page.evaluate(hash => (location.hash = hash), address);
      await calm();
      if (act) {
        from = sandbox.received.length;
        await act();
        await calm();
      }
      const text = await page.locator('ion-app').evaluate(app => (app as HTMLElement).innerText);
      const asked = sandbox.received
        .slice(from)
        .filter(({ path }) => !NOISE.test(path))
        .map(
          ({ method, path, query, body }) =>
            `${method} ${path} ${JSON.stringify(query)} ${JSON.stringify(body)}`,
        );
      return [page.url().replace(/.*#/, '#'), ...text.split(/\n+/), ...asked.sort()].map(steady);
    };

    const records = ['at rest', ...(await record())];
    for (const { name, x, y } of await controls(page)) {
      const lines = await record(() => page.touchscreen.tap(x, y));
      records.push('', `a tap on "${name}" at ${Math.round(x / 8) * 8}, ${Math.round(y / 8) * 8}`, ...lines);
    }
    writeFileSync(`${RECORDS}/${address.slice(1).replaceAll('/', ' ')}.txt`, `${records.join('\n')}\n`);
  });
}

/** Moments, also in the numbers of orders, ports and keys differ from run to run. */
function steady(line: string) {
  return line
    .replace(/\b17\d{11}\b/g, 'T')
    .replace(/\b20\d{12,}\b/g, 'N')
    .replace(/:\d\d:\d\d\b/g, ':..')
    .replace(/localhost:\d+/g, 'here')
    .replace(/\d+(分\d+)?秒/g, '..秒')
    .replace(/\b[0-9a-f]{32,}\b/g, 'K');
}

/** What can be tapped on the page on top, by its name and its middle. */
async function controls(page: Page) {
  const all = await page.evaluate(() => {
    const pages = [...document.querySelectorAll('ion-app > ion-router-outlet > .ion-page')];
    const top = pages.filter(it => it.getClientRects().length).at(-1) ?? document.body;
    const found: { name: string; kind: string; x: number; y: number }[] = [];
    for (const element of top.querySelectorAll<HTMLElement>(
      'button, a, label, [role], .row, .entry, .chip',
    )) {
      const { left, top, width, height } = element.getBoundingClientRect();
      const [x, y] = [left + width / 2, top + height / 2];
      const hit = document.elementFromPoint(x, y);
      if (width < 8 || height < 8 || height > 400) continue;
      if (!hit || !(element.contains(hit) || hit.contains(element))) continue;
      if (found.some(other => Math.hypot(other.x - x, other.y - y) < 1)) continue;
      const name = (element.ariaLabel ?? element.innerText).replace(/\s+/g, ' ').trim().slice(0, 30);
      found.push({ name, kind: `${element.localName} ${element.className}`, x, y });
    }
    return found;
  });
  const alike = ({ kind, x }: (typeof all)[number], at: number) =>
    all.slice(0, at).filter(other => other.kind === kind && Math.abs(other.x - x) < 2);
  return all.filter((control, at) => alike(control, at).length < ALIKE).slice(0, MOST_TAPS);
}
