import { Waters } from '../../sandbox/water/waters';
import { expect, test } from '../fixtures';
import { button, tap, toast, turnTo } from '../hands';

test('eco mode has its temperatures first, and a schedule over midnight', async ({
  page,
  top,
  sandbox,
  signIn,
  open,
}) => {
  await signIn('owner');
  const [device] = sandbox.world.the(Waters).all;
  const { virtualId } = device;
  await open(`/clearwater-home/norvu-machine-detail/${virtualId}`);
  const eco = top.locator('app-eco-mode');
  await eco.getByRole('switch').click();
  await expect(toast(page)).toContainText('请先设置节能参数');
  await tap(eco, '定时未设置');
  await expect(toast(page)).toContainText('请先设置节能参数');

  await tap(eco, '节能参数');
  const sheet = page.getByRole('dialog', { name: '节能参数' });
  await sheet.locator('.row', { hasText: '保温温度' }).getByRole('button', { name: '增加' }).click();
  await sheet.locator('label', { hasText: '低水位' }).getByRole('checkbox').click();
  await tap(sheet, '保存设置');
  await expect(toast(page)).toContainText('设置成功');
  expect(device.machine!.eco).toEqual({
    ecoHeatingTemperature: 96,
    ecoHoldingTemperature: 51,
    ecoWaterLevel: 0,
  });

  await eco.getByRole('switch', { name: '节能模式' }).click();
  await expect(toast(page)).toContainText('节能模式已开启');
  await expect(eco.getByRole('switch')).toBeChecked();

  await tap(eco, '定时未设置');
  await tap(page, '00:00');
  await turnTo(page.locator('app-wheel ion-picker-column').first(), '22时');
  await tap(page.locator('app-wheel'), '确定');
  await tap(page, '开启定时节能');
  await expect(toast(page)).toContainText('定时设置成功');
  await expect(button(eco, '定时已设置')).toBeVisible();
  const days = 'mon,tue,wed,thu,fri,sat,sun';
  expect(device.timers).toEqual([
    { deviceId: virtualId, disabled: 0, jobType: 5, spec: `0 0 22 * * ${days}` },
    { deviceId: virtualId, disabled: 0, jobType: 6, spec: `0 0 6 * * ${days}` },
  ]);
  await tap(eco, '定时已设置');
  await tap(page, '关闭定时节能');
  await expect(button(eco, '定时未设置')).toBeVisible();
});

test('each curve shows the time that its buttons say', async ({ top, sandbox, signIn, open }) => {
  await signIn('owner');
  const { virtualId } = sandbox.world.the(Waters).all[0];
  await open(`/clearwater-home/norvu-machine-detail/${virtualId}`);
  const water = top.locator('app-running-chart', { hasText: '出水统计' });
  const tds = top.locator('app-running-chart', { hasText: '水质TDS' });
  const asked = () =>
    sandbox
      .requestsTo('device/water/customGraph')
      .map(({ body }) => (body as { graphType: number }).graphType);
  await expect(water.locator('canvas')).toBeVisible();

  // Yesterday did not come: today's curve must not stand there.
  const failing = sandbox.faults.add('device/water/customGraph', { answer: 'refusal', times: 1 });
  await tap(water, '昨');
  await tap(water, '重新加载');
  await expect(water.locator('canvas')).toBeVisible();
  failing.lift();
  await tap(tds, '昨');
  await expect(tds.locator('canvas')).toBeVisible();
  await tap(water, '今');
  await tap(water, '昨');
  await expect.poll(asked).toEqual([2, 2, 1, 2]);
});
