/*
 * Starts several washers at once through the operator's pages and follows the batch to its end.
 * `tenAlike` first levels the washers of the first store in the sandbox world, and `choose` then
 * walks from the store list to the page that names what is about to start, where the tests
 * confirm. What the app asked is read back from the sandbox's record of requests, while its faults
 * lose, slow or hold back answers. A fault has to be added before the step whose request it should
 * hit.
 */
import type { Locator, Page } from '@playwright/test';
import { type BoundWasher, Washers } from '../../sandbox/washers/washers';
import { expect, pullDown, test } from '../fixtures';
import { button, tapTwice, until } from '../hands';

/** The ten washers of the first store, made alike. */
function tenAlike(washers: Washers, alike: Partial<BoundWasher>) {
  const [{ storeId }] = washers.all;
  // The number ten is not enforced here; `choose` fails when the opened store does not show ten
  // washers.
  const ten = washers.all.filter(washer => washer.storeId === storeId);
  for (const washer of ten) {
    washers.setStatus(washer, 'idle');
    // `alike` is spread last and so wins over the defaults: `{ deviceTypeId: 2 }` replaces the 1,
    // while `moduleType` stays 7.
    Object.assign(washer, { offlineSince: undefined, moduleType: 7, deviceTypeId: 1, ...alike });
  }
  return ten;
}

/** Ticks every washer of the first store, and picks a program for them. */
async function choose(page: Page, top: Locator, program: string) {
  await top.locator('app-sales-point-item').first().locator('> *').first().click();
  await expect(top.locator('app-device-item')).toHaveCount(10);
  await button(page, '管理').click();
  await button(page, '批量启动').click();
  await top.getByText('全选').click();
  await button(page, program).click();
  await expect(top.getByText('即将启动以下设备')).toBeVisible();
}

test('ten washers start together, and one refuses', async ({ page, sandbox, signIn, open, pass, top }) => {
  await signIn('owner');
  const ten = tenAlike(sandbox.world.the(Washers), { deaf: false });
  // Index 4 is the fifth washer, which is why the failed row below is expected to contain 5.
  ten[4].deaf = true;
  const asked = () => sandbox.requestsTo('device/washer/batchStart/record/detail').length;
  await open('/washer-home/device-list/0');
  await choose(page, top, '小件洗');
  await tapTwice(button(top, '确定执行'));
  await expect(top.getByText('进行中')).toBeVisible();
  // A list of exactly one body proves that the double tap sent one start, with the ids in list
  // order.
  expect(sandbox.requestsTo('device/washer/batchStart/execute').map(({ body }) => body)).toEqual([
    { virtualIds: ten.map(({ virtualId }) => virtualId), cmd: 'lightWash' },
  ]);

  // An answer that gets lost on the way is no reason to look no further.
  sandbox.faults.add('device/washer/batchStart/record/detail', { answer: 504, times: 1 });
  // Each round moves the world on by two seconds and looks for only 100 ms, so a batch still
  // running soon gets its next step.
  await until(page, async () => {
    sandbox.world.pass(2000);
    await expect(top.getByText('已完成')).toBeVisible({ timeout: 100 });
  });
  await expect(top.getByText('指令下发成功')).toHaveCount(9);
  await expect(top.locator('app-running-device-item', { hasText: '指令下发失败' })).toContainText('5');
  const times = asked();
  await pass(6000);
  expect(asked(), 'nobody asks for a finished batch').toBe(times);

  await open('/washer-home/start-record');
  await button(top.locator('app-start-record-item').first(), '查看').click();
  await expect(top.getByText('共10台设备')).toBeVisible();
});

test('washers at work are refused, and drum washers are asked how hot', async ({
  page,
  sandbox,
  signIn,
  open,
  top,
}) => {
  await signIn('owner');
  const washers = sandbox.world.the(Washers);
  const [first] = tenAlike(washers, { deviceTypeId: 2 });
  // This has to follow `tenAlike`, which sets the washer idle.
  washers.work(first, 30);
  const sent = () => sandbox.requestsTo('device/washer/batchStart/execute').map(({ body }) => body);
  await open('/washer-home/device-list/0');
  await choose(page, top, '小件洗');
  await button(top, '确定执行').click();
  await expect(page.getByText('1.有1个非空闲的设备，无法批量启动')).toBeVisible();
  await button(page.getByRole('dialog'), '关闭').click();
  expect(sent()).toEqual([]);

  await top.locator('app-nav-header .back').click();
  // Tapping the busy washer unticks it, which leaves the nine counted at the end.
  await top.locator('app-device-item', { hasText: '占用' }).click();
  await button(page, '小件洗').click();
  await button(top, '确定执行').click();
  await page.getByRole('radio', { name: '60℃' }).click();
  // Added before the start is confirmed, so that even the first question about the batch waits.
  const slow = sandbox.faults.add('device/washer/batchStart/record/detail', { slowMs: 60_000 });
  await button(page.locator('ion-alert'), '启动').click();
  await expect(page).toHaveURL(/batch-running/);
  // The choice of 60℃ travels as `temperature: 5`, not as degrees.
  expect(sent()).toMatchObject([{ cmd: 'lightWash', temperature: 5 }]);

  // Who goes back before the first answer finds them in the list as they are by now.
  const lists = () => sandbox.requestsTo('device/washer/list').length;
  // Counted before going back, so the one extra request can only come from the return to the list.
  const before = lists();
  await page.goBack();
  await expect.poll(lists).toBe(before + 1);
  slow.lift();
  await page.goForward();
  await expect(top.getByText('共9台设备')).toBeVisible();
});

test('a washer ticked while the list loads anew stays ticked and in sight', async ({
  page,
  sandbox,
  signIn,
  open,
  top,
}) => {
  await signIn('owner');
  await open('/washer-home/device-list/0');
  await top.locator('app-sales-point-item').first().click();
  await button(page, '管理').click();
  await button(page, '批量启动').click();

  // `times: 1` holds back just the reload that the pull causes; the washer is ticked while it is
  // still out.
  const late = sandbox.faults.add('device/washer/list', { lateMs: 60_000, times: 1 });
  await pullDown(page);
  await top.locator('app-device-item').first().click();
  late.lift();
  // The second request for the store's washers shows that the reload has reached the opened store.
  await expect.poll(() => sandbox.requestsTo('device/washer/store/list')).toHaveLength(2);
  await button(page, '小件洗').click();
  await expect(top.locator('main .card').last()).toContainText('10kg滚筒机');
});
