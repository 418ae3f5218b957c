import { Waters } from '../../sandbox/water/waters';
import { expect, test } from '../fixtures';
import { button, confirm, figure, tap, tapHastily, toast } from '../hands';

const detail = (virtualId: string) => `/clearwater-home/norvu-machine-detail/${virtualId}`;

test('a water machine shows what it is and can, and no more', async ({
  page,
  top,
  sandbox,
  signIn,
  open,
}) => {
  await signIn('owner');
  const machines = sandbox.world.the(Waters).all.filter(({ brandId }) => brandId === 15);
  const [whole, , boiler, outside, bare, inactive, faulty] = machines;
  const titles = top.locator('.section-title h2');

  await open(detail(whole.virtualId));
  await expect(titles).toContainText(['设备状态', '滤芯', '收入统计', '基本信息', '二维码', '常用功能']);
  await expect(figure(top, 'TDS')).toHaveText('9');
  await expect(figure(top, '自来水水压')).toHaveText('0.23MPa');
  await tap(top, '显示收入');
  await expect(figure(top, '总收入')).not.toHaveText('***');
  const earned = await figure(top, '总收入').innerText();
  sandbox.world.the(Waters).addOrder(whole, { mobile: '13912345678', tapMode: 0, millilitres: 50_000 });
  await tap(top, '刷新');
  await expect(figure(top, '总收入')).not.toHaveText(earned);
  await tap(top, '隐藏收入');
  await expect(figure(top, '总收入')).toHaveText('***');

  await open(detail(boiler.virtualId));
  await expect(figure(top, '自来水水压')).toBeVisible();
  await expect(titles.filter({ hasText: '滤芯' })).toHaveCount(0);
  await open(detail(outside.virtualId));
  await expect(titles.filter({ hasText: '滤芯' })).toBeVisible();
  await expect(titles.filter({ hasText: /收入统计|常用功能/ })).toHaveCount(0);
  await open(detail(bare.virtualId));
  await expect(titles.filter({ hasText: '收入统计' })).toBeVisible();
  await expect(titles.filter({ hasText: '滤芯' })).toHaveCount(0);

  // What it can't do before its filters are activated is not offered.
  await open(detail(inactive.virtualId));
  await expect(top).toContainText('存在已失效或未激活的滤芯');
  await expect(button(top, '关机')).toHaveCount(0);
  await expect(button(top, '排水')).toBeVisible();

  // Opened like any other device, because its brand could not be found out, it would drain in spite of its leak.
  await open(`/clearwater-home/device-detail/${faulty.virtualId}`);
  await expect(page).toHaveURL(/norvu-machine-detail/);
  await expect(top).toContainText(faulty.virtualId);
  await tap(top, '排水');
  await expect(toast(page)).toContainText('设备发生漏水故障，无法排水');
  await top.getByRole('button', { name: '设备状态' }).click();
  await expect(top.getByText('E23 机器漏水')).toBeVisible();
  await expect(top.getByText('E31 加热超时')).toBeVisible();
});

test('draining tells the truth until the tank is empty', async ({
  page,
  top,
  phone,
  sandbox,
  signIn,
  open,
  pass,
}) => {
  await signIn('owner');
  const waters = sandbox.world.the(Waters);
  const [machine, hot] = waters.all.filter(({ brandId }) => brandId === 15);
  await open(detail(machine.virtualId));

  // The second tap of a hasty finger meets "确认排水" in the same place.
  await tapHastily(page, button(top, '排水'), () => expect(top).toContainText('一键排水'));
  await expect(top).toContainText('一键排水');

  // The water was heated while he hesitated, and cools while the phone is in his pocket.
  machine.machine!.waterTemperature = 90;
  await tap(top, '确认排水');
  await expect(top).toContainText('水温过高，无法自动排水');
  expect(sandbox.requestsTo('device/water/drainWater')).toHaveLength(0);
  await phone.emits('App', 'appStateChange', { isActive: false });
  machine.machine!.waterTemperature = 58;
  await pass(60_000);
  await phone.emits('App', 'appStateChange', { isActive: true });

  // The machine drains, though nobody heard its answer.
  const lost = sandbox.faults.add('device/water/drainWater', { answer: 'broken off', done: true });
  await tap(top, '确认排水');
  await expect(top).toContainText('正在排水中');
  lost.lift();
  expect(machine.isDraining).toBe(true);
  // Its record tells of that later than anybody looks.
  machine.isDraining = false;
  await pass(6000);

  // He goes back before the machine has answered.
  const answering = sandbox.faults.add('device/water/drainWater', { slowMs: 60_000 });
  await tap(top, '停止排水');
  machine.isDraining = true;
  await confirm(page);
  await expect
    .poll(() => sandbox.requestsTo('device/water/drainWater').at(-1)!.body)
    .toMatchObject({ mode: 2 });
  await phone.pressBack();
  await expect(button(top, '正在排水')).toBeVisible();
  answering.lift();
  await expect(toast(page)).toContainText('排水已停止');
  await expect(top).toContainText('饮水设备详情');
  expect(machine.isDraining).toBe(false);

  // Once more, and he is back here before the machine begins.
  await tap(top, '排水');
  const beginning = sandbox.faults.add('device/water/drainWater', { slowMs: 60_000 });
  await tap(top, '确认排水');
  await expect
    .poll(() => sandbox.requestsTo('device/water/drainWater').at(-1)!.body)
    .toMatchObject({ mode: 1 });
  await phone.pressBack();
  await tap(top, '排水');
  await expect(top).toContainText('一键排水');
  beginning.lift();
  await expect(top).toContainText('正在排水中');
  // The detail does not know of it yet.
  const slow = sandbox.faults.add('device/water/detail', { slowMs: 60_000 });
  await tap(top, '返回');
  await tap(top, '排水');
  slow.lift();
  await expect(top).toContainText('正在排水中');
  // It runs empty while he reads the question, and has nothing to stop.
  await tap(top, '停止排水');
  await expect(page.locator('ion-alert')).toBeVisible();
  await pass(180_000);
  await expect(top).toContainText('排水已完成');
  sandbox.faults.add('device/water/drainWater', { answer: 'refusal', times: 1 });
  await confirm(page);
  await expect(toast(page)).toContainText('操作失败，请重试');
  await expect(top).toContainText('排水已完成');
  await tap(top, '返回');
  await expect(button(top, '开机')).toBeVisible();

  await open(detail(hot.virtualId));
  // The page before has the same buttons.
  await expect(top).toContainText(hot.virtualId);
  await tap(top, '排水');
  await expect(top).toContainText('水温过高，无法自动排水');
  await top.getByText('关机', { exact: true }).click();
  // While the question stands, a customer begins to draw water.
  waters.setStatus(hot, 'work');
  await confirm(page);
  await expect(toast(page)).toContainText('用户正在使用中，请重新操作');
  expect(sandbox.requestsTo('device/water/shutdown')).toHaveLength(0);
  waters.setStatus(hot, 'idle');
  await top.getByText('关机', { exact: true }).click();
  await confirm(page);
  await expect(async () => {
    await pass(2000);
    await expect(toast(page)).toContainText('【关机】成功', { timeout: 500 });
  }).toPass();
  await expect(button(top, '开机')).toBeVisible();
});

test('an outlet is calibrated with what came out of it', async ({
  page,
  top,
  phone,
  sandbox,
  signIn,
  open,
}) => {
  await signIn('owner');
  const { virtualId } = sandbox.world.the(Waters).all[0];
  await open(detail(virtualId));
  await top.getByText('校准水量').click();
  const right = top.locator('section', { hasText: '右出水口' });
  await tap(right, '快速校准');
  await button(top, '启动出水(500ml)').first().click();
  await expect(toast(page)).toContainText('指令已下发');

  const write = (row: number, volume: string) => top.getByLabel(`第${row}次出水量`).fill(volume);
  await write(1, '495.5');
  await write(3, '0');
  await tap(top, '开始计算结果');
  await expect(toast(page)).toContainText('最少需要取样3次');
  await tap(top, '+新增出水量');
  await write(4, '498');
  await tap(top, '开始计算结果');
  await expect(toast(page)).toContainText('取样量填写不正确');
  await write(3, '502');
  // "确认校准" comes up under the finger.
  await tapHastily(page, button(top, '开始计算结果'), async () => {
    await page.clock.runFor(300);
    await button(top, '确认校准').waitFor();
  });
  expect(sandbox.requestsTo('device/calibrateWaterVolume')).toEqual([]);
  // He looks whether it was done before it is: done once more, it would be too much.
  const slow = sandbox.faults.add('device/calibrateWaterVolume', { slowMs: 60_000 });
  await tap(top, '确认校准');
  await expect.poll(() => sandbox.requestsTo('device/calibrateWaterVolume')).toHaveLength(1);
  await phone.pressBack();
  await phone.pressBack();
  await top.getByText('校准水量').click();
  await expect(right).toContainText('无校准记录');
  slow.lift();
  await expect(toast(page)).toContainText('水量校准成功');
  await expect(right).toContainText('2026.05.20 10:0');
  expect(sandbox.requestsTo('device/calibrateWaterVolume').map(({ body }) => body)).toEqual([
    { deviceId: virtualId, tapNo: 1, volumes: [495.5, 502, 498] },
  ]);
});
