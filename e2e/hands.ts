// What an operator does on any page.
import { expect, type Locator, type Page } from '@playwright/test';
import type { Sandbox } from '../sandbox/server';
import { SmsCodes } from '../sandbox/sms-codes';

export const button = (place: Page | Locator, name: string) =>
  place.getByRole('button', { name, exact: true });

/** Lets a person see what they are going to tap: sooner, it would count as the second tap of a hasty finger. */
async function see(target: Locator) {
  // A sheet that is still closing may have a button of the same name.
  await expect(target).toHaveCount(1);
  await target.tap({ trial: true });
  await target.page().clock.runFor(400);
}

/** Taps a button. */
export async function tap(place: Page | Locator, name: string) {
  const target = button(place, name);
  await see(target);
  await target.tap();
}

/** Two quick taps in the same place, as of an impatient finger. The second meets what the first has brought up. */
export async function tapTwice(place: Locator) {
  const page = place.page();
  await see(place);
  await place.scrollIntoViewIfNeeded();
  const { x, y, width, height } = (await place.boundingBox())!;
  await whileClockStands(page, async () => {
    await place.tap();
    await page.clock.runFor(100);
    await page.touchscreen.tap(x + width / 2, y + height / 2);
  });
}

/** For taps that follow each other: on a busy machine too much time would pass between them. */
async function whileClockStands(page: Page, act: () => Promise<void>) {
  await page.clock.pauseAt((await page.evaluate(() => Date.now())) + 100);
  await act();
  await page.clock.resume();
}

/** A thumb on the upper edge of some words, which also lies over what stands above them. */
export async function tapWidely(words: Locator) {
  await words.scrollIntoViewIfNeeded();
  const { x, y } = (await words.boundingBox())!;
  const session = await words.page().context().newCDPSession(words.page());
  const touchPoints = [{ x: x + 15, y: y + 2, radiusX: 22, radiusY: 22 }];
  await session.send('Input.dispatchTouchEvent', { type: 'touchStart', touchPoints });
  await session.send('Input.dispatchTouchEvent', { type: 'touchEnd', touchPoints: [] });
  await session.detach();
}

/**
 * Taps again and again in the same place, as an impatient finger does: the second time once this shows what the first has
 * brought up or laid bare. Until then no time passes.
 */
export async function tapHastily(page: Page, place: Locator, comesUp: () => Promise<unknown>) {
  const { x, y, width, height } = (await place.boundingBox())!;
  const tapOnce = () => page.touchscreen.tap(x + width / 2, y + height / 2);
  await whileClockStands(page, async () => {
    await tapOnce();
    await comesUp();
    await tapOnce();
    for (const _ of [3, 4]) {
      await page.clock.runFor(100);
      await tapOnce();
    }
  });
  await page.clock.runFor(500);
}

/**
 * Types into a field as a thumb does: taps it in the middle, and writes. An amount, a count or a device's number has to
 * give way by itself; words and telephone numbers are marked first.
 */
export async function type(field: Locator, text: string) {
  const { keyboard } = field.page();
  await field.blur();
  await field.tap();
  if (!(await field.getAttribute('inputmode'))) await keyboard.press('ControlOrMeta+A');
  if (text) await keyboard.type(text);
  else await keyboard.press('Backspace');
}

/** Answers the question on the screen. */
export const confirm = (page: Page, word = '确定') => tap(page.locator('ion-alert'), word);

/** Closes an open panel. */
export const tapBesidePanel = (page: Page) =>
  page.locator('.backdrop').click({ position: { x: 195, y: 700 } });

/** An amount as the app writes it. */
export const yuan = (fen: number) => (fen / 100).toFixed(2);

/** A figure by the words under it. */
export const figure = (place: Locator, text: string) =>
  place.locator('p, button', { hasText: text }).locator('b').first();

/** The newest message; the one before it may still be leaving. */
export const toast = (page: Page) => page.locator('ion-toast').last();

/** What an operator reads under the line of a wheel's column; Ionic's own mark may lag behind. */
export const underLine = (column: Locator) =>
  column.evaluate(element => {
    const middleOf = (place: Element) => {
      const { top, height } = place.getBoundingClientRect();
      return top + height / 2;
    };
    const options = [...element.querySelectorAll('ion-picker-column-option')];
    return options.find(option => Math.abs(middleOf(option) - middleOf(element)) < 2)?.textContent?.trim();
  });

/** Turns a column of the wheel to an option. A tap is lost on a column that still turns. */
export const turnTo = (column: Locator, option: string) =>
  expect(async () => {
    await column.getByText(option).click();
    await expect.poll(() => underLine(column), { timeout: 1000 }).toBe(option);
  }).toPass();

/** Lets the phone's clock go on until this holds, in small steps: the platform's replies take real time. */
export const until = (page: Page, holds: () => Promise<void>, stepMs = 250) =>
  expect(async () => {
    await page.clock.runFor(stepMs);
    await holds();
  }).toPass({ intervals: [50] });

/** Has a code sent by SMS, to the owner unless another mobile is named, and types it. */
export async function typeCode(form: Page | Locator, sandbox: Sandbox, mobile = '13800000001') {
  const codes = sandbox.world.the(SmsCodes);
  const before = codes.of(mobile);
  await form.getByRole('button', { name: /获取/ }).click();
  await expect.poll(() => codes.of(mobile)).not.toBe(before);
  await type(form.locator('input[name=captcha]'), codes.of(mobile)!);
}

/** Taps these stores in the picker: each is chosen, or no longer chosen. */
export async function chooseStores(top: Locator, subject: string, ...names: string[]) {
  await top.locator('app-store-row').first().click();
  const picker = top.page().locator('app-stores-selector');
  const first = picker.getByRole('button', { name: names[0], exact: true });
  await picker.getByRole('button', { name: subject }).waitFor();
  if (!(await first.isVisible())) await picker.getByRole('button', { name: subject }).click();
  for (const name of names) await picker.getByRole('button', { name, exact: true }).click();
  await picker.getByRole('button', { name: '确认' }).click();
  await picker.waitFor({ state: 'detached' });
}
