import type { Locator } from '@playwright/test';
import { Accounts } from '../../sandbox/accounts/accounts';
import { Devices } from '../../sandbox/devices/devices';
import { Inspections } from '../../sandbox/service-quality/inspections';
import { expect, test } from '../fixtures';
import { button, tap, toast } from '../hands';

test('an owner plans a weekly round, and neither a lost answer nor a second tap makes a second plan', async ({
  page,
  top,
  sandbox,
  signIn,
  open,
}) => {
  await signIn('owner');
  const { plans } = sandbox.world.the(Inspections);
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
  await item.getByPlaceholder('请输入', { exact: true }).fill('水压');
  await tap(item, '选项');
  // Nothing slides under a hasty finger while an option is written: another type would take all options away.
  const place = await button(item, '图片').boundingBox();
  await tap(item, '添加选项');
  await expect(button(item, '确定')).toBeHidden();
  expect(await button(item, '图片').boundingBox()).toEqual(place);
  await tap(item, '放弃');
  await tap(item, '输入');
  await tap(item, '确定');

  sandbox.faults.add('inspect/create', { answer: 'html', done: true, times: 1 });
  await button(top, '确认计划').dblclick();
  await expect(toast(page)).toContainText('保存成功');
  await expect(top.getByText('每周一次')).not.toHaveCount(0);
  await expect(top).toContainText('创建计划');
  expect(plans.length).toBe(before + 1);
  expect(plans.at(-1)!.config.map(({ title }) => title)).toEqual(['巡检结果', '定位', '图片', '水压']);
});

test('one of the staff walks a round: what he has sent is done everywhere, and the last device ends the plan', async ({
  page,
  top,
  sandbox,
  signIn,
  open,
  phone,
}) => {
  const account = sandbox.world.the(Accounts).withMobile('13800000002');
  account.staff!.includePermissions.push(7000, 7004, 7006);
  await signIn('staff');
  const inspections = sandbox.world.the(Inspections);
  const plan = inspections.plans.find(({ name }) => name === '开学前全面检查')!;
  const devices = inspections.devicesOf(plan.storeId);
  for (const device of devices.slice(1)) inspections.answer(plan, device, 0);
  const other = sandbox.world.the(Devices).all.find(({ category }) => category === 'washer')!;

  await open(`/inspection-home/detail/${plan.id}`);
  await expect(button(top, '未巡检(1)')).toBeVisible();
  // The filter stands low on this page; its panel has room all the same.
  await tap(top, '主体');
  await expect(button(page.locator('.panel'), '确定')).toBeInViewport({ ratio: 1 });
  await tap(page.locator('.panel'), '取消');
  await phone.scans(other.qrCode, other.qrCode, devices[0].qrCode);
  sandbox.faults.add('device/all/scanDevice', { answer: 'no data', times: 1 });
  await tap(top, '扫码巡检');
  await expect(toast(page)).toContainText('网络异常，请稍后重试');
  await tap(top, '扫码巡检');
  await expect(toast(page)).toContainText('该设备不在巡检范围内');
  await tap(top, '扫码巡检');

  const form = page.locator('app-result-form');
  await tap(form, '故障');
  await form.getByPlaceholder('请输入动态码').fill('1234');
  await form.getByPlaceholder('请输入备注').fill('出水口滴水');
  // A photo that can't be stored is not among the answers.
  const photo = { errorCode: '0', result: { content: 'AAAA' } };
  await phone.answers('ZelmorCameraPlugin.getImage', photo, photo);
  sandbox.faults.add('oss/sts/getToken', { answer: 'refusal', message: '上传凭证获取失败', times: 2 });
  await form.getByRole('button', { name: '上传图片' }).first().click();
  await tap(page.locator('ion-action-sheet'), '拍照');
  await expect(toast(page)).toContainText('上传凭证获取失败');
  await expect(form.locator('img')).toHaveCount(0);
  // What failed while he was aiming is asked for again.
  sandbox.faults.add('oss/sts/getToken', { answer: 'broken off', times: 1 });
  await form.getByRole('button', { name: '上传图片' }).first().click();
  await tap(page.locator('ion-action-sheet'), '拍照');
  await expect(form.locator('img')).toHaveCount(1);
  await tap(form, '确认');
  await expect(toast(page)).toContainText('请填写定位');

  await phone.answers('ZelmorLocationPlugin.getCurrentLocation', {
    errorCode: '0',
    result: { longitude: 117.3, latitude: 31.9 },
  });
  await tap(form, '获取定位');
  await expect(page.locator('app-location')).toContainText('地址：');
  await page.locator('app-location').getByRole('button', { name: '确定' }).click();
  await expect(form.getByPlaceholder('请输入备注')).toHaveValue('出水口滴水');

  sandbox.faults.add('inspect/submit', { answer: 'html', done: true, times: 1 });
  await tap(form, '确认');
  await expect(button(top, '已巡检(' + devices.length + ')')).toBeVisible();
  expect(plan.status).toBe(2);
  await expect(button(top, '扫码巡检')).toHaveCount(0);
  expect(plan.results.get(devices[0].virtualId)!.data[0].content).toBe(1);
});

test('whoever changes the round of a plan hears that a colleague has done so, too', async ({
  page,
  top,
  sandbox,
  signIn,
  open,
}) => {
  await signIn('owner');
  const plan = sandbox.world.the(Inspections).plans.find(({ name }) => name === '六月滤芯检查')!;
  const late = sandbox.faults.add('inspect/update', { lateMs: 600_000 });
  await open(`/inspection-home/form/${plan.id}`);
  await tap(top, '确认计划');
  await expect.poll(() => sandbox.requestsTo('inspect/update')).toHaveLength(1);
  await open('/index/home');
  await open(`/inspection-home/form/${plan.id}`);
  await row(top, '巡检范围').click();
  const picker = page.locator('app-stores-selector');
  await picker.getByRole('button', { name: '1号宿舍楼' }).first().click();
  await tap(picker, '确认');
  await row(top, '巡检指派').click();
  await page.getByRole('checkbox', { name: '周桂芳' }).click();
  await tap(page.getByRole('dialog', { name: '巡检指派' }), '确定');

  // His first save is answered only now: what the colleague has done since must not pass for what he saw.
  const theirs = (plan.storeId = plan.storeId.slice(1));
  late.lift();
  await expect(toast(page)).toContainText('修改成功');
  await tap(top, '确认计划');
  await expect(toast(page)).toContainText('已被他人修改，请核对后再保存');
  expect(plan.storeId).toBe(theirs);
});

const row = (page: Locator, label: string) => page.locator('app-info-row', { hasText: label });
