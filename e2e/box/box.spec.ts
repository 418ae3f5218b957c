import { Washers } from '../../sandbox/washers/washers';
import { expect, test } from '../fixtures';
import { button, confirm, figure, tap, tapTwice, toast, type } from '../hands';

const MIDNIGHT = Date.parse('2026-05-20T00:00:00+08:00') / 1000;
const MONTH = Date.parse('2026-05-01T00:00:00+08:00') / 1000;

test('boxes have lists, orders and figures of their own', async ({ page, top, sandbox, signIn, open }) => {
  await signIn('owner');
  const { boxes, boxOrders } = sandbox.world.the(Washers);
  const today = () => boxOrders.filter(({ createAt }) => createAt >= MIDNIGHT);
  await open('/norvubox-home');
  await expect(figure(top, '今日订单')).toHaveText(String(today().length));
  await top.getByText('故障：1').click();
  await top.getByText('1号宿舍楼-1楼').click();
  await expect(top.locator('app-device-item')).toHaveCount(1);
  await expect(top.locator('app-device-item')).toContainText('E3故障');
  await top.locator('app-status-tab button', { hasText: '全部' }).click();
  await top.getByText('1号宿舍楼-1楼').click();
  await expect(top.locator('app-device-item')).toHaveCount(5);
  await page.goBack();

  await top.getByRole('button', { name: '全部订单' }).click();
  await tap(top, '严重超时 1单');
  await expect(top.locator('app-order-card')).toHaveCount(1);
  await tap(top, '详情');
  await expect(top).toContainText('严重超时未结束');
  await expect(top).toContainText('运行中');
  await expect(button(top, '退款')).toHaveCount(0);
  await page.goBack();
  await tap(top, '严重超时 1单');
  const order = boxOrders.findLast(row => row.isHistoryOrder && !row.isCashBack && !row.isCouponBack)!;
  await tap(top.locator('app-order-card', { hasText: order.mobile }).first(), '详情');
  await expect(top).toContainText(order.boxWorkModel!);
  await tap(top, '退款');
  await confirm(page);
  await expect(toast(page)).toContainText('订单退款成功');
  expect(order.isCashBack).toBe(true);

  await open('/norvubox-home/statistics');
  const taken = boxOrders
    .filter(({ createAt, isCashBack }) => createAt >= MONTH && !isCashBack)
    .reduce((sum, { payment }) => sum + payment, 0);
  await expect(figure(top, '本月收入(元)')).toHaveText((taken / 100).toFixed(2));
  expect(boxes).toHaveLength(7);
});

test('a box is taken out of use with a note, and only while nobody washes', async ({
  page,
  top,
  sandbox,
  signIn,
  open,
}) => {
  await signIn('owner');
  const [busy, idle] = sandbox.world.the(Washers).boxes;
  await open(`/norvubox-home/device-detail/${busy.virtualId}`);
  await top.getByRole('switch').click();
  const alert = page.locator('ion-alert');
  await expect(alert).toContainText('用户正在洗衣中，不可停用');
  await tap(alert, '确定');

  await open(`/norvubox-home/device-detail/${idle.virtualId}`);
  await expect(top.locator('app-info-row', { hasText: '设备ID' })).toContainText(idle.virtualId);
  await tapTwice(top.getByRole('switch'));
  await confirm(page, '确认');
  await type(alert.locator('textarea'), '换滤网');
  await confirm(page);
  await expect(toast(page)).toContainText('操作成功');
  await expect(top).toContainText('(换滤网)');
  await top.getByRole('switch').click();
  await expect(top).toContainText('已启用');
  expect(sandbox.requestsTo('device/washer/disuse').map(({ body }) => body)).toEqual([
    { virtualId: idle.virtualId, disuse: true, remarks: '换滤网' },
    { virtualId: idle.virtualId, disuse: false, remarks: '' },
  ]);
});
