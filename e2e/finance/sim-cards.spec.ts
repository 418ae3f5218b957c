/*
 * Follows SIM cards from arrears through an order to its payment, its timeout or its cancelling.
 * Orders are made either on the screen or straight in the sandbox, and the sandbox's own order is
 * then compared with what the page shows. Payment goes through the Alipay page or through a
 * stubbed phone plugin, whose result the test sends itself. A new order is made only once the one
 * before it has been paid or cancelled.
 */
import { SimCards } from '../../sandbox/finance/sim-cards';
import { Surroundings } from '../../sandbox/surroundings';
import { expect, test } from '../fixtures';
import { button, confirm, figure, tap, tapTwice, toast } from '../hands';

test('the cards in arrears are renewed in one payment', async ({ page, top, sandbox, signIn, open }) => {
  const owner = await signIn('owner');
  const cards = sandbox.world.the(SimCards);
  // A card with 0 days left is not in arrears yet; only a negative number counts. The list is made
  // anew at each call and is empty after the payment.
  const inArrears = () => cards.seenBy(owner).filter(card => cards.daysLeft(card) < 0);
  // Fixed before the payment, because the page has to name this number even when no card is in
  // arrears any more.
  const owing = inArrears().length;
  await open('/tariff-card-list');
  await expect(figure(top, '已欠费')).toHaveText(String(owing));
  await top.getByRole('tab', { name: '已欠费' }).click();
  await tap(top, '续费');
  await tap(page, '下单');
  await expect(toast(page)).toContainText('请选择资费卡');
  await tap(page, '选择全部');
  await expect(page.getByText(`已选中${owing}`)).toBeVisible();
  // Two quick taps may make one order only; the count of requests below proves it.
  await tapTwice(button(page, '下单'));

  await expect(button(top, `共计${owing}`)).toBeVisible();
  expect(sandbox.requestsTo('simcard/order/create')).toHaveLength(1);
  const order = cards.unpaid(owner)!;
  const [first] = order.ChargeItem;
  await button(top, '增加').first().click();
  // The order in the sandbox still has 12 months each, as the change is so far only on the page.
  // With a count of 2 at a price of 5, 2 * 5 * 12 = 120, and one more month adds 10, so the page
  // reads 130.00. Prices here are in yuan, not fen.
  const cost = order.ChargeItem.reduce((sum, { count, cardPrice }) => sum + count * cardPrice * 12, 0);
  await expect(top).toContainText(`${(cost + first.count * first.cardPrice).toFixed(2)}元`);

  // An order that was not paid in Alipay is there as it was.
  const pay = top.getByRole('button', { name: /支付宝付款/ });
  await pay.click();
  await tap(page, '不付款');
  await expect(toast(page)).toContainText('用户取消支付');
  // Neither is one that the platform has refused to take.
  sandbox.faults.add('simcard/order/genPays', { answer: 'refusal', times: 1 });
  await pay.click();
  // After the refusal the page asks for the unpaid order again, and the next tap waits until it
  // has.
  await expect.poll(() => sandbox.requestsTo('simcard/order/unpaid').length).toBe(2);
  await pay.click();
  await tap(page, '确认付款');
  await expect(page.getByText('支付成功')).toBeVisible();
  // The thirteenth month was added on the page before two failed tries, and has come through both.
  expect(first.renewLength).toBe(13);
  await expect(figure(top, '已欠费')).toHaveText('0');
  await expect(top).toContainText('～我是有底线的～');
  expect(inArrears()).toEqual([]);

  await tap(top, '缴费记录');
  await top.locator('app-record-card').first().click();
  await expect(top).toContainText('已支付费用');
  await button(top, `共计${owing}`).click();
  // The words can be there more than once, and Playwright refuses a check on several elements, so
  // the last one is taken.
  await expect(page.getByText('选中的通信卡').last()).toBeVisible();
});

test('an order runs out, but never while Alipay has it', async ({
  page,
  top,
  phone,
  sandbox,
  signIn,
  open,
  pass,
}) => {
  const owner = await signIn('owner');
  const cards = sandbox.world.the(SimCards);
  // Made in the sandbox without the screens, so the clock of the order starts here and not with a
  // tap.
  const order = () => cards.order(owner, cards.seenBy(owner).slice(0, 3));
  const { orderNo } = order();
  const timedOut = page.getByText('订单已超时，请重新下单！');
  await open('/payment-record');
  const newest = top.locator('app-record-card').first();
  await expect(newest).toContainText('待支付');
  await newest.click();
  const pay = top.getByRole('button', { name: /支付宝付款/ });
  // An order lasts 15 minutes, so 15 or 14 are left, depending on the seconds gone by.
  await expect(pay).toHaveText(/剩1[45]分\d+秒/);

  // The plugin only takes the order over. How the payment went is told later, by the event below.
  await phone.answers('ZelmorPayPlugin.aliPay', { errorCode: '0' });
  await pay.click();
  await expect.poll(() => phone.calls('ZelmorPayPlugin.aliPay')).toHaveLength(1);
  // 901 seconds are 15 minutes and one second, just beyond the time an order has.
  await pass(901_000);
  // While Alipay has the order the countdown stays at its last second, and no timeout is shown.
  await expect(pay).toHaveText(/剩0分1秒/);
  await expect(timedOut).toBeHidden();
  // The order is paid in the sandbox before the phone reports it, so that whoever asks after the
  // event finds it paid.
  sandbox.world.the(Surroundings).pay(new URLSearchParams({ out_trade_no: orderNo }).toString());
  await phone.emits('ZelmorPayPlugin', 'reportPayListener', { errorCode: '9000' });
  await expect(page.getByText('支付成功')).toBeVisible();
  await expect(newest).toContainText('已支付');

  // One that runs out while the page is covered asks for nothing when another has taken its place.
  const left = order();
  await tap(top, '结算中心');
  await expect(pay).toHaveText(/剩1[45]分\d+秒/);
  await tap(top, '通信卡');
  await expect(top).toContainText('通信卡管理');
  await pass(901_000);
  // Closed by hand, since the covered page sends no cancelling of its own. With it still open, the
  // next order would not be the only unpaid one.
  left.state = 'cancelled';

  // That one is not paid. Back only closes the words, and the platform has the last say.
  order();
  await tap(top, '结算中心');
  await expect(pay).toHaveText(/剩1[45]分\d+秒/);
  await pass(901_000);
  await expect(timedOut).toBeVisible();
  await phone.pressBack();
  await expect(timedOut).toBeHidden();
  // Neither the covered page nor closing the words has cancelled anything. That comes only with
  // the button further down.
  expect(sandbox.requestsTo('simcard/order/cancel')).toHaveLength(0);
  await pay.click();
  await expect(toast(page)).toContainText('订单已超时，请重新下单');
  await tap(page, '知道了');
  await expect(page.getByText('取消成功')).toBeVisible();
  expect(cards.unpaid(owner)).toBeUndefined();
  await expect(newest).toContainText('已取消');

  // One that a colleague has paid meanwhile no longer reads as unpaid, once that is known.
  const paid = order();
  await tap(top, '结算中心');
  await expect(top).toContainText(paid.orderNo);
  // Paid past the page, which goes on showing the order as unpaid until its own payment is
  // refused.
  cards.pay(paid.orderNo);
  await pay.click();
  await expect(toast(page)).toContainText('订单已支付');
  await expect(top).toContainText('暂无数据～');
  await tap(top, '返回');
  await expect(newest).toContainText(paid.orderNo);
});

test('an unpaid order is cancelled after a question, and then there is none', async ({
  page,
  top,
  sandbox,
  signIn,
  open,
}) => {
  const owner = await signIn('owner');
  const cards = sandbox.world.the(SimCards);
  cards.order(owner, cards.seenBy(owner).slice(0, 3));
  await open('/tariff-card-list');
  await tap(top, '结算中心');
  await tap(top, '取消订单');
  // The first answer leaves the order alone, so the same button is still there for the second try.
  await confirm(page, '再想想');
  await tap(top, '取消订单');
  await confirm(page, '取消订单');
  await expect(page.getByText('取消成功')).toBeVisible();
  // Opened afresh, so that the empty page comes from the platform and not from what was on the
  // screen.
  await tap(top, '结算中心');
  await expect(top).toContainText('暂无数据～');
});
