import type { Locator, Page } from '@playwright/test';
import { Accounts } from '../../sandbox/accounts/accounts';
import { SmsCodes } from '../../sandbox/sms-codes';
import { accountEntry, expect, START, store, stored, test } from '../fixtures';
import { button, confirm, typeCode } from '../hands';

/** The page on top: those underneath stay in the document. */
const top = (page: Page, selector: string): Locator => page.locator(`${selector}:not(.ion-page-hidden)`);
const word = (place: Page | Locator, text: string) => place.getByText(text, { exact: true });

test('an owner hands out rights, the staff member has exactly those, and loses them at once', async ({
  page,
  signIn,
  open,
  browser,
  sandbox,
}) => {
  test.slow(); // Two phones, and the longest form of the app.
  await signIn('owner');
  await open('/staff-manage');
  await button(page, '新建人员账号').click();
  const form = top(page, 'app-personnel-detail');
  await form.getByLabel('姓名').fill('夜班 小宋');
  // As the phone copies it from its calls.
  const copied = '\u202d+86 138 1234 5678\u202c';
  await form.getByLabel('手机号码').fill(copied);
  await form.getByLabel('登录密码').fill('night123');
  await form.getByLabel('确认密码').fill('night123');

  await form.getByText('管辖范围').click();
  const stores = top(page, 'app-stores-selector');
  await stores.getByText('江淮理工学院-龙山校区').click();
  await stores.getByText('1号宿舍楼-3楼').click();
  await button(stores, '确认').click();
  await expect(form.getByText('已选中1个放置点')).toBeVisible();

  // A role made on the way: its permissions are not this account's until it is chosen.
  await word(form, '选择角色').click();
  await button(page, '新增角色').click();
  const role = top(page, 'app-update-role');
  await role.getByLabel('角色名称').fill('夜班');
  await word(role, '选择权限').click();
  await page.getByRole('button', { name: '洗烘 已选0项' }).click();
  await page.getByLabel('全选设备管理').click();
  await button(page, '查看设备收益').click();
  await button(top(page, 'app-permission-setting'), '保存').click();
  await expect(role.getByText('已选中14项权限')).toBeVisible();
  await button(role, '保存').click();
  await expect(page.getByText('新建成功！')).toBeVisible();
  const roles = top(page, 'app-role-manage');
  await button(roles, '返回').click();
  await expect(form.getByText('请先选择角色')).toBeVisible();

  await word(form, '选择角色').click();
  await roles.getByText('夜班').click();
  await expect(form.getByText('14项权限')).toBeVisible();
  await button(form, '保存').click();
  await expect(page.getByText('保存成功')).toBeVisible();
  const staff = page.locator('app-staff-item');
  const member = staff.filter({ hasText: '夜班 小宋' });
  for (const text of [copied, '夜班 小宋']) {
    await page.getByLabel('搜索人员').fill(text);
    await button(page, '搜索').click();
    await expect(staff).toHaveCount(1);
    await expect(member).toContainText('夜班-13812345678');
  }

  // On his own phone.
  const his = await browser.newPage();
  await his.clock.install({ time: START });
  await his.goto('/');
  await his.getByText('子账户登录').click();
  await his.getByPlaceholder('请务必输入您的真实手机号').fill('13812345678');
  await his.getByPlaceholder('请输入密码').fill('night123');
  await his.getByPlaceholder('请输入加盟商手机号').fill('13800000001');
  await button(top(his, 'app-memberin'), '登录').click();
  await his.waitForURL(/#\/index\/home$/);
  await expect(his.getByText('洗烘').first()).toBeVisible();
  await expect(his.getByText('饮用水')).toHaveCount(0);
  await his.evaluate(() => (location.hash = '/setting'));
  await expect(button(his, '退出登录')).toBeVisible();
  await expect(his.getByText('更换手机号')).toBeHidden();
  await his.evaluate(() => (location.hash = '/stores-selector/single'));
  await his.getByText('江淮理工学院-龙山校区').click();
  await expect(his.getByText('1号宿舍楼-3楼')).toBeVisible();
  await expect(his.getByText('1号宿舍楼-1楼')).toHaveCount(0);

  await member.click();
  await form.getByRole('switch').click();
  // A colleague has taken the store from the account meanwhile: it doesn't come back.
  const account = sandbox.world.the(Accounts).withMobile('13812345678');
  account.staff!.scope = [1001];
  await button(form, '保存').click();
  await expect(member).toContainText('已停用');
  expect(account.staff!.scope).toEqual([1001]);
  await his.evaluate(() => (location.hash = '/service-subject-select/read'));
  await his.waitForURL(/#\/login$/);
  await his.close();

  // Who goes back while the account is being deleted is not asked whether to save it.
  const slow = sandbox.faults.add('manager/deleteManager', { slowMs: 60_000 });
  await member.click();
  await button(form, '删除').click();
  await confirm(page, '确定');
  await expect.poll(() => sandbox.requestsTo('manager/deleteManager')).toHaveLength(1);
  await form.getByLabel('返回').click();
  await expect(form).toHaveCount(0);
  slow.lift();
  await expect(page.getByText('人员已删除')).toBeVisible();
});

test('another account of the phone takes over: nothing of the former one stays', async ({
  page,
  phone,
  sandbox,
  signIn,
  open,
}) => {
  const accounts = sandbox.world.the(Accounts);
  const entry = (mobile: string, validForMs?: number) =>
    accountEntry(accounts.withMobile(mobile), accounts, validForMs);
  const owner = await signIn('owner');
  const mine = await stored(page, 'al');
  await store(page, { al: [...mine, entry('13800000002'), entry('13800000003', -1000)] });
  await page.goto('/');
  await page.waitForURL(/#\/index\/home$/);
  await expect(page.getByText('今日收入')).toBeVisible();

  // An account whose session ran out asks for its password; the one in use stays as it is.
  await page.getByRole('button', { name: '切换 >' }).click();
  await button(page, '删除郑可欣').dblclick();
  await confirm(page, '取消');
  await expect(page.locator('ion-alert')).toHaveCount(0);
  await page.getByText('郑可欣').click();
  await expect(page).toHaveURL(/#\/login\?showBackBtn=true$/);
  expect(await stored(page, 'token')).toBe(mine[0].token);
  await button(top(page, 'app-login'), '返回').click();

  // So does one that the platform no longer takes.
  const staff = accounts.withMobile('13800000002');
  staff.enable = false;
  await page.getByText('林小满').click();
  await expect(page).toHaveURL(/#\/login\?showBackBtn=true$/);
  expect(await stored(page, 'token')).toBe(mine[0].token);
  await button(top(page, 'app-login'), '返回').click();
  staff.enable = true;

  // He leaves while the line is slow: nobody is switched behind his back.
  const slow = sandbox.faults.add('user/detail', { slowMs: 60_000 });
  await page.getByText('林小满').click();
  await expect(page.getByLabel('请稍候')).toBeVisible();
  await phone.pressBack();
  await expect(page).toHaveURL(/#\/index\/home$/);
  slow.lift();
  await page.waitForLoadState('networkidle');
  await page.getByRole('button', { name: '切换 >' }).click();
  expect(await stored(page, 'token')).toBe(mine[0].token);

  // The platform does not answer for the other account: the phone goes by what it knows of it.
  sandbox.faults.add('user/detail', { answer: 500 });
  await page.getByText('林小满').dblclick();
  await page.waitForURL(/#\/index\/home$/);
  await expect(page.locator('ion-alert')).toHaveCount(0);
  await expect(page.getByText('林小满').first()).toBeVisible();
  await expect(page.getByText(owner.username)).toBeHidden();
  await expect(page.getByText('今日收入')).toBeHidden();
  expect((await stored(page, 'al')).map((row: { isCurrent: boolean }) => !!row.isCurrent)).toEqual([
    false,
    true,
    false,
  ]);

  // Signing out takes him off the phone, and nobody else.
  sandbox.faults.liftAll();
  await open('/setting');
  await button(page, '退出登录').dblclick();
  await confirm(page);
  await page.waitForURL(/#\/login$/);
  expect(await stored(page, 'token')).toBeNull();
  expect((await stored(page, 'al')).map((row: { name: string }) => row.name)).toEqual(['周明远', '郑可欣']);
});

test('whoever works for two owners reads which of his accounts is for whom', async ({
  page,
  sandbox,
  signIn,
}) => {
  const accounts = sandbox.world.the(Accounts);
  const clerk = await signIn('staff');
  const other = accounts.owner('13800000003')!;
  const twin = accounts.addStaff(clerk.mobile, clerk.username, { roleId: clerk.staff!.roleId }, other.id);
  await store(page, { al: [...(await stored(page, 'al')), accountEntry(twin, accounts)] });
  await page.goto('/');
  await page.getByRole('button', { name: '切换 >' }).click();
  const cards = page.locator('app-account-switch section');
  await expect(cards.filter({ hasText: clerk.mobile })).toHaveCount(2);
  await expect(cards.filter({ hasText: '周明远' })).toContainText('当前使用中');
  await cards.filter({ hasText: '郑可欣' }).getByText(clerk.username).click();
  await page.waitForURL(/#\/index\/home$/);
  await expect.poll(async () => (await stored(page, 'USER_INFO')).franchiseeId).toBe(other.id);
});

test('a new owner registers, and recovers his password, with the codes that he was sent', async ({
  page,
  sandbox,
  pass,
}) => {
  const codes = sandbox.world.the(SmsCodes);
  await page.goto('/');
  await page.getByText('商家注册').click();
  const form = top(page, 'app-register');
  await form.getByPlaceholder('请务必输入您的真实手机号').fill('13711112222');
  await form.getByPlaceholder('至少6位字符').fill('new12345');
  await form.getByPlaceholder('请再次输入密码').fill('new12345');
  await button(form, '获取验证码').dblclick();
  await expect(page.getByText('验证码已发送！')).toBeVisible();
  await pass(30_000);
  await expect(form.getByRole('button', { name: /^[23]\ds$/ })).toBeVisible();
  await pass(31_000);
  await expect(button(form, '重新获取')).toBeVisible();
  expect(sandbox.requestsTo('user/captcha')).toHaveLength(1);

  await form.getByPlaceholder('请输入验证码').fill(codes.of('13711112222')!);
  await form.getByText('我已阅读').click();
  await button(form, '确定').click();
  await button(page, '去登录').click();
  const login = top(page, 'app-login');
  await expect(button(login, '登录')).toBeVisible();

  // He has forgotten his password already.
  await login.getByText('找回密码').click();
  const recovery = top(page, 'app-forgetpassword');
  await recovery.getByPlaceholder('请务必输入您的真实手机号').fill('13711112222');
  await typeCode(recovery, sandbox, '13711112222');
  await recovery.getByPlaceholder('至少6位字符').fill('newer678');
  await recovery.getByPlaceholder('请再次输入密码').fill('newer678');
  // The answer breaks off, and the browser sends it once more: by then the code is used up.
  sandbox.faults.add('user/findPassword', { answer: 'broken off', done: true, times: 1 });
  await button(recovery, '验证').click();
  await expect(page.getByText('密码修改成功！')).toBeVisible();

  await login.getByPlaceholder('请输入手机号').fill('13711112222');
  await login.getByPlaceholder('请输入登录密码').fill('newer678');
  await button(login, '登录').click();
  await page.waitForURL(/#\/index\/home$/);
});

test('a right or a store taken away on a slow line does not come back with the next change', async ({
  page,
  sandbox,
  signIn,
  open,
}) => {
  await signIn('owner');
  const accounts = sandbox.world.the(Accounts);
  const member = accounts.all.find(({ username }) => username === '周桂芳')!;
  const role = accounts.roles.find(({ roleId }) => roleId === member.staff!.roleId)!;
  const editor = top(page, 'app-permission-setting');
  const stores = top(page, 'app-stores-selector');
  const places = [
    {
      at: '/staff-manage',
      row: page.locator('app-staff-item', { hasText: member.username }),
      form: top(page, 'app-personnel-detail'),
      path: 'user/manager/update',
      held: () => accounts.permissionIds(member.staff!),
    },
    {
      at: '/role-manage/default',
      row: page.locator('app-role-item', { hasText: role.roleName }).getByText('修改'),
      form: top(page, 'app-update-role'),
      path: 'user/role/update',
      held: () => role.permissionIds,
    },
  ];
  for (const { at, row, form, path, held } of places) {
    const all = held().length;
    const take = async (right: string, store: string) => {
      await row.click();
      if (at === '/staff-manage') {
        await word(form, '管辖范围').click();
        await button(stores, store).click();
        await button(stores, '确认').click();
      }
      await word(form, '选择权限').click();
      await button(editor, right).click();
      await button(editor, '保存').click();
      await expect(form).toContainText(`${all - 1}项权限`);
    };
    const save = async () => {
      await button(form, '保存').click();
      if (at.startsWith('/role')) await confirm(page, '继续');
    };
    await open(at);
    await take('路由器管理', '1号宿舍楼-1楼');
    const slow = sandbox.faults.add(path, { slowMs: 600_000 });
    await save();
    await expect.poll(() => sandbox.requestsTo(path)).toHaveLength(1);
    await form.getByLabel('返回').click();

    // He is back, and takes another one, before the platform has answered.
    await take('房间管理', '1号宿舍楼-3楼');
    slow.lift();
    await expect(page.getByText(/(保存|修改)成功/)).toBeVisible();
    await save();
    await expect(form).toHaveCount(0);
    expect(held()).toHaveLength(all - 2);
  }
  expect(member.staff!.scope).toEqual([1003]);
});
