/*
 * Drives the login page and looks behind the screen as well, at the values kept in the phone's
 * store and at the requests the sandbox received. A correct sign-in ends on the home tab with a
 * token and a user record; a wrong password and damaged stored values both end on the login page.
 */
import { expect, store, stored, test } from './fixtures';

test('an owner signs in by hand and stands on the home tab', async ({ page, sandbox }) => {
  await page.goto('/');
  await expect(page).toHaveURL(/#\/login$/);
  await page.getByPlaceholder('请输入手机号').fill('13800000001');
  await page.getByPlaceholder('请输入登录密码').fill('abc123456');
  await page.getByRole('button', { name: '登录', exact: true }).click();
  await expect(page).toHaveURL(/#\/index\/home$/);

  const token = await stored(page, 'token');
  const record = await stored(page, 'USER_INFO');
  expect(token.split('.')).toHaveLength(3);
  expect(record).toMatchObject({ mobile: '13800000001', loginType: 'franchisee' });
  expect(await stored(page, 'al')).toMatchObject([{ userId: record.id, token, isCurrent: true, type: 0 }]);
  expect(await stored(page, 'appCode')).toBeTruthy();
  // All requests are searched as one text, so a password that slipped into a second one would
  // raise the count above one.
  const sent = JSON.stringify(sandbox.received);
  expect(sent.match(/abc123456/g), 'the password travels to the sign-in alone').toHaveLength(1);
});

test('a wrong password says so and leaves the phone as it was', async ({ page }) => {
  await page.goto('/');
  await page.getByPlaceholder('请输入手机号').fill('13800000001');
  await page.getByPlaceholder('请输入登录密码').fill('wrong123456');
  await page.getByRole('button', { name: '登录', exact: true }).click();
  await expect(page.locator('ion-toast')).toContainText('密码');
  await expect(page).toHaveURL(/#\/login$/);
  expect(await stored(page, 'token')).toBeNull();
});

test('damaged values in the store leave a usable app', async ({ page }) => {
  // The values are broken in different ways: three token parts that are no real token, JSON cut
  // off midway, and JSON that parses but yields null.
  await store(page, { token: 'not.a.token', USER_INFO: '{"id":', al: 'null', traceArray: '[' });
  await page.goto('/');
  await expect(page).toHaveURL(/#\/login$/);
  await expect(page.getByPlaceholder('请输入手机号')).toBeVisible();
});
