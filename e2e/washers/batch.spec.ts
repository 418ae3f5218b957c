import type { Locator, Page } from '@playwright/test';
import { type BoundWasher, Washers } from '../../sandbox/washers/washers';
import { WasherBatches } from '../../sandbox/washers/batches';
import { expect, test } from '../fixtures';
import { button } from '../hands';

/** The ten washers of the first store, made alike. */
function tenAlike(washers: Washers, alike: Partial<BoundWasher>) {
  const [{ storeId }] = washers.all;
  const ten = washers.all.filter(washer => washer.storeId === storeId);
  for (const washer of ten) {
    washers.setStatus(washer, 'idle');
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
  ten[4].deaf = true;
  const sent = () => sandbox.requestsTo('device/washer/batchStart/execute');
  const asked = () => sandbox.requestsTo('device/washer/batchStart/record/detail').length;
  await open('/washer-home/device-list/0');
  await choose(page, top, '小件洗');

  // Whoever taps "返回" right after "确定执行" has thought better of it.
  const prepare = page.locator('app-washer-start-prepare');
  await prepare.evaluate(element => {
    for (const name of ['确定执行', '返回'])
      [...element.querySelectorAll('ion-footer button')]
        .find(it => it.textContent?.trim() === name)!
        .dispatchEvent(new MouseEvent('click', { bubbles: true }));
  });
  await expect(prepare).toHaveCount(0);
  expect(sent()).toHaveLength(0);
  await button(page, '小件洗').click();

  // The command arrives, its answer does not, and nobody can tell. The next try finds what is under way already.
  const execute = 'device/washer/batchStart/execute';
  const late = sandbox.faults.add(execute, { answer: 504, done: true, lateMs: 60_000 });
  await button(top, '确定执行').dblclick();
  await expect.poll(() => sent().length).toBe(1);
  await expect(page.locator('ion-loading').last()).toBeVisible();
  sandbox.faults.add('device/washer/batchStart/record/list', { answer: 504, times: 1 });
  late.lift();
  await expect(page.getByText('网络异常，请确认结果后再试')).toBeVisible();
  await button(top, '确定执行').click();
  await expect(top.getByText('进行中')).toBeVisible();
  expect(sent()).toHaveLength(1);
  expect(sent()[0].body).toEqual({ virtualIds: ten.map(({ virtualId }) => virtualId), cmd: 'lightWash' });

  // Back at the list before all have heard of it, he sees the others begin, too.
  const back = top.locator('app-nav-header .back');
  await back.click();
  await expect(top.getByText('即将启动以下设备')).toBeVisible();
  await back.click();
  const begun = top.locator('app-device-item', { hasText: '占用' });
  await expect(begun.first()).toBeVisible();
  await expect(begun).not.toHaveCount(9);
  for (let at = 0; at < 20; at += 5) await pass(5000);
  await expect(begun).toHaveCount(9);

  await open('/washer-home/start-record');
  await button(top.locator('app-start-record-item').first(), '查看').click();
  await expect(top.getByText('已完成')).toBeVisible();
  await expect(top.getByText('指令下发成功')).toHaveCount(9);
  await expect(top.locator('app-running-device-item', { hasText: '指令下发失败' })).toContainText('5');
  expect(ten.filter(({ status }) => status === 'work')).toHaveLength(9);
  const times = asked();
  await pass(6000);
  expect(asked(), 'nobody asks for a finished batch').toBe(times);
});

test('drum washers are asked how hot, and washers at work stay as they are', async ({
  page,
  sandbox,
  signIn,
  open,
  pass,
  top,
}) => {
  const owner = await signIn('owner');
  const washers = sandbox.world.the(Washers);
  const ten = tenAlike(washers, { deviceTypeId: 2, deaf: false });
  const [first] = ten;
  sandbox.world.the(WasherBatches).keep(owner, 'lightWash', ten);
  await open('/washer-home/device-list/0');
  await choose(page, top, '小件洗');
  const start = async () => {
    await button(top, '确定执行').click();
    await page.getByRole('radio', { name: '60℃' }).click();
    await button(page.locator('ion-alert'), '启动').click();
  };
  // A customer was quicker, and the page did not know.
  const looks = () => sandbox.requestsTo('device/washer/store/list').filter(({ status }) => status === 200);
  await expect.poll(() => looks().length).toBe(2);
  washers.work(first, 30);
  await start();
  await expect(page.getByText('1.有1个非空闲的设备，无法批量启动')).toBeVisible();
  // He waits on this page until the customer has gone.
  washers.setStatus(first, 'idle');
  await button(page.getByRole('dialog'), '关闭').click();

  // A command that got lost on its way was not the start of a minute ago, and the next try looks at the washers again.
  const execute = 'device/washer/batchStart/execute';
  sandbox.faults.add(execute, { answer: 504, times: 1 });
  await start();
  await expect(page.getByText('网络异常，请确认结果后再试')).toBeVisible();
  washers.work(first, 30);
  await start();
  await expect(page.getByText('1.有1个非空闲的设备，无法批量启动')).toBeVisible();
  expect(sandbox.requestsTo(execute)).toHaveLength(1);
  washers.setStatus(first, 'idle');
  await button(page.getByRole('dialog'), '关闭').click();
  await top.locator('app-nav-header .back').click();
  await button(page, '小件洗').click();
  // He leaves before the answer, and looks among the records for what becomes of it.
  const slow = sandbox.faults.add(execute, { slowMs: 60_000 });
  await start();
  await expect.poll(() => sandbox.requestsTo(execute)).toHaveLength(2);
  await open('/washer-home/start-record');
  const newest = top.locator('app-start-record-item').first();
  await expect(newest).toContainText('已完成');
  slow.lift();
  await expect(newest).toContainText('进行中');
  await button(newest, '查看').click();
  await pass(16_000);
  await expect(top.getByText('已完成')).toBeVisible();
  await button(top, '返回').click();
  await expect(newest).toContainText('已完成');

  await open('/washer-home/device-list/1');
  await choose(page, top, '单脱水');
  await button(top, '确定执行').click();
  await expect(page.getByText('1.有10个非空闲的设备，无法批量启动')).toBeVisible();
  expect(sandbox.requestsTo(execute).map(({ status }) => status)).toEqual([504, 200]);
  expect(sandbox.requestsTo(execute)[1].body).toMatchObject({ cmd: 'lightWash', temperature: 5 });
});

test('a start whose answer came while the phone slept is told as done', async ({
  page,
  sandbox,
  signIn,
  open,
  pass,
  top,
}) => {
  await signIn('owner');
  await open('/washer-home/device-detail/80213415');
  await button(top, '远程启动').click();
  const execute = 'device/washer/batchStart/execute';
  const late = sandbox.faults.add(execute, { answer: 504, done: true, lateMs: 60_000 });
  await button(page, '单脱水').click();
  await expect.poll(() => sandbox.requestsTo(execute)).toHaveLength(1);
  await pass(3_600_000);
  late.lift();
  await expect(page.getByText('远程启动指令下发成功！')).toBeVisible();
});
