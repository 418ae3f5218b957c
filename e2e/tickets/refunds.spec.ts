import { Ledger } from '../../sandbox/ledger';
import { SmsCodes } from '../../sandbox/sms-codes';
import { balanceOf, Customers, isOpen } from '../../sandbox/tickets/customers';
import { expect, START, test } from '../fixtures';
import { button, tap, tapHastily, toast, yuan } from '../hands';
import { TICKETS } from './writes';

const MIDNIGHT = START - 10 * 3_600_000;

test('a customer buys, spends and wants his money back: one is refused, two are paid with one code', async ({
  page,
  sandbox,
  signIn,
  open,
  top,
  pass,
}) => {
  const owner = await signIn('owner');
  const customers = sandbox.world.the(Customers);
  const place = { mobile: '13512345678', serviceSubjectId: 101 };
  customers.buy({ ...place, payment: 5000, gift: 500 });
  customers.pay({ ...place, amount: 1200, product: 3, orderNo: '20260520095900' });
  const [wanted, refused, other] = [
    customers.apply(place),
    ...customers.refunds.filter(({ payFlag }) => payFlag === 20),
  ];
  expect(wanted.amount).toBe(3800);
  const income = () => sandbox.world.the(Ledger).income(owner, MIDNIGHT);
  const before = income();
  const row = (mobile: string) => top.locator('app-ticket-refund-item', { hasText: mobile.slice(7) });
  const code = () => sandbox.world.the(SmsCodes).of(owner.mobile)!;
  const dialog = top.getByRole('alertdialog');

  await open('/ticket-home/refund-list');
  await expect(row(wanted.ticket.customer.mobile)).toContainText(/43\.00元.*可退38\.00元/);
  await tap(row(refused.ticket.customer.mobile), '审核不通过');
  await tap(dialog, '确认');
  await expect(toast(page)).toContainText('请先获取验证码');
  await tap(dialog, '获取验证码');
  await expect(toast(page)).toContainText('发送成功！');
  await expect(dialog.getByRole('button', { name: /^\d+s后重试$/ })).toBeVisible();
  await dialog.locator('input').fill(code());
  sandbox.faults.add('bill/refundCancel', { answer: 504, done: true, times: 1 });
  await tap(dialog, '确认');
  await expect(dialog).toHaveCount(0);
  await expect(row(refused.ticket.customer.mobile)).toHaveCount(0);

  // Only what awaits a decision can be ticked, and the code is still good.
  await tap(top, '批量');
  await tap(top, '已勾选，批量审核');
  await expect(toast(page)).toContainText('请勾选一个退票记录');
  const inReview = customers.refunds.find(({ payFlag }) => payFlag === 25)!;
  await expect(row(inReview.ticket.customer.mobile).getByRole('checkbox')).toHaveCount(0);
  for (const { ticket } of [wanted, other]) await row(ticket.customer.mobile).getByRole('checkbox').click();
  await tap(top, '已勾选，批量审核');
  await expect(dialog).toContainText('您已选中2条退票申请单');
  await expect(dialog).toContainText(`共退款金额：${yuan(wanted.amount + other.amount)}元`);
  await tap(dialog, '确认');
  await expect(toast(page)).toContainText('请填写短信验证码');
  await dialog.locator('input').fill(code());
  await button(dialog, '确认').dblclick();
  await expect(toast(page)).toContainText('处理成功！');
  await expect(row(wanted.ticket.customer.mobile)).toContainText('退款中');
  expect(sandbox.requestsTo('bill/refundAgreeV3')).toHaveLength(1);
  expect(sandbox.requestsTo('user/captcha')).toHaveLength(1);

  // What didn't go out is no refusal, though by the next try it stands below many others.
  const last = customers.refunds.find(({ payFlag }) => payFlag === 20)!;
  await tap(row(last.ticket.customer.mobile), '审核不通过');
  await dialog.locator('input').fill(code());
  sandbox.faults.add('bill/refundCancel', { answer: 504, times: 1 });
  await tap(dialog, '确认');
  await expect(toast(page)).toContainText('网络异常，请确认结果后再试');
  for (let mobile = 13900001000; mobile < 13900001021; mobile++)
    customers.apply({ ...place, mobile: String(mobile) });
  const held = sandbox.faults.add('bill/refundCancel', { slowMs: 3_600_000 });
  await tap(dialog, '确认');
  await expect.poll(() => sandbox.requestsTo('bill/refundCancel')).toHaveLength(4);
  // Its row goes at once. When the list comes, the buttons of another would lie where he taps next.
  const slow = sandbox.faults.add('bill/refundApplyList', { lateMs: 3_600_000 });
  held.lift();
  await expect(dialog).toHaveCount(0);
  await expect(row(last.ticket.customer.mobile)).toHaveCount(0);
  slow.lift();
  expect(isOpen(last)).toBe(false);

  expect(income()).toBe(before - wanted.amount - other.amount);
  expect(balanceOf(wanted.ticket)).toEqual({ cash: 0, gift: 500 });
  expect(isOpen(refused)).toBe(false);
  await pass(3 * 60_000);
  await tap(top, '退票记录');
  const record = top.locator('.card', { hasText: '5678' });
  await expect(record).toContainText('成功');
  await expect(record).toContainText('店铺小票退款：38.00元');
  await expect(
    top.locator('.card', { hasText: refused.ticket.customer.mobile.slice(7) }).first(),
  ).toContainText('取消');
});

test('what a customer was given is taken back once, and never from a frozen ticket', async ({
  page,
  sandbox,
  signIn,
  open,
  top,
  phone,
  pass,
}) => {
  await signIn('owner');
  const customers = sandbox.world.the(Customers);
  const place = { mobile: '13512345678', serviceSubjectId: 101 };
  customers.buy({ ...place, payment: 2000, gift: 300 });
  customers.give({ ...place, type: 12, gift: 700, payType: 11 });
  const frozen = customers.ticket({ ...place, type: 12 });
  frozen.frozen = true;

  await open('/ticket-home/list');
  await top.getByText('请输入手机号查询').click();
  await top.locator('input').fill('13512345678');
  await page.keyboard.press('Enter');
  const row = top.locator('.card.columns');
  await expect(row).toHaveCount(1);
  await expect(row).toContainText('30.00元');
  await tap(row, '查看');
  const sheet = top.getByRole('dialog', { name: '江淮理工学院-龙山校区' });
  await sheet.getByRole('button', { name: '清零' }).last().click();
  await expect(toast(page)).toContainText('小票已冻结，不可再进行清零操作');
  const asks = () => expect(sheet).toContainText('确认清空赠送票：3.00票 ？');
  await tapHastily(page, sheet.getByRole('button', { name: '清零' }).first(), asks);
  await asks();
  // Meanwhile he is given more: no more goes than the operator was asked about.
  customers.give({ ...place, type: 11, gift: 100, payType: 11 });
  await tap(sheet, '清空');
  await expect(toast(page)).toContainText('赠送票有变化，请重新确认');
  await expect(sheet).toContainText('确认清空赠送票：4.00票 ？');
  frozen.frozen = false;
  sandbox.faults.add('bill/clearBalance', { answer: 504, done: true, times: 1 });
  await button(sheet, '清空').dblclick();
  await expect(toast(page)).toContainText('赠送票清空成功');
  await expect(row).toContainText('27.00元');

  // He calls the customer, who buys some more meanwhile.
  await tap(row, '查看');
  await phone.emits('App', 'appStateChange', { isActive: false });
  await pass(60_000);
  customers.buy({ ...place, payment: 1000 });
  await phone.emits('App', 'appStateChange', { isActive: true });
  await expect(sheet).toContainText('共: 37.00元');

  // A colleague was quicker: nothing is left to ask about.
  await sheet.getByRole('button', { name: '清零' }).click();
  await expect(sheet).toContainText('确认清空赠送票：7.00票 ？');
  customers.clear(frozen);
  await tap(sheet, '清空');
  await expect(toast(page)).toContainText('赠送票有变化，请重新确认');
  await expect(sheet).toHaveCount(0);
  await expect(row).toContainText('30.00元');
  expect(sandbox.requestsTo('bill/clearBalance')).toHaveLength(1);

  // The purchases tell where it went.
  await tap(row, '购票记录');
  await expect(top.getByText('-4.00元')).toBeVisible();
  await expect(top.getByText('20.00元', { exact: true })).toBeVisible();
  expect(sandbox.requestsTo('bill/rechargeList')[0].body).toMatchObject({
    userId: customers.named('13512345678').userId,
    serviceSubjectId: [101],
  });
  // The next morning he finds what was bought since.
  await phone.emits('App', 'appStateChange', { isActive: false });
  await pass(24 * 3_600_000);
  customers.buy({ ...place, payment: 6600 });
  await phone.emits('App', 'appStateChange', { isActive: true });
  await expect(top.getByText('66.00元')).toBeVisible();
});

test('whoever has left a slow line and is back before the answer sees what became of it', async ({
  page,
  sandbox,
  signIn,
  open,
  top,
  phone,
}) => {
  await signIn('owner');
  const row = top.locator('app-paged-list .card').first();
  for (const what of ['money for a card', 'refund, agreed to', 'gift to a customer, taken back']) {
    const { at, act, path, says } = TICKETS[what];
    const slow = sandbox.faults.add(path, { slowMs: 3_600_000 });
    await open(String(at));
    await act({ page, top, phone, sandbox });
    await expect.poll(() => sandbox.requestsTo(path)).toHaveLength(1);
    await open('/index/home');
    await open(String(at));
    await expect(row).toContainText('元');
    const before = await row.textContent();
    slow.lift();
    await expect(toast(page)).toContainText(says!);
    await expect.poll(() => row.textContent(), what).not.toBe(before);
  }
});
