import { Waters } from '../../sandbox/water/waters';
import { expect, test } from '../fixtures';
import { button, confirm, tap, toast } from '../hands';

test('a device counts as switched only in the state that was asked for', async ({
  page,
  top,
  sandbox,
  signIn,
  open,
  pass,
}) => {
  await signIn('owner');
  const { all } = sandbox.world.the(Waters);
  const [good, deaf, lost] = [undefined, 'ignores it', 'goes offline'].map(behaviour =>
    all.find(device => device.whenSwitched === behaviour && device.brandId !== 15)!,
  );
  const sent = () => sandbox.requestsTo('device/water/shutdown').map(({ body }) => body);
  const message = page.locator('ion-toast').last();

  const switchIt = async (virtualId: string, word: string) => {
    await open(`/clearwater-home/device-detail/${virtualId}`);
    await tap(top, word);
    await expect(page.locator('ion-alert')).toContainText(`确定执行【${word}】操作吗？`);
    await confirm(page);
    await expect(page.locator('ion-loading')).toContainText(`正在下发【${word}】指令,请耐心等待30秒`);
  };
  const look = async (times: number) => {
    for (let left = times; left; left--) {
      const before = sandbox.requestsTo('device/water/detail').length;
      await pass(2000);
      await expect.poll(() => sandbox.requestsTo('device/water/detail').length).toBeGreaterThan(before);
    }
  };

  await switchIt(good.virtualId, '关机');
  await pass(1000);
  await look(2);
  await expect(message).toContainText('【关机】成功');
  await expect(top.locator('app-info-row', { hasText: '状态' }).first()).toContainText('关机');
  await switchIt(good.virtualId, '开机');
  expect(sent()).toEqual([1, 0].map(mode => ({ virtualId: good.virtualId, mode: 1 - mode })));

  // One that is lost on the way is not off, and neither is one that does nothing.
  for (const device of [deaf, lost]) {
    await page.reload();
    await expect(page.locator('app-home')).toBeVisible();
    await switchIt(device.virtualId, '关机');
    await pass(1000);
    // It is asked again only when its last answer was not the one waited for.
    await look(3);
    await page.clock.runFor(15_000);
    await expect(async () => {
      await pass(1500);
      await expect(message).toContainText('【关机】超时，请重试！', { timeout: 300 });
    }).toPass({ intervals: [50] });
  }
});

test('what is done to a device shows once it is done, and in the list below', async ({
  page,
  top,
  sandbox,
  signIn,
  open,
  pass,
}) => {
  await signIn('owner');
  await open('/clearwater-home/devices-list/0');
  await top.getByText('1号宿舍楼-1楼').click();
  await top.locator('app-device-item').nth(1).click();
  const row = (label: string) => top.locator('app-info-row', { hasText: label });
  const free = row('设置免费取水');

  // A refused change leaves the switch where the device is.
  sandbox.faults.add('device/water/freeWater', { answer: 'refusal', times: 1 });
  await free.getByRole('switch').click();
  await expect(page.locator('ion-alert')).toContainText('【付费模式】设置成功后，需要下单支付，才可以取水哦');
  await confirm(page);
  await expect(toast(page)).toContainText('操作失败，请重试');
  await expect(free).toContainText('免费取水');
  await expect(free.getByRole('switch')).toBeChecked();
  await free.getByRole('switch').click();
  await confirm(page);
  await expect(free).toContainText('付费取水');

  await row('停用/启用').getByRole('switch').click();
  await confirm(page);
  await expect(row('停用/启用')).toContainText('已停用');

  await tap(top, '开始排水');
  await confirm(page);
  await pass(600);
  await expect(toast(page)).toContainText('执行【开始排水】操作成功');
  await expect(top.getByRole('button', { name: '停止排水' })).toBeVisible();

  // The record follows the device a little later: until then it would say that customers pay, while the water is free.
  const device = sandbox.world.the(Waters).all.find(({ virtualId }) => page.url().includes(virtualId))!;
  Object.defineProperty(device, 'isFree', { get: () => false, set: () => undefined, configurable: true });
  device.temperature = 41;
  await pass(3000);
  await free.getByRole('switch').click();
  await confirm(page);
  await expect(top).toContainText('41℃');
  // Nor does the look at what became of the draining tell of it.
  await pass(2500);
  await page.clock.runFor(500);
  await expect(free.getByRole('switch')).toBeChecked();
  // This one never obeys.
  await pass(5000);
  await expect(free.getByRole('switch')).not.toBeChecked();
  // On a slow line its first record comes when the next one has been asked for.
  const looks = () => sandbox.requestsTo('device/water/detail').length;
  const asked = looks();
  const slow = sandbox.faults.add('device/water/detail', { slowMs: 60_000, times: 2 });
  await free.getByRole('switch').click();
  await confirm(page);
  await expect.poll(looks).toBe(asked + 1);
  await pass(5000);
  await expect.poll(looks).toBe(asked + 2);
  slow.lift();
  await expect(free.getByRole('switch')).not.toBeChecked();
  Object.defineProperty(device, 'isFree', { value: false, writable: true });

  const worn = top.locator('.filter', { hasText: 'RO' });
  await expect(worn).toContainText('预警');
  await tap(worn, '复位');
  await expect(worn).toContainText('100%');

  await tap(top, '展开更多');
  const number = top.getByLabel('设备编号', { exact: true });
  for (const [typed, answer] of [
    ['', '请输入设备编号'],
    ['12a', '请输入正确的设备编号'],
    ['0012', '设备编号修改成功'],
  ]) {
    await number.fill(typed);
    await number.blur();
    await expect(toast(page)).toContainText(answer);
  }

  await tap(top, '返回');
  await expect(top.locator('app-device-item').nth(1)).toContainText('0012');
  await expect(top.locator('app-device-item').nth(1)).toContainText('停用');
  await top.locator('app-device-item').nth(1).click();

  // While the question stands, a customer begins to draw water.
  const waters = sandbox.world.the(Waters);
  await tap(top, '删除设备');
  await expect(page.locator('ion-alert')).toBeVisible();
  waters.setStatus(device, 'work');
  await confirm(page);
  await expect(toast(page)).toContainText('设备占用中，不可进行解绑操作!');
  await expect(top.locator('.status').first()).toHaveText('占用');
  expect(sandbox.requestsTo('device/water/unbind')).toHaveLength(0);
  waters.setStatus(device, 'idle');
  // The store still stands open.
  await tap(top, '返回');
  await top.locator('app-device-item').nth(1).click();

  // The reply is lost, the device is gone all the same: the page finds out, and says so once.
  sandbox.faults.add('device/water/unbind', { answer: 'broken off', done: true, times: 1 });
  await tap(top, '删除设备');
  await confirm(page);
  await expect(page).toHaveURL(/devices-list/);
  await expect(toast(page)).toContainText('设备解绑成功！');
  await expect(top.locator('app-sales-point-item').first()).toContainText('8台');
});

test('the list follows what he did to a device, also when he left before it obeyed', async ({
  page,
  top,
  sandbox,
  signIn,
  open,
  pass,
}) => {
  await signIn('owner');
  await open('/clearwater-home/devices-list/-1?checkFilters=1');
  await top.getByText('1号宿舍楼-1楼').click();
  const cards = top.locator('app-device-item');
  await expect(cards).toHaveCount(4);
  await cards.first().click();
  await tap(top.locator('.filter', { hasText: 'RO' }), '复位');
  await expect(toast(page)).toContainText('RO复位成功');
  await tap(top, '返回');
  await expect(cards).toHaveCount(3);

  await top.locator('app-status-tab').getByText('全部').click();
  await top.getByText('1号宿舍楼-1楼').click();
  await cards.nth(2).click();
  const waters = sandbox.world.the(Waters);
  const device = waters.all.find(({ virtualId }) => page.url().includes(virtualId))!;
  await tap(top, '关机');
  await expect(page.locator('ion-alert')).toBeVisible();
  // While the question stands, a customer begins to draw water.
  waters.setStatus(device, 'work');
  await confirm(page);
  await expect(toast(page)).toContainText('用户正在使用中，请重新操作');
  expect(sandbox.requestsTo('device/water/shutdown')).toHaveLength(0);
  waters.setStatus(device, 'idle');

  await tap(top, '关机');
  await confirm(page);
  await expect(page.locator('ion-loading')).toBeVisible();
  await page.goBack();
  await expect(cards.nth(2)).toContainText('空闲');
  await pass(5000);
  await expect(cards.nth(2)).toContainText('关机');
});

test('on a bad line a device shows what was done to it, and what is typed stays', async ({
  page,
  top,
  sandbox,
  signIn,
  open,
  pass,
}) => {
  await signIn('owner');
  const device = sandbox.world.the(Waters).all.find(({ brandId, isFree }) => brandId === 1 && isFree)!;
  await open(`/clearwater-home/device-detail/${device.virtualId}`);
  const free = top.locator('app-info-row', { hasText: '设置免费取水' });
  await expect(free).toContainText('免费取水');

  // Each command arrives, and the record that would tell of it does not.
  await tap(top, '显示收入');
  const dark = sandbox.faults.add('device/water/detail', { answer: 504 });
  const noIncome = sandbox.faults.add('device/water/income', { answer: 504 });
  await free.getByRole('switch').click();
  await confirm(page);
  await expect(free).toContainText('付费取水');
  // Nor does the income come anew, which is no word on what he has just done.
  await expect(button(top, '显示收入')).toBeVisible();
  await pass(2100);
  await page.clock.runFor(200);
  expect(await page.locator('ion-toast', { hasText: '网络异常' }).count()).toBe(0);
  noIncome.lift();
  for (const word of ['开始排水', '停止排水']) {
    await tap(top, word);
    await confirm(page);
    await pass(600);
    await expect(toast(page)).toContainText(`执行【${word}】操作成功`);
  }
  expect(device).toMatchObject({ isFree: false, isDraining: false });
  dark.lift();

  // All of them at once.
  const slow = sandbox.faults.add('device/water/resetFilter', { slowMs: 60_000 });
  const filters = Object.keys(device.filterElement!);
  for (const name of filters) await tap(top.locator('.filter', { hasText: name }), '复位');
  slow.lift();
  await expect(top.locator('.filter', { hasText: '100%' })).toHaveCount(filters.length);

  await tap(top, '展开更多');
  const late = sandbox.faults.add('device/water/detail', { slowMs: 60_000 });
  await tap(top.locator('.filter').first(), '复位');
  await expect(toast(page)).toContainText('复位成功');
  const number = top.getByLabel('设备编号', { exact: true });
  await number.fill('77');
  device.temperature = 33;
  late.lift();
  await expect(top).toContainText('33℃');
  await expect(number).toHaveValue('77');
  // A tap on another button leaves the field, and is not lost.
  await tap(top, '关机');
  await expect(page.locator('ion-alert')).toContainText('确定执行【关机】操作吗？');
  await expect.poll(() => device.deviceNo).toBe('77');
});

test('after the last cartridge that waited the list shows all stores', async ({
  top,
  phone,
  signIn,
  open,
}) => {
  await signIn('owner');
  await open('/clearwater-home/devices-list/0');
  await top.getByText('个滤芯待激活！').click();
  const stores = top.locator('app-sales-point-item');
  await expect(stores).toHaveCount(1);
  await stores.click();
  await top.locator('app-device-item').click();
  await button(top, '激活').click();
  await phone.scans('LX0003');
  await tap(top, '扫码激活');
  await tap(top, '确认激活');
  await tap(top, '确认');
  await expect(top).toContainText('饮水设备详情');
  await tap(top, '返回');
  await expect(stores).toHaveCount(4);
});

test('who may do nothing with many devices is not offered it', async ({ top, signIn, open }) => {
  await signIn('staff');
  await open('/clearwater-home/devices-list/0');
  await expect(top.getByText('1号宿舍楼-1楼')).toBeVisible();
  await expect(top.getByRole('button', { name: '管理' })).toHaveCount(0);
});
