import type { Page } from '@playwright/test';
import { expect, test } from '../fixtures';

const tile = (page: Page, name: string) => page.locator('app-category-item button', { hasText: name });
/** The app's first file, and all code. */
const FILES = /(\/|\.js)$/;
const loseTheLine = (page: Page) => page.route(FILES, file => file.abort());

test.describe('a phone', () => {
  test.use({ savesData: false });

  test('has its pages before they are opened', async ({ page, top, signIn, pass }) => {
    test.slow();
    const files = new Set<string>();
    page.on('requestfinished', file => file.url().endsWith('.js') && files.add(file.url()));
    await signIn('owner');
    // The homes of the areas come first, and after a pause all other pages.
    await expect.poll(async () => (await pass(1000), files.size), { timeout: 100_000 }).toBeGreaterThan(200);
    await loseTheLine(page);
    await tile(page, '洗烘').click();
    await expect(page).toHaveURL(/#\/washer-home$/);
    await expect(top.locator('app-nav-header')).toContainText('洗烘');
  });
});

test('a phone that saves data fetches a page when it is opened', async ({ page, top, signIn, pass }) => {
  await signIn('owner');
  await expect(tile(page, '洗烘')).toBeVisible();
  await pass(10_000);
  await loseTheLine(page);
  await tile(page, '洗烘').click();
  await expect(page.getByText('页面打开失败，请重试')).toBeVisible();
  await expect(page).toHaveURL(/#\/index\/home$/);
  // Nor does another try leave an empty screen.
  await tile(page, '洗烘').click();
  await pass(1000);
  await expect(tile(page, '洗烘')).toBeVisible();

  await page.unroute(FILES);
  const files = new Set<string>();
  page.on('request', file => file.url().endsWith('.js') && files.add(file.url()));
  // An older browser starts the app anew first.
  await expect(async () => {
    files.clear();
    await tile(page, '洗烘').click({ timeout: 2000 });
    await expect(top.locator('app-nav-header')).toContainText('洗烘', { timeout: 2000 });
  }).toPass();

  // Where the app starts anew on a page that it can't get, home takes its place.
  for (const file of [...files]) await page.route(file, route => route.abort());
  await page.reload();
  await expect(page).toHaveURL(/#\/index\/home$/);
  await expect(tile(page, '洗烘')).toBeVisible();
});
