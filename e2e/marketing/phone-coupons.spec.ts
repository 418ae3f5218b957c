import { Coupons } from '../../sandbox/marketing/coupons';
import { expect, test } from '../fixtures';
import { button, loseAnswers, tap, toast, typeCode } from '../hands';

test('a coupon is made, left, found again unsent, and sent once to registered customers', async ({
  page,
  sandbox,
  signIn,
  open,
  top,
}) => {
  await signIn('owner');
  const coupons = sandbox.world.the(Coupons);
  await open('/coupon-by-phone');
  await expect(top.locator('app-coupon-list-item').first()).toBeVisible();
  expect(sandbox.requestsTo('commonality/coupon/list').map(({ body }) => body)).toMatchObject([
    { page: 1, size: 10, startTime: '2026-04-20', endTime: '2026-05-19', serviceType: [] },
  ]);

  await tap(top, '+发优惠券');
  await tap(top, '确认');
  await expect(toast(page)).toContainText('请选择服务类型');
  await top.getByRole('checkbox', { name: '电源控制器' }).click();
  await expect(top.getByRole('checkbox', { name: '直饮水' })).toBeDisabled();
  await top.getByRole('checkbox', { name: '洗衣机' }).click();
  await tap(top, '确认');
  await expect(top.locator('app-info-row', { hasText: '适用服务' })).toContainText('洗烘,吹风');
  await top.getByLabel('活动名称').fill('问卷答谢');
  await top.getByRole('link', { name: /使用范围/ }).click();
  const picker = page.locator('app-service-subject-select');
  await picker.getByRole('button', { name: '江淮理工学院-龙山校区' }).click();
  await picker.getByRole('button', { name: '确认' }).click();
  await picker.waitFor({ state: 'detached' });
  const scope = top.getByRole('link', { name: /使用范围/ });
  await expect(scope).toContainText('已选中1个学校/酒店/公寓 江淮理工学院-龙山校区');
  const before = coupons.byPhone.length;
  // Nor does the list tell whether it is there: the next try looks first.
  const paths = { to: 'commonality/coupon/create', looks: 'commonality/coupon/list' };
  const silence = await loseAnswers(sandbox, paths, () => button(top, '填写更多').dblclick());
  await expect(toast(page)).toContainText('网络异常，请确认结果后再试');
  await expect(page.locator('ion-loading')).toHaveCount(0);
  const looks = () =>
    sandbox.requestsTo('commonality/coupon/list').filter(({ body }) => (body as { size: number }).size > 10);
  await tap(top, '填写更多');
  await expect.poll(looks).toHaveLength(3);
  await expect(page.locator('ion-loading')).toHaveCount(0);
  silence.lift();
  await tap(top, '填写更多');
  await expect(button(top, '确认发券')).toBeVisible();
  await expect(scope).toContainText('江淮理工学院-龙山校区');
  expect(sandbox.requestsTo('commonality/coupon/create')).toHaveLength(1);
  expect(coupons.byPhone).toHaveLength(before + 1);
  const made = coupons.byPhone.at(-1)!;
  expect(made).toMatchObject({ activityName: '问卷答谢', serviceType: [1, 2], serviceSubjects: [101] });

  // He goes, and finds it in the list, which showed the days up to yesterday.
  await tap(top, '返回');
  await top.locator('app-coupon-list-item', { hasText: '未完成发券' }).first().click();
  await expect(top.locator('app-info-row', { hasText: '活动名称' })).toContainText('问卷答谢');

  const mobile = top.getByPlaceholder('请输入手机号');
  const [registered] = coupons.byPhone[0].sent!.userMobiles;
  const slow = sandbox.faults.add('user/isCustomer', { slowMs: 20_000, times: 1 });
  await mobile.fill(registered);
  await tap(top, '确认发券');
  await expect(toast(page)).toContainText('正在核实手机号');
  slow.lift();
  expect(sandbox.requestsTo('user/isCustomer')).toHaveLength(1);
  await mobile.fill('19900000000');
  await expect(toast(page)).toContainText('该手机号未注册');
  await top.getByLabel('每人的数量').fill('2');
  await top.getByLabel('每人的金额').fill('3.50');
  await tap(top, '确认发券');
  await expect(toast(page)).toContainText('填写了未注册的手机号!');
  await mobile.fill(registered);
  await typeCode(top, sandbox);
  sandbox.faults.add('commonality/coupon/send', { answer: 504, done: true, times: 1 });
  await button(top, '确认发券').dblclick();
  await expect(toast(page)).toContainText('优惠券发送成功！');
  expect(made.sent).toMatchObject({ userMobiles: [registered], totalAmount: 2, value: '3.50' });
  expect(sandbox.requestsTo('commonality/coupon/send')).toHaveLength(1);

  await top.locator('app-coupon-list-item', { hasText: '发券成功' }).first().click();
  await expect(top.locator('app-grantusers')).toContainText(registered);
  await expect(top.locator('app-operator')).toContainText('无');

  // The list does not know yet what a colleague has sent: nobody is asked to send it once more.
  await tap(top, '返回');
  for (const coupon of coupons.byPhone) coupon.sent ??= made.sent;
  await top.locator('app-coupon-list-item', { hasText: '未完成发券' }).first().click();
  await expect(top.locator('app-operator')).toBeVisible();
  await tap(top, '返回');
  await expect(top.getByText('未完成发券')).toHaveCount(0);
});

test('days up to yesterday or today go on when he is back the next morning', async ({
  sandbox,
  signIn,
  open,
  top,
  phone,
  pass,
}) => {
  await signIn('owner');
  const comesBackTomorrow = async () => {
    await phone.emits('App', 'appStateChange', { isActive: false });
    await pass(24 * 3_600_000);
    await phone.emits('App', 'appStateChange', { isActive: true });
  };
  const lastAsked = (path: string) => sandbox.requestsTo(path).at(-1)?.body;

  await open('/coupon-by-phone');
  await tap(top, '昨日');
  await expect(button(top, '结束时间 2026年05月19日')).toBeVisible();
  await comesBackTomorrow();
  await expect(button(top, '结束时间 2026年05月20日')).toBeVisible();
  await expect
    .poll(() => lastAsked('commonality/coupon/list'))
    .toMatchObject({ startTime: '2026-05-20', endTime: '2026-05-20' });

  await open('/marketing-home/free-time-promotion-statistics/9001/1');
  await expect(button(top, '结束时间 2026-05-21')).toBeVisible();
  await comesBackTomorrow();
  await expect(button(top, '结束时间 2026-05-22')).toBeVisible();
});
