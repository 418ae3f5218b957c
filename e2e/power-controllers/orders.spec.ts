/*
 * Checks the money side of controllers: a refund with the figures that depend on it, and the
 * filters of the statistics. The first test computes the expected figures from the sandbox's
 * orders, then compares them with the page and the `Ledger` before and after the refund. The
 * second reads the latest trend request to see what the page really asked for. Figures are kept as
 * functions, because they have to be worked out again after a change.
 */
import { Ledger } from '../../sandbox/ledger';
import { Controllers } from '../../sandbox/power-controllers/controllers';
import { expect, pullDown, test } from '../fixtures';
import { confirm, figure, tap, toast } from '../hands';

/**
 * The start of the sandbox's today in UTC+8, which is 16:00 UTC on the day before. The offset
 * keeps it independent of the time zone of the machine.
 */
const MIDNIGHT = Date.parse('2026-05-20T00:00:00+08:00');

test('an order is refunded once, and every figure falls', async ({ page, top, sandbox, signIn, open }) => {
  const owner = await signIn('owner');
  const { orders } = sandbox.world.the(Controllers);
  // Only a finished, paid order that is neither refunded nor paid by ticket counts in the income,
  // so only such a one makes the figures fall.
  const order = orders.findLast(
    row => row.status === 50 && row.payFlag === 1 && !row.isCashBack && !row.byTicket,
  )!;
  const income = () => sandbox.world.the(Ledger).income(owner, MIDNIGHT);
  const before = income();
  // Payments are in hundredths of a yuan, and `createAt` is in seconds, hence the factor 1000.
  // Payments of 450 and 800 give 1250 and so 12.50; no orders at all give 0.00.
  const yuan = () =>
    (
      orders
        .filter(
          ({ createAt, isCashBack, byTicket }) => createAt * 1000 >= MIDNIGHT && !isCashBack && !byTicket,
        )
        .reduce((sum, { payment }) => sum + payment, 0) / 100
    ).toFixed(2);

  await open('/control-box-home');
  await expect(figure(top, '今日收入(元)')).toHaveText(yuan());
  await top.locator('app-order-meter').getByRole('button', { name: '查看全部' }).click();
  const refunds = top.getByRole('button', { name: /^人工退款/ });
  // While the button shows -- it has no digits: the match would be null, `Number(null)` is 0, and
  // the comparison after the refund would start from a wrong count.
  await expect(refunds).not.toContainText('--');
  const refunded = Number((await refunds.textContent())!.match(/\d+/));
  const card = top.locator('app-order-card', { hasText: order.mobile }).first();
  await expect(card).toContainText(`${(order.payment / 100).toFixed(2)}元`);
  await tap(card, '详情');
  await expect(top).toContainText(order.orderNo);
  await tap(top, '订单执行过程');
  await expect(top).toContainText(`设备状态: ${order.log[0].desc}`);
  await page.goBack();
  await tap(top, '退款');
  await confirm(page);
  await expect(toast(page)).toContainText('订单退款成功');
  expect(sandbox.requestsTo('order/power_controller/compensateMoney').map(({ body }) => body)).toEqual([
    expect.objectContaining({ orderId: order.id, type: 2, orderType: 1, category: 'power_controller' }),
  ]);
  expect(income()).toBe(before - order.payment);
  // The list has to be loaded again before it can show the refund; a count of 3 then becomes 4.
  await pullDown(page);
  await expect(refunds).toContainText(`${refunded + 1}单`);

  await tap(card, '详情');
  await expect(top).toContainText('（已退款）');
  // `force` skips Playwright's check that the button can be used, so the click is really tried. No
  // question may come of it.
  await top.getByRole('button', { name: '已退款' }).click({ force: true });
  await expect(page.locator('ion-alert')).toHaveCount(0);
  const unpaid = orders.find(({ status }) => status === 51)!;
  await open(`/control-box-home/order-details?id=${unpaid.id}`);
  await expect(top).toContainText('订单结束方式自动结束');
  const running = orders.find(({ expired }) => expired)!;
  await open(`/control-box-home/order-details?id=${running.id}`);
  await expect(top).toContainText(running.orderNo);
  await expect(top.getByRole('button', { name: '退款' })).toHaveCount(0);
  // `yuan` runs anew here and leaves out the refunded order, which now has `isCashBack`.
  await open('/control-box-home');
  await expect(figure(top, '今日收入(元)')).toHaveText(yuan());
});

test('the statistics follow stores and appliances', async ({ top, sandbox, signIn, open }) => {
  await signIn('owner');
  await open('/control-box-home/statistics');
  // Gives undefined until the first request has gone out, and the poll simply tries again.
  const asked = () => sandbox.requestsTo('statistics/power_controller/trend').at(-1)?.body;
  await expect.poll(asked).toMatchObject({ subCategories: [], storeIds: [], interval: 'month' });

  // `chip` is the text that the filter's button shows at the moment. Several sheets may have a
  // button 确定, and `visible` picks the one that is open.
  const choose = async (chip: string, ...names: string[]) => {
    await top.getByRole('button', { name: chip }).click();
    for (const name of names) await top.getByRole('checkbox', { name }).click();
    await top.getByRole('button', { name: /^确定/ }).filter({ visible: true }).click();
  };
  await choose('全部机型', '消毒干衣柜');
  await expect.poll(asked).toMatchObject({ subCategories: [6] });
  await expect(top.getByRole('button', { name: '已选1个' })).toBeVisible();

  // Other stores bring all appliances back.
  await top.locator('app-fix-multiple-subject').getByRole('button').first().click();
  await top.getByRole('checkbox', { name: '江淮理工学院-龙山校区' }).click();
  await top.getByRole('button', { name: /^确定/ }).filter({ visible: true }).click();
  await expect.poll(asked).toMatchObject({ subCategories: [], serviceSubjectIds: [101] });
  await expect(top.getByRole('button', { name: '全部机型' })).toBeVisible();

  await top.getByRole('tab', { name: '按设备' }).click();
  await top.locator('app-chart-subject-service', { hasText: '1号宿舍楼-1楼' }).getByRole('button').click();
  const first = top.locator('app-chart-device-item').first();
  // The pattern allows any white space between the port and its state, as the two come from
  // separate elements.
  await expect(first).toContainText(/左机\s*运行中/);
  await expect(first).toContainText(/右机\s*空闲/);
});
