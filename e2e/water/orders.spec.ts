import { Waters } from '../../sandbox/water/waters';
import { expect, test } from '../fixtures';
import { button, confirm, figure, tap, toast } from '../hands';

test.beforeEach(({ signIn }) => signIn('owner'));

test('a refund whose answer got lost is made once, and the income falls', async ({
  page,
  top,
  sandbox,
  open,
  pass,
  phone,
}) => {
  const { orders } = sandbox.world.the(Waters);
  const order = orders.findLast(({ payFlag, payment, status }) => payFlag === 1 && payment && status === 50)!;
  await open('/clearwater-home/statistics');
  const income = figure(top, '实际收入(元)');
  await expect(income).toHaveText(/^\d+\.\d\d$/);
  const before = Number(await income.textContent());

  await open(`/clearwater-home/order-details?id=${order.id}`);
  sandbox.faults.add('order/water/refund', { answer: 'broken off', done: true, times: 1 });
  await tap(top, '退款(原路返回)');
  await confirm(page);
  await expect(toast(page)).toContainText('订单退款成功');
  await expect(page.locator('app-home')).toBeVisible();
  await open(`/clearwater-home/order-details?id=${order.id}`);
  await expect(top.locator('ion-footer')).toHaveText('已退款');
  expect(order.payFlag).toBe(2);

  await open('/clearwater-home/statistics');
  await expect(income).toHaveText((before - order.payment / 100).toFixed(2));
  await tap(top, '全部渠道');
  await page.getByRole('checkbox', { name: '店铺小票' }).click();
  await page.getByRole('checkbox', { name: '银联支付' }).click();
  await tap(page, '确定(已选2个)');
  await expect(button(top, '已选2个')).toBeVisible();
  await expect
    .poll(() => sandbox.requestsTo('statistics/water/trend').at(-1)?.body)
    .toMatchObject({ deviceType: 'water', payList: [6, 1, 7], interval: 'month' });

  // Each morning the trend takes in the new day, also once "取消" has led back to today.
  for (const day of ['2026-05-21', '2026-05-22']) {
    await phone.emits('App', 'appStateChange', { isActive: false });
    await pass(24 * 3_600_000);
    await phone.emits('App', 'appStateChange', { isActive: true });
    await expect
      .poll(() => sandbox.requestsTo('statistics/water/trend').at(-1)?.body)
      .toMatchObject({ payList: [6, 1, 7], to: String(Date.parse(`${day}T23:59:59+08:00`)) });
    await top.getByRole('button', { name: '开始时间' }).click();
    await tap(page.locator('ion-modal'), '取消');
  }
});

test('an order that ran too long is found and ended for free', async ({ page, top, sandbox, open }) => {
  const order = sandbox.world.the(Waters).orders.find(({ expired }) => expired)!;
  await open('/clearwater-home/order');
  await top.getByText('搜索手机号、设备id、订单号').click();
  await top.getByRole('searchbox').or(top.locator('input')).fill(order.mobile);
  await page.keyboard.press('Enter');
  await expect
    .poll(() => sandbox.requestsTo('order/water/list').at(-1)?.body)
    .toMatchObject({ userMobile: `mobileDeviceIdOrderId_${order.mobile}`, queryType: -1 });
  await expect(top.locator('app-order-card')).toHaveCount(1);
  await top.getByRole('button', { name: /^订单超2分钟 1单/ }).click();
  await expect(top.locator('app-order-card')).toHaveCount(1);
  await expect(top.locator('app-order-card')).toContainText('待结算');
  await tap(top, '订单超时');
  const explained = page.getByRole('dialog').filter({ hasText: '什么是订单超时' });
  await tap(explained, '关闭');
  await tap(top, '详情');

  await expect(top).toContainText('正在取水,等待结账');
  // It keeps its mark when it is over, and still is known to have ended.
  sandbox.faults.add('order/water/close', { answer: 502, done: true, times: 1 });
  await tap(top, '提前结束');
  await expect(page.locator('ion-alert')).toContainText('该订单将会免费结束');
  await confirm(page);
  await expect(toast(page)).toContainText('订单结束成功');
  expect(order).toMatchObject({ status: 64, payment: 0, expired: true });
});
