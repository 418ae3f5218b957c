/*
 * Follows refunds from the customer's purchase to the operator's decision, and the taking back of
 * gifts. Customers buy, pay and apply directly in the sandbox, while the operator works through
 * the app; afterwards the screen is compared with the sandbox's ledger, balances and recorded
 * requests. The first test is one story in steps that build on each other: the refusal leaves the
 * list and the SMS code that the joint payment goes on with. Amounts in the sandbox are whole
 * hundredths, so 4300 reads 43.00 on the screen.
 */
import { Ledger } from '../../sandbox/ledger';
import { SmsCodes } from '../../sandbox/sms-codes';
import { balanceOf, Customers, isOpen } from '../../sandbox/tickets/customers';
import { expect, pullDown, START, test } from '../fixtures';
import { tap, toast, type, yuan } from '../hands';

/**
 * Ten hours before the clock's start, in milliseconds; income is counted from here on.
 */
const MIDNIGHT = START - 10 * 3_600_000;

test('a customer buys, spends and wants a refund: one is refused, two are paid with one code', async ({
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
  // Of the 5000 paid, 3800 remain, and the gift of 500 is untouched. The application therefore
  // shows 43.00, while only 38.00 is paid back in the end.
  customers.pay({ ...place, amount: 1200, product: 3, orderNo: '20260520095900' });
  const [wanted, refused, other] = [
    customers.apply(place),
    ...customers.refunds.filter(({ payFlag }) => payFlag === 20),
  ];
  const income = () => sandbox.world.the(Ledger).income(owner, MIDNIGHT);
  // Taken after the purchase, so that the difference checked later consists of the refunds alone.
  const before = income();
  // The rows are found by the last four digits of the number: 13512345678 gives 5678.
  const row = (mobile: string) => top.locator('app-ticket-refund-item', { hasText: mobile.slice(7) });
  // A function, because no code has to exist yet at this point; it reads whatever was last sent to
  // the owner.
  const code = () => sandbox.world.the(SmsCodes).of(owner.mobile)!;
  const dialog = top.getByRole('alertdialog');
  await open('/ticket-home/refund-list');

  await test.step('refused, with a code', async () => {
    await expect(row(wanted.ticket.customer.mobile)).toContainText('43.00元');
    // What was ticked for a review that was given up is ticked no more after the refusal.
    await tap(top, '批量');
    await row(other.ticket.customer.mobile).click();
    await tap(top, '已勾选，批量审核');
    await tap(dialog, '关闭');
    await tap(row(refused.ticket.customer.mobile), '审核不通过');
    await tap(dialog, '确认');
    await expect(toast(page)).toContainText('请先获取验证码');
    await tap(dialog, '获取验证码');
    await expect(toast(page)).toContainText('发送成功！');
    await expect(dialog.getByRole('button', { name: /^\d+s后重试$/ })).toBeVisible();
    await type(dialog.locator('input'), code());
    // It goes at once, and not from under a thumb when the new list comes.
    const late = sandbox.faults.add('bill/refundApplyList', { lateMs: 60_000 });
    await tap(dialog, '确认');
    await expect(dialog).toHaveCount(0);
    await expect(row(refused.ticket.customer.mobile)).toHaveCount(0);
    late.lift();
    expect(isOpen(refused)).toBe(false);
  });

  await test.step('paid together: of all that are ticked, those that await a decision', async () => {
    await tap(top, '批量');
    // Nothing has been ticked since the refusal; the tick on the other application must be gone,
    // or the review would open here.
    await tap(top, '已勾选，批量审核');
    await expect(toast(page)).toContainText('请勾选一个退票记录');
    // This one is already under review. It can be ticked with the others, but the dialog counts
    // two applications and adds up only their amounts.
    const inReview = customers.refunds.find(({ payFlag }) => payFlag === 25)!;
    for (const { ticket } of [wanted, other, inReview]) await row(ticket.customer.mobile).click();
    await tap(top, '已勾选，批量审核');
    await expect(dialog).toContainText('您已选中2条退票申请单');
    await expect(dialog).toContainText(`共退款金额：${yuan(wanted.amount + other.amount)}元`);
    await tap(dialog, '确认');
    await expect(toast(page)).toContainText('请填写短信验证码');
    // No new code is requested in this step: the one sent for the refusal is used for both
    // payments.
    await type(dialog.locator('input'), code());
    await tap(dialog, '确认');
    await expect(toast(page)).toContainText('处理成功！');
    await expect(row(wanted.ticket.customer.mobile)).toContainText('退款中');
    // Both amounts leave the income as soon as the refunds are agreed to, while the row still says
    // that the payment is on its way.
    expect(income()).toBe(before - wanted.amount - other.amount);
    expect(balanceOf(wanted.ticket)).toEqual({ cash: 0, gift: 500 });

    // Applications that come anew come unticked, and the box above them with them.
    await tap(top, '批量');
    const all = top.getByRole('checkbox', { name: /全选|取消/ });
    await all.tap();
    await expect(all).toBeChecked();
    await pullDown(page);
    await expect(all).not.toBeChecked();
    await tap(top, '关闭');
  });

  // Three minutes on, the refund has gone through and the record can show success.
  await pass(3 * 60_000);
  await tap(top, '退票记录');
  const record = top.locator('.card', { hasText: '5678' });
  await expect(record).toContainText('成功');
  await expect(record).toContainText('店铺小票退款：38.00元');
  await expect(
    top.locator('.card', { hasText: refused.ticket.customer.mobile.slice(7) }).first(),
  ).toContainText('取消');
});

test('what a customer was given is taken back, and never from a frozen ticket', async ({
  page,
  sandbox,
  signIn,
  open,
  top,
  pass,
}) => {
  await signIn('owner');
  const customers = sandbox.world.the(Customers);
  const place = { mobile: '13512345678', serviceSubjectId: 101 };
  // The bought ticket holds 2000 and a gift of 300, the one of type 12 a gift of 700; the row adds
  // them up to 30.00.
  customers.buy({ ...place, payment: 2000, gift: 300 });
  customers.give({ ...place, type: 12, gift: 700, payType: 11 });
  customers.ticket({ ...place, type: 12 }).frozen = true;

  await open('/ticket-home/list');
  await top.getByText('请输入手机号查询').click();
  await type(top.locator('input'), '13512345678');
  await page.keyboard.press('Enter');
  const row = top.locator('.card.columns');
  await expect(row).toHaveCount(1);
  await expect(row).toContainText('30.00元');
  await tap(row, '查看');
  const sheet = top.getByRole('dialog', { name: '江淮理工学院-龙山校区' });
  // The last button belongs to the frozen ticket of type 12, the first to the bought one.
  await sheet.getByRole('button', { name: '清零' }).last().click();
  await expect(toast(page)).toContainText('小票已冻结，不可再进行清零操作');
  // Thawed in the sandbox while the sheet stays open; the first button then takes only the gift of
  // 3.00, which leaves 27.00.
  customers.ticket({ ...place, type: 12 }).frozen = false;
  await sheet.getByRole('button', { name: '清零' }).first().click();
  await expect(sheet).toContainText('确认清空赠送票：3.00票 ？');
  await tap(sheet, '清空');
  await expect(toast(page)).toContainText('赠送票清空成功');
  await expect(row).toContainText('27.00元');
  await tap(row, '查看');
  await sheet.getByRole('button', { name: '清零' }).last().click();
  await expect(sheet).toContainText('确认清空赠送票：7.00票 ？');
  await tap(sheet, '清空');
  // After the second gift only the 20.00 that the customer paid remains: 27.00 less 7.00.
  await expect(row).toContainText('20.00元');

  // The purchases tell where it went.
  await tap(row, '购票记录');
  await expect(top.getByText('-3.00元')).toBeVisible();
  // Without `exact` a longer sum that ends in 20.00元 would match too.
  await expect(top.getByText('20.00元', { exact: true })).toBeVisible();
  expect(sandbox.requestsTo('bill/rechargeList')[0].body).toMatchObject({
    userId: customers.named('13512345678').userId,
    serviceSubjectId: [101],
  });
  // Pulled the next morning, the list takes in what was bought since.
  await pass(24 * 3_600_000);
  customers.buy({ ...place, payment: 6600 });
  await pullDown(page);
  await expect(top.getByText('66.00元')).toBeVisible();
});
