import { SimCards } from '../../sandbox/finance/sim-cards';
import { Surroundings } from '../../sandbox/surroundings';
import { expect, test } from '../fixtures';
import { button, confirm, figure, tap, toast } from '../hands';

test('the cards of a store are renewed in one payment, and their devices know it', async ({
  page,
  top,
  phone,
  sandbox,
  signIn,
  open,
}) => {
  const owner = await signIn('owner');
  const cards = sandbox.world.the(SimCards);
  const inArrears = () => cards.seenBy(owner).filter(card => cards.daysLeft(card) < 0);
  const owing = inArrears();
  const shower = owing.find(({ device }) => device.category === 'shower')!.device;
  await open(`/shower-home/device-detail/${shower.virtualId}`);
  const state = top.locator('app-info-row', { hasText: '缴费状态' });
  await expect(state).toContainText('欠费');
  await tap(top, '去缴费');
  await expect(figure(top, '已欠费')).toHaveText(String(owing.length));
  await top.getByRole('tab', { name: '已欠费' }).click();
  await tap(top, '续费');
  await tap(page, '下单');
  await expect(toast(page)).toContainText('请选择资费卡');
  await tap(page, '选择全部');
  await expect(page.getByText(`已选中${owing.length}`)).toBeVisible();
  await button(page, '下单').dblclick();

  await expect(top.getByText('结算中心').first()).toBeVisible();
  expect(sandbox.requestsTo('simcard/order/create')).toHaveLength(1);
  await expect(button(top, `共计${owing.length}`)).toBeVisible();
  const order = cards.unpaid(owner)!;
  const [first] = order.ChargeItem;
  await button(top, '增加').first().click();
  const cost = order.ChargeItem.reduce((sum, { count, cardPrice }) => sum + count * cardPrice * 12, 0);
  await expect(top).toContainText(`${(cost + first.count * first.cardPrice).toFixed(2)}元`);

  // He changes his mind in Alipay, comes back once more without a word, and pays for the months that he sees.
  await top.getByRole('button', { name: /支付宝付款/ }).click();
  await tap(page, '不付款');
  await expect(toast(page)).toContainText('用户取消支付');
  await phone.answers('ZelmorPayPlugin.aliPay', { errorCode: '0' });
  await top.getByRole('button', { name: /支付宝付款/ }).click();
  await expect.poll(() => phone.calls('ZelmorPayPlugin.aliPay')).toHaveLength(2);
  await button(top, '增加').first().click();
  await top.getByRole('button', { name: /支付宝付款/ }).click();
  sandbox.faults.add('simcard/card/types', { answer: 504, times: 1 });
  await tap(page, '确认付款');
  await expect(page.getByText('支付成功')).toBeVisible();
  expect(first.renewLength).toBe(14);
  await expect(figure(top, '已欠费')).toHaveText('--');
  await top.getByRole('tab', { name: '全部' }).click();
  await expect(figure(top, '已欠费')).toHaveText('0');
  expect(inArrears()).toEqual([]);
  await tap(top, '返回');
  await expect(state).toContainText('正常');

  const washer = owing.find(({ device }) => device.category === 'washer')!.device;
  await open(`/washer-home/device-detail/${washer.virtualId}`);
  await expect(state).not.toContainText('欠费');
  await open('/payment-record');
  await top.locator('app-record-card').first().click();
  await expect(top).toContainText('已支付费用');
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
  const order = () => cards.order(owner, cards.seenBy(owner).slice(0, 3));
  const { orderNo } = order();
  const timedOut = page.getByText('订单已超时，请重新下单！');
  await open('/tariff-card-list');
  await tap(top, '缴费记录');
  const newest = top.locator('app-record-card').first();
  await expect(newest).toContainText('待支付');
  await newest.click();
  const pay = top.getByRole('button', { name: /支付宝付款/ });
  await expect(pay).toHaveText(/剩1[45]分\d+秒/);
  await button(top, '取消订单').click();
  await confirm(page, '再想想');

  // The time is up while Alipay is asked for, and the result comes after it.
  await phone.answers('ZelmorPayPlugin.aliPay', { errorCode: '0' });
  await pass(885_000);
  const late = sandbox.faults.add('simcard/order/genPays', { lateMs: 60_000 });
  await pay.click();
  await expect.poll(() => sandbox.requestsTo('simcard/order/genPays')).toHaveLength(1);
  await pass(15_000);
  await expect(top).toContainText('剩0分1秒');
  await expect(timedOut).toBeHidden();
  late.lift();
  await expect.poll(() => phone.calls('ZelmorPayPlugin.aliPay')).toHaveLength(1);
  await pass(1_000_000);
  await expect(timedOut).toBeHidden();
  sandbox.world.the(Surroundings).pay(new URLSearchParams({ out_trade_no: orderNo }).toString());
  await phone.emits('ZelmorPayPlugin', 'reportPayListener', { errorCode: '9000' });
  await expect(page.getByText('支付成功')).toBeVisible();
  expect(sandbox.requestsTo('simcard/order/cancel')).toHaveLength(0);

  await expect(newest).toContainText('已支付');

  // Another is paid, and nobody tells the phone: back from Alipay he finds it gone.
  const unheard = order();
  await tap(top, '结算中心');
  await expect(pay).toBeVisible();
  await phone.emits('App', 'appStateChange', { isActive: false });
  cards.pay(unheard.orderNo);
  await pass(61_000);
  await phone.emits('App', 'appStateChange', { isActive: true });
  await expect(top).toContainText('暂无数据～');
  await tap(top, '缴费记录');
  order();
  sandbox.faults.add('simcard/order/unpaid', { answer: 504, times: 1 });
  await tap(top, '结算中心');
  await tap(top, '重新加载');
  await expect(pay).toHaveText(/剩1[45]分\d+秒/);
  await pass(901_000);
  await expect(timedOut).toBeVisible();
  // Refused, he can go on all the same, and tries again when he wants to.
  sandbox.faults.add('simcard/order/cancel', { answer: 'refusal', message: '稍后再试', times: 1 });
  await tap(page, '知道了');
  await expect(toast(page)).toContainText('稍后再试');
  await expect(timedOut).toBeHidden();
  await button(top, '支付宝付款').click();
  await tap(page, '知道了');
  await expect(page.getByText('取消成功')).toBeVisible();
  expect(cards.unpaid(owner)).toBeUndefined();
  await expect(newest).toBeVisible();

  // Who leaves while it is being cancelled, and is back first, does not go on reading that it is to be paid.
  order();
  await tap(top, '结算中心');
  const cancelling = sandbox.faults.add('simcard/order/cancel', { slowMs: 600_000 });
  await button(top, '取消订单').click();
  await confirm(page, '取消订单');
  await expect.poll(() => sandbox.requestsTo('simcard/order/cancel').at(-1)?.status).toBeUndefined();
  await page.goBack();
  await tap(top, '结算中心');
  await expect(pay).toBeVisible();
  cancelling.lift();
  await expect(top).toContainText('暂无数据～');
  await tap(top, '缴费记录');

  // A colleague is faster: his order of other cards is not taken for the one that was refused.
  const slow = sandbox.faults.add('simcard/order/create', { slowMs: 60_000 });
  await tap(top, '通信卡');
  await tap(top, '续费');
  await tap(page, '选择全部');
  await tap(page, '下单');
  await expect.poll(() => sandbox.requestsTo('simcard/order/create')).toHaveLength(1);
  const colleagues = order();
  slow.lift();
  await expect(toast(page)).toContainText('您有待支付的订单');
  cards.pay(colleagues.orderNo);

  // An order whose reply was lost is there once, and he goes on with it.
  const orders = cards.orders.length;
  sandbox.faults.add('simcard/order/create', { answer: 'broken off', done: true, times: 1 });
  await tap(page, '下单');
  await expect(button(top, `共计${cards.seenBy(owner).length}`)).toBeVisible();
  expect(cards.orders).toHaveLength(orders + 1);

  // A colleague pays it while the phone is away.
  await tap(top, '通信卡');
  await expect(figure(top, '已欠费')).not.toHaveText('0');
  await phone.emits('App', 'appStateChange', { isActive: false });
  cards.pay(cards.unpaid(owner)!.orderNo);
  await pass(61_000);
  await phone.emits('App', 'appStateChange', { isActive: true });
  await expect(figure(top, '已欠费')).toHaveText('0');
});
