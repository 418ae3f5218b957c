import { Waiting } from '../../sandbox/home/home';
import { Feedback } from '../../sandbox/service-quality/feedback';
import { Washers } from '../../sandbox/washers/washers';
import { expect, test } from '../fixtures';
import { confirm, tap, toast } from '../hands';

test('an operator answers a complaint once, and every count follows', async ({
  page,
  top,
  sandbox,
  signIn,
  open,
}) => {
  const owner = await signIn('owner');
  const waiting = () => sandbox.world.the(Waiting).complaints(owner, 1);
  const before = waiting();
  await open('/complain-list?category=1');
  const pending = top.locator('.figures p', { hasText: '待处理(单)' });
  await expect(pending).toContainText(String(before));

  await top.getByRole('button', { name: '去处理' }).first().click();
  await expect(top.getByText('未处理，请及时回复')).toContainText('已超过');
  await top.getByText('提交').click();
  await expect(toast(page)).toContainText('请填写处理回复');

  await top.getByRole('button', { name: '设备已修好，给您带来不便，敬请谅解。' }).click();
  // The platform takes the answer, and nobody hears of it: the complaint tells that it is answered.
  sandbox.faults.add('complaint/questionAnswer', { answer: 'html', done: true, times: 1 });
  await top.getByText('提交').click();
  await expect(toast(page)).toContainText('提交成功！');
  expect(waiting()).toBe(before - 1);
  await expect(pending).toContainText(String(before - 1));

  await top.getByRole('button', { name: '处理记录' }).click();
  await expect(top.getByRole('button', { name: '详情' }).first()).toBeVisible();

  // He is back on the home of the washers before his next answer has gone through.
  await open('/washer-home');
  const counted = top.getByRole('button', { name: '问题反馈' });
  await expect(counted).toContainText(String(before - 1));
  await counted.click();
  await top.getByRole('button', { name: '去处理' }).first().click();
  await top.getByRole('button', { name: '设备已修好，给您带来不便，敬请谅解。' }).click();
  const slow = sandbox.faults.add('complaint/questionAnswer', { slowMs: 600_000 });
  await top.getByText('提交').click();
  await expect.poll(() => sandbox.requestsTo('complaint/questionAnswer')).toHaveLength(2);
  await page.goBack();
  await page.goBack();
  await expect(counted).toContainText(String(before - 1));
  slow.lift();
  await expect(counted).toContainText(String(before - 2));

  // Or at the complaint itself, which still read as if nobody had answered it.
  await counted.click();
  await top.getByRole('button', { name: '去处理' }).first().click();
  await top.getByRole('button', { name: '设备已修好，给您带来不便，敬请谅解。' }).click();
  const slower = sandbox.faults.add('complaint/questionAnswer', { slowMs: 600_000 });
  await top.getByText('提交').click();
  await expect.poll(() => sandbox.requestsTo('complaint/questionAnswer')).toHaveLength(3);
  await page.goBack();
  await top.getByRole('button', { name: '去处理' }).first().click();
  await expect(top).toContainText('未处理，请及时回复');
  slower.lift();
  await expect(top).toContainText('处理耗时');
});

test('a complaint leads to its order, where it is refunded, and to its device; one about a device that is gone says so', async ({
  page,
  top,
  sandbox,
  signIn,
  open,
}) => {
  await signIn('owner');
  const { complaints } = sandbox.world.the(Feedback);
  const { orders } = sandbox.world.the(Washers);
  const orderOf = ({ orderId }: { orderId: unknown }) => orders.find(({ id }) => id === orderId);
  const complaint = complaints.find(
    one =>
      one.status === 1 && one.orderType === 1 && orderOf(one)!.payFlag !== 3 && !orderOf(one)!.isCashBack,
  )!;
  await open(`/complain-list/deal-complain?type=answer&id=${complaint.id}`);
  await top.getByRole('button', { name: '查看' }).click();
  await expect(top).toContainText('订单详情');
  await expect(top).toContainText(complaint.orderNo);
  await tap(top, '退款');
  await confirm(page);
  await expect(page.getByText('订单退款成功')).toBeVisible();
  expect(orderOf(complaint)!.isCashBack).toBe(true);
  await expect(top).toContainText('待处理反馈');

  await top.getByRole('button', { name: '设备信息' }).click();
  await expect(top).toContainText('洗烘设备详情');
  await top.locator('app-nav-header .back').click();
  // He gives up waiting for one device, and opens the next.
  const looks = sandbox.requestsTo('device/washer/detail').length;
  sandbox.faults.add('device/washer/detail', { slowMs: 600_000, times: 1 });
  await top.getByRole('button', { name: '设备信息' }).click();
  await expect.poll(() => sandbox.requestsTo('device/washer/detail')).toHaveLength(looks + 1);
  await page.goBack();
  await open(`/complain-list/deal-complain?type=answer&id=${complaint.id}`);
  await top.getByRole('button', { name: '设备信息' }).click();
  await expect(top).toContainText('洗烘设备详情');
  await top.locator('app-nav-header .back').click();
  sandbox.faults.add('device/washer/detail', { answer: 'refusal', message: '设备不存在！' });
  await top.getByRole('button', { name: '设备信息' }).click();
  await expect(toast(page)).toContainText('设备不存在！');
  await expect(top).toContainText('待处理反馈');
});

test('evaluations: the score levels share one count, and the next morning both take in the new day', async ({
  top,
  sandbox,
  signIn,
  open,
  phone,
  pass,
}) => {
  await signIn('owner');
  await open('/evaluation-list');
  const bad = top.locator('.figures p', { hasText: '差评数' }).locator('b');
  await expect(bad).toHaveText(/^[1-9]\d*$/);
  const count = await bad.textContent();
  await top.getByRole('tab', { name: '差评' }).click();
  await expect(top.getByRole('button', { name: '差评，查看订单' }).first()).toBeVisible();
  await expect(top.getByRole('button', { name: '好评，查看订单' })).toHaveCount(0);
  await expect(bad).toHaveText(count!);
  const asked = sandbox.received.filter(({ path }) => path.startsWith('evaluateRecord/'));
  expect(asked.map(({ path, body }) => [path, (body as { scoreLevel?: number | null }).scoreLevel])).toEqual([
    ['evaluateRecord/list', null],
    ['evaluateRecord/statistics', undefined],
    ['evaluateRecord/list', 1],
  ]);

  await phone.emits('App', 'appStateChange', { isActive: false });
  await pass(24 * 3_600_000);
  await phone.emits('App', 'appStateChange', { isActive: true });
  const upTo = (day: string) =>
    sandbox.received
      .filter(({ body }) => (body as { timeEnd?: number })?.timeEnd === Date.parse(`${day}T23:59:59+08:00`))
      .map(({ path }) => path)
      .sort();
  await expect.poll(() => upTo('2026-05-21')).toEqual(['evaluateRecord/list', 'evaluateRecord/statistics']);
});
