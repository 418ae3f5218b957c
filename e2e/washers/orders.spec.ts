/*
 * Washer orders are followed from the list to their details and on to ending, refunding or freeing
 * the washer, and each result is checked on the page as well as in the sandbox's orders, ledger
 * and requests. Several tests change the live world behind an open page, so that the page acts on
 * stale knowledge and has to find out before it does harm. Tapping an action mostly raises a
 * question, and confirm answers it; only then may a request go out. Time moves by pass and until,
 * which the polling and midnight cases depend on.
 */
import { Accounts } from '../../sandbox/accounts/accounts';
import { Ledger } from '../../sandbox/ledger';
import { Controllers } from '../../sandbox/power-controllers/controllers';
import { Showers } from '../../sandbox/showers/showers';
import { Ended, type KeptWasherOrder, WASHER_TYPES, Washers } from '../../sandbox/washers/washers';
import { Waters } from '../../sandbox/water/waters';
import { expect, pullDown, test } from '../fixtures';
import { confirm, tap, toast, turnTo, type, until } from '../hands';
import { isOver } from './writes';

/**
 * The sandbox's day begins here, in milliseconds and at +08:00. The dates expected in requests are
 * counted from it, so it must agree with the day on which the sandbox's clock starts.
 */
const MIDNIGHT = Date.parse('2026-05-20T00:00:00+08:00');
const DAY = 24 * 3_600_000;

/**
 * The address carries the expired flag as it was when the link was made, so a page can be opened
 * with a claim that no longer holds.
 */
const detailsOf = ({ id, expired }: KeptWasherOrder) =>
  `/washer-home/order-details?id=${id}&expired=${expired}`;

test('an order is found, ended early and refunded, and the income falls', async ({
  page,
  sandbox,
  signIn,
  open,
  top,
}) => {
  const owner = await signIn('owner');
  const late = sandbox.world.the(Washers).orders.find(({ expired }) => expired)!;
  // Reads the ledger at each call. The value before has to be taken ahead of the refund, and the
  // fall must be exactly the order's full payment.
  const income = () => sandbox.world.the(Ledger).income(owner, MIDNIGHT);
  const before = income();

  await open('/washer-home/order');
  await tap(top, '严重超时 1单');
  const card = top.locator('app-order-card');
  await expect(card).toHaveCount(1);
  await expect(card).toContainText(late.mobile);
  await tap(card, '严重超时');
  await expect(page.getByText('提醒用户放入适量衣物或提前结束')).toBeVisible();
  await tap(page.getByRole('dialog'), '关闭');

  await tap(card, '详情');
  await expect(top.getByText('严重超时未结束')).toBeVisible();
  await tap(top, '提前结束');
  await confirm(page);
  await expect(page.getByText('提前结束成功！')).toBeVisible();
  await expect(page).toHaveURL(/washer-home\/order$/);

  // The list has heard of it. From an address that still calls it late, the order has nothing left to end.
  await expect(top.getByRole('button', { name: '严重超时 0单' })).toBeVisible();
  await expect(card).toHaveCount(0);
  await open(detailsOf(late));
  await expect(top.getByText('订单完成')).toBeVisible();
  await expect(top.getByText('商家手动结束')).toBeVisible();
  await expect(top.getByRole('button', { name: '提前结束' })).toHaveCount(0);
  await tap(top, '退款');
  await confirm(page);
  await expect(page.getByText('订单退款成功')).toBeVisible();
  expect(income()).toBe(before - late.payment);
});

test('from an order to its washer, on to the next order, and the whole way back', async ({
  page,
  sandbox,
  signIn,
  open,
  top,
}) => {
  await signIn('owner');
  const washers = sandbox.world.the(Washers);
  // Washers without a current order yield an empty list and drop out, so the first entry is the
  // first order really running.
  const [running] = washers.all.flatMap(washer => washers.currentOrder(washer) ?? []);
  // Takes the first order in the list for the same washer. The walk makes sense only if this is an
  // older one than the running order, since the two numbers are told apart below.
  const earlier = washers.orders.find(({ deviceId }) => deviceId === running.deviceId)!;
  const back = () => top.locator('app-nav-header .back').click();

  await open(detailsOf(earlier));
  await expect(top).toContainText(earlier.orderNo);
  await tap(top, '去查看');
  await top.getByText(running.orderNo).click();
  await expect(top).toContainText('订单详情');
  await expect(top).toContainText(running.orderNo);
  // Each step back must undo one step forward: from the running order to the washer, then to the
  // order where the walk began.
  await back();
  await expect(page).toHaveURL(/device-detail/);
  await back();
  await expect(top).toContainText(earlier.orderNo);

  // An order outlives its washer.
  washers.remove(washers.all.find(({ virtualId }) => virtualId === earlier.deviceId)!);
  await back();
  await expect(page).toHaveURL(/index.home/);
  await open(detailsOf(earlier));
  await tap(top, '去查看');
  await expect(toast(page)).toContainText('设备不存在！');
});

test('the list asks for a week, and for three months when it searches', async ({
  page,
  sandbox,
  signIn,
  open,
  top,
}) => {
  await signIn('owner');
  await open('/washer-home/order');
  const dates = top.getByRole('button', { name: '开始时间' });
  // The latest body, or undefined while nothing has been asked, which lets the polls wait instead
  // of throwing.
  const asked = () => sandbox.requestsTo('order/washer/list').at(-1)?.body;
  // One second before the next midnight, 23:59:59 on 20 May.
  const today = MIDNIGHT + DAY - 1000;
  const all = { serviceSubjectId: [], storeId: [], limit: 10 };
  // Starting seven days before midnight means 13 May 00:00, so with today the range touches eight
  // calendar days.
  const week = { ...all, userMobile: '', startTime: MIDNIGHT - 7 * DAY, endTime: today, skip: 0 };

  await expect(top.locator('app-order-card').first()).toBeVisible();
  expect(sandbox.requestsTo('order/washer/list')[0].body).toEqual({ ...week, queryType: -1 });
  // Matches a count from 1 upwards or the -- of a list still loading, but not 0. The click
  // therefore waits until there are refunds to filter, and the same locator serves during loading.
  const refunds = top.getByRole('button', { name: /^人工退款 ([1-9]\d*|--)单$/ });
  await refunds.click();
  await expect.poll(asked).toEqual({ ...week, queryType: 2 });
  // A second tap on the filter lifts it, and the request goes back to -1.
  await refunds.click();
  await expect.poll(asked).toMatchObject({ queryType: -1 });

  // A date that waits for "确定" is still there when the list has loaded anew.
  await dates.click();
  await turnTo(page.locator('ion-picker-column').last(), '10日');
  await tap(page, '确定');
  await expect(dates).toHaveText('2026年05月10日');
  await refunds.click();
  // The list still asks from 13 May although the button reads the 10th: the chosen date isn't
  // applied by the filter's reload.
  await expect.poll(asked).toEqual({ ...week, queryType: 2 });
  await expect(dates).toHaveText('2026年05月10日');
  await refunds.click();

  const { mobile } = sandbox.world.the(Washers).orders[5];
  // Without a number of times, each list answer is held until the fault is lifted, so the -- can
  // be seen for as long as needed.
  const late = sandbox.faults.add('order/washer/list', { lateMs: 60_000 });
  await top.getByText('搜索手机号、设备id、订单号').click();
  // The blanks around the number are typed on purpose; the request must carry it without them.
  await type(top.getByRole('searchbox').or(top.locator('input')), ` ${mobile} `);
  await page.keyboard.press('Enter');
  await expect(dates).toBeHidden();
  await expect(refunds).toHaveText('人工退款 --单');
  late.lift();
  // Three calendar months back from 20 May, with the same end as the week.
  const quarter = { startTime: Date.parse('2026-02-20T00:00:00+08:00'), endTime: today };
  await expect.poll(asked).toMatchObject({ userMobile: mobile, ...quarter });
  await expect(top.locator('app-order-card').first()).toContainText(mobile);

  // What was searched for gives way to the next.
  await top.getByText(mobile).first().click();
  await page.getByLabel('搜索内容').tap();
  // The line break sends the search. The body must hold this number alone, not the former one with
  // this added to it.
  await page.keyboard.type('13866661110\n');
  await expect.poll(asked).toMatchObject({ userMobile: '13866661110' });

  await tap(top, '清空');
  await expect(dates).toBeVisible();
  // Clearing brings back the whole first query: empty mobile, the week's dates and no filter.
  await expect.poll(asked).toEqual({ ...week, queryType: -1 });
});

test('after a lost answer the order tells what became of the refund, and nobody is paid twice unasked', async ({
  page,
  sandbox,
  signIn,
  open,
  top,
  phone,
}) => {
  await signIn('owner');
  const order = sandbox.world.the(Washers).orders.findLast(isOver)!;
  await open(detailsOf(order));
  const giveBack = (what: string) => tap(top, what).then(() => confirm(page));

  // The phone's back key closes the question, and nothing happens.
  await tap(top, '返券');
  await expect(page.locator('ion-alert')).toBeVisible();
  await phone.pressBack();
  await expect(page.locator('ion-alert')).toHaveCount(0);
  expect(sandbox.requestsTo('manager/compensateCoupon')).toEqual([]);

  // With done the platform carries out the return and only its answer is lost. The page can't tell
  // that from a failure, so it must load the order again, and there it finds the coupon returned.
  sandbox.faults.add('manager/compensateCoupon', { answer: 504, done: true, times: 1 });
  await giveBack('返券');
  await expect(page.getByText('网络异常，请确认结果后再试')).toBeVisible();
  await expect(top.getByText('（已返券）')).toBeVisible();

  // The refund never arrived. The next try waits until the operator has thought about it.
  sandbox.faults.add('manager/compensateMoney', { answer: 504, times: 1 });
  await giveBack('退款');
  // One load on opening and one after each of the two lost answers make 3. Waiting for the third
  // matters, because the next try is judged by what it brings.
  await expect.poll(() => sandbox.requestsTo('order/washer/detail').length).toBe(3);
  await giveBack('退款');
  // The usual confirmation alone sends nothing this time. A second request goes out only after
  // 再次提交, which raises the count from 1 to 2.
  expect(sandbox.requestsTo('manager/compensateMoney')).toHaveLength(1);
  await confirm(page, '再次提交');
  await expect(toast(page)).toContainText('订单退款成功');
  expect(sandbox.requestsTo('manager/compensateMoney')).toHaveLength(2);
});

test('nothing ends the next customer’s wash, nor one that has begun after all', async ({
  page,
  sandbox,
  signIn,
  open,
  top,
}) => {
  await signIn('owner');
  const washers = sandbox.world.the(Washers);
  const late = washers.orders.find(({ expired }) => expired)!;
  // An order's deviceId is the washer's virtualId.
  const washer = washers.all.find(({ virtualId }) => virtualId === late.deviceId)!;
  await open(detailsOf(late));
  await expect(top.getByRole('button', { name: '提前结束' })).toBeVisible();
  await expect(top.getByRole('button', { name: '退款' })).toHaveCount(0);
  // The page still offers to end the late order, but the washer now serves somebody else. Ending
  // by washer instead of by order would stop the new wash.
  washers.stop(washer, Ended.byCustomer);
  const next = washers.begin(washer, WASHER_TYPES[washer.deviceTypeId].programs[0], '13900001111');
  await tap(top, '提前结束');
  await expect(toast(page)).toContainText('订单已结束');
  await expect(top.getByRole('button', { name: '提前结束' })).toHaveCount(0);
  // Compares the object itself, so the next customer's order must still be the one running, not
  // merely some order.
  expect(washers.currentOrder(washer)).toBe(next);

  const starting = washers.orders.find(({ status }) => status === 21)!;
  await open(detailsOf(starting));
  await expect(top.getByRole('button', { name: '置为空闲' })).toBeVisible();
  await expect(top.getByRole('button', { name: '提前结束' })).toHaveCount(0);
  // The start succeeds behind the page's back: 21 is the state in which 置为空闲 is offered, 40 that
  // of a running wash. The page must ask again before it acts.
  starting.status = 40;
  await tap(top, '置为空闲');
  await expect(toast(page)).toContainText('订单状态已变化');
  // Covers both halves of the test: neither the late order nor the one that began may have led to
  // a command.
  for (const path of ['order/washer/close', 'device/washer/reset']) {
    expect(sandbox.requestsTo(path)).toHaveLength(0);
  }
});

test('a washer that hangs in its start is freed, or the operator hears that it was not', async ({
  page,
  sandbox,
  signIn,
  open,
  pass,
  phone,
  top,
}) => {
  await signIn('owner');
  const washers = sandbox.world.the(Washers);
  const stuck = washers.orders.find(({ status }) => status === 21)!;
  const washer = washers.all.find(({ virtualId }) => virtualId === stuck.deviceId)!;
  const free = async () => {
    await tap(top, '置为空闲');
    await confirm(page, '确认');
    // Waits until the reset has been answered, so that the time passed afterwards counts for the
    // polling and not for the command itself.
    await expect.poll(() => sandbox.requestsTo('device/washer/reset').at(-1)?.status).toBe(200);
  };
  await open('/washer-home/order');
  await tap(top.locator('app-order-card', { hasText: stuck.mobile }), '详情');

  // A deaf washer doesn't obey, yet the platform still answers the reset with 200. Only asking for
  // the washer's state can show that nothing happened.
  washer.deaf = true;
  await free();
  // Sixteen rounds of 2 seconds pass 32 seconds, after which the page must have given up. The wait
  // for the answer is set up before time moves, since a quick answer would otherwise be missed.
  for (let times = 1; times <= 16; times++) {
    // A question whose answer is still on its way is not asked again.
    const answer = page.waitForResponse('**/device/washer/detail*');
    await pass(2000);
    await (await answer).finished();
  }
  await expect(page.getByText('执行超时！')).toBeVisible();

  // The platform refuses to tell how the washer is: the operator can go on, and hears later that it has obeyed.
  washer.deaf = false;
  sandbox.faults.add('device/washer/detail', { answer: 'refusal', times: 1 });
  await free();
  await pass(2000);
  await expect(page.locator('.cover')).toHaveCount(0);
  await phone.pressBack();
  // Counted before the success is announced, so that exactly one more load can be put down to it.
  const loads = sandbox.requestsTo('order/washer/list').length;
  await until(page, () => expect(page.getByText('执行成功！')).toBeVisible({ timeout: 100 }));
  await expect
    .poll(() => sandbox.requestsTo('order/washer/list').length, 'the list is renewed')
    .toBe(loads + 1);
});

test('a washer with both modules is ended from beside it, never without its address', async ({
  page,
  sandbox,
  signIn,
  open,
  phone,
  top,
}) => {
  await signIn('owner');
  await phone.allows({});
  const washers = sandbox.world.the(Washers);
  const washer = washers.all.find(({ moduleType }) => moduleType === 4)!;
  const order = washers.begin(washer, WASHER_TYPES[washer.deviceTypeId].programs[0], '13900001111');
  // The washer keeps its address and only the order loses its copy. That alone must stop the
  // command, and the order stays at 40.
  const address = washer.macAddress;
  Object.assign(order, { expired: true, macAddress: '' });
  const endOverBluetooth = async () => {
    await tap(top, '提前结束');
    await tap(page.locator('ion-action-sheet'), '蓝牙执行');
    await confirm(page);
  };

  await open(detailsOf(order));
  await endOverBluetooth();
  await expect(page.getByText('macAddress不存在')).toBeVisible();
  expect(order.status).toBe(40);

  // The page isn't opened again, so the restored address can reach it only with a later answer.
  order.macAddress = address;
  await endOverBluetooth();
  await until(page, () => expect(page.getByText('提前结束成功！')).toBeVisible({ timeout: 200 }), 1000);
  expect(order.status).toBe(50);
  // The order went to 50 without the platform's closing request, so it was ended over Bluetooth
  // alone.
  expect(sandbox.requestsTo('order/washer/close')).toHaveLength(0);
});

test('staff find only what they may do', async ({ sandbox, signIn, open, top }) => {
  const { world } = sandbox;
  // Nor may they refund water, showers or what ran at a power controller.
  world.the(Accounts).withMobile('13800000002').staff!.excludePermissions.push(2101, 3101, 5101);
  const staff = await signIn('staff');
  const order = world
    .the(Washers)
    .ordersSeenBy(staff)
    .find(row => row.isHistoryOrder)!;
  await open(detailsOf(order));
  await expect(top.getByText(order.orderNo)).toBeVisible();
  await expect(top.getByRole('button', { name: '返券' })).toBeVisible();
  await expect(top.getByRole('button', { name: '退款' })).toHaveCount(0);

  // Partial lets one test serve the orders of all three other businesses. The same store, a
  // finished state and a payment above 0 leave the missing permission as the reason why no refund
  // is offered.
  const isPaid = ({ storeId, status, payFlag, payment }: Partial<KeptWasherOrder>) =>
    storeId === order.storeId && status === 50 && payFlag === 1 && payment! > 0;
  for (const [address, other] of [
    ['/clearwater-home/order-details', world.the(Waters).orders.findLast(isPaid)!],
    ['/shower-home/order-detail', world.the(Showers).orders.findLast(isPaid)!],
    ['/control-box-home/order-details', world.the(Controllers).orders.findLast(isPaid)!],
  ] as const) {
    await open(`${address}?id=${other.id}`);
    // The order has to be on the page first, or the missing button would only mean that nothing
    // has loaded.
    await expect(top).toContainText(other.orderNo);
    await expect(top.getByRole('button', { name: '退款' })).toHaveCount(0);
  }
});

test('whoever pulls the orders down after midnight finds those of the new day', async ({
  page,
  sandbox,
  signIn,
  open,
  top,
  pass,
}) => {
  await signIn('owner');
  // From a start at 10:00, 13.9 hours lead to 23:54 and the later 20 minutes to 00:14. The test
  // needs a start between about 9:46 and 10:06, or no midnight lies between the two loads.
  await pass(13.9 * 3_600_000);
  await open('/washer-home/order');
  const card = top.locator('app-order-card').first();
  await expect(card).toBeVisible();
  await pass(20 * 60_000);
  const washers = sandbox.world.the(Washers);
  const [washer] = washers.all;
  // Added after midnight, the order lies beyond the 23:59:59 with which the first load ended.
  // Pulling down must work out the dates anew to find it, and it must come first.
  washers.addOrder(washer, WASHER_TYPES[washer.deviceTypeId].programs[0], '13912345678');
  await pullDown(page);
  await expect(card).toContainText('13912345678');
});
