/*
 * Covers the subsidy for new users, the list of those who received it, and the page where phone
 * numbers are collected. The first test takes one amount through several edits, typed in yuan and
 * stored in hundredths, until the activity is created and voided. The last one leaves its page and
 * returns, as the numbers have to outlive it.
 */
import { Activities } from '../../sandbox/marketing/activities';
import { expect, test } from '../fixtures';
import { confirm, tap, toast, type, typeCode } from '../hands';
import { chooseSchool } from './school';

test('new users are given an amount that is checked again before it goes out', async ({
  page,
  sandbox,
  signIn,
  open,
  top,
}) => {
  await signIn('owner');
  await open('/marketing-home/list?type=newUser');
  await tap(top, '创建活动');
  const amount = top.getByLabel('每人补贴金额');
  await amount.waitFor();
  await tap(top, '创建活动');
  await expect(toast(page)).toContainText('验证码不能为空');
  await chooseSchool(top);
  await type(amount, '19.99');
  await typeCode(top, sandbox);
  // The amount was fine when the code was typed and is raised only afterwards, so creating has to
  // check the limit itself.
  await type(amount, '1999');
  await tap(top, '创建活动');
  await expect(toast(page)).toContainText('赠送金额不得超过999.99元');
  // Typed in three parts with taps in between: 1, then 9.9, then 9 make 19.99. If a tap made the
  // field begin anew, the earlier parts would be lost.
  await type(amount, '1');
  // Neither the empty part of a field that has its cursor nor its words make a thumb begin anew.
  await amount.tap({ position: { x: 5, y: 5 } });
  await page.keyboard.type('9.9');
  await top.getByText('每人补贴金额').tap();
  await page.keyboard.type('9');
  await tap(top, '创建活动');
  await expect(toast(page)).toContainText('活动新建成功');
  const activity = sandbox.world.the(Activities).all.at(-1)!;
  // This 1999 is 19.99 yuan in hundredths, not the 1999 yuan refused above.
  expect(activity).toMatchObject({ category: 2, serviceSubjectId: 101, content: [{ giftAmount: 1999 }] });
  await expect(top.locator('app-info-row', { hasText: '每人补贴金额' })).toContainText('19.99元');

  await tap(top, '作废活动');
  await confirm(page);
  await expect(toast(page)).toContainText('活动作废成功');
  expect(activity.voided).toBeDefined();
});

test('the new users of an activity are listed once there are some', async ({ signIn, open, top }) => {
  await signIn('owner');
  await open('/marketing-home/list?type=newUser');
  await top.locator('app-activity-item', { hasText: '青禾公寓' }).click();
  await tap(top, '去查看');
  await expect(top.getByText('赠送票+5.00').first()).toBeVisible();
  await expect(top.getByText('～我是有底线的～')).toHaveCount(0);
});

test('numbers typed for an activity stay until they are cleared', async ({ page, signIn, open, top }) => {
  await signIn('owner');
  await open('/phone-select');
  const fields = top.getByPlaceholder('请输入手机号');
  await tap(top, '保存');
  await expect(toast(page)).toContainText('请添加手机号');
  await type(fields.first(), '13512345678');
  await tap(top, '+添加用户手机号');
  await tap(top, '保存');
  await expect(toast(page)).toContainText('手机号码不能为空');
  await tap(top, '返回');
  // The old page has to be gone first, or the checks below could pass on its fields instead of the
  // reopened ones.
  await expect(page.locator('app-phone-select')).toHaveCount(0);
  await open('/phone-select');
  // Both rows return, the empty one included, although saving was refused each time.
  await expect(fields).toHaveCount(2);
  await expect(fields.first()).toHaveValue('13512345678');
  await tap(top, '删除');
  await expect(fields).toHaveCount(1);
});
