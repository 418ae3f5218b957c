/*
 * Follows complaints and evaluations through the pages of an operator and compares what these show
 * with the sandbox's world and with the requests it received. Tests take their expected values
 * from the world or the page before they act, then act through the page. Faults hold back an
 * answer where the moment before it matters.
 */
import { Waiting } from '../../sandbox/home/home';
import { Feedback } from '../../sandbox/service-quality/feedback';
import { Waters } from '../../sandbox/water/waters';
import { Washers } from '../../sandbox/washers/washers';
import { expect, test } from '../fixtures';
import { button, confirm, figure, tap, toast, type } from '../hands';

test('an operator answers a complaint, and every count follows', async ({ page, top, sandbox, signIn }) => {
  const owner = await signIn('owner');
  // Read before the answer is given, as the later checks count from it: with 5 waiting, the page
  // shows 5 and then 4, and so does the badge at home.
  const waiting = sandbox.world.the(Waiting).complaints(owner);
  const home = page.locator('app-home-feature').locator('button', { hasText: '问题反馈' });
  await home.click();
  const pending = figure(top, '待处理(单)');
  await expect(pending).toHaveText(String(waiting));

  // The text of the second complaint is kept, since it must be the first one after the answer.
  const next = (await top.locator('app-complain-item').nth(1).textContent())!;
  await top.locator('app-complain-item').first().click();
  await expect(top.getByText('未处理，请及时回复')).toContainText('已超过');
  // Without a reply nothing is sent, and the page asks for one. The next tap fills it in with a
  // ready text.
  await tap(top, '提交');
  await expect(toast(page)).toContainText('请填写处理回复');
  await tap(top, '设备已修好，给您带来不便，敬请谅解。');
  // The new list is held back, so what the page shows after the answer can't come from it.
  const late = sandbox.faults.add('complaint/questionList', { lateMs: 60_000 });
  await tap(top, '提交');
  await expect(toast(page)).toContainText('提交成功！');
  // The next one has its place at once: a thumb is on its way there before the new list comes.
  await expect(top.locator('app-complain-item').first()).toHaveText(next);
  // Lifted after the check above, or that check could pass thanks to the new list. The same text
  // is then expected once more, with the new list in place.
  late.lift();
  await expect(pending).toHaveText(String(waiting - 1));
  await expect(top.locator('app-complain-item').first()).toHaveText(next);

  await tap(top, '处理记录');
  await tap(top.locator('app-complain-item').first(), '详情');
  await expect(top).toContainText('处理耗时');
  await expect(top).toContainText('设备已修好，给您带来不便，敬请谅解。');
  // Three steps back to home. The words just count them.
  for (const _ of ['record', 'records', 'list']) await tap(top, '返回');
  await expect(home.locator('.badge')).toHaveText(String(waiting - 1));
});

test('a category chosen over the charts holds for the list from its next first page on, until the filter is used', async ({
  page,
  top,
  sandbox,
  signIn,
  open,
}) => {
  await signIn('owner');
  await open('/complain-list?category=1');
  await tap(top, '查看报表');
  await tap(top, '淋浴');
  // The orderType of the requests to a path, in the order they came.
  const asked = (path: string) =>
    sandbox.requestsTo(path).map(({ body }) => (body as { orderType: number }).orderType);
  // The charts ask once with the 1 of the address and once more with 4 after the tap on 淋浴.
  await expect.poll(() => asked('complaint/statistics')).toEqual([1, 4]);
  await expect(button(top, '淋浴')).toHaveAttribute('aria-pressed', 'true');
  // A set, because it doesn't matter how many times the list was asked for, just that no request
  // had the 4 yet.
  expect(new Set(asked('complaint/questionList'))).toEqual(new Set([1]));

  await top.getByText('请输入手机号查询').click();
  await type(page.getByLabel('搜索内容'), '138');
  await tap(page, '搜索');
  // A search starts the list at its first page again, and there the category of the charts takes
  // hold. The filter then sets it back to 1.
  await expect.poll(() => asked('complaint/questionList').at(-1)).toBe(4);
  await tap(top, '洗烘');
  await tap(page.locator('.panel'), '确定');
  await expect.poll(() => asked('complaint/questionList').at(-1)).toBe(1);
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
  const waters = sandbox.world.the(Waters);
  const aboutWater = complaints.find(one => one.status === 1 && one.orderType === 3)!;
  // The device goes before the page is opened, while the complaint keeps its deviceId.
  waters.remove(waters.all.find(({ virtualId }) => virtualId === aboutWater.deviceId)!);
  await open(`/complain-list/deal-complain?type=answer&id=${aboutWater.id}`);
  await top.getByRole('button', { name: '设备信息' }).click();
  await expect(toast(page)).toContainText('设备不存在！');
  await open('/complain-list');

  const { orders } = sandbox.world.the(Washers);
  const orderOf = ({ orderId }: { orderId: unknown }) => orders.find(({ id }) => id === orderId);
  // The order must not be refunded yet, or isCashBack would be true below without the refund. The
  // test of orderType stands before orderOf, whose result is used without a check: for a complaint
  // of another kind the search among the washers' orders may find nothing.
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
  // After the refund the complaint is on the screen again, and the way to the device starts from
  // there.
  await expect(top).toContainText('待处理反馈');

  await top.getByRole('button', { name: '设备信息' }).click();
  await expect(top).toContainText('洗烘设备详情');
  await top.locator('app-nav-header .back').click();
});

test('evaluations: the score levels share one count, and each leads to its order', async ({
  top,
  sandbox,
  signIn,
  open,
}) => {
  await signIn('owner');
  await open('/evaluation-list');
  const bad = top.locator('.figures p', { hasText: '差评数' }).locator('b');
  // Waits for a number above zero, so that neither an empty text nor a 0 is taken for the count
  // that is compared later.
  await expect(bad).toHaveText(/^[1-9]\d*$/);
  const count = await bad.textContent();
  await top.getByRole('tab', { name: '差评' }).click();
  await expect(top.getByRole('button', { name: '差评，查看订单' }).first()).toBeVisible();
  await expect(top.getByRole('button', { name: '好评，查看订单' })).toHaveCount(0);
  await expect(bad).toHaveText(count!);
  const asked = sandbox.received.filter(({ path }) => path.startsWith('evaluateRecord/'));
  // The list is asked for again with the level of the tab, the statistics are not, which is why
  // the count stays the same. The null is sent in the body, while undefined means that the
  // statistics request has no such field.
  expect(asked.map(({ path, body }) => [path, (body as { scoreLevel?: number | null }).scoreLevel])).toEqual([
    ['evaluateRecord/list', null],
    ['evaluateRecord/statistics', undefined],
    ['evaluateRecord/list', 1],
  ]);
  await top.locator('app-evaluation-item').first().tap();
  await expect(top).toContainText('订单详情');
});
