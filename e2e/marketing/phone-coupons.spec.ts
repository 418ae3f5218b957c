/*
 * Follows coupons that go out by phone number in two stages: they are made first, and sent later.
 * The first test makes one, leaves it unsent and finds it again; the second takes an unsent one
 * and sends it. Both count the requests in the sandbox, so a button tapped twice must not act
 * twice.
 */
import { Coupons } from '../../sandbox/marketing/coupons';
import { expect, test } from '../fixtures';
import { button, tap, tapTwice, toast, type, typeCode } from '../hands';

test('a coupon is made for some services, and found among the unsent ones', async ({
  page,
  pass,
  phone,
  sandbox,
  signIn,
  open,
  top,
}) => {
  await signIn('owner');
  await open('/coupon-by-phone');
  await expect(top.locator('app-coupon-list-item').first()).toBeVisible();
  // The range covers thirty days with both ends counted: 11 in April and 19 in May. As the list
  // has one entry, a second request during loading would fail here too.
  expect(sandbox.requestsTo('commonality/coupon/list').map(({ body }) => body)).toMatchObject([
    { page: 1, size: 10, startTime: '2026-04-20', endTime: '2026-05-19', serviceType: [] },
  ]);

  // A range such as "近30天" follows the day; dates of the operator's own stay.
  const start = top.getByRole('button', { name: /^开始时间/ });
  // Moves the time on by a day, then reports the app as active again and runs the page's clock a
  // little, so that the page can take notice of the new date.
  const nextMorning = async () => {
    await pass(24 * 3_600_000);
    await phone.emits('App', 'appStateChange', { isActive: true });
    await page.clock.runFor(100);
  };
  await nextMorning();
  await expect(start).toContainText('04月21日');
  // Confirming the date in the wheel, even unchanged, makes it the operator's own. The next
  // morning therefore leaves 21 April alone, where the morning before had moved the start on from
  // 20 April.
  await start.click();
  await tap(page.locator('app-wheel'), '确定');
  await tap(top, '确定');
  await nextMorning();
  await expect(start).toContainText('04月21日');

  await tap(top, '+发优惠券');
  await tap(top, '确认');
  await expect(toast(page)).toContainText('请选择服务类型');
  // One choice narrows the others: 直饮水 can't be added to this service, while 洗衣机 still can.
  await top.getByRole('checkbox', { name: '电源控制器' }).click();
  await expect(top.getByRole('checkbox', { name: '直饮水' })).toBeDisabled();
  await top.getByRole('checkbox', { name: '洗衣机' }).click();
  await tap(top, '确认');
  await expect(top.locator('app-info-row', { hasText: '适用服务' })).toContainText('洗烘,吹风');
  await type(top.getByLabel('活动名称'), '问卷答谢');
  await top.getByRole('link', { name: /使用范围/ }).click();
  const picker = page.locator('app-service-subject-select');
  await picker.getByRole('button', { name: '江淮理工学院-龙山校区' }).click();
  await picker.getByRole('button', { name: '确认' }).click();
  await expect(top.getByRole('link', { name: /使用范围/ })).toContainText('已选中1个学校/酒店/公寓');
  // The coupon is created at this point, before anything is sent. That is why leaving the form
  // afterwards still leaves an unfinished one in the list.
  await tapTwice(button(top, '填写更多'));
  await expect(button(top, '确认发券')).toBeVisible();
  expect(sandbox.requestsTo('commonality/coupon/create')).toHaveLength(1);
  const made = sandbox.world.the(Coupons).byPhone.at(-1);
  expect(made).toMatchObject({ activityName: '问卷答谢', serviceType: [1, 2], serviceSubjects: [101] });

  await tap(top, '返回');
  await tap(top, '今天');
  await top.locator('app-coupon-list-item', { hasText: '未完成发券' }).click();
  await expect(top.locator('app-info-row', { hasText: '活动名称' })).toContainText('问卷答谢');
});

test('a coupon goes to registered customers only, once, and is marked as sent', async ({
  page,
  sandbox,
  signIn,
  open,
  top,
}) => {
  await signIn('owner');
  const coupons = sandbox.world.the(Coupons);
  // Borrows a number from a coupon that was sent before, so the first one in the sandbox has to be
  // a sent one with at least one number.
  const [registered] = coupons.byPhone[0].sent!.userMobiles;
  // The first unsent coupon here has to be the one the page lists first as unfinished, because the
  // result is checked on this object.
  const made = coupons.byPhone.find(({ sent }) => !sent)!;
  await open('/coupon-by-phone');
  await top.locator('app-coupon-list-item', { hasText: '未完成发券' }).first().click();
  await type(top.getByLabel('每人的数量'), '2');
  await type(top.getByLabel('每人的金额'), '3.50');
  const mobile = top.getByPlaceholder('请输入手机号');
  // An unknown number is reported as soon as it is typed, and sending is refused again while it
  // stands there.
  await type(mobile, '19900000000');
  await expect(toast(page)).toContainText('该手机号未注册');
  await tap(top, '确认发券');
  await expect(toast(page)).toContainText('填写了未注册的手机号!');
  await type(mobile, registered);
  await typeCode(top, sandbox);
  await tapTwice(button(top, '确认发券'));
  await expect(toast(page)).toContainText('优惠券发送成功！');
  // The amount is kept as the text that was typed, with its closing zero.
  expect(made.sent).toMatchObject({ userMobiles: [registered], totalAmount: 2, value: '3.50' });
  expect(sandbox.requestsTo('commonality/coupon/send')).toHaveLength(1);

  await expect(top.getByText('未完成发券')).toHaveCount(0);
  await top.locator('app-coupon-list-item', { hasText: '发券成功' }).first().click();
  await expect(top.locator('app-grantusers')).toContainText(registered);
  await expect(top.locator('app-operator')).toContainText('无');
});
