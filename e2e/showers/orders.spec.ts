/*
 * Plays an owner's work on shower orders in the browser and checks the outcome both on the page
 * and in the sandbox's order record. Each test picks its order from the sandbox world by its state
 * and then reaches it through the app, one by its detail address, the other through the list. The
 * order object is held for the whole test, so the assertions at the end read what the requests
 * changed in it.
 */
import { Showers } from '../../sandbox/showers/showers';
import { expect, test } from '../fixtures';
import { button, confirm, figure, tap, toast } from '../hands';

test.beforeEach(({ signIn }) => signIn('owner'));

test('a refund gives the tickets back once, and the statistics know', async ({
  page,
  top,
  sandbox,
  open,
}) => {
  const order = sandbox.world.the(Showers).orders.findLast(({ payFlag }) => payFlag === 1)!;
  await open('/shower-home/statistics');
  const refunds = figure(top, '人工退票(元)');
  // Waits until a formatted amount stands there: textContent does not wait for a certain text, and
  // a placeholder read too early would spoil the sum at the end.
  await expect(refunds).toHaveText(/^\d+\.\d\d$/);
  const before = Number(await refunds.textContent());

  await open('/shower-home/order-list');
  await expect(
    button(top, '人工退款')
      .or(top.getByRole('button', { name: /^人工退款/ }))
      .first(),
  ).toBeVisible();
  await open(`/shower-home/order-detail?id=${order.id}`);
  sandbox.faults.add('order/shower/refund', { answer: 504, done: true, times: 1 });
  await tap(top, '退款（原路返回）');
  await confirm(page);
  // The answer got lost, the refund did not: the page shows how things stand.
  await expect(toast(page)).toContainText('网络异常，请确认结果后再试');
  await expect(button(top, '已退款')).toHaveAttribute('aria-disabled', 'true');
  await expect(button(top, '提前结束')).toHaveCount(0);
  // Without force, Playwright would wait for the aria-disabled button to become enabled. The click
  // has to land to show that it opens no second question.
  await button(top, '已退款').click({ force: true });
  await expect(page.locator('ion-alert')).toHaveCount(0);
  expect(order.payFlag).toBe(2);

  await open('/shower-home/statistics');
  // The payment is a hundredth of the unit shown: with 100.00 before and a payment of 250, the
  // page must read 102.50.
  await expect(refunds).toHaveText((before + order.payment / 100).toFixed(2));
});

test('an order that nobody ended is ended for free', async ({ page, top, sandbox, open }) => {
  const order = sandbox.world.the(Showers).orders.find(({ expired }) => expired)!;
  await open('/shower-home/order-list');
  await tap(top, '严重超时');
  await expect(page.getByRole('dialog').filter({ hasText: '什么是严重超时' })).toBeVisible();
  await tap(page.getByRole('dialog').filter({ hasText: '什么是严重超时' }), '关闭');
  // Although built from the page, the inner locator is matched inside each card, so this finds the
  // card that holds the button.
  const card = top.locator('app-order-card').filter({ has: button(page, '严重超时') });
  await expect(card).toContainText('待结算');
  await tap(card, '详情');
  await expect(top).toContainText('严重超时未结束');
  // Nothing is paid yet, so no tickets are named.
  await expect(top.locator('app-info-row', { hasText: '实付金额' })).toHaveText('实付金额0.00元');
  await tap(top, '提前结束');
  await expect(page.locator('ion-alert')).toContainText('该订单将会免费结束');
  await confirm(page);
  await expect(toast(page)).toContainText('订单结束成功');
  expect(order).toMatchObject({ status: 52, payment: 0 });
});
