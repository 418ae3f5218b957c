// What the app works around in Ionic, where no road of an operator would fail without it: see docs/ionic.md.
import type { Page } from '@playwright/test';
import { Offers } from '../../sandbox/shell/offers';
import { expect, test } from '../fixtures';
import { tap, toast, type } from '../hands';

/**
 * Goes by way of the tab 我的, so home must be on the screen. The address is checked last, so
 * callers go on when the settings are open.
 */
const openSettings = async (page: Page) => {
  await page.locator('ion-tab-button', { hasText: '我的' }).click();
  await page.getByText('设置', { exact: true }).click();
  await expect(page).toHaveURL(/#\/setting$/);
};

test('messages and the loading indicator stand above a notice', async ({ page, sandbox, signIn, phone }) => {
  sandbox.world.the(Offers).update('screens');
  await signIn('owner');
  await phone.answers('ZelmorHotUpdatePlugin.installJSFile', 'silence');
  // Reads the z-index of the last element with this tag, the one added last if there are several.
  // A level of auto becomes NaN, and the comparisons below then fail.
  const levelOf = (tag: string) =>
    page
      .locator(tag)
      .last()
      .evaluate(it => Number(getComputedStyle(it).zIndex));
  // Measured before the tap, while the notice stands alone. The call to install gets no answer, so
  // the indicator isn't closed by one while its level is read.
  const notice = await levelOf('app-overlays');
  await tap(page, '确定');
  expect(await levelOf('ion-toast')).toBeGreaterThan(notice);
  expect(await levelOf('ion-loading')).toBeGreaterThan(notice);
});

test('back closes the question, not its page, also while a message stands', async ({
  page,
  sandbox,
  signIn,
  phone,
}) => {
  // The refusal is held until the question is open, so that its message appears while the question
  // stands.
  const held = sandbox.faults.add('homeNotification', { slowMs: 600_000, answer: 'refusal' });
  await signIn('owner');
  await openSettings(page);
  await page.getByText('退出登录').click();
  await expect(page.locator('ion-alert')).toBeVisible();
  held.lift();
  await expect(toast(page)).toBeVisible();
  await phone.pressBack();
  await expect(page.locator('ion-alert')).toHaveCount(0);
  // Gives a page change time to happen. Checked at once, the address could still be the old one
  // although back had closed the page too.
  await page.clock.runFor(1000);
  await expect(page).toHaveURL(/#\/setting$/);
});

test.describe('with animations', () => {
  // Runs before the scripts of the page, so Ionic finds the setting when it starts.
  test.beforeEach(({ page }) =>
    page.addInitScript(() => Object.assign(window, { Ionic: { config: { animated: true } } })),
  );

  test('an answered question lets no tap through while it fades', async ({ page, signIn }) => {
    await signIn('owner');
    await openSettings(page);
    await page.getByText('退出登录').click();
    const cancel = page.locator('ion-alert').getByRole('button').first();
    await cancel.waitFor();
    await page.clock.runFor(1500);
    // The place of the back button beneath the question. A tap meant for the question could land
    // there.
    const back = (await page.locator('app-setting .back').boundingBox())!;
    // Not awaited here, because the watch must already be running when the question is answered
    // below.
    const hits = page.evaluate(
      async ([x, y]) => {
        const seen = new Set<string>();
        const alert = document.querySelector('ion-alert')!;
        while (alert.isConnected) {
          // Looks just at frames in which the alert has given up taking taps itself, and asks what
          // a tap on the back button would hit: something in the alert, the button, or else. Names
          // are kept once, so many frames give one entry.
          if (alert.style.pointerEvents === 'none')
            seen.add(document.elementFromPoint(x, y)!.closest('ion-alert, .back')?.localName ?? 'else');
          await new Promise(requestAnimationFrame);
        }
        return [...seen];
      },
      [back.x + 10, back.y + 10],
    );
    await cancel.click();
    // An empty list fails as well, so at least one such frame must have been seen.
    expect(await hits).toEqual(['ion-alert']);
  });

  test('the loading indicator is gone when words follow it', async ({ page, sandbox, signIn }) => {
    await signIn('owner');
    await openSettings(page);
    const slow = sandbox.faults.add('user/alias/update', { slowMs: 60_000 });
    await page.getByText('备注名').first().click();
    await type(page.getByPlaceholder('请输入备注名'), '老周');
    await tap(page, '确定');
    await page.locator('ion-loading').waitFor();
    await page.clock.runFor(1000);
    // Counting starts before the answer is let go, so the change from indicator to message falls
    // within the 200 frames.
    const framesWithBoth = page.evaluate(async () => {
      let frames = 0;
      const isSeen = (tag: string) => !!document.querySelector(`${tag}:not(.overlay-hidden)`);
      for (let i = 0; i < 200; i++) {
        // An overlay counts as seen while it is in the document without Ionic's class for hidden
        // ones. One frame with both is enough to fail the test.
        if (isSeen('ion-loading') && isSeen('ion-toast')) frames++;
        await new Promise(requestAnimationFrame);
      }
      return frames;
    });
    slow.lift();
    expect(await framesWithBoth).toBe(0);
  });
});

test('sign-in takes the place of all pages, also of one that is still on its way', async ({
  page,
  sandbox,
  signIn,
}) => {
  // The 401 is held back until a page is on its way, and the poll below makes sure that the
  // request for it has been made.
  const refused = sandbox.faults.add('homeNotification', { lateMs: 600_000, answer: 401 });
  await signIn('owner');
  await expect.poll(() => sandbox.requestsTo('homeNotification')).not.toHaveLength(0);
  await page.locator('app-category-item button', { hasText: '洗烘' }).click();
  const devices = page.locator('app-washer-home').getByText('全部设备').first();
  await devices.waitFor();
  await page.clock.runFor(500);

  let arrive = () => undefined as void;
  // The promise runs its function at once, so arrive is the real one before a route can wait for
  // it.
  const arrived = new Promise<void>(resolve => (arrive = resolve));
  let holds = true;
  await page.route('**/chunk-*.js', async route => {
    // Decided when a request comes in. Code asked for while holds is true waits for arrive, and
    // code asked for later, such as that of the sign-in page, passes.
    if (holds) await arrived;
    await route.continue();
  });
  const asked = page.waitForRequest('**/chunk-*.js');
  await devices.click();
  // The page's code must have been asked for before holds changes, or it would pass too and
  // nothing would be on its way.
  await asked;
  holds = false;
  refused.lift();
  await expect(page).toHaveURL(/#\/login$/);
  // The late code arrives when sign-in is already open. After a second there must still be one
  // page, and it is sign-in.
  arrive();
  await page.clock.runFor(1000);
  const pages = page.locator('ion-app > ion-router-outlet > .ion-page');
  await expect(pages).toHaveCount(1);
  await expect(page.locator('app-login')).toBeVisible();
});
