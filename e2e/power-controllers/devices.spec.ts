import { Controllers } from '../../sandbox/power-controllers/controllers';
import { expect, test } from '../fixtures';
import { button, confirm, tap, toast, until } from '../hands';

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
  await expect(top.locator('.ports')).toContainText('左机占用距上次启动1分钟');

  // While he is asked, the platform tells anew how the ports are: he still means the one that he tapped.
  await row(top, '右机').getByRole('switch').dblclick();
  await confirm(page, '确认');
  const prompt = page.locator('ion-alert', { hasText: '添加停用备注' });
  await prompt.locator('textarea').fill('风筒损坏');
  // The page doesn't wait for its record: he would switch off once more, and lose what he has typed.
  const slow = sandbox.faults.add('device/power_controller/detail', { slowMs: 600_000 });
  await confirm(page, '继续');
  await expect(toast(page)).toContainText('操作成功');
  await expect(row(top, '原因：')).toContainText('风筒损坏');
  await expect(top.locator('.ports')).toContainText('右机停用已停用0分钟');
  slow.lift();
  expect([left.status, right.status]).toEqual(['work', 'disable']);
  expect(sandbox.requestsTo('device/power_controller/disuse').map(({ body }) => body)).toEqual([
    { virtualId: right.subDeviceId, disuse: true, remarks: '风筒损坏' },
  ]);

  await row(top, '右机').getByRole('switch').click();
  await expect(row(top, '右机')).toContainText('已启用');
  expect(sandbox.requestsTo('device/power_controller/disuse')[1].body).toEqual({
    virtualId: right.subDeviceId,
    disuse: false,
  });

  // Nobody says that it will be done, and a little later it is.
  sandbox.faults.add('device/power_controller/disuse', { answer: 504, times: 1 });
  await row(top, '右机').getByRole('switch').click();
  await confirm(page, '确认');
  await confirm(page, '继续');
  await expect(toast(page)).toContainText('网络异常');
  sandbox.world.the(Controllers).disable(right, true);
  await until(page, () => expect(row(top, '右机')).toContainText('已停用', { timeout: 200 }), 1000);
});

test('setting a port idle ends the order that he saw, and no later one', async ({
  page,
  top,
  sandbox,
  signIn,
  open,
}) => {
  await signIn('owner');
  const controllers = sandbox.world.the(Controllers);
  const [controller] = controllers.all;
  const { left, right } = controller;
  const seen = left.order!;
  const detail = `/control-box-home/device-detail/${controller.virtualId}`;
  await open(detail);

  await tap(top, '置为空闲');
  controllers.end(left, 1);
  const next = controllers.begin(controller, left, '13700001111');
  await confirm(page, '确认');
  await expect(toast(page)).toContainText('用户正在使用中，请重新操作');
  expect([seen.finishType, next.status]).toEqual([1, 40]);

  await expect(top).toContainText(next.orderNo);
  await tap(top, '置为空闲');
  await confirm(page, '确认');
  await expect(toast(page)).toContainText('操作成功！');
  await expect(top).not.toContainText(next.orderNo);
  expect([next.status, next.finishType]).toEqual([50, 3]);

  // Back before the answer, he sets the other port idle: that does not wait for the first.
  const ports = [left, right];
  const orders = ports.map(port => controllers.begin(controller, port, '13700001111'));
  const slow = sandbox.faults.add('device/power_controller/reset', { slowMs: 600_000, times: 1 });
  for (const place of [0, 1]) {
    await page.goBack();
    await open(detail);
    await button(top, '置为空闲').nth(place).click();
    await confirm(page, '确认');
    await expect.poll(() => sandbox.requestsTo('device/power_controller/reset')).toHaveLength(place + 2);
  }
  await expect.poll(() => orders.map(({ status }) => status)).toEqual([40, 50]);
  slow.lift();
  await expect(button(top, '置为空闲')).toHaveCount(0);

  // Nor does a controller go from under a customer who begins while the question about it stands.
  await tap(top, '删除设备');
  await expect(page.locator('ion-alert')).toContainText('营业点将没有此设备');
  controllers.begin(controller, left, '13700001111');
  await confirm(page, '确认');
  await expect(toast(page)).toContainText('用户正在使用中，请重新操作');
  await expect(top.locator('.ports')).toContainText('左机占用');
  controllers.end(left, 1);

  // He leaves before the answer, is back and deletes it once more: that is the answer to both.
  const late = sandbox.faults.add('device/power_controller/unbind', { slowMs: 600_000, times: 1 });
  await tap(top, '删除设备');
  await confirm(page, '确认');
  await expect.poll(() => sandbox.requestsTo('device/power_controller/unbind')).toHaveLength(1);
  await open('/index/home');
  await open(`/control-box-home/device-detail/${controller.virtualId}`);
  await tap(top, '删除设备');
  const looks = () => sandbox.requestsTo('device/power_controller/detail');
  await expect(page.locator('ion-alert')).toContainText('营业点将没有此设备');
  const before = looks().length;
  await confirm(page, '确认');
  await expect.poll(() => looks()[before]?.reply).toBeTruthy();
  late.lift();
  await expect(page).toHaveURL(/index\/home$/);
  expect(controllers.all).not.toContain(controller);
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
  const { order } = controller.left;
  await open('/control-box-home');
  await phone.scans(controller.qrCode);
  await tap(top.locator('app-devices-meter'), '扫一扫');
  await tap(top, '删除设备');
  const notice = page.locator('ion-alert');
  await expect(notice).toContainText('此设备存在订单，无法删除。请同步状态后，重新再试');
  await tap(notice, '确认');

  await tap(top, '同步状态');
  await confirm(page);
  await until(page, () => expect(toast(page)).toContainText('同步完成', { timeout: 100 }));
  expect(order).toMatchObject({ status: 50, finishType: 1 });
  await expect(row(top, '左机（空闲）')).toContainText('无订单');

  await tap(top, '删除设备');
  await expect(notice).toContainText('请确认手机在设备附近');
  await confirm(page, '确认');
  await until(page, () => expect(toast(page)).toContainText('删除成功', { timeout: 100 }));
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
  await expect(count).toContainText('4');
  await top.getByText('1号宿舍楼-1楼').click();
  await top.locator('app-device-item', { hasText: '消毒干衣柜' }).click();

  await row(top, '信号值').getByRole('button', { name: '查询' }).click();
  const sheet = page.getByRole('dialog', { name: '查询结果' });
  await expect(sheet).toContainText('信号强度：-70');
  await expect(sheet).toContainText('小区号：90417');
  await tap(sheet, '关闭');

  await tap(top, '修改设备编号');
  const prompt = page.locator('ion-alert textarea');
  await prompt.fill('12a');
  await confirm(page);
  await expect(toast(page)).toContainText('请输入正确的设备编号');
  await tap(top, '修改设备编号');
  await prompt.fill('066');
  await confirm(page);
  await expect(toast(page)).toContainText('设备编号修改成功');
  await phone.scans(controllers.stickers[0]);
  const slow = sandbox.faults.add('device/power_controller/detail', { slowMs: 600_000 });
  await tap(top, '更换');
  await expect(toast(page)).toContainText('用户二维码修改成功');
  await expect(row(top, '用户二维码')).toContainText(controllers.stickers[0]);
  slow.lift();
  expect([controller.deviceNo, controller.qrCode]).toEqual(['066', controllers.stickers[0]]);
  // The browser has sent it twice: the second time the platform refuses the code that this controller bears by then.
  const message = '该二维码已绑定其他设备';
  const repeated = { answer: 'refusal', message, done: true, times: 1 } as const;
  sandbox.faults.add('device/power_controller/modifyQrCode', repeated);
  await phone.scans(controllers.stickers[1]);
  await tap(top, '更换');
  await expect(row(top, '用户二维码')).toContainText(controllers.stickers[1]);
  await expect(toast(page)).toContainText('用户二维码修改成功');

  // Its answer is lost, and it is gone all the same.
  sandbox.faults.add('device/power_controller/unbind', { answer: 504, done: true, times: 1 });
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
