/*
 * Three browser tests follow accounts through the app: an owner makes, stops and deletes a staff
 * account; one phone switches between stored accounts; a new owner registers and then recovers the
 * password. They work the pages by their visible texts and put faults into the sandbox just before
 * the step that should meet them. Afterwards they compare what is shown, what lies in the store
 * and what the sandbox was asked. Within a test each step builds on what the former ones left, so
 * steps cannot be moved or run alone.
 */
import type { Locator, Page } from '@playwright/test';
import { Accounts } from '../../sandbox/accounts/accounts';
import { SmsCodes } from '../../sandbox/sms-codes';
import { accountEntry, expect, START, store, stored, test } from '../fixtures';
import { button, confirm, tap, tapTwice, type, typeCode } from '../hands';

/** The page on top: those underneath stay in the document. */
const top = (page: Page, selector: string): Locator => page.locator(`${selector}:not(.ion-page-hidden)`);
/**
 * Exact, because a plain text search also finds longer texts: '选择角色' would match '请先选择角色' on the
 * account form too, and a click on two matches fails.
 */
const word = (place: Page | Locator, text: string) => place.getByText(text, { exact: true });

test('an owner hands out rights, the staff member has exactly those, and loses them at once', async ({
  page,
  sandbox,
  signIn,
  open,
  browser,
}) => {
  test.slow(); // Two phones, and the longest form of the app.
  await signIn('owner');
  await open('/staff-manage');
  // Both locators are looked up anew at each use, so they may be named before the form or the row
  // exists, and at the end they serve to show that both are gone.
  const form = top(page, 'app-personnel-detail');
  const member = page.locator('app-staff-item').filter({ hasText: '夜班 小宋' });

  await test.step('a new account, for one store', async () => {
    await button(page, '新建人员账号').click();
    await type(form.getByLabel('姓名'), '夜班 小宋');
    await type(form.getByLabel('手机号码'), '13812345678');
    await type(form.getByLabel('登录密码'), 'night123');
    await type(form.getByLabel('确认密码'), 'night123');
    await form.getByText('管辖范围').click();
    const stores = top(page, 'app-stores-selector');
    await stores.getByText('江淮理工学院-龙山校区').click();
    // One floor of the campus is ticked. The count of 1 below rests on this, and so does the last
    // look at the staff member's phone, where floor 3 is listed and floor 1 is not.
    await stores.getByText('1号宿舍楼-3楼').click();
    await button(stores, '确认').click();
    await expect(form.getByText('已选中1个放置点')).toBeVisible();
  });

  await test.step('a role made on the way: the account has its permissions once it is chosen', async () => {
    await word(form, '选择角色').click();
    await button(page, '新增角色').click();
    const role = top(page, 'app-update-role');
    await type(role.getByLabel('角色名称'), '夜班');
    await word(role, '选择权限').click();
    await page.getByRole('button', { name: '洗烘 已选0项' }).click();
    await page.getByLabel('全选设备管理').click();
    await button(page, '查看设备收益').click();
    await button(top(page, 'app-permission-setting'), '保存').click();
    await expect(role.getByText('已选中14项权限')).toBeVisible();
    // No answer comes, but the role is there.
    sandbox.faults.add('user/role/create', { answer: 504, done: true, times: 1 });
    await button(role, '保存').click();
    // The message asks to check the result and does not call the save failed, since a write
    // without an answer may have been carried out. Here it was: the list shows the role without a
    // second save.
    await expect(page.getByText('网络异常，请确认结果后再试')).toBeVisible();
    await button(role, '返回').click();
    const roles = top(page, 'app-role-manage');
    await expect(roles.getByText('夜班')).toBeVisible();
    await button(roles, '返回').click();
    // Making a role does not choose it. The form still asks for one until 夜班 is tapped in the
    // list, and only then shows the same 14 permissions that were counted when the role was made.
    await expect(form.getByText('请先选择角色')).toBeVisible();

    await word(form, '选择角色').click();
    await roles.getByText('夜班').click();
    await expect(form.getByText('14项权限')).toBeVisible();
    await button(form, '保存').click();
    await expect(page.getByText('保存成功')).toBeVisible();
    await type(page.getByLabel('搜索人员'), '夜班 小宋');
    await button(page, '搜索').click();
    await expect(page.locator('app-staff-item')).toHaveCount(1);
    await expect(member).toContainText('夜班-13812345678');
  });

  // A page made by the browser itself has its own storage, so the staff member's session and the
  // owner's run side by side. Its clock has to be set separately, and before the first load.
  const other = await browser.newPage();
  await test.step('the staff member signs in on another phone', async () => {
    await other.clock.install({ time: START });
    await other.goto('/');
    await other.getByText('子账户登录').click();
    await type(other.getByPlaceholder('请务必输入您的真实手机号'), '13812345678');
    await type(other.getByPlaceholder('请输入密码'), 'night123');
    await type(other.getByPlaceholder('请输入加盟商手机号'), '13800000001');
    await button(top(other, 'app-memberin'), '登录').click();
    await other.waitForURL(/#\/index\/home$/);
    await expect(other.getByText('洗烘').first()).toBeVisible();
    // Absence is checked after 洗烘 has appeared. The other way round, a home tab that had not drawn
    // anything yet would pass as well.
    await expect(other.getByText('饮用水')).toHaveCount(0);
    await other.evaluate(() => (location.hash = '/setting'));
    await expect(button(other, '退出登录')).toBeVisible();
    await expect(other.getByText('更换手机号')).toBeHidden();
    await other.evaluate(() => (location.hash = '/stores-selector/single'));
    await other.getByText('江淮理工学院-龙山校区').click();
    await expect(other.getByText('1号宿舍楼-3楼')).toBeVisible();
    await expect(other.getByText('1号宿舍楼-1楼')).toHaveCount(0);
  });

  await test.step('the owner stops the account, and deletes it', async () => {
    await type(page.getByLabel('搜索人员'), '13812345678');
    await member.click();
    await form.getByRole('switch').click();
    await button(form, '保存').click();
    await expect(member).toContainText('已停用');
    // A list that loads anew searches for what stands in its field.
    expect(sandbox.requestsTo('user/manager/list').at(-1)!.query).toMatchObject({
      searchValue: '13812345678',
    });
    // Nothing was touched on this phone since the owner stopped the account. Going on to one more
    // page has to end at sign-in.
    await other.evaluate(() => (location.hash = '/service-subject-select/read'));
    await other.waitForURL(/#\/login$/);
    await other.close();

    await member.click();
    await button(form, '删除').click();
    await confirm(page, '确定');
    await expect(form).toHaveCount(0);
    await expect(member).toHaveCount(0);
  });
});

test('another account of the phone takes over: nothing of the former one stays', async ({
  page,
  sandbox,
  signIn,
  open,
}) => {
  const accounts = sandbox.world.the(Accounts);
  // A negative time puts the end of the session into the past: -60_000 makes a token that ran out
  // a minute ago. Left out, the time is up to `accountEntry`.
  const entry = (mobile: string, validForMs?: number) =>
    accountEntry(accounts.withMobile(mobile), accounts, validForMs);
  const owner = await signIn('owner');
  const mine = await stored(page, 'al');
  // The order of the rows counts later: the owner first, 林小满 second, 郑可欣 with the ended session
  // third. The flags and the names left after signing out are compared in this order.
  await store(page, { al: [...mine, entry('13800000002'), entry('13800000003', -60_000)] });
  await page.goto('/');
  await page.waitForURL(/#\/index\/home$/);
  await expect(page.getByText('今日收入')).toBeVisible();

  // An account whose session ran out asks for its password; the one in use stays as it is.
  await page.getByRole('button', { name: '切换 >' }).click();
  await tapTwice(button(page, '删除郑可欣'));
  await confirm(page, '取消');
  // Two taps may open one question only. A second dialog under the first would still be there
  // after 取消.
  await expect(page.locator('ion-alert')).toHaveCount(0);
  await page.getByText('郑可欣').click();
  await expect(page).toHaveURL(/#\/login\?showBackBtn=true$/);
  // Being sent to sign-in for 郑可欣 must not touch the session in use, so the stored token is still
  // the one from the owner's row.
  expect(await stored(page, 'token')).toBe(mine[0].token);
  await button(top(page, 'app-login'), '返回').click();

  // The platform does not answer for the other account: the phone goes by what it knows of it.
  sandbox.faults.add('user/detail', { answer: 500 });
  await tapTwice(page.getByText('林小满'));
  await page.waitForURL(/#\/index\/home$/);
  await expect(page.locator('ion-alert')).toHaveCount(0);
  // The new name has to be there before the old name and the income are looked for, or a page
  // still being drawn would pass.
  await expect(page.getByText('林小满').first()).toBeVisible();
  await expect(page.getByText(owner.username)).toBeHidden();
  await expect(page.getByText('今日收入')).toBeHidden();
  // `!!` makes a missing flag count as false, so rows that never were current compare like those
  // that no longer are. The mark moves from the first row to the second.
  expect((await stored(page, 'al')).map((row: { isCurrent: boolean }) => !!row.isCurrent)).toEqual([
    false,
    true,
    false,
  ]);

  // Signing out takes this account off the phone, and no other.
  sandbox.faults.liftAll();
  const notices = `homeNotifications_${accounts.withMobile('13800000002').id}`;
  // Waits until the notices of this account are stored. Without that, finding none after signing
  // out would prove nothing.
  await expect.poll(() => stored(page, notices)).not.toBeNull();
  await open('/setting');
  await tapTwice(button(page, '退出登录'));
  await confirm(page);
  await page.waitForURL(/#\/login$/);
  expect(await stored(page, 'token')).toBeNull();
  expect(await stored(page, notices)).toBeNull();
  expect((await stored(page, 'al')).map((row: { name: string }) => row.name)).toEqual(['周明远', '郑可欣']);
});

test('a new owner registers and recovers the password with the codes that were sent', async ({
  page,
  sandbox,
  pass,
}) => {
  const codes = sandbox.world.the(SmsCodes);
  await page.goto('/');
  await page.getByText('商家注册').click();
  const form = top(page, 'app-register');
  await type(form.getByPlaceholder('请务必输入您的真实手机号'), '13711112222');
  await type(form.getByPlaceholder('至少6位字符'), 'new12345');
  await type(form.getByPlaceholder('请再次输入密码'), 'new12345');
  await tapTwice(button(form, '获取验证码'));
  await expect(page.getByText('验证码已发送！')).toBeVisible();
  await expect(form.locator('.alarm')).toHaveText(['', '', '', '']);
  // No field is tapped first: the digits go to whatever has the focus, so the app must have moved
  // it to the code by itself.
  await page.keyboard.type('0000');
  await pass(30_000);
  // Takes 20s to 39s, so a tick more or less after the 30 seconds does no harm. With the next 31
  // seconds, 61 have passed and the button offers a new code.
  await expect(form.getByRole('button', { name: /^[23]\ds$/ })).toBeVisible();
  await pass(31_000);
  await expect(button(form, '重新获取')).toBeVisible();
  expect(sandbox.requestsTo('user/captcha')).toHaveLength(1);

  // The code typed before gives way to the new one.
  const former = codes.of('13711112222');
  await tap(form, '重新获取');
  // The new code must have been made before it is read, otherwise the former one would be typed
  // again.
  await expect.poll(() => codes.of('13711112222')).not.toBe(former);
  await page.keyboard.type(codes.of('13711112222')!);
  await form.getByText('我已阅读').click();
  await button(form, '确定').click();
  await button(page, '去登录').click();
  const login = top(page, 'app-login');
  await expect(button(login, '登录')).toBeVisible();

  await login.getByText('找回密码').click();
  const recovery = top(page, 'app-forgetpassword');
  await type(recovery.getByPlaceholder('请务必输入您的真实手机号'), '13711112222');
  await typeCode(recovery, sandbox, '13711112222');
  await type(recovery.getByPlaceholder('至少6位字符'), 'newer678');
  await type(recovery.getByPlaceholder('请再次输入密码'), 'newer678');
  await button(recovery, '验证').click();
  await expect(page.getByText('密码修改成功！')).toBeVisible();

  await type(login.getByPlaceholder('请输入手机号'), '13711112222');
  await type(login.getByPlaceholder('请输入登录密码'), 'newer678');
  // Signs in with newer678, not with the new12345 of the registration, so reaching home shows that
  // the recovery took hold.
  await button(login, '登录').click();
  await page.waitForURL(/#\/index\/home$/);
});
