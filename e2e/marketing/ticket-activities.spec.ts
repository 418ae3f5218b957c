import type { Locator } from '@playwright/test';
import { Accounts } from '../../sandbox/accounts/accounts';
import { Activities } from '../../sandbox/marketing/activities';
import { SmsCodes } from '../../sandbox/sms-codes';
import { Customers } from '../../sandbox/tickets/customers';
import { expect, test } from '../fixtures';
import { button, confirm, loseAnswers, tap, toast, typeCode } from '../hands';

const SCHOOL = '江淮理工学院-龙山校区';

async function chooseSubject(top: Locator, name: string) {
  await top.getByRole('link', { name: /^活动范围/ }).click();
  await top.getByText(name).click();
  await tap(top, '确认');
  await top.getByRole('link', { name: `活动范围 ${name}` }).waitFor();
}

test('gifts on recharges: created from the list, met there at once, ended there', async ({
  page,
  phone,
  sandbox,
  signIn,
  open,
  top,
  pass,
}) => {
  await signIn('owner');
  await open('/marketing-home');
  await tap(top, '多充多送');
  const cards = top.locator('app-activity-item');
  await expect(cards).toHaveCount(1);
  expect(sandbox.requestsTo('marketing/1/list')[0].body).toEqual({
    skip: 0,
    limit: 10,
    startTime: 0,
    endTime: 0,
    creator: 0,
    serviceSubjectId: 0,
    status: 2,
    category: 1,
  });

  await tap(top, '创建活动');
  await chooseSubject(top, SCHOOL);
  const gifts = top.getByPlaceholder('不填则不送');
  await expect(gifts).toHaveCount(5);

  // He comes back before other amounts are saved.
  const saving = sandbox.faults.add('bill/setRechargeItem', { slowMs: 600_000, times: 1 });
  await top.getByText('立即去修改').click();
  await top.getByLabel('档位1').fill('6');
  await top.getByLabel('店铺小票联系电话').fill('13800000001');
  await tap(top, '保存');
  await expect.poll(() => sandbox.requestsTo('bill/setRechargeItem')).toHaveLength(1);
  await page.goBack();
  await expect(top).toContainText('购票：5.00元');
  saving.lift();
  await expect(top).toContainText('购票：6.00元');

  await tap(top, '获取验证码');
  await expect(toast(page)).toContainText('请至少填写一个赠送档位');
  await gifts.nth(1).fill('1000');
  await tap(top, '获取验证码');
  await expect(toast(page)).toContainText('赠送金额不得超过999.99元');
  expect(sandbox.requestsTo('user/captcha')).toHaveLength(0);
  await gifts.nth(1).fill('0.29');
  await typeCode(top, sandbox);

  // What was right when the code was sent may be wrong by now.
  await gifts.nth(2).fill('2000');
  await tap(top, '创建活动');
  await expect(toast(page)).toContainText('赠送金额不得超过999.99元');
  await gifts.nth(2).fill('');
  await button(top, '创建活动').dblclick();
  await expect(toast(page)).toContainText('活动新建成功');
  await expect(top).toContainText('赠送票：0.29元');
  await expect(top.getByAltText('活动二维码')).toBeVisible();
  const [created] = sandbox.requestsTo('marketing/bill/create');
  expect(sandbox.requestsTo('marketing/bill/create')).toHaveLength(1);
  expect(created.body).toMatchObject({ category: 1, serviceSubjectId: 101 });
  expect(
    (created.body as { content: { giftAmount: number }[] }).content.map(tier => tier.giftAmount),
  ).toEqual([0, 29, 0, 0, 0]);

  await tap(top, '返回');
  await expect(cards).toHaveCount(2);
  await cards.first().click();
  // He leaves before it is ended, and is back at it first.
  const ending = sandbox.faults.add('marketing/bill/cancel', { slowMs: 600_000, times: 1 });
  await tap(top, '作废活动');
  await confirm(page);
  await expect.poll(() => sandbox.requestsTo('marketing/bill/cancel')).toHaveLength(1);
  await page.goBack();
  await cards.first().click();
  await expect(button(top, '作废活动')).toBeVisible();
  ending.lift();
  await expect(toast(page)).toContainText('活动作废成功');
  await expect(button(top, '作废活动')).toHaveCount(0);
  await tap(top, '返回');
  await expect(cards).toHaveCount(1);
  await top.getByRole('tab', { name: '已结束' }).click();
  await cards.filter({ hasText: '已作废' }).first().click();
  await expect(top).toContainText('作废人员');
  await expect(button(top, '作废活动')).toHaveCount(0);

  // Whoever opens the app again days later reads how far it has come by now.
  await open('/marketing-home/coupon-delivery-details?id=6003');
  await expect(top).toContainText('待开始');
  await phone.emits('App', 'appStateChange', { isActive: false });
  await pass(4 * 24 * 3_600_000);
  await phone.emits('App', 'appStateChange', { isActive: true });
  await expect(top).toContainText('进行中');
});

test('tickets as a present go out once, also when the reply is lost', async ({
  page,
  sandbox,
  signIn,
  open,
  top,
}) => {
  await signIn('owner');
  const customers = sandbox.world.the(Customers);
  const mobiles = ['13912340001', '13912340002'];
  await open('/marketing-home/gift-ticket');
  await chooseSubject(top, SCHOOL);
  await tap(top, '+添加');
  for (const [index, mobile] of mobiles.entries()) {
    await top
      .getByRole('textbox', { name: /手机号/ })
      .nth(index)
      .fill(mobile);
    await top.getByPlaceholder('赠送金额').nth(index).fill('12.5');
  }
  // What a colleague gives at the same moment is not what he was refused.
  const [staff, startTime] = [sandbox.world.the(Accounts).withMobile('13800000002'), sandbox.world.now()];
  const content = [{ mobile: '13912349999', giftAmount: 100 }];
  const gift = {
    category: 4 as const,
    serviceSubjectId: 101,
    startTime,
    endTime: startTime + 1000,
    remarks: '',
  };
  const slow = sandbox.faults.add('marketing/bill/create', { slowMs: 600_000, times: 1 });
  await top.getByRole('textbox', { name: '输入验证码' }).fill('0');
  await tap(top, '创建活动');
  await expect.poll(() => sandbox.requestsTo('marketing/bill/create')).toHaveLength(1);
  sandbox.world.the(Activities).create({ ...gift, content }, staff);
  slow.lift();
  await expect(toast(page)).toContainText('请先获取验证码');
  await expect.poll(() => sandbox.requestsTo('marketing/bill/detail').at(-1)?.status).toBe(200);
  await expect(page.locator('ion-loading')).toHaveCount(0);

  await typeCode(top, sandbox);
  // Nor does the list tell whether it is there: the next try looks first.
  const paths = { to: 'marketing/bill/create', looks: 'marketing/4/list' };
  const silence = await loseAnswers(sandbox, paths, () => tap(top, '创建活动'));
  await expect(toast(page)).toContainText('网络异常，请确认结果后再试');
  await expect(page.locator('ion-loading')).toHaveCount(0);
  silence.lift();
  await top
    .getByRole('textbox', { name: '输入验证码' })
    .fill(sandbox.world.the(SmsCodes).send('13800000001'));
  await tap(top, '创建活动');
  await expect(toast(page)).toContainText('活动新建成功!');
  await expect(top).toContainText('手机号码 2: ');
  expect(mobiles.map(mobile => customers.holds({ mobile, serviceSubjectId: 101 }).gift)).toEqual([
    1250, 1250,
  ]);
});

test('tickets as a present say how many have got theirs when not all did', async ({
  sandbox,
  signIn,
  open,
  top,
}) => {
  const [activities, owner] = [
    sandbox.world.the(Activities),
    sandbox.world.the(Accounts).withMobile('13800000001'),
  ];
  const mobiles = ['13912340001', '13912340002', '13912340003'];
  sandbox.world.the(Customers).named(mobiles[1]).loggedOff = true;
  const [startTime, content] = [sandbox.world.now(), mobiles.map(mobile => ({ mobile, giftAmount: 100 }))];
  const about = { category: 4 as const, serviceSubjectId: 101, remarks: '' };
  const gift = activities.create({ ...about, startTime, endTime: startTime + 1000, content }, owner);
  activities.handOut(gift);

  await signIn('owner');
  await open(`/marketing-home/gift-ticket?id=${gift.id}`);
  await expect(top.locator('app-info-row', { hasText: '实际发放' })).toContainText('2位');
});

test('a periodic subsidy says what it will cost, pays every day, and ends when it is voided', async ({
  page,
  sandbox,
  signIn,
  open,
  top,
  pass,
}) => {
  await signIn('owner');
  await open('/marketing-home/list?type=periodAllowance');
  await tap(top, '创建活动');
  await expect(top).toContainText('补贴对象');
  await tap(top, '创建活动');
  await expect(toast(page)).toContainText('请先选择服务范围');
  await chooseSubject(top, SCHOOL);
  await top.getByPlaceholder('请输入', { exact: true }).fill('5');
  await typeCode(top, sandbox);
  await tap(top, '创建活动');
  const question = top.getByRole('alertdialog');
  await expect(question).toContainText('1. 活动将会持续补贴32天');
  await expect(question).toContainText('单人最高共补贴160.00元');
  await tap(question, '我再想想');
  expect(sandbox.requestsTo('marketing/bill/create')).toHaveLength(0);
  await tap(top, '创建活动');
  await tap(question, '确认');
  await expect(toast(page)).toContainText('周期补贴创建成功');
  await expect(top).toContainText('全员');

  const activity = sandbox.world.the(Activities).all.at(-1)!;
  const first = activity.given.length;
  expect(first).toBeGreaterThan(0);
  await pass(24 * 3_600_000);
  expect(activity.given.length).toBeGreaterThanOrEqual(2 * first);
  await tap(top, '作废活动');
  await confirm(page);
  await expect(toast(page)).toContainText('周期补贴作废成功');
  const given = activity.given.length;
  await pass(48 * 3_600_000);
  expect(activity.given).toHaveLength(given);
});

test('the statistics show what an activity has brought', async ({ signIn, open, top }) => {
  await signIn('owner');
  await open('/marketing-home/list?type=rechargeGift');
  await tap(top, '营销统计');
  await expect(top).toContainText('购票趋势');
  const table = top.locator('app-statistics-table');
  await expect(table.getByRole('row')).toHaveCount(4);
  await tap(table, '展开更多');
  await expect(table.getByRole('row')).toHaveCount(6);
  await expect(table).toContainText('(赠10.00元)');

  await open('/marketing-home/list?type=periodAllowance');
  await top.locator('app-activity-item').getByRole('button', { name: '营销统计' }).first().click();
  const periods = top.locator('.period-name');
  await expect(top).toContainText('累计中');
  await expect(async () => {
    await periods.last().scrollIntoViewIfNeeded();
    await expect(periods).toHaveCount(25, { timeout: 500 });
  }).toPass();
  await expect(top).toContainText('～我是有底线的～');
});
