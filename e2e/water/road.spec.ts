/*
 * Follows one new device from binding to a refund: it is bound in the app, given an order by the
 * sandbox, found in the list and heated, and then its order is paid back. The steps depend on
 * their sequence, for `device` is the last one in the sandbox after binding, and `order` belongs
 * to it. The income is taken from two pages before and after the refund, so that both must fall by
 * what was paid back.
 */
import { NEW_WATER_CODES } from '../../sandbox/water/binding';
import { Waters } from '../../sandbox/water/waters';
import { expect, test } from '../fixtures';
import { chooseStores, confirm, figure, tap, toast, type } from '../hands';

const CUSTOMER = '13900001111';

test('from its box to the first refund: a touch screen with two taps', async ({
  page,
  top,
  phone,
  sandbox,
  signIn,
  open,
}) => {
  // Triples the time limit, as this one test goes the whole way.
  test.slow();
  await signIn('owner');
  const waters = sandbox.world.the(Waters);

  await test.step('bind it', async () => {
    // The first list of models is refused, which must read as a failure and not as an empty list.
    // `times: 1` lets 重新加载 get the real one.
    sandbox.faults.add('device/water/brandList', { answer: 'refusal', times: 1 });
    await open('/clearwater-home/bind-devices');
    await top.getByRole('button', { name: /^整机/ }).click();
    const models = page.getByRole('dialog').filter({ hasText: '型号选择参考机身铭牌' });
    await expect(models).toContainText('加载失败');
    await expect(models).not.toContainText('暂无数据');
    await tap(models, '重新加载');
    await tap(models, '展开更多');
    await models.getByRole('checkbox', { name: '双龙头触屏机' }).click();
    await tap(models, '确定');
    await type(top.getByLabel('设备编号'), '901');
    await chooseStores(top, '江淮理工学院-龙山校区', '1号宿舍楼-1楼');
    await phone.scans(NEW_WATER_CODES.device[0]);
    await tap(top, '扫一扫');
    for (const [outlet, mode] of [
      ['左出水口', '热水（净化）'],
      ['右出水口', '常温水（净化）'],
    ]) {
      await top.getByRole('link', { name: outlet }).click();
      await page.getByRole('checkbox', { name: mode }).click();
      await tap(page.getByRole('dialog', { name: '请选择计费方式' }), '确定');
    }
    await tap(top, '开始绑定');
    await expect(top).toContainText('绑定成功');
  });

  // Must be read after binding, for until then the last device is another one.
  const device = waters.all.at(-1)!;
  // The sandbox adds the order directly, before the list is opened and before the first
  // `income()`, so both already count it.
  const order = waters.addOrder(device, { mobile: CUSTOMER, tapMode: 0, millilitres: 20_000 });
  const card = top.locator('app-device-item', { hasText: '901' });
  // Gives the income from the statistics and from the home, in this order. Each figure is awaited
  // until it looks like 12.50, for a placeholder would become NaN.
  const income = async () => {
    await open('/clearwater-home/statistics');
    const inStatistics = figure(top, '实际收入(元)');
    await expect(inStatistics).toHaveText(/^\d+\.\d\d$/);
    const shown = [Number(await inStatistics.textContent())];
    await open('/clearwater-home');
    await expect(figure(top, '今日订单额(元)')).toHaveText(/^\d+\.\d\d$/);
    return [...shown, Number(await figure(top, '今日订单额(元)').textContent())];
  };

  await test.step('find it, and set how hot it makes its water', async () => {
    await open('/clearwater-home/devices-list/0');
    await top.locator('app-sales-point-item', { hasText: '1号宿舍楼-1楼' }).first().click();
    // `String` writes no zeros at the end: a payment of 250 is looked for as '2.5'.
    await expect(card).toContainText(String(order.payment / 100));
    await card.click();
    await tap(top, '水温设置');
    await type(top.getByLabel('加热温度'), '88');
    await tap(top, '保存');
    await expect(toast(page)).toContainText('设备参数已调整');
    expect(device.temperature).toBe(88);
    await tap(top, '返回');
    await expect(card).toContainText('88℃');
  });

  const before = await income();
  await test.step('refund its order: the first try does not get through', async () => {
    await open('/clearwater-home/order');
    await tap(top.locator('app-order-card', { hasText: CUSTOMER }), '详情');
    // Without `done` the refund is not carried out, unlike one whose answer alone gets lost.
    sandbox.faults.add('order/water/refund', { answer: 502, times: 1 });
    await tap(top, '退款(原路返回)');
    await confirm(page);
    // Waits until the first try has arrived. Without this, `payFlag` could be 1 merely because
    // nothing had been sent yet.
    await expect.poll(() => sandbox.requestsTo('order/water/refund')).toHaveLength(1);
    expect(order.payFlag).toBe(1);
    await tap(top, '退款(原路返回)');
    await confirm(page);
    // After a try that ended in an error there is a second question to answer before the refund is
    // sent again.
    await confirm(page, '再次提交');
    await expect(toast(page)).toContainText('订单退款成功');
    expect(order.payFlag).toBe(2);
  });

  const after = await income();
  const paidBack = order.payment / 100;
  // Compared as texts with two decimals: with 4 paid back, [10.3, 10.3] has to become ['6.30',
  // '6.30'], whatever noise the floating point leaves behind.
  expect(after.map(value => value.toFixed(2))).toEqual(before.map(value => (value - paidBack).toFixed(2)));
  await open('/clearwater-home/devices-list/0');
  await top.locator('app-sales-point-item', { hasText: '1号宿舍楼-1楼' }).first().click();
  await expect(card).not.toContainText(String(paidBack));
});
