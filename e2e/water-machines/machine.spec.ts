import { Waters } from '../../sandbox/water/waters';
import { expect, test } from '../fixtures';
import { button, confirm, figure, tap, tapHastily, toast, type } from '../hands';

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

  await open(detail(faulty.virtualId));
  await expect(top).toContainText(faulty.virtualId);
  await tap(top, '排水');
  await expect(toast(page)).toContainText('设备发生漏水故障，无法排水');
  await top.getByRole('button', { name: '设备状态' }).click();
  await expect(top.getByText('E23 机器漏水')).toBeVisible();
  await expect(top.getByText('E31 加热超时')).toBeVisible();
});

test('curves and income are those of another day the next morning', async ({
  top,
  phone,
  sandbox,
  signIn,
  open,
  pass,
}) => {
  await signIn('owner');
  await open(detail(sandbox.world.the(Waters).all[0].virtualId));
  const chart = top.locator('app-running-chart').first();
  const asked = () =>
    sandbox
      .requestsTo('device/water/customGraph')
      .map(({ body }) => new Date((body as { startTime: number }).startTime * 1000).getDate());
  for (const _ of ['asked for', 'kept']) {
    await tap(chart, '今');
    await tap(chart, '近7天');
    await expect.poll(asked).toEqual([13]);
  }
  const ownDay = top.locator('app-running-chart', { hasText: '热水温度' });
  await tap(ownDay, '自定义');
  await expect.poll(asked).toEqual([13, 18]);
  await tap(top, '显示收入');
  await expect(figure(top, '今日收入')).not.toHaveText('***');
  sandbox.faults.add('device/water/income', { answer: 504, times: 1 });
  await pass(24 * 3_600_000);
  await phone.emits('App', 'appStateChange', { isActive: true });
  await expect(figure(top, '今日收入')).toHaveText('***');
  await expect(button(ownDay, '自定义')).toHaveAttribute('aria-pressed', 'true');
  await expect(button(chart, '今')).toHaveAttribute('aria-pressed', 'true');
  await tap(chart, '近7天');
  await expect.poll(asked).toEqual([13, 18, 14]);
});

test('a tank is drained until it is empty, or until the operator stops it', async ({
  page,
  top,
  sandbox,
  signIn,
  open,
  pass,
}) => {
  await signIn('owner');
  const [machine] = sandbox.world.the(Waters).all;
  await open(detail(machine.virtualId));
  // The second tap of a hasty finger meets "确认排水" in the same place.
  await tapHastily(page, button(top, '排水'), () => expect(top).toContainText('一键排水'));
  await expect(top).toContainText('一键排水');

  await tap(top, '确认排水');
  await expect(top).toContainText('正在排水中');
  await tap(top, '返回');
  await tap(top, '正在排水');
  const late = sandbox.faults.add('device/water/detail', { lateMs: 60_000 });
  await tap(top, '停止排水');
  await confirm(page);
  await expect(toast(page)).toContainText('排水已停止');
  // The machine's page says so before its record comes anew, and the next draining begins with that one.
  await tap(top, '排水');
  late.lift();
  await tap(top, '确认排水');
  await expect(top).toContainText('正在排水中');
  await tap(top, '返回');
  await tap(top, '正在排水');
  await expect(top).toContainText('正在排水中');
  await pass(180_000);
  await expect(top).toContainText('排水已完成');
});

test('a tank that is too hot to drain can be left to cool', async ({ page, top, signIn, open, pass }) => {
  await signIn('owner');
  await open('/clearwater-home/devices-list/0');
  const card = top.locator('app-device-item').first();
  await top.getByText('1号宿舍楼-3楼').click();
  await expect(card).toContainText('空闲');
  await card.click();
  await tap(top, '排水');
  await expect(top).toContainText('水温过高，无法自动排水');
  await top.getByText('关机', { exact: true }).click();
  await confirm(page);
  await expect(async () => {
    await pass(2000);
    await expect(button(top, '开机')).toBeVisible({ timeout: 500 });
  }).toPass();
  await tap(top, '返回');
  await expect(card).toContainText('关机');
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
  expect(sandbox.requestsTo('device/takeWater').map(({ body }) => body)).toEqual([
    { deviceId: virtualId, tapNo: 1 },
  ]);

  const write = (row: number, volume: string) => type(top.getByLabel(`第${row}次出水量`), volume);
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
  // The phone's back button leads to the volumes: nobody pours them twice.
  await phone.pressBack();
  await tap(top, '开始计算结果');
  await tap(top, '确认校准');
  await expect(toast(page)).toContainText('水量校准成功');
  await expect(right).toContainText('2026.05.20 10:0');
  expect(sandbox.requestsTo('device/calibrateWaterVolume').map(({ body }) => body)).toEqual([
    { deviceId: virtualId, tapNo: 1, volumes: [495.5, 502, 498] },
  ]);
});
