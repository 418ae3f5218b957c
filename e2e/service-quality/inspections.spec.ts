/*
 * Plays inspections from three sides: an owner creates a plan, one of the staff finishes one, and
 * an owner reads old results. The tests prepare plans, devices and rights directly in the
 * sandbox's world, work through the page, and then look at the page or the same world objects for
 * the outcome. Time matters in the second test, where pass moves the clock past the start of the
 * plan and past the life of the upload credentials.
 */
import type { Locator } from '@playwright/test';
import { Accounts } from '../../sandbox/accounts/accounts';
import { Devices } from '../../sandbox/devices/devices';
import { Inspections } from '../../sandbox/service-quality/inspections';
import { expect, test } from '../fixtures';
import { button, tap, toast, type } from '../hands';

const AN_HOUR = 3_600_000;

test('an owner plans a weekly round', async ({ page, top, sandbox, signIn, open }) => {
  await signIn('owner');
  const { plans } = sandbox.world.the(Inspections);
  // The number is kept and not the array, because the same array grows when the plan is created.
  const before = plans.length;
  await open('/inspection-home');
  await tap(top, '创建计划');
  await tap(top, '确认计划');
  await expect(toast(page)).toContainText('请先选择巡检指派');

  await row(top, '巡检范围').click();
  const picker = page.locator('app-stores-selector');
  await picker.getByRole('button', { name: '江淮理工学院-龙山校区' }).click();
  await picker.getByRole('button', { name: '1号宿舍楼', exact: false }).first().click();
  await picker.getByRole('button', { name: '确认' }).click();
  await expect(row(top, '巡检范围')).toContainText('个营业点');

  await tap(top, '周期');
  await row(top, '巡检指派').click();
  await page.getByRole('checkbox', { name: '周桂芳' }).click();
  await tap(page.getByRole('dialog', { name: '巡检指派' }), '确定');
  await tap(top, '＋ 新增');
  const item = page.locator('app-config-form');
  await type(item.getByPlaceholder('请输入', { exact: true }), '水压');
  await tap(item, '选项');
  await tap(item, '添加选项');
  // An option was added but left empty, so the item can't be confirmed. It is given up, and the
  // item becomes an input instead.
  await expect(button(item, '确定')).toBeHidden();
  await tap(item, '放弃');
  await tap(item, '输入');
  await tap(item, '确定');

  await tap(top, '确认计划');
  await expect(toast(page)).toContainText('保存成功');
  await expect(top.getByText('每周一次')).not.toHaveCount(0);
  await expect(top).toContainText('创建计划');
  expect(plans.length).toBe(before + 1);
  // The form brings the first three items itself, and the new one is put after them.
  expect(plans.at(-1)!.config.map(({ title }) => title)).toEqual(['巡检结果', '定位', '图片', '水压']);
});

test('one of the staff inspects the last device of a plan, and this ends the plan', async ({
  page,
  top,
  sandbox,
  signIn,
  open,
  phone,
  pass,
}) => {
  const account = sandbox.world.the(Accounts).withMobile('13800000002');
  // The rights are added before sign-in, so that the session starts with them.
  account.staff!.includePermissions.push(7000, 7004);
  await signIn('staff');
  const inspections = sandbox.world.the(Inspections);
  const plan = inspections.plans.find(({ name }) => name === '开学前全面检查')!;
  const devices = inspections.devicesOf(plan.storeId);
  // All devices but the first get a result. With 8 devices 7 are done, and the page shows 未巡检(1).
  for (const device of devices.slice(1)) inspections.answer(plan, device, 0);
  const other = sandbox.world.the(Devices).all.find(({ category }) => category === 'washer')!;

  // The world's clock counts milliseconds and startTime seconds. The plan starts in 1800 seconds,
  // half an hour, so the hour passed below ends half an hour after the start.
  plan.startTime = sandbox.world.now() / 1000 + 1800;
  await open(`/inspection-home/detail/${plan.id}`);
  await expect(button(top, '未巡检(1)')).toBeVisible();
  await expect(button(top, '扫码巡检')).toHaveCount(0);
  // It begins while its page stands open.
  await pass(AN_HOUR);
  // Three codes for three taps, in this order: one that is no device, a washer outside the plan,
  // and the device that is left.
  await phone.scans('https://example.com/poster', other.qrCode, devices[0].qrCode);
  await tap(top, '扫码巡检');
  await expect(toast(page)).toContainText('无法识别该二维码');
  await tap(top, '扫码巡检');
  await expect(toast(page)).toContainText('该设备不在巡检范围内');
  await tap(top, '扫码巡检');

  const form = page.locator('app-result-form');
  await tap(form, '故障');
  const code = form.getByPlaceholder('请输入动态码');
  await type(code, '234');
  // The first digit is missing.
  await code.tap({ position: { x: 14, y: 20 } });
  await page.keyboard.type('1');
  await expect(code).toHaveValue('1234');
  await type(form.getByPlaceholder('请输入备注'), '出水口滴水');
  // It takes longer than the credentials of the object store hold.
  await pass(AN_HOUR);
  // The phone's picture is prepared before the taps that ask for it. Both calls below take the
  // same road: the first one fails after the hour, the second one succeeds.
  const photograph = async () => {
    await phone.photographs();
    await form.getByRole('button', { name: '上传图片' }).first().click();
    await tap(page.locator('ion-action-sheet'), '拍照');
  };
  await photograph();
  await expect(toast(page)).toContainText('图片上传失败，请重试！');
  await photograph();
  await expect(form.locator('img')).toHaveCount(1);
  await tap(form, '确认');
  await expect(toast(page)).toContainText('请填写定位');

  await phone.answers('ZelmorLocationPlugin.getCurrentLocation', {
    errorCode: '0',
    result: { longitude: 117.3, latitude: 31.9 },
  });
  await tap(form, '获取定位');
  await expect(page.locator('app-location')).toContainText('地址：');
  await tap(page.locator('app-location'), '确定');
  // The location page was opened over the form, and what had been typed must still be there.
  await expect(form.getByPlaceholder('请输入备注')).toHaveValue('出水口滴水');

  await tap(form, '确认');
  await expect(button(top, `已巡检(${devices.length})`)).toBeVisible();
  await expect(button(top, '扫码巡检')).toHaveCount(0);
  expect(plan.status).toBe(2);
  // The choice of 故障 is stored as 1 in the first item of the result.
  expect(plan.results.get(devices[0].virtualId)!.data[0].content).toBe(1);
});

test('what was found at a device can be read, and not changed; earlier cycles stand apart', async ({
  page,
  top,
  sandbox,
  signIn,
  open,
}) => {
  await signIn('owner');
  const { plans } = sandbox.world.the(Inspections);
  // The last plan in the list with period 1, as the history below needs a plan that has earlier
  // cycles.
  await open(`/inspection-home/detail/${plans.findLast(({ period }) => period === 1)!.id}`);
  await top.getByRole('button', { name: '已巡检(' }).click();
  await top.locator('app-inspection-store button').first().click();
  await top.locator('app-inspection-device-item').first().click();
  const form = page.locator('app-result-form');
  await expect(form).toContainText('巡检结果');
  // Without this button the form can be read but not sent.
  await expect(button(form, '确认')).toHaveCount(0);
  await tap(form, '返回');

  await top.getByRole('tab', { name: '历史数据' }).click();
  await expect(top.locator('app-inspection-item')).toHaveCount(3);
  await top.locator('app-inspection-item').first().click();
  await expect(top.getByRole('button', { name: '已巡检(' })).toBeVisible();
  await expect(button(top, '作废计划')).toBeVisible();
  // An earlier cycle still offers to void the plan, but not to end it early.
  await expect(button(top, '提前结束')).toHaveCount(0);
});

/**
 * Finds a row by a text it contains, so a label that is also part of another row would match both,
 * and a click would fail.
 */
const row = (page: Locator, label: string) => page.locator('app-info-row', { hasText: label });
