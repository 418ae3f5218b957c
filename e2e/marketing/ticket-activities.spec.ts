/*
 * Covers the activities that give tickets: gifts on recharges, presents to single numbers and the
 * periodic subsidy, along with their lists and statistics. The tests work through the pages as the
 * owner, and several hold the result against the sandbox, both the requests it received and the
 * state it keeps. Amounts are typed in yuan and kept there in whole hundredths. Days are passed
 * and answers lost by way of the sandbox, so payouts and retries can be tested without waiting.
 */
import { Activities } from '../../sandbox/marketing/activities';
import { SmsCodes } from '../../sandbox/sms-codes';
import { Customers } from '../../sandbox/tickets/customers';
import { expect, test } from '../fixtures';
import { button, confirm, tap, tapTwice, toast, type, typeCode } from '../hands';
import { OWNER } from '../writes';
import { chooseSchool } from './school';

test('gifts on recharges are checked before a code is sent, and again before they are created', async ({
  page,
  sandbox,
  signIn,
  open,
  top,
}) => {
  await signIn('owner');
  await open('/marketing-home/coupon-delivery');
  await chooseSchool(top);
  const gifts = top.getByPlaceholder('不填则不送');
  // One field for each recharge amount; the position of a field is also its position in the
  // `content` that is sent.
  await expect(gifts).toHaveCount(5);

  await tap(top, '获取验证码');
  await expect(toast(page)).toContainText('请至少填写一个赠送档位');
  // Just above the limit of 999.99. The refusal has to come before a code is sent, hence no
  // request for one below.
  await type(gifts.nth(1), '1000');
  await tap(top, '获取验证码');
  await expect(toast(page)).toContainText('赠送金额不得超过999.99元');
  expect(sandbox.requestsTo('user/captcha')).toHaveLength(0);
  // What was refused gives way to what is typed next.
  await gifts.nth(1).tap();
  // 0.29 times 100 is 28.999999999999996 in floating point, so cutting off the decimals would give
  // 28. The request has to carry 29.
  await page.keyboard.type('0.29');
  await typeCode(top, sandbox);
  // Goes over the limit after the code was typed, which shows that creating checks the amounts
  // again.
  await type(gifts.nth(2), '2000');
  await tap(top, '创建活动');
  await expect(toast(page)).toContainText('赠送金额不得超过999.99元');
  // An emptied field counts as no gift and is sent as 0, so it no longer stands in the way.
  await type(gifts.nth(2), '');
  await tapTwice(button(top, '创建活动'));
  await expect(toast(page)).toContainText('活动新建成功');
  await expect(top).toContainText('赠送票：0.29元');

  const created = sandbox.requestsTo('marketing/bill/create').map(({ body }) => body);
  // Only the second of the five fields was left filled, so 29 stands second. Comparing the whole
  // list of requests also proves that the two taps created one activity.
  const giftAmounts = [0, 29, 0, 0, 0].map(giftAmount => ({ giftAmount }));
  expect(created).toMatchObject([{ category: 1, serviceSubjectId: 101, content: giftAmounts }]);
});

test('gifts on recharges follow the amounts on offer', async ({ sandbox, signIn, open, top }) => {
  await signIn('owner');
  await open('/marketing-home/coupon-delivery');
  await chooseSchool(top);
  await expect(top).toContainText('购票：5.00元');
  expect(sandbox.requestsTo('marketing/bill/rechargeItem')).toHaveLength(1);
  await top.getByText('立即去修改').click();
  await type(top.getByLabel('档位1'), '6');
  await type(top.getByLabel('店铺小票联系电话'), OWNER);
  await tap(top, '保存');
  // The form takes over the changed amount, 6.00 in place of 5.00, without the test opening it
  // again.
  await expect(top).toContainText('购票：6.00元');
});

test('an activity is opened from its list, ended, and found among the ended ones', async ({
  page,
  sandbox,
  signIn,
  open,
  top,
}) => {
  await signIn('owner');
  await open('/marketing-home');
  await tap(top, '多充多送');
  const cards = top.locator('app-activity-item');
  await expect(cards).toHaveCount(1);
  const all = { startTime: 0, endTime: 0, creator: 0, serviceSubjectId: 0 };
  // `toEqual` is stricter than the partial match used elsewhere: a filter that is added to the
  // request fails here as well.
  expect(sandbox.requestsTo('marketing/1/list').map(({ body }) => body)).toEqual([
    { skip: 0, limit: 10, ...all, status: 2, category: 1 },
  ]);

  await cards.first().click();
  await expect(top.getByAltText('活动二维码')).toBeVisible();
  await tap(top, '作废活动');
  await confirm(page);
  await expect(toast(page)).toContainText('活动作废成功');
  // The list shows running activities, so its only card leaves it on voiding and has to be looked
  // for under the other tab.
  await expect(cards).toHaveCount(0);
  await top.getByRole('tab', { name: '已结束' }).click();
  await cards.filter({ hasText: '已作废' }).first().click();
  await expect(top).toContainText('作废人员');
  await expect(button(top, '作废活动')).toHaveCount(0);
});

test('tickets as a present go out once, also when the answer is lost and another code is typed', async ({
  page,
  sandbox,
  signIn,
  open,
  top,
}) => {
  await signIn('owner');
  const mobiles = ['13912340001', '13912340002'];
  await open('/marketing-home/gift-ticket');
  await chooseSchool(top);
  // The form begins with one row, so a single added one is enough for the two numbers.
  await tap(top, '+添加');
  await expect(top.getByPlaceholder('请输入手机号').last()).toBeFocused();
  for (const [index, mobile] of mobiles.entries()) {
    await type(top.getByPlaceholder('请输入手机号').nth(index), mobile);
    await type(top.getByPlaceholder('赠送金额').nth(index), '12.5');
  }
  await typeCode(top, sandbox);
  // The sandbox carries out the creation but answers 504, once. To the page it looks like a
  // failure, though the tickets have gone out.
  sandbox.faults.add('marketing/bill/create', { answer: 504, done: true, times: 1 });
  await tap(top, '创建活动');
  await expect(toast(page)).toContainText('网络异常，请确认结果后再试');

  // A new code makes the second attempt differ from the first. The form still has to recognise the
  // same present and ask before sending it again.
  const code = sandbox.world.the(SmsCodes).send(OWNER);
  await type(top.locator('input[name=captcha]'), code);
  await tap(top, '创建活动');
  await confirm(page, '取消');
  const customers = sandbox.world.the(Customers);
  const gifts = mobiles.map(mobile => customers.holds({ mobile, serviceSubjectId: 101 }).gift);
  // 12.5 yuan are 1250 hundredths. A present that went out twice would show as 2500.
  expect(gifts).toEqual([1250, 1250]);

  // The list knows of it.
  await open('/marketing-home/list?type=freeTicket');
  await top.locator('app-activity-item').first().click();
  await expect(top).toContainText('手机号码 2: ');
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
  await open('/marketing-home/periodic-subsidy');
  await tap(top, '创建活动');
  await expect(toast(page)).toContainText('请先选择服务范围');
  await chooseSchool(top);
  await type(top.getByLabel('每人补贴金额'), '5');
  await typeCode(top, sandbox);
  await tap(top, '创建活动');
  // Looked up on each use, so the same locator serves for each time the form asks.
  const question = top.getByRole('alertdialog');
  await expect(question).toContainText('1. 活动将会持续补贴32天');
  // 32 days at 5 yuan each make 160.00.
  await expect(question).toContainText('单人最高共补贴160.00元');
  await tap(question, '我再想想');
  // Declining the question must not create anything, so the form can be sent again right after.
  expect(sandbox.requestsTo('marketing/bill/create')).toHaveLength(0);
  await tap(top, '创建活动');
  await tap(question, '确认');
  await expect(toast(page)).toContainText('周期补贴创建成功');
  await expect(top).toContainText('全员');

  const activity = sandbox.world.the(Activities).all.at(-1)!;
  expect(activity.amount).toBe(500);
  // The first payout has already been made once the activity exists; its size is the measure for
  // the next day.
  const first = activity.given.length;
  expect(first).toBeGreaterThan(0);
  await pass(24 * 3_600_000);
  // The second day has to reach at least as many customers as the first.
  expect(activity.given.length).toBeGreaterThanOrEqual(2 * first);
  await tap(top, '作废活动');
  await confirm(page);
  await expect(toast(page)).toContainText('周期补贴作废成功');
  // Counted only after the voiding, so that payouts made until then don't matter. Two more days
  // must add none.
  const given = activity.given.length;
  await pass(48 * 3_600_000);
  expect(activity.given).toHaveLength(given);

  // Only those who are named, and only once a month.
  await open('/marketing-home/periodic-subsidy');
  await chooseSchool(top);
  await tap(top, '部分用户');
  await tap(top, '+ 添加');
  await type(top.getByPlaceholder('请输入手机号'), '13912340001');
  await tap(top, '保存');
  await tap(top, '每月');
  await type(top.getByLabel('每人补贴金额'), '5');
  await typeCode(top, sandbox);
  await tap(top, '创建活动');
  await tap(question, '确认');
  // Waits until the new activity is on show; only then is the last one in the sandbox sure to be
  // this one and not the voided one.
  await expect(top).toContainText('作废活动');
  expect(sandbox.world.the(Activities).all.at(-1)).toMatchObject({
    mobileList: ['13912340001'],
    subsidyWay: 2,
  });
});

test('the statistics show what an activity has brought', async ({ signIn, open, top }) => {
  await signIn('owner');
  await open('/marketing-home/list?type=rechargeGift');
  await tap(top, '营销统计');
  await expect(top).toContainText('购票趋势');
  const table = top.locator('app-statistics-table');
  await expect(table.getByRole('row')).toHaveCount(4);
  // The table starts out shortened, and this brings in the two rows that were held back.
  await tap(table, '展开更多');
  await expect(table.getByRole('row')).toHaveCount(6);
  await expect(table).toContainText('(赠10.00元)');

  await open('/marketing-home/list?type=periodAllowance');
  await top.locator('app-activity-item').getByRole('button', { name: '营销统计' }).first().click();
  const periods = top.locator('.period-name');
  await expect(top).toContainText('累计中');
  // More periods are loaded as the end of the list comes into view. Each round scrolls to the last
  // one known and allows half a second for more, and the block is repeated until 25 are there. A
  // single scroll could stop at a part of them.
  await expect(async () => {
    await periods.last().scrollIntoViewIfNeeded();
    await expect(periods).toHaveCount(25, { timeout: 500 });
  }).toPass();
  await expect(top).toContainText('～我是有底线的～');
});
