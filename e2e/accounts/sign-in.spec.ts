/*
 * These tests sign in through the login pages and check where the app ends up, what it says and
 * what it keeps in the store. They cover a good sign-in, wrong or damaged data, a platform that
 * fails in several ways, and sessions that have already ended. Ended sessions are made with a
 * token whose time lies in the past, written into the store directly. Faults are set after the
 * steps that still need a working platform, and lifted before the retry.
 */
import type { Page } from '@playwright/test';
import { Accounts } from '../../sandbox/accounts/accounts';
import type { Fault } from '../../sandbox/faults';
import { expect, store, stored, test } from '../fixtures';
import { tapTwice, type } from '../hands';

/**
 * Fills in the owner's data unless told otherwise and leaves the button alone, so that a test can
 * set a fault between typing and sending.
 */
async function fillIn(page: Page, password = 'abc123456', mobile = '13800000001') {
  await type(page.getByPlaceholder('请输入手机号'), mobile);
  await type(page.getByPlaceholder('请输入登录密码'), password);
}

const signInButton = (page: Page) => page.getByRole('button', { name: '登录', exact: true });

test('on a phone without room an owner signs in all the same', async ({ page }) => {
  await page.addInitScript(() => {
    // Replaced on the prototype and before the app's scripts run, so localStorage and
    // sessionStorage both refuse from the first write on. The home tab must then load without
    // anything saved through `setItem`.
    Storage.prototype.setItem = () => {
      throw new DOMException('full', 'QuotaExceededError');
    };
  });
  await page.goto('/');
  await fillIn(page);
  await signInButton(page).click();
  await expect(page).toHaveURL(/#\/index\/home$/);
  await expect(page.getByText('昨日收入')).toBeVisible();
});

test('an owner signs in by hand and stands on the home tab', async ({ page, sandbox }) => {
  await page.goto('/');
  await expect(page).toHaveURL(/#\/login$/);
  await fillIn(page);
  await tapTwice(signInButton(page));
  await expect(page).toHaveURL(/#\/index\/home$/);

  const token = await stored(page, 'token');
  const record = await stored(page, 'USER_INFO');
  expect(token.split('.')).toHaveLength(3);
  expect(record).toMatchObject({ mobile: '13800000001', loginType: 'franchisee' });
  expect(await stored(page, 'al')).toMatchObject([{ userId: record.id, token, isCurrent: true, type: 0 }]);
  expect(await stored(page, 'appCode')).toBeTruthy();
  const sent = JSON.stringify(sandbox.received);
  // Looks through everything the sandbox received, so two taps must send one sign-in and no other
  // request may carry the password. The `g` is needed: without it `match` gives a single entry
  // however often the text occurs.
  expect(sent.match(/abc123456/g), 'the password travels to the sign-in alone').toHaveLength(1);
});

test('with all animations too, screen readers find the home tab after a sign-in', async ({ page }) => {
  await page.addInitScript(() => Object.assign(window, { Ionic: { config: { animated: true } } }));
  await page.goto('/');
  await fillIn(page);
  await signInButton(page).click();
  await expect(page).toHaveURL(/#\/index\/home$/);
  // A search by role passes over what is hidden from screen readers. Once the loading sign is
  // gone, finding the button this way shows that home was not left hidden from them.
  await expect(page.locator('ion-loading')).toHaveCount(0);
  await expect(page.getByRole('button', { name: '扫一扫' })).toBeVisible();
});

test('a wrong password says so and leaves the phone as it was', async ({ page }) => {
  await page.goto('/');
  await fillIn(page, 'wrong123456');
  await signInButton(page).click();
  await expect(page.locator('ion-toast')).toContainText('密码');
  await expect(page).toHaveURL(/#\/login$/);
  expect(await stored(page, 'token')).toBeNull();
});

test('damaged values in the store leave a usable app', async ({ page }) => {
  // Each value is broken in another way: a token with three parts that mean nothing, a record cut
  // off in the middle, an account list that parses but is no list, and an array never closed.
  await store(page, { token: 'not.a.token', USER_INFO: '{"id":', al: 'null', traceArray: '[' });
  await page.goto('/');
  await expect(page).toHaveURL(/#\/login$/);
  await expect(page.getByPlaceholder('请输入手机号')).toBeVisible();
});

test('a staff member signs in with the owner’s mobile', async ({ page }) => {
  await page.goto('/');
  await page.getByText('子账户登录').click();
  await type(page.getByPlaceholder('请务必输入您的真实手机号'), '13800000002');
  await type(page.getByPlaceholder('请输入密码'), 'abc123456');
  await type(page.getByPlaceholder('请输入加盟商手机号'), '13800000001');
  // Takes the later button in the document, in case the sign-in page underneath still offers one
  // of the same name.
  await signInButton(page).last().click();
  await page.waitForURL(/#\/index\/home$/);
  expect(await stored(page, 'al')).toMatchObject([{ mobile: '13800000002', type: 1, isCurrent: true }]);
});

/**
 * Each row holds the end of the test's title, the fault and the text to expect. A refusal shows
 * the platform's own message if it has one and a general text if not. Answers that cannot be used
 * count as network trouble, and a missing answer asks to check the result.
 */
const badDays: [string, Fault, string | RegExp][] = [
  ['refuses', { answer: 'refusal', message: '系统维护中' }, '系统维护中'],
  ['refuses with a status', { answer: 401, message: '账号或密码错误' }, '账号或密码错误'],
  ['refuses without a word', { answer: 'refusal' }, '操作失败，请重试'],
  ['sends no token', { answer: 'no data' }, '登录失败，请重试'],
  ['answers with nothing', { answer: 'nothing' }, '网络异常，请稍后重试'],
  ['answers with a page', { answer: 'html' }, '网络异常，请稍后重试'],
  ['is broken', { answer: 500 }, '网络异常，请稍后重试'],
  ['breaks off', { answer: 'broken off' }, '网络异常，请稍后重试'],
  ['does not answer', { slowMs: 60_000 }, '请求超时，请刷新后确认结果'],
];

for (const [what, fault, text] of badDays) {
  test(`a sign-in is not lost when the platform ${what}`, async ({ page, sandbox, pass }) => {
    await page.goto('/');
    await fillIn(page);
    sandbox.faults.add('user/login', fault);
    await signInButton(page).click();
    if (fault.slowMs) {
      // The request must have reached the sandbox before the clock jumps, or its time limit might
      // start only after the jump. The 31 seconds stay well below the 60 of the fault, so the
      // message comes from the phone giving up and not from a late answer.
      await expect.poll(() => sandbox.requestsTo('user/login').length).toBe(1);
      await pass(31_000);
    }
    await expect(page.getByText(text)).toBeVisible();
    expect(await stored(page, 'token')).toBeNull();

    // What was typed is still there, and the next try goes through.
    sandbox.faults.liftAll();
    await signInButton(page).click();
    await page.waitForURL(/#\/index\/home$/);
  });
}

test('a sign-in whose operator cannot be found out shows nothing of the former one, and can ask again', async ({
  page,
  sandbox,
  signIn,
}) => {
  await signIn('owner');
  await page.getByRole('button', { name: '切换 >' }).click();
  await page.getByText('添加账号').click();
  // Set only now, because the owner's sign-in above is to work undisturbed.
  sandbox.faults.add('user/detail', { answer: 504 });
  await fillIn(page, 'abc123456', '13800000003');
  await signInButton(page).click();
  await page.waitForURL(/#\/index\/home$/);
  await expect(page.getByText('加载失败')).toBeVisible();
  await expect(page.getByText('周明远')).toBeHidden();

  sandbox.faults.liftAll();
  await page.getByText('重新加载').click();
  await expect(page.getByText('郑可欣')).toBeVisible();
  await expect(page.getByText('人员管理')).toBeVisible();
});

test('an operator whose session ran out can still recover the password', async ({ page, sandbox }) => {
  const accounts = sandbox.world.the(Accounts);
  await store(page, { token: accounts.token(accounts.owner('13800000001')!, -60_000) });
  await page.goto('/');
  await page.waitForURL(/#\/login/);

  await page.getByText('找回密码').click();
  await type(page.getByPlaceholder('请务必输入您的真实手机号'), '13800000001');
  await page.getByText('获取验证码').click();
  await expect(page.getByText('验证码已发送')).toBeVisible();
  // Asking for a code with an ended session in the store must not throw the operator back to
  // sign-in.
  await expect(page).toHaveURL(/#\/forgetpassword/);
});

test('a session that has ended by the way home says so, and nothing speaks over it', async ({
  page,
  sandbox,
  signIn,
  open,
}) => {
  const expired = sandbox.world.the(Accounts).token(await signIn('owner'), -60_000);
  await open('/account-switch');
  // Swaps the token behind the running app's back. It goes unnoticed until the way home, where the
  // ended session has to show.
  await page.evaluate(token => localStorage.setItem('token', token), expired);
  await page.goBack();
  await expect(page).toHaveURL(/#\/login$/);
  await expect(page.getByText('登录已失效，请重新登录')).toBeVisible();
});

test.describe('on an Android phone', () => {
  test.use({
    userAgent: 'Mozilla/5.0 (Linux; Android 12) AppleWebKit/537.36 Chrome/111 Mobile Safari/537.36',
  });

  test('a session that ends at work leads to sign-in, and back to none of the old pages', async ({
    page,
    phone,
    sandbox,
    signIn,
  }) => {
    const token = sandbox.world.the(Accounts).token(await signIn('owner'), -60_000);

    // This sign-in has a page behind it: back leads there, and not out of the app.
    await page.getByRole('button', { name: '切换 >' }).click();
    await page.getByText('添加账号').click();
    await expect(page).toHaveURL(/#\/login\?showBackBtn=true$/);
    await phone.pressBack();
    await expect(page).toHaveURL(/#\/account-switch$/);
    await phone.emits('ZelmorGesturePlugin', 'ScreenEdgeLeftPanGesture');
    await expect(page).toHaveURL(/#\/index\/home$/);
    await expect(page.getByText('再按一次退出')).toHaveCount(0);

    // Home still asks for its parts.
    await page.waitForLoadState('networkidle');
    await page.evaluate(expired => localStorage.setItem('token', expired), token);
    // Its page asks for several things at once.
    await page.getByText('洗烘', { exact: true }).click();
    await expect(page).toHaveURL(/#\/login$/);
    // The check fails if the text stands there twice, so several refused requests may bring up one
    // message only.
    await expect(page.getByText('登录已失效，请重新登录')).toBeVisible();
    await phone.pressBack();
    await expect(page.getByText('再按一次退出')).toBeVisible();
    await expect(page).toHaveURL(/#\/login$/);
    // The swipe was none.
    const presses = () => sandbox.received.filter(it => JSON.stringify(it).includes('点击了虚拟键盘返回'));
    // The two presses of the back button are the only ones to be reported. Polled, because a
    // report may reach the sandbox a little later.
    await expect.poll(presses).toHaveLength(2);
  });

  test('on a bad line home opens at once, and so does the back button work', async ({
    page,
    phone,
    sandbox,
    signIn,
    open,
  }) => {
    await signIn('owner');
    await open('/changepassword');
    sandbox.faults.add('user/detail', { slowMs: 60_000 });
    // The reload starts from another page on purpose: had the test stayed on home, the address
    // would prove nothing. The operator's details take a minute, so home and the back button have
    // to work without them.
    await page.reload();
    await expect(page).toHaveURL(/#\/index\/home$/);
    await phone.pressBack();
    await expect(page.getByText('再按一次退出')).toBeVisible();
  });
});
