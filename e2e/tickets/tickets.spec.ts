/*
 * Covers the operator's side of tickets: accepting the terms, the report, the amounts on offer, a
 * customer's payment records and the refund switches. Each test prepares customers or places in
 * the sandbox, works on the page, and then compares what is shown with the sandbox's own data or
 * with the requests it received. Several tests change that data or hold back an answer while a
 * page is open, since the point is what the page does with a list that is out of date.
 */
import { Customers } from '../../sandbox/tickets/customers';
import { RechargeTiers } from '../../sandbox/tickets/recharge-tiers';
import { Places } from '../../sandbox/stores/places';
import { expect, pullDown, START, stored, test } from '../fixtures';
import { figure, tap, toast, type } from '../hands';
import { chooseSchool } from '../marketing/school';

test('the terms are accepted once; then everything about tickets opens', async ({
  page,
  sandbox,
  signIn,
  open,
  top,
}) => {
  await signIn('owner');
  await open('/ticket-home');
  const terms = top.getByRole('alertdialog');
  await tap(terms, '继续');
  await expect(toast(page)).toContainText('请先勾选阅读且同意协议');
  // Leaving does not count as consent, so the terms have to come up again when the page is opened
  // next.
  await tap(terms, '退出');
  await expect(page).toHaveURL(/index.home/);
  await open('/ticket-home');
  await terms.getByText('已阅读且同意').tap();
  await tap(terms, '继续');
  await expect(terms).toHaveCount(0);
  expect(await stored(page, 'isAgreeTicket')).toBe('agreeTicket');

  await tap(top, '查看报表');
  await expect(top).toContainText('店铺小票经营统计');
  // Evaluated after the purchase below, so that it is included. Gifts have no cash and drop out.
  const sold = () =>
    sandbox.world
      .the(Customers)
      .purchases.filter(
        ({ at, cash, ticket }) => cash > 0 && at > START - 10 * 3_600_000 && ticket.serviceSubjectId === 102,
      );
  sandbox.world.the(Customers).buy({ mobile: '13512345678', serviceSubjectId: 102, payment: 10_000 });
  await tap(top, '全部学校/酒店/公寓');
  await page.getByRole('checkbox', { name: '青禾公寓-滨江店' }).click();
  await tap(top, '确定(已选1个)');
  // Each purchase is reduced and rounded by itself before adding: 10,000 becomes 9,940. Rounding
  // the sum instead could differ by a few hundredths.
  const today = sold().reduce((sum, { cash }) => sum + Math.round(cash * 0.994), 0);
  await expect(figure(top, '今日小票收入(元)')).toHaveText((today / 100).toFixed(2));
  await top.getByRole('button', { name: '展开更多' }).last().click();
  await expect(top.getByRole('row', { name: /^100.00元/ })).toBeVisible();
  // Counts the requests that carry the chosen subject. Exactly one for each path means that the
  // choice loads every part of the report, and none twice.
  const asked = ['overview', 'trend', 'billRechargeFrequency'].map(
    path =>
      sandbox
        .requestsTo(`statistics/bill/${path}`)
        .filter(({ body }) => JSON.stringify(body).includes('[102]')).length,
  );
  expect(asked).toEqual([1, 1, 1]);
});

test('an operator sets what can be paid for tickets', async ({ page, sandbox, signIn, open, top }) => {
  await signIn('owner');
  await open('/ticket-home/gear-list');
  await top.getByRole('button', { name: /^青禾公寓/ }).click();
  await expect(top.getByText('青禾公寓-滨江店')).toBeVisible();
  const fields = top.getByPlaceholder('输入金额');
  await expect(fields).toHaveCount(3);
  await tap(top, '新增');
  await tap(top, '保存');
  await expect(toast(page)).toContainText('有档位未输入金额，请再次确认！');
  // A third decimal is cut off, not rounded: .295 becomes 0.29, stored as 29.
  await type(fields.last(), '.295');
  // The first of the three original amounts goes, which leaves 1000, 5000 and the new 29 in this
  // order.
  await top.getByRole('button', { name: '删除档位' }).first().click();
  // The list is held back, so the form opened after saving cannot get the new amount from it.
  const late = sandbox.faults.add('bill/rechargeItem', { lateMs: 60_000 });
  await tap(top, '保存');
  await expect(toast(page)).toContainText('配置成功！');
  // The next change begins with this one, also before the list shows it.
  await top.getByRole('button', { name: /^青禾公寓/ }).click();
  late.lift();
  await expect(fields.last()).toHaveValue('0.29');
  await tap(top, '返回');
  await expect(top.getByText('10.00元 50.00元 0.29元')).toBeVisible();
  expect(sandbox.world.the(RechargeTiers).of(102).amount).toEqual([1000, 5000, 29]);

  await tap(top, '+自定义小票档位');
  await tap(top, '保存');
  await expect(toast(page)).toContainText('请选择服务主体！');
  await chooseSchool(top);
  await expect(top.getByText('已选中1个服务主体')).toBeVisible();
});

test('a customer who pays while the records are read pushes no row onto the next page once more', async ({
  sandbox,
  signIn,
  open,
  top,
}) => {
  await signIn('owner');
  const customers = sandbox.world.the(Customers);
  const mobile = '13512345678';
  // The amount tells the minute: -15 gives 85, -1 gives 99 and 0 gives 100, so each row can be
  // recognised by its sum.
  const pay = (minute: number) =>
    customers.pay({
      mobile,
      serviceSubjectId: 101,
      at: START + minute * 60_000,
      amount: 100 + minute,
      product: 3,
      orderNo: `${minute}`,
    });
  // From the oldest to the newest, so the first page of ten runs from 0.99 down to 0.90.
  for (let minute = -15; minute < 0; minute++) pay(minute);
  await open(`/ticket-home/cash-log?userId=${customers.named(mobile).userId}`);
  const sums = top.locator('.card .money');
  await expect(sums).toHaveCount(10);
  // The new payment pushes all others down by one. A second page counted from the top of the
  // changed list would begin with 0.90 again.
  pay(0);
  await sums.last().scrollIntoViewIfNeeded();
  // Fifteen rows from 0.99 to 0.85, each once; the payment of 1.00 made meanwhile is not among
  // them.
  await expect(sums).toHaveText(Array.from({ length: 15 }, (_, index) => ((99 - index) / 100).toFixed(2)));
});

test('an operator sets where refunds are possible', async ({ page, sandbox, signIn, open, top }) => {
  await signIn('owner');
  const customers = sandbox.world.the(Customers);
  const place = { mobile: '13512345678', serviceSubjectId: 101 };
  customers.buy({ ...place, payment: 1000 });
  // The open application is what makes the sandbox refuse to switch refunds off for this school.
  customers.apply(place);
  // What is saved holds for all schools, also those that the screen has yet to draw.
  const { subjects } = sandbox.world.the(Places);
  // Adds 80 schools, 900 to 979, before the page loads; the saved request has to hold these and
  // the four others, 84 in all.
  for (let id = 900; id < 980; id++)
    subjects.push({ ...subjects[0], serviceSubjectId: id, name: `分校${id}` });
  await open('/ticket-home/refund-switch');
  const row = (name: string) => top.locator('.card', { hasText: name });
  await row('江淮理工学院').getByRole('switch').click();
  await expect(row('江淮理工学院')).toContainText('不可申请退款');
  await tap(top, '保存');
  await expect(toast(page)).toContainText('未处理的退票申请单');
  const [{ body }] = sandbox.requestsTo('bill/refundEnable');
  expect(body).toMatchObject({ items: { length: 84 } });
  // Pulling shows what counts.
  await pullDown(page);
  // The refused change is dropped by the pull: the switch shows the stored state again, and the
  // next save concerns a place without open applications.
  await expect(row('江淮理工学院')).toContainText('开启');
  await row('云栖里酒店').getByRole('switch').click();
  await tap(top, '保存');
  await expect(toast(page)).toContainText('退票开关配置成功');
});
