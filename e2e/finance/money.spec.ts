import { Accounts } from '../../sandbox/accounts/accounts';
import { BankCards } from '../../sandbox/finance/bank-cards';
import { Capital } from '../../sandbox/finance/capital';
import { Ledger } from '../../sandbox/ledger';
import { SmsCodes } from '../../sandbox/sms-codes';
import { accountEntry, expect, store, stored, test } from '../fixtures';
import { tap, toast, typeCode, yuan } from '../hands';

const OWNER = '13800000001';
const TWO_HOURS = 2 * 3_600_000;

test('the sums of overview, category and flows agree, before noon and after it', async ({
  page,
  top,
  sandbox,
  signIn,
  open,
  pass,
  phone,
}) => {
  const owner = await signIn('owner');
  const capital = sandbox.world.the(Capital);
  const total = () => [...capital.withdrawable(owner).values()].reduce((sum, one) => sum + one, 0);
  const slow = sandbox.faults.add('capital/income/list', { slowMs: 60_000 });
  await open('/my/income');
  await expect(top.locator('app-sum-card')).toContainText('--');
  slow.lift();
  await expect(top.locator('app-sum-card')).toContainText(yuan(total()));
  const morning = total();

  // At noon the income of yesterday can be transferred.
  const midnight = Date.parse('2026-05-20T00:00:00+08:00');
  const yesterday = sandbox.world.the(Ledger).income(owner, midnight - 24 * 3_600_000, midnight);
  await tap(top, '收支记录');
  await expect(top.locator('app-record-card').first()).toContainText(`余额：${yuan(morning)}`);
  await page.goBack();
  await phone.emits('App', 'appStateChange', { isActive: false });
  await pass(TWO_HOURS + 360_000);
  await phone.emits('App', 'appStateChange', { isActive: true });
  await expect(top.locator('app-sum-card')).toContainText(yuan(morning + yesterday));

  const washing = capital.withdrawable(owner).get(1)!;
  await top.getByRole('button', { name: `可转${yuan(washing)}元` }).click();
  await expect(top.locator('app-info-row', { hasText: '可转出' })).toContainText(`${yuan(washing)}元`);
  await expect(top.locator('app-info-row', { hasText: '已冻结' })).toContainText('0.00元');
  await tap(top, '收入相关说明');
  await expect(top).toContainText('每天中午12:00后可转出昨日收入');
  await phone.pressBack();
  await expect(top.locator('app-notice-card')).toHaveCount(0);
  await tap(top, '收支记录');
  const flow = top.locator('app-record-card').first();
  await expect(flow).toContainText('收入 (洗烘+电源控制器)');
  await flow.click();
  await expect(top).toContainText('5月19日收入结算');
  await page.goBack();
  await top.getByRole('tab', { name: '支出' }).click();
  // As many movements as businesses went out at once.
  await expect(top.locator('app-record-card').first()).toContainText(/支出[^余]+洗烘/);

  // The next day he finds what that one has brought.
  await top.getByRole('tab', { name: '全部' }).click();
  await phone.emits('App', 'appStateChange', { isActive: false });
  await pass(12 * TWO_HOURS);
  await phone.emits('App', 'appStateChange', { isActive: true });
  await expect(top.locator('app-record-card').first()).toContainText('2026-05-21 12:00:00');
});

test('income is transferred once, whatever becomes of the reply', async ({
  page,
  top,
  sandbox,
  signIn,
  open,
  pass,
  phone,
}) => {
  const owner = await signIn('owner');
  const capital = sandbox.world.the(Capital);
  const available = () => capital.withdrawable(owner).get(6)!;
  const before = available();
  const orders = capital.outlays.length;

  await open('/my/income');
  const waits = sandbox.faults.add('capital/income/list', { slowMs: TWO_HOURS });
  await tap(top, '申请转出');
  const water = top.getByLabel('饮水');
  // More than there is becomes all there is, also when that is known only later.
  await water.fill('99999');
  await expect(top).toContainText('可转--元');
  waits.lift();
  await expect(water).toHaveValue(yuan(before));
  await water.fill('');
  await tap(top, '确认转出');
  await expect(toast(page)).toContainText('请输入正确的转出金额');
  await water.fill('99999');
  await expect(water).toHaveValue(yuan(before));
  await water.fill('20.5');
  await expect(top.locator('.row', { hasText: '实际到账' })).toContainText('19.50');

  await typeCode(page, sandbox);
  // The answer is lost, and for a while nobody can tell what became of it.
  const lost = sandbox.faults.add('capital/withdraw', {
    lateMs: TWO_HOURS,
    answer: 504,
    done: true,
  });
  await tap(top, '确认转出');
  await expect.poll(available).toBe(before - 2050);
  const mute = ['capital/liquidateOrders/list', 'capital/income/list'].map(path =>
    sandbox.faults.add(path, { answer: 504 }),
  );
  lost.lift();
  await expect(toast(page)).toContainText('网络异常，请确认结果后再试');
  for (const fault of mute) fault.lift();
  // The amounts are there anew, and his own is gone: it was meant for the old ones.
  await tap(top, '重新加载');
  await expect(top).toContainText(`可转${yuan(before - 2050)}元`);
  await expect(water).toHaveValue('');
  await tap(top, '确认转出');
  await expect(toast(page)).toContainText('请输入正确的转出金额');
  expect(capital.outlays).toHaveLength(orders + 1);

  // The bank sends it back: the same once more is another one.
  Object.assign(capital.outlays.at(-1)!, { hasFailed: true, endedAt: sandbox.world.now() });
  await water.fill('20.5');
  await top.getByPlaceholder('请输入验证码').fill(sandbox.world.the(SmsCodes).send(OWNER));
  await tap(top, '确认转出');
  await expect(page.getByText('转出成功！')).toBeVisible();
  expect(capital.outlays).toHaveLength(orders + 2);
  await tap(top, '申请转出');
  const asked = sandbox.requestsTo('capital/withdraw').length;

  // He leaves while another is under way, comes back, and tries it again.
  const slow = sandbox.faults.add('capital/withdraw', { slowMs: TWO_HOURS });
  await water.fill('10');
  await top.getByPlaceholder('请输入验证码').fill(sandbox.world.the(SmsCodes).send(OWNER));
  await tap(top, '确认转出');
  await expect.poll(() => sandbox.requestsTo('capital/withdraw').length).toBe(asked + 1);
  await open('/my/income');
  await tap(top, '申请转出');
  await tap(top, '确认转出');
  await expect(toast(page)).toContainText('上一笔转出正在处理，请稍后再试');
  // The overview below follows the answer.
  await page.goBack();
  await expect(top.getByRole('button', { name: `可转${yuan(before - 2050)}元` })).toBeVisible();
  slow.lift();
  await expect(page.getByText('转出成功！')).toBeVisible();
  await expect(top.getByRole('button', { name: `可转${yuan(before - 3050)}元` })).toBeVisible();
  await tap(top, '申请转出');

  // A colleague deletes the card that stands there: none takes its place unasked.
  await expect(top.getByRole('button', { name: /中国工商银行\(4021\)/ })).toBeVisible();
  sandbox.world.the(BankCards).all.shift();
  await water.fill('10');
  await top.getByPlaceholder('请输入验证码').fill(sandbox.world.the(SmsCodes).send(OWNER));
  await tap(top, '确认转出');
  await expect(toast(page)).toContainText('银行卡不存在');
  await water.fill('');

  // To another one, with what launchers earned: their agreement comes first.
  await tap(top, '请选择');
  await page.getByText('中国建设银行安庆龙山支行(7788)').click();
  await top.locator('.amount', { hasText: '投放器' }).getByRole('button', { name: '全部' }).click();
  await pass(61_000);
  await typeCode(page, sandbox);
  // It doesn't get through, and where there are no orders the platform sends no list: that keeps him from nothing.
  const none = sandbox.faults.add('capital/liquidateOrders/list', { answer: 'no data' });
  sandbox.faults.add('capital/withdraw', { answer: 504, times: 1 });
  await tap(top, '确认转出');
  await page.getByText('我已阅读并同意').click();
  await tap(page, '下一步');
  await expect(toast(page)).toContainText('网络异常');
  await tap(top, '确认转出');
  await expect(page.getByText('转出成功！')).toBeVisible();
  none.lift();
  await expect(top.getByText('我的收入')).toBeVisible();
  expect(capital.outlays).toHaveLength(orders + 4);
  expect(capital.withdrawable(owner).get(5)).toBe(0);

  await tap(top, '转出记录');
  const [newest, one] = [0, 1].map(place => top.locator('app-record-card').nth(place));
  await expect(newest).toContainText('(7788)银行处理中');
  await expect(one).toContainText('-10.00');
  await newest.click();
  const status = top.locator('app-info-row', { hasText: '状态' });
  const arrival = top.locator('app-info-row', { hasText: '到账时间' });
  await expect(status).toContainText('银行处理中');
  await expect(arrival).toHaveText('到账时间');
  await phone.emits('App', 'appStateChange', { isActive: false });
  await pass(TWO_HOURS);
  await phone.emits('App', 'appStateChange', { isActive: true });
  await expect(status).toContainText('转出成功');
  await expect(arrival).toContainText(/\d:\d/);
  // Nor does the list below tell of two hours ago.
  await page.goBack();
  await expect(newest).toContainText('转出成功');
  await newest.click();
  await top.locator('app-record-card', { hasText: '投放器' }).click();
  await expect(top).toContainText('支出(投放器)');
});

test('a withdrawal under way keeps no other account of the phone from its money', async ({
  page,
  top,
  sandbox,
  signIn,
  open,
}) => {
  await signIn('owner');
  const accounts = sandbox.world.the(Accounts);
  const other = accountEntry(accounts.withMobile('13800000003'), accounts);
  await store(page, { al: [...(await stored(page, 'al')), other] });
  await page.goto('/');
  await page.waitForURL(/#\/index\/home$/);
  await open('/my/transferout');
  await top.getByLabel('饮水').fill('10');
  await typeCode(page, sandbox);
  sandbox.faults.add('capital/withdraw', { slowMs: TWO_HOURS });
  await tap(top, '确认转出');
  await expect.poll(() => sandbox.requestsTo('capital/withdraw')).toHaveLength(1);

  await open('/account-switch');
  await page.getByText('郑可欣').click();
  await page.waitForURL(/#\/index\/home$/);
  await open('/my/transferout');
  await expect(top).not.toContainText('可转--元');
  await tap(top, '确认转出');
  await expect(toast(page)).toContainText('请输入正确的转出金额');
});
