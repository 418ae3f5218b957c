/*
 * Follows a bound controller through its life on the device pages: ports switched off and on, a
 * port set idle, synchronising, a new number and code, deletion, and the filtered list. The tests
 * take a controller from the sandbox's `Controllers` and compare what the page says with that same
 * live object. Some change the object while the page is open, to show how the app copes when its
 * view is out of date. Orders matter throughout, because a controller with an order on either port
 * cannot be deleted.
 */
import { Controllers } from '../../sandbox/power-controllers/controllers';
import { expect, test } from '../fixtures';
import { confirm, tap, tapTwice, toast, type, until } from '../hands';

/**
 * `hasText` matches any part of a row's text, so a label may fit several rows; the first one
 * counts.
 */
const row = (top: import('@playwright/test').Locator, label: string) =>
  top.locator('app-info-row', { hasText: label }).first();

test('one port is switched off while the other runs, and on again', async ({
  page,
  top,
  sandbox,
  signIn,
  open,
}) => {
  await signIn('owner');
  const [controller] = sandbox.world.the(Controllers).all;
  const { left, right } = controller;
  await open('/control-box-home');
  await top.getByText('正常:').click();
  await top.getByText('1号宿舍楼-1楼').click();
  await top.locator('app-device-item').first().click();
  // The texts of neighbouring elements run together here, which is why the label, the state and
  // the time stand without spaces.
  await expect(top.locator('.ports')).toContainText('左机占用距上次启动1分钟');

  // The switch is tapped twice, yet one question is answered; the exact list of requests at the
  // end proves that the port was switched off once.
  await tapTwice(row(top, '右机').getByRole('switch'));
  await confirm(page, '确认');
  const prompt = page.locator('ion-alert', { hasText: '添加停用备注' });
  await type(prompt.locator('textarea'), '风筒损坏');
  await confirm(page, '继续');
  await expect(toast(page)).toContainText('操作成功');
  await expect(row(top, '原因：')).toContainText('风筒损坏');
  await expect(top.locator('.ports')).toContainText('右机停用已停用0分钟');
  expect([left.status, right.status]).toEqual(['work', 'disable']);

  await row(top, '右机').getByRole('switch').click();
  await expect(row(top, '右机')).toContainText('已启用');
  // Both requests name the port by its `subDeviceId`, not the whole controller. The reason goes
  // along only when the port is switched off.
  expect(sandbox.requestsTo('device/power_controller/disuse').map(({ body }) => body)).toEqual([
    { virtualId: right.subDeviceId, disuse: true, remarks: '风筒损坏' },
    { virtualId: right.subDeviceId, disuse: false },
  ]);
});

test('a port is set idle: its order ends, and the other port goes on', async ({
  page,
  top,
  sandbox,
  signIn,
  open,
}) => {
  // The setting has to be in the window before the app starts. With animation the question takes
  // time to come in, and that is the moment which the second tap is about.
  await page.addInitScript(() => Object.assign(window, { Ionic: { config: { animated: true } } }));
  await signIn('owner');
  const controllers = sandbox.world.the(Controllers);
  const [controller] = controllers.all;
  // The left port is running already, so with this order both ports offer 置为空闲, and the last
  // button is that of the right one.
  const order = controllers.begin(controller, controller.right, '13900001111');
  await open(`/control-box-home/device-detail/${controller.virtualId}`);
  // The question comes in just above a hasty finger, whose second tap lands a little higher: on its answer.
  await page.setViewportSize({ width: 390, height: 1010 });
  // The position is measured after the resize, which can move the button. The first tap lands 15
  // pixels below its upper edge, the second 5 pixels above that edge, where the question now lies.
  // Plain coordinates are used because the second tap must hit whatever is there.
  const { x, y } = (await top.getByRole('button', { name: '置为空闲' }).last().boundingBox())!;
  await page.touchscreen.tap(x + 20, y + 15);
  await page.locator('ion-alert').waitFor();
  await page.touchscreen.tap(x + 20, y - 5);
  // The question must have outlived the hasty tap, otherwise there would be nothing left to
  // confirm.
  await confirm(page, '确认');
  await expect(toast(page)).toContainText('操作成功！');
  await expect(top).not.toContainText(order.orderNo);
  expect(order).toMatchObject({ status: 50, finishType: 3 });
  expect(controller.left.status).toBe('work');

  // The run that the page shows is over, and the next customer's has begun.
  const { left } = controller;
  // The sandbox starts a new order behind the page's back, so the page still asks to end the old
  // one. It must refuse, and show the new order number.
  const next = controllers.begin(controller, left, '13900001111');
  await tap(top, '置为空闲');
  await expect(toast(page)).toContainText('订单状态已变化');
  await expect(top).toContainText(next.orderNo);
});

test('a Bluetooth controller is synchronised before it can be deleted', async ({
  page,
  top,
  phone,
  sandbox,
  signIn,
  open,
}) => {
  await signIn('owner');
  await phone.allows({});
  const { all } = sandbox.world.the(Controllers);
  const controller = all.find(({ is4G, left }) => !is4G && left.order)!;
  // Kept apart from the port, because the same order is moved to the other port further down and
  // checked after the synchronising.
  const { order } = controller.left;
  await open('/control-box-home');
  await phone.scans(controller.qrCode);
  await tap(top.locator('app-devices-meter'), '扫一扫');
  await tap(top, '删除设备');
  const notice = page.locator('ion-alert');
  await expect(notice).toContainText('此设备存在订单，无法删除。请同步状态后，重新再试');
  await tap(notice, '确认');
  // Nor by force, and the other port counts as well.
  controller.left.order = undefined;
  // With the order moved from left to right, a check that looked at the left port alone would let
  // the deletion through.
  controller.right.order = order;
  await tap(top, '强制删除');
  await expect(notice).toContainText('此设备存在订单，无法删除');
  await tap(notice, '确认');

  await tap(top, '同步状态');
  await confirm(page);
  // The short timeout gives each look at the toast 100 ms and hands control back to `until`.
  await until(page, () => expect(toast(page)).toContainText('同步完成', { timeout: 100 }));
  // Synchronising ends the order with finishType 1, whereas setting a port idle ends it with 3.
  expect(order).toMatchObject({ status: 50, finishType: 1 });
  await expect(row(top, '右机（空闲）')).toContainText('无订单');

  await tap(top, '删除设备');
  await expect(notice).toContainText('请确认手机在设备附近');
  await confirm(page, '确认');
  await until(page, () => expect(toast(page)).toContainText('删除成功', { timeout: 100 }));
  // `all` is the sandbox's own list and not a copy, so the deletion shows in it.
  expect(all).not.toContain(controller);
  await expect(page).toHaveURL(/control-box-home$/);
});

test('a 4G controller tells of its network, gets a number and a code, and is deleted', async ({
  page,
  top,
  phone,
  sandbox,
  signIn,
  open,
}) => {
  await signIn('owner');
  const controllers = sandbox.world.the(Controllers);
  const controller = controllers.all.find(({ deviceTypeId }) => deviceTypeId === 6)!;
  await open('/control-box-home/device-list/3');
  const count = top.locator('app-status-tab button', { hasText: '长久未用' });
  // The count is 4 now and must be 3 after the deletion at the end.
  await expect(count).toContainText('4');
  await top.getByText('1号宿舍楼-1楼').click();
  await top.locator('app-device-item', { hasText: '消毒干衣柜' }).click();

  await row(top, '信号值').getByRole('button', { name: '查询' }).click();
  const sheet = page.getByRole('dialog', { name: '查询结果' });
  await expect(sheet).toContainText('信号强度：-70');
  await expect(sheet).toContainText('小区号：90417');
  await tap(sheet, '关闭');

  await tap(top, '修改设备编号');
  const prompt = page.locator('ion-alert input');
  await type(prompt, '12a');
  await confirm(page);
  await expect(toast(page)).toContainText('请输入正确的设备编号');
  // The refused number closed the question, so it is opened anew for the valid one.
  await tap(top, '修改设备编号');
  await type(prompt, '066');
  // What a colleague has noted meanwhile comes with the new number.
  controller.right.remarks = '风筒损坏';
  await confirm(page);
  await expect(toast(page)).toContainText('设备编号修改成功');
  await expect(row(top, '原因：')).toContainText('风筒损坏');
  // The answer has to be ready before 更换 is tapped, since a scan without one opens a sheet and
  // waits.
  await phone.scans(controllers.stickers[0]);
  await tap(top, '更换');
  await expect(toast(page)).toContainText('用户二维码修改成功');
  await expect(row(top, '用户二维码')).toContainText(controllers.stickers[0]);
  expect([controller.deviceNo, controller.qrCode]).toEqual(['066', controllers.stickers[0]]);

  await tap(top, '删除设备');
  await confirm(page, '确认');
  await expect(toast(page)).toContainText('删除成功');
  await expect(count).toContainText('3');
  expect(controllers.all).not.toContain(controller);
});

test('the list is narrowed by appliance, and staff see what they may', async ({
  top,
  sandbox,
  signIn,
  open,
}) => {
  await signIn('staff');
  await open('/control-box-home/device-list/0');
  await top.getByRole('button', { name: '选择机型' }).click();
  await top.getByText('消毒干衣柜', { exact: true }).click();
  await top.getByRole('button', { name: /^确定/ }).click();
  // Earlier requests for the list may be there already, so the poll looks at the latest until it
  // carries the filter. The array has to match in length and order: seven parameters, with 6 as
  // the type of 消毒干衣柜.
  await expect
    .poll(() => sandbox.requestsTo('device/power_controller/list').at(-1)?.body)
    .toMatchObject({
      parameters: [
        { field: 'keyword' },
        { field: 'status', values: ['all'] },
        { field: 'serviceSubjectIds' },
        { field: 'storeIds' },
        { field: 'duration' },
        { field: 'deviceTypeId', values: [6] },
        { field: 'tag', values: [] },
      ],
    });
});
