import { ModuleType } from '../../src/app/api/device.constants';
import { BoxedWashers } from '../../sandbox/washers/binding';
import { WASHER_TYPES, Washers } from '../../sandbox/washers/washers';
import { expect, test } from '../fixtures';
import { button, figure, tapTwice } from '../hands';
import { BindForm } from '../bind-form';

const HOUR = 3_600_000;
const CUSTOMER = '13900001111';

test('from its box to the first refund, on a slow line and with an impatient finger', async ({
  page,
  sandbox,
  signIn,
  open,
  pass,
  phone,
  top,
}) => {
  test.slow();
  await signIn('owner');
  await phone.allows({});
  sandbox.faults.add('*', { lateMs: 300 });
  const washers = sandbox.world.the(Washers);
  const boxes = sandbox.world.the(BoxedWashers);
  const [first, second] = [ModuleType.TYPE_4G, ModuleType.TYPE_BLE_CYPRESS].map(type =>
    boxes.withModule(type),
  );
  const confirm = () => tapTwice(button(page.locator('ion-alert'), '确定'));
  const income = async () => {
    await open('/washer-home/statistics');
    return figure(top.locator('section', { hasText: '经营趋势' }), '实际收入(元)');
  };

  await test.step('bind one over the network, and one over Bluetooth', async () => {
    await open('/washer-home/device-list/0');
    await button(top, '管理').click();
    await button(page, '绑定设备').click();
    const form = new BindForm(top, phone);
    await form.scan('用户二维码', '6620499001');
    await form.scan('设备二维码', first.sn);
    await form.fill('901');
    await tapTwice(form.confirm);
    await form.expectBound();

    await button(top, '绑定下一个').click();
    await form.scan('用户二维码', '6620499002');
    await form.scan('设备二维码', second.sn);
    await form.fill('902');
    await tapTwice(form.confirm);
    await form.expectBound();
    await phone.pressBack();
    await button(page.getByRole('dialog'), '关闭').click();
  });

  await test.step('find them in the list, and start one from afar', async () => {
    await top.locator('app-sales-point-item').getByText('1号宿舍楼-1楼').click();
    await expect(top.locator('app-device-item', { hasText: '902' })).toBeVisible();
    await top.locator('app-device-item', { hasText: '901' }).click();
    await button(top, '远程启动').click();
    await tapTwice(button(page, '单脱水'));
    await expect(page.getByText('远程启动指令下发成功！')).toBeVisible();
    await pass(2000);
  });

  const washer = washers.all.find(({ virtualId }) => virtualId === first.virtualId)!;
  expect(washer.status).toBe('work');
  await pass(HOUR);
  const order = washers.begin(washer, WASHER_TYPES[washer.deviceTypeId].programs[0], CUSTOMER);
  order.expired = true;
  const shown = await income();
  await expect(shown).toHaveText(/^\d+\.\d\d$/);
  const before = Number(await shown.textContent());

  await test.step('see its order, end it early, and refund it', async () => {
    await open(`/washer-home/device-detail/${washer.virtualId}`);
    await expect(top.locator('app-info-row', { hasText: '当前订单' })).toContainText(order.orderNo);
    await open('/washer-home/order');
    const overdue = top.getByRole('button', { name: /^严重超时/ }).first();
    await overdue.click();
    const card = top.locator('app-order-card', { hasText: CUSTOMER });
    await button(card, '详情').click();
    await tapTwice(button(top, '提前结束'));
    await confirm();
    await expect(page.getByText('提前结束成功！')).toBeVisible();
    // It is no longer late, and stands among all orders.
    await overdue.click();
    await button(card, '详情').click();
    await tapTwice(button(top, '退款'));
    await confirm();
    await expect(page.getByText('订单退款成功')).toBeVisible();
  });

  await expect(await income()).toHaveText((before - order.payment / 100).toFixed(2));
  for (const path of [
    'device/washer/bind',
    'device/washer/ble/checkAndSign',
    'device/washer/batchStart/execute',
    'order/washer/close',
    'manager/compensateMoney',
  ]) {
    expect(sandbox.requestsTo(path), path).toHaveLength(1);
  }
});
