/*
 * Changes the settings of water devices on their pages and checks what reaches the platform:
 * timers, temperatures, outlets, a password, and the heating of many at once. Most tests take
 * their device by its place in `Waters.all`, so they rely on the order of the sandbox's devices.
 * Request bodies are compared as well as toasts, because some tests are about what must not be
 * sent, such as a value that was never read or one that is out of range.
 */
import { Waters } from '../../sandbox/water/waters';
import { expect, test } from '../fixtures';
import { button, tap, toast, type, until } from '../hands';

test.beforeEach(({ signIn }) => signIn('owner'));

test('timers that were not read are never reported as off', async ({ page, top, sandbox, open }) => {
  const [, device] = sandbox.world.the(Waters).all;
  const { virtualId } = device;
  const saved = () => sandbox.requestsTo('device/water/cronUpsert').map(({ body }) => body);
  await open(`/clearwater-home/device-detail/${virtualId}`);

  // Without `times` the fault lasts until `lift()`, so the page stays without timers for as long
  // as the test looks at it.
  const failing = sandbox.faults.add('device/water/cronList', { answer: 'refusal' });
  await tap(top, '定时排水');
  await expect(button(top, '重新加载')).toBeVisible();
  // No timers read, no button to save: a save from here would send settings that the device never
  // had.
  await expect(button(top, '保存')).toHaveCount(0);
  failing.lift();
  await tap(top, '重新加载');

  // Off means: both timers that there are.
  await expect(top).toContainText('02:30');
  await expect(top).toContainText('7天');
  // One switch turns both timers off. Their times are sent along all the same: in `0 30 2 * * ?`
  // the first fields are second, minute and hour, which is the 02:30 on the page.
  await top.getByRole('switch').first().click();
  await tap(top, '保存');
  await expect(toast(page)).toContainText('定时任务设置成功');
  expect(saved().at(-1)).toEqual({
    parameters: [
      { deviceId: virtualId, jobType: 3, spec: '0 30 2 * * ?', disabled: 1 },
      { deviceId: virtualId, jobType: 4, spec: '0 0 0 */7 * *', disabled: 1 },
    ],
  });

  // Power has timers of its own, and leaves those alone.
  await tap(top, '定时开关机');
  await expect(top.locator('app-nav-header')).toContainText('定时开关机');
  await top.getByRole('switch').click();
  // A tap turns a day over. Sunday comes in and Monday goes out, so Monday to Friday becomes
  // `sun,tue,wed,thu,fri`.
  await tap(top, '周日');
  await tap(top, '周一');
  await tap(top, '保存');
  // Waits for the detail page to be back, so that the last request is the one for power and not
  // the earlier one for draining.
  await expect(top.locator('app-nav-header')).toContainText('饮水设备详情');
  const days = 'sun,tue,wed,thu,fri';
  expect(saved().at(-1)).toEqual({
    parameters: [
      { deviceId: virtualId, jobType: 1, spec: `0 30 5 * * ${days}`, disabled: 0 },
      { deviceId: virtualId, jobType: 2, spec: `0 30 23 * * ${days}`, disabled: 0 },
    ],
  });
  // Two for draining and two for power: saving replaces a timer of the same kind and does not add
  // another.
  expect(device.timers).toHaveLength(4);
});

test('temperatures keep to their limits', async ({ page, top, sandbox, open }) => {
  const [, , screen] = sandbox.world.the(Waters).all;
  await open(`/clearwater-home/device-detail/${screen.virtualId}`);
  await tap(top, '水温设置');
  const heating = top.getByLabel('加热温度');
  await expect(heating).toHaveValue('92');
  await type(heating, '101');
  await tap(top, '保存');
  await expect(toast(page)).toContainText('加热温度不能大于100摄氏度！');
  // An emptied field is not 0, which would switch holding off.
  const holding = top.getByLabel('保温温度');
  await type(holding, '');
  await tap(top, '保存');
  await expect(toast(page)).toContainText('保温温度不能小于0摄氏度！');
  await type(holding, '85');
  // From 21 the first tap on 减少 gives 20, and the second would give 19, which is refused, so 20 is
  // left to be saved. `first()` picks the button that belongs to the heating.
  await type(heating, '21');
  const less = top.getByRole('button', { name: '减少' }).first();
  await less.click();
  await less.click();
  await expect(toast(page)).toContainText('加热温度不能小于20摄氏度！');
  await tap(top, '保存');
  await expect(top.locator('app-info-row', { hasText: '温度' })).toContainText('20℃');

  // One that never told how warm it keeps its water is not switched off by the 0 in the field.
  Object.assign(screen, { holdingTemperature: null });
  // Goes by way of the home, so that the detail page is opened afresh and shows the changed
  // device.
  await open('/clearwater-home');
  await open(`/clearwater-home/device-detail/${screen.virtualId}`);
  await tap(top, '水温设置');
  await expect(holding).toHaveValue('0');
  await tap(top, '保存');
  await expect(top.locator('app-info-row', { hasText: '温度' })).toContainText('20℃');
  // Two requests in all: neither 101 nor the emptied field got through. The second has no
  // `holdingTemperature`, since the 0 in the field is not a value the device ever told.
  expect(sandbox.requestsTo('device/water/temperature').map(({ body }) => body)).toEqual([
    { virtualId: screen.virtualId, temperature: 20, holdingTemperature: 85 },
    { virtualId: screen.virtualId, temperature: 20 },
  ]);
});

test('each outlet is corrected by itself, and has a code of its own', async ({
  page,
  top,
  phone,
  sandbox,
  open,
}) => {
  // It sells by time, and numbers its outlets. The platform lists them in any order.
  const [, , , pipeline] = sandbox.world.the(Waters).all;
  // Puts outlet 1 before outlet 0, so a page that went by place instead of `tapNo` would correct
  // the wrong one.
  pipeline.taps.reverse();
  await open(`/clearwater-home/device-detail/${pipeline.virtualId}`);
  await top.getByText('校准水量').click();
  // Labels count from 1 and `tapNo` from 0, so -2 is `tapNo` 1, the one that has 75 in the request
  // below.
  const ratio = top.getByLabel('出水系数-2');
  await type(ratio, '1.5');
  await tap(top, '保存');
  await expect(toast(page)).toContainText('出水系数为1-2000的整数');
  // What is not saved does not stay with the device.
  await tap(top, '返回');
  await top.getByText('校准水量').click();
  // 60 is what the device holds; the refused 1.5 is gone after going back and in again.
  await expect(ratio).toHaveValue('60');
  await type(ratio, '75');
  await tap(top, '保存');
  await expect(toast(page)).toContainText('校准水量设置成功');
  expect(sandbox.requestsTo('device/water/calibration').at(-1)?.body).toMatchObject({
    timeRatios: [
      { tapNo: 1, tapNoName: '右', timeRatio: 75 },
      { tapNo: 0, tapNoName: '左', timeRatio: 60 },
    ],
  });

  await tap(top, '展开更多');
  await tap(top, '更多操作');
  await phone.scans('WT-NEW');
  const first = top.locator('.row', { hasText: '出水口二维码-1' });
  await tap(first, '更换');
  await expect(first).toContainText('扫码成功');
  await tap(top, '保存');
  await expect(toast(page)).toContainText('二维码更换成功');
  // Looked up by `tapNo`, because after the reversal the first place belongs to outlet 1.
  expect(pipeline.taps.find(({ tapNo }) => tapNo === 0)?.tapQrCode).toBe('WT-NEW');
});

test('a device gets another password', async ({ page, top, sandbox, open }) => {
  const [, , screen] = sandbox.world.the(Waters).all;
  await open(`/clearwater-home/device-detail/${screen.virtualId}`);
  await top.getByText('管理员密码').click();
  const fields = top.getByPlaceholder('请输入6-8位数字');
  // One rule is broken at a time: five digits typed alike, then six that differ, then a pair that
  // fits. The 0 in front has to survive, so the password must stay a text and never become a
  // number.
  for (const [first, again, answer] of [
    ['12345', '12345', '请输入6-8位数字'],
    ['012345', '012346', '两次密码输入不一致'],
    ['012345', '012345', '密码修改成功'],
  ]) {
    await type(fields.first(), first);
    await type(fields.last(), again);
    await tap(top, '保存');
    await expect(toast(page)).toContainText(answer);
  }
  expect(screen.password).toBe('012345');
});

test('many devices are heated alike, and each tells how it ended', async ({ page, top, sandbox, open }) => {
  await open('/clearwater-home/devices-list/0');
  await top.getByText('1号宿舍楼-3楼').click();
  await tap(top, '管理');
  await tap(page, '批量设置温度');
  await expect(toast(page)).toContainText('请至少选择1台设备');
  await top.getByRole('checkbox', { name: '全选' }).click();
  await tap(page, '批量设置温度');

  await tap(top, '展开');
  await tap(top, '确定执行');
  const rows = top.locator('.entry');
  // Eight devices in all: 5 are being sent the command, 1 has lost its connection for good and 2
  // do not support it. One of the 5 fails later, so the run ends with 4 sent and 1 + 2 + 1 = 4
  // failed.
  await expect(rows.filter({ hasText: '下发中' })).toHaveCount(5);
  await expect(rows.filter({ hasText: '物联网功能已失效' })).toHaveCount(1);
  await expect(rows.filter({ hasText: '设备不支持' })).toHaveCount(2);

  // A look at one of them meanwhile: the page goes on when it is back.
  await rows.first().click();
  await expect(top).toContainText('饮水设备详情');
  await tap(top, '返回');
  await until(
    page,
    async () => {
      // The clock moves on after the return to the page, so the remaining answers come in while it
      // is showing again.
      sandbox.world.pass(1000);
      await expect(toast(page)).toContainText('设置完成！', { timeout: 100 });
    },
    1000,
  );
  await expect(rows.filter({ hasText: '已下发' })).toHaveCount(4);
  await expect(top.getByRole('status')).toContainText('失败4');
  await expect(button(top, '确定执行')).toHaveCount(0);
  await tap(top, '返回');
  // No temperature was typed, so 95 is the value the page itself started with.
  await expect(top.locator('app-device-item').first()).toContainText('95℃');
});
