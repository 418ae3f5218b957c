/*
 * Takes orders from the sandbox and brings them to their end through the pages: one is refunded,
 * one that ran too long is closed for free. The order objects are the sandbox's own and change
 * with what it carries out, so after the taps the tests read the outcome straight from them. The
 * income is read before and after the refund, while the search and the choice of channels are
 * checked by the last request they sent.
 */
import { Waters } from '../../sandbox/water/waters';
import { expect, test } from '../fixtures';
import { button, confirm, figure, tap, toast, type } from '../hands';

test.beforeEach(({ signIn }) => signIn('owner'));

test('a refund shows in its order though its answer got lost, and in the income', async ({
  page,
  top,
  sandbox,
  open,
}) => {
  const { orders } = sandbox.world.the(Waters);
  // An order without payment is passed over, since its refund would leave the income as it was and
  // prove nothing.
  const order = orders.findLast(({ payFlag, payment, status }) => payFlag === 1 && payment && status === 50)!;
  await open('/clearwater-home/statistics');
  const income = figure(top, '实际收入(元)');
  // Waits for an amount such as 12.50 before the text is turned into a number; a placeholder like
  // '--' would give NaN.
  await expect(income).toHaveText(/^\d+\.\d\d$/);
  const before = Number(await income.textContent());

  await open(`/clearwater-home/order-details?id=${order.id}`);
  sandbox.faults.add('order/water/refund', { answer: 504, done: true, times: 1 });
  await tap(top, '退款(原路返回)');
  await confirm(page);
  await expect(toast(page)).toContainText('网络异常，请确认结果后再试');
  await expect(top.locator('ion-footer')).toHaveText('已退款');
  expect(order.payFlag).toBe(2);

  await open('/clearwater-home/statistics');
  // `payment` is in hundredths: 120.50 before and a payment of 250 leave 118.00. `toFixed` also
  // removes the rounding noise of the subtraction.
  await expect(income).toHaveText((before - order.payment / 100).toFixed(2));
  await tap(top, '全部渠道');
  await page.getByRole('checkbox', { name: '店铺小票' }).click();
  await page.getByRole('checkbox', { name: '银联支付' }).click();
  await tap(page, '确定(已选2个)');
  await expect(button(top, '已选2个')).toBeVisible();
  // Two ticked boxes become three entries in `payList`, so a box can stand for more than one
  // number, while the button counts boxes.
  await expect
    .poll(() => sandbox.requestsTo('statistics/water/trend').at(-1)?.body)
    .toMatchObject({ deviceType: 'water', payList: [6, 1, 7], interval: 'month' });
});

test('an order that ran too long is found and ended for free', async ({ page, top, sandbox, open }) => {
  const order = sandbox.world.the(Waters).orders.find(({ expired }) => expired)!;
  await open('/clearwater-home/order');
  await top.getByText('搜索手机号、设备id、订单号').click();
  await type(top.getByRole('searchbox').or(top.locator('input')), order.mobile);
  await page.keyboard.press('Enter');
  await expect
    .poll(() => sandbox.requestsTo('order/water/list').at(-1)?.body)
    .toMatchObject({ userMobile: `mobileDeviceIdOrderId_${order.mobile}`, queryType: -1 });
  // One card here means that no other order matches this number; the tab tapped next has to keep
  // it.
  await expect(top.locator('app-order-card')).toHaveCount(1);
  await top.getByRole('button', { name: /^订单超2分钟 1单/ }).click();
  await expect(top.locator('app-order-card')).toHaveCount(1);
  await expect(top.locator('app-order-card')).toContainText('待结算');
  await tap(top, '订单超时');
  const explained = page.getByRole('dialog').filter({ hasText: '什么是订单超时' });
  await tap(explained, '关闭');
  await tap(top, '详情');

  await expect(top).toContainText('正在取水,等待结账');
  await tap(top, '提前结束');
  await expect(page.locator('ion-alert')).toContainText('该订单将会免费结束');
  await confirm(page);
  await expect(toast(page)).toContainText('订单结束成功');
  // Ending it for free leaves `expired` as it was: the order stays one that ran too long.
  expect(order).toMatchObject({ status: 64, payment: 0, expired: true });
});
