/*
 * Drives the screens for income and transfers of an owner and holds what they show against the
 * sandbox behind them. Capital gives the sums by category in fen, yuan() turns them into the words
 * on the screen, and outlays and requestsTo() tell whether money or a request has really gone out.
 * A test signs in before it opens a page, and sets a fault before the tap that is to meet it.
 * Expected sums are read again after the clock or a transfer has moved them, since withdrawable()
 * answers for the present moment.
 */
import { Capital } from '../../sandbox/finance/capital';
import { Ledger } from '../../sandbox/ledger';
import { SmsCodes } from '../../sandbox/sms-codes';
import { expect, pullDown, test } from '../fixtures';
import { confirm, tap, toast, type, typeCode, yuan } from '../hands';

const OWNER = '13800000001';
/**
 * Both a step of the clock and a delay so long that an answer stays away until its fault is
 * lifted.
 */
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
  // Added up anew at each call, so the same function serves before and after noon.
  const total = () => [...capital.withdrawable(owner).values()].reduce((sum, one) => sum + one, 0);
  // The list is held back so that the card can be seen without a sum: it has to read '--' then,
  // not 0.
  const slow = sandbox.faults.add('capital/income/list', { slowMs: 60_000 });
  await open('/my/income');
  await expect(top.locator('app-sum-card')).toContainText('--');
  slow.lift();
  await expect(top.locator('app-sum-card')).toContainText(yuan(total()));
  // Kept as a number now, because total() would take in yesterday's income once noon has passed.
  const morning = total();

  // At noon the income of yesterday can be transferred.
  const midnight = Date.parse('2026-05-20T00:00:00+08:00');
  // The day runs from midnight to midnight at +08:00, whatever the zone of the machine.
  const yesterday = sandbox.world.the(Ledger).income(owner, midnight - 24 * 3_600_000, midnight);
  await tap(top, '收支记录');
  await expect(top.locator('app-record-card').first()).toContainText(`余额：${yuan(morning)}`);
  // Two hours and six minutes, which takes the clock past noon.
  await pass(TWO_HOURS + 360_000);
  await page.goBack();
  await expect(top.locator('app-sum-card')).toContainText(yuan(morning + yesterday));

  // Read only now: before noon this category lacked the income of yesterday, and the button would
  // bear another sum.
  const washing = capital.withdrawable(owner).get(1)!;
  await top.getByRole('button', { name: `可转${yuan(washing)}元` }).click();
  await expect(top.locator('app-info-row', { hasText: '可转出' })).toContainText(`${yuan(washing)}元`);
  await expect(top.locator('app-info-row', { hasText: '已冻结' })).toContainText('0.00元');
  await tap(top, '收入相关说明');
  await expect(top).toContainText('每天中午12:00后可转出昨日收入');
  // Back closes the notice and leaves the page where it is, or the next tap would not find its
  // words.
  await phone.pressBack();
  await expect(top.locator('app-notice-card')).toHaveCount(0);
  await tap(top, '收入相关说明');
  // Playwright clicks the middle of an element by default; near the top the click meets the mask
  // and not what lies over it.
  await top.locator('app-notice-card .mask').click({ position: { x: 195, y: 40 } });
  await expect(top.locator('app-notice-card')).toHaveCount(0);
  await tap(top, '收支记录');
  // A locator is looked up at each use, so this one means the first card of whichever tab or
  // reload is on show.
  const flow = top.locator('app-record-card').first();
  await expect(flow).toContainText('收入 (洗烘+电源控制器)');
  await flow.click();
  await expect(top).toContainText('5月19日收入结算');
  await page.goBack();
  await top.getByRole('tab', { name: '支出' }).click();
  await expect(flow).toContainText('支出');

  // A pull on the next day takes in what that day has brought.
  await top.getByRole('tab', { name: '全部' }).click();
  // Twelve times two hours is a full day, so noon is passed once more.
  await pass(12 * TWO_HOURS);
  await pullDown(page);
  await expect(flow).toContainText('2026-05-21 12:00:00');
});

test('an amount is cut to what there is, and a wrong one is not sent', async ({
  top,
  page,
  sandbox,
  signIn,
  open,
}) => {
  const owner = await signIn('owner');
  const available = yuan(sandbox.world.the(Capital).withdrawable(owner).get(6)!);
  // The amount is typed while the limit is not known yet. It may stand as it is until the list
  // arrives, and is cut then.
  const slow = sandbox.faults.add('capital/income/list', { slowMs: TWO_HOURS });
  await open('/my/transferout');
  const water = top.getByLabel('饮水');
  await type(water, '99999');
  await expect(top).toContainText('可转--元');
  slow.lift();
  await expect(water).toHaveValue(available);
  // One more digit makes the amount greater than what there is by less than a fen, and it is still
  // held at the limit.
  await type(water, `${available}9`);
  await expect(water).toHaveValue(available);
  // A Chinese keyboard gives '。' for the point. It counts as 20.5, of which 19.50 arrives, 1.00
  // less.
  await type(water, '20。5');
  await expect(top.locator('.row', { hasText: '实际到账' })).toContainText('19.50');

  // The code is filled in first, so that the amount is all that can be wrong in the cases below.
  await typeCode(top, sandbox);
  // 5.125 lies below the limit and so is not cut while typing; its third decimal is found when the
  // transfer is confirmed.
  for (const [typed, words] of [
    ['', '请输入正确的转出金额'],
    ['5.125', '金额格式错误'],
    ['-5', '请输入正确的转出金额'],
  ]) {
    await type(water, typed);
    await tap(top, '确认转出');
    await expect(toast(page)).toContainText(words);
  }
  expect(sandbox.requestsTo('capital/withdraw')).toHaveLength(0);

  // One that the browser has sent twice is refused the second time: by then there is less. The form can be used meanwhile.
  sandbox.faults.add('capital/withdraw', { answer: 'refusal', done: true, times: 1 });
  const slowAgain = sandbox.faults.add('capital/income/list', { slowMs: TWO_HOURS });
  await type(water, '20.5');
  await tap(top, '确认转出');
  // The first request came with the page, the second follows the refusal. It is still held back
  // here, which makes the next lines type into a form that is waiting.
  await expect.poll(() => sandbox.requestsTo('capital/income/list')).toHaveLength(2);
  await type(water, '10');
  await expect(water).toHaveValue('10');
  slowAgain.lift();
  // The new sum comes from the sandbox after the transfer. The line below makes sure that the old
  // one is gone.
  await expect(top).toContainText(`可转${yuan(sandbox.world.the(Capital).withdrawable(owner).get(6)!)}元`);
  await expect(top).not.toContainText(`可转${available}元`);
});

test('the code goes into its own field, and without signal nothing leaves the phone or is forgotten', async ({
  page,
  top,
  sandbox,
  signIn,
  open,
}) => {
  await signIn('owner');
  await open('/my/transferout');
  const water = top.getByLabel('饮水');
  await tap(top, '获取验证码');
  const codes = sandbox.world.the(SmsCodes);
  // The request for the code is under way after the tap, so the code is waited for before its
  // digits are read.
  await expect.poll(() => codes.of(OWNER)).toBeTruthy();
  // Nothing is tapped in between: the fingers go on where the cursor is.
  await page.keyboard.type(codes.of(OWNER)!.slice(0, 2));
  await type(water, '20');
  // The field has its cursor already.
  await water.tap();
  await page.keyboard.type('.5');
  // Nor does the cursor leave the place before the first digit, where one is missing.
  await water.tap({ position: { x: 2, y: 10 } });
  await page.keyboard.type('1');
  await expect(water).toHaveValue('120.5');
  await top.getByPlaceholder('请输入验证码').tap();
  // The rest of the code is put behind its first two digits. Had the cursor or the digits moved to
  // the amount, neither field would be right.
  await page.keyboard.type(codes.of(OWNER)!.slice(2));
  await page.context().setOffline(true);
  await tap(top, '确认转出');
  await expect(toast(page)).toContainText('网络异常，请稍后重试');
  await expect(water).toHaveValue('120.5');
  await page.context().setOffline(false);
  await tap(top, '确认转出');
  // One request in all: the try without signal did not reach the sandbox.
  await expect.poll(() => sandbox.requestsTo('capital/withdraw').map(({ body }) => body)).toHaveLength(1);
  // Nothing had left the phone, so the second try is no repetition and brings no question, unlike
  // after a lost answer.
  await expect(page.locator('ion-alert')).toHaveCount(0);
});

test('after a lost answer money is transferred once more only when the operator says so', async ({
  page,
  top,
  sandbox,
  signIn,
  open,
}) => {
  const owner = await signIn('owner');
  const capital = sandbox.world.the(Capital);
  const before = capital.withdrawable(owner).get(6)!;
  const orders = capital.outlays.length;
  const water = top.getByLabel('饮水');
  // Each call has a new code sent by the sandbox itself, so the second transfer does not lean on
  // the code of the first.
  const transfer = async () => {
    await type(water, '20.5');
    await type(top.getByPlaceholder('请输入验证码'), sandbox.world.the(SmsCodes).send(OWNER));
    await tap(top, '确认转出');
  };
  await open('/my/income');
  await tap(top, '申请转出');
  // The money goes out, but the page gets a 504 and cannot know it.
  sandbox.faults.add('capital/withdraw', { answer: 504, done: true, times: 1 });
  await transfer();
  await expect(toast(page)).toContainText('网络异常，请确认结果后再试');
  // 20.5 yuan are 2050 fen. The sum on the page has dropped by them, so it was asked for again
  // after the failure.
  await expect(top).toContainText(`可转${yuan(before - 2050)}元`);
  await expect(water).toHaveValue('');

  await transfer();
  await confirm(page, '取消');
  // Declining keeps the form filled, which is why the next tap can send it without typing. One
  // outlay so far, that of the lost answer.
  await expect(water).toHaveValue('20.5');
  expect(capital.outlays).toHaveLength(orders + 1);
  await tap(top, '确认转出');
  await confirm(page, '再次提交');
  await expect(page.getByText('转出成功！')).toBeVisible();
  // Two transfers of 2050 fen make 4100.
  await expect(top.getByRole('button', { name: `可转${yuan(before - 4100)}元` })).toBeVisible();
  expect(capital.outlays).toHaveLength(orders + 2);
});

test('whoever has to call first reads so, and nothing is transferred', async ({
  page,
  top,
  sandbox,
  signIn,
  open,
}) => {
  await signIn('owner');
  const { outlays } = sandbox.world.the(Capital);
  const before = outlays.length;
  await open('/my/transferout');
  await type(top.getByLabel('店铺小票'), '88.88');
  await typeCode(top, sandbox);
  await tap(top, '确认转出');
  // The answer to this transfer is a question in an alert, not a toast. Cancelling it keeps the
  // amount and adds no outlay.
  await expect(page.locator('ion-alert')).toContainText('您的账户需要人工核实后才能转出');
  await confirm(page, '取消');
  await expect(top.getByLabel('店铺小票')).toHaveValue('88.88');
  expect(outlays).toHaveLength(before);
});

test('what launchers earned goes out once their agreement is signed, and its record tells how', async ({
  page,
  top,
  sandbox,
  signIn,
  open,
  pass,
  phone,
}) => {
  const owner = await signIn('owner');
  await open('/my/income');
  await tap(top, '申请转出');
  await tap(top, '中国工商银行(4021)');
  // Another card than the one first shown is chosen, and the record below has to name it by its
  // last digits.
  await page.getByText('中国建设银行安庆龙山支行(7788)').click();
  await top.locator('.amount', { hasText: '投放器' }).getByRole('button', { name: '全部' }).click();
  await typeCode(page, sandbox);
  await tap(top, '确认转出');
  const agreement = page.getByText('我已阅读并同意');
  await agreement.waitFor();
  // Back takes away the agreement alone. The form behind it keeps its entries, so confirming again
  // brings the agreement back.
  await phone.pressBack();
  await expect(agreement).toHaveCount(0);
  await tap(top, '确认转出');
  await agreement.click();
  await tap(page, '下一步');
  await expect(page.getByText('转出成功！')).toBeVisible();
  await expect(top.getByText('我的收入')).toBeVisible();
  // The button for everything was used, so nothing may be left in this category, not even a fen.
  expect(sandbox.world.the(Capital).withdrawable(owner).get(5)).toBe(0);

  await tap(top, '转出记录');
  const newest = top.locator('app-record-card').first();
  await expect(newest).toContainText('(7788)银行处理中');
  // The bank needs time: the record changes only after the clock has moved and the list has been
  // pulled.
  await pass(TWO_HOURS);
  await pullDown(page);
  await expect(newest).toContainText('转出成功');
  await newest.click();
  await expect(top.locator('app-info-row', { hasText: '到账时间' })).toContainText('2026-05-20 12:');
  await top.locator('app-record-card', { hasText: '投放器' }).click();
  await expect(top).toContainText('支出(投放器)');
});
