/*
 * Moves through pages with the keyboard, going back with the phone's own key, and checks after
 * each step where the focus has landed. press carries the focus to a text and activates it; the
 * test then reads the focused element, normally the new page's heading or dialog. On the way back
 * the focus must return to the item that was opened, or to the heading of the page.
 */
import type { Page } from '@playwright/test';
import { expect, test } from '../fixtures';

test('the app can be worked by keys alone, and whoever hears it is told each page', async ({
  page,
  phone,
  signIn,
}) => {
  const focused = page.locator(':focus');
  await signIn('owner');

  await press(page, '洗烘');
  // Its tile on home reads the same.
  await expect(focused).toHaveRole('heading');
  await expect(focused).toHaveText('洗烘');
  await press(page, '全部设备');
  await press(page, '1号宿舍楼-1楼');
  const washer = page.locator('app-device-item').first();
  await washer.waitFor();
  await press(page, '10kg滚筒机');
  await expect(focused).toHaveText('洗烘设备详情');
  await phone.pressBack();
  await expect(washer).toBeFocused();

  await press(page, '管理');
  await expect(focused).toHaveRole('dialog');
  await page.keyboard.press('Tab');
  await page.keyboard.press('Space');
  await expect(focused).toHaveText('管理');
  await phone.pressBack();
  await expect(focused).toHaveText('全部设备');
  await phone.pressBack();
  await expect(focused).toHaveText('洗烘');
});

/** Goes on to what reads like this, once its page has come, and taps it. */
async function press(page: Page, text: string) {
  const isThere = () => page.evaluate(words => document.activeElement?.textContent?.includes(words), text);
  await page.locator('.ion-page:visible').last().getByText(text).first().waitFor();
  // Each round sends one Tab and looks again, so the text is reached only if it really lies in the
  // tab order.
  await expect(async () => {
    await page.keyboard.press('Tab');
    expect(await isThere()).toBe(true);
  }).toPass({ intervals: [0] });
  await page.keyboard.press('Enter');
}
