import { Activities } from '../../sandbox/marketing/activities';
import { expect, test } from '../fixtures';
import { button, confirm, tap, toast, typeCode } from '../hands';
import { chooseSchool } from './school';

test('new users are given an amount that was checked when it was sent, and seen by name', async ({
  page,
  sandbox,
  signIn,
  open,
  top,
  pass,
}) => {
  await signIn('owner');
  const activities = sandbox.world.the(Activities);
  const before = activities.all.length;
  await open('/marketing-home/list?type=newUser');
  await tap(top, '创建活动');
  await top.getByLabel('每人补贴金额').waitFor();
  await tap(top, '创建活动');
  await expect(toast(page)).toContainText('验证码不能为空');
  await chooseSchool(top);
  await top.getByLabel('每人补贴金额').fill('19.99');
  await typeCode(top, sandbox);
  await top.getByLabel('每人补贴金额').fill('1999');
  await tap(top, '创建活动');
  await expect(toast(page)).toContainText('赠送金额不得超过999.99元');
  await top.getByLabel('每人补贴金额').fill('19.99');
  // The platform gets to it only after the phone has given up and found nothing.
  const slow = sandbox.faults.add('marketing/bill/create', { slowMs: 600_000, times: 1 });
  await button(top, '创建活动').dblclick();
  await expect.poll(() => sandbox.requestsTo('marketing/bill/create')).toHaveLength(1);
  await pass(31_000);
  await expect(toast(page)).toContainText('请求超时，请刷新后确认结果');
  await expect(page.locator('ion-loading')).toHaveCount(0);
  slow.lift();
  await expect.poll(() => activities.all).toHaveLength(before + 1);
  await tap(top, '创建活动');
  await expect(toast(page)).toContainText('活动新建成功');
  expect(sandbox.requestsTo('marketing/bill/create')).toHaveLength(1);
  const activity = activities.all.at(-1)!;
  expect(activity).toMatchObject({ category: 2, serviceSubjectId: 101, content: [{ giftAmount: 1999 }] });

  await expect(top.locator('app-info-row', { hasText: '每人补贴金额' })).toContainText('19.99元');
  await tap(top, '去查看');
  await expect(toast(page)).toContainText('暂无新用户');
  await tap(top, '作废活动');
  await confirm(page);
  await expect(toast(page)).toContainText('活动作废成功');
  expect(activity.voided).toBeDefined();

  await top.locator('app-activity-item', { hasText: '青禾公寓' }).click();
  await tap(top, '去查看');
  await expect(top.getByText('赠送票+5.00').first()).toBeVisible();
  await expect(top.getByText('～我是有底线的～')).toHaveCount(0);
});

test('numbers typed for an activity stay until they are cleared, and are answered once each', async ({
  page,
  signIn,
  open,
  top,
}) => {
  await signIn('owner');
  await open('/phone-select');
  const fields = top.getByPlaceholder('请输入手机号');
  await tap(top, '保存');
  await expect(toast(page)).toContainText('请添加手机号');
  await fields.first().fill('13512345678');
  await tap(top, '+添加用户手机号');
  await tap(top, '保存');
  await expect(toast(page)).toContainText('手机号码不能为空');
  await tap(top, '返回');
  await expect(page.locator('app-phone-select')).toHaveCount(0);
  await open('/phone-select');
  await expect(fields).toHaveCount(2);
  await expect(fields.first()).toHaveValue('13512345678');
  await tap(top, '删除');
  await expect(fields).toHaveCount(1);
});
