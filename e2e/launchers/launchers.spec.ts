/*
 * Follows a launcher through its life: binding it to a washer, activating its bottles, testing and
 * deleting it, and refunding coupons for its orders. The tests act on the page and then compare
 * the requests that the sandbox received, which shows that hasty taps send nothing twice and that
 * refused steps send nothing at all. `top` is looked up anew at each use, so after a change of
 * page it means the new one.
 */
import { BoxedLaunchers } from '../../sandbox/launchers/binding';
import { LauncherAgreement } from '../../sandbox/launchers/launcher-agreement';
import { Launchers } from '../../sandbox/launchers/launchers';
import { Washers } from '../../sandbox/washers/washers';
import { BindForm } from '../bind-form';
import { drag, expect, pullDown, test } from '../fixtures';
import { button, chooseStores, confirm, figure, tap, tapHastily, tapTwice, toast } from '../hands';

/**
 * Launchers that the sandbox's world already holds, named by the `virtualId` that routes take.
 */
const BOTH_IN_USE = '66010001';
const RUNNING = '66010002';
const COUPON = 'order/washing_partner/franchiseePlate/refundCoupon';

test('a launcher is bound to a washer by both codes', async ({ page, sandbox, signIn, phone, top }) => {
  await signIn('owner');
  // Chosen by its number because the result page must show that same 7 at the end.
  const washer = sandbox.world.the(Washers).all.find(({ deviceNo }) => deviceNo === '7')!;
  const [code] = sandbox.world.the(BoxedLaunchers).codes;
  const form = new BindForm(top, phone);
  await page.evaluate(() => (location.hash = '/launcher-home'));
  await tap(top, '绑定设备');

  // Nobody gets past the agreement: back leaves the page.
  const agreement = page.getByText('我已阅读并同意');
  await agreement.waitFor();
  await phone.pressBack();
  await expect(page.locator('app-launcher-bind-device')).toHaveCount(0);
  await tap(top, '绑定设备');
  // The locator is resolved again here, so it finds the text on the newly opened page, not on the
  // one that was left.
  await agreement.click();
  await tap(page, '下一步');
  await tap(top, '以后跳过此页');
  // Only a washer's own code will do.
  await form.scan('投放器二维码', code);
  // The launcher's own code in the washer's field: it has to be refused, and the form may not
  // offer to confirm.
  await form.scan('洗衣机二维码', code);
  await expect(toast(page)).toContainText('未找到洗衣机');
  await expect(button(top, '重新扫码')).toBeVisible();
  await expect(form.confirm).toBeHidden();
  await form.scan('洗衣机二维码', washer.qrCode);
  // This washer brings its store along, so no place is asked for. The next test covers a washer
  // that needs one.
  await expect(top).not.toContainText('选择安装位置');
  // Where the button was, the result has a row that leads out of the app.
  await tapHastily(page, form.confirm, async () => {
    await page.clock.runFor(300);
    await expect(top).toContainText('投放器绑定成功');
  });
  expect(await phone.calls('Browser.open')).toEqual([]);
  await expect(top.locator('app-info-row', { hasText: '洗衣机编号' })).toContainText('7');
  // One entry in spite of four taps, and no `storeId` in it.
  expect(sandbox.requestsTo('device/washing_partner/bind').map(({ body }) => body)).toEqual([
    { qrCode: washer.qrCode, qrCodeSn: code, moduleType: 7 },
  ]);
  await tap(top, '查看设备信息');
  await expect(top.locator('app-launcher-bottles')).toContainText('（未激活）');
});

test("another merchant's washer takes a store, and the answer about it is waited for", async ({
  page,
  sandbox,
  signIn,
  open,
  phone,
  top,
}) => {
  await signIn('owner');
  const { world } = sandbox;
  // Entered directly in the sandbox, so this test can start behind the agreement that the one
  // before had to accept.
  world.the(LauncherAgreement).signed.add(1);
  const washers = world.the(Washers).all.filter(({ storeId }) => storeId === 1010);
  // A copy, so that `codes[1]` still means the same launcher after the first one has been bound.
  const codes = [...world.the(BoxedLaunchers).codes];
  const form = new BindForm(top, phone);
  await open('/launcher-home/bind-device');
  await tap(top, '开始绑定');

  // The check is under way when the operator confirms. The fault is lifted 400 ms later on the
  // phone's clock, and only then can the form know that a store is missing.
  const late = sandbox.faults.add('device/washing_partner/bind/checkSameFranchisee', { slowMs: 600_000 });
  await form.scan('洗衣机二维码', washers.at(-1)!.qrCode);
  await form.scan('投放器二维码', codes[0]);
  await form.confirm.click();
  await page.clock.runFor(400);
  late.lift();
  await expect(toast(page)).toContainText('请选择放置点');
  await chooseStores(top, '江淮理工学院-龙山校区', '1号宿舍楼-3楼');
  await form.confirm.click();
  await expect(top).toContainText('投放器绑定成功');

  // The next one stands there, too, unless the operator chooses another store.
  await tap(top, '绑定下一个');
  // Another washer from the same store, since the last one is taken by now.
  await form.scan('洗衣机二维码', washers.at(-2)!.qrCode);
  await form.scan('投放器二维码', codes[1]);
  await expect(top.locator('app-store-row')).toContainText('1号宿舍楼-3楼');
  await form.confirm.click();
  await expect(top).toContainText('投放器绑定成功');
  // Compares just the named fields, but the number of requests has to match: the first attempt,
  // without a store, must not have sent one.
  expect(sandbox.requestsTo('device/washing_partner/bind').map(({ body }) => body)).toMatchObject([
    { qrCodeSn: codes[0], storeId: 1002 },
    { qrCodeSn: codes[1], storeId: 1002 },
  ]);
});

test('a new launcher gets its bottles, and then there is nothing left to do', async ({
  page,
  sandbox,
  signIn,
  open,
  phone,
  top,
}) => {
  await signIn('owner');
  const launchers = sandbox.world.the(Launchers);
  const washer = sandbox.world.the(Washers).all.find(({ deviceNo }) => deviceNo === '7')!;
  // Added to the world by hand, because this test needs a launcher whose bottles have not been
  // activated.
  const { virtualId } = launchers.add({ washer, storeId: washer.storeId });
  await open(`/launcher-home/device-detail/${virtualId}`);
  // Three scans in the order in which they are used: YT9003 is refused as detergent, YT9001 is
  // accepted, and YT9003 then serves for the sanitiser.
  await phone.scans('YT9003', 'YT9001', 'YT9003');
  await tap(top, '激活洗衣液');
  await expect(toast(page)).toContainText('这不是洗衣液的二维码');
  await tap(top, '激活洗衣液');
  await expect(toast(page)).toContainText('激活成功！');
  const bottles = top.locator('app-launcher-bottles');
  await expect(bottles.getByRole('region', { name: '洗衣液' })).toContainText('液体可正常使用');
  await tap(top, '激活除菌液');
  // The button goes away once the bottle is active, so its absence tells that the scan was
  // accepted.
  await expect(button(top, '激活除菌液')).toBeHidden();
  await tap(top, '点击展开');
  await expect(bottles).toContainText('周明远');
});

test('what an operator does to a launcher', async ({ page, sandbox, signIn, open, pass, top }) => {
  await signIn('owner');
  await open('/launcher-home/devices-list/0');
  await expect(top.getByText('超量失效1 瓶', { exact: true })).toBeVisible();
  await top.getByText('1号宿舍楼-1楼').click();
  const rows = top.locator('app-device-item');
  await expect(rows.filter({ hasText: '缺洗衣液' })).toHaveCount(1);
  await rows.filter({ hasText: '故障' }).click();

  await expect(top).toContainText('液位异常');
  await tap(top, '液位检测');
  await confirm(page);
  await expect(toast(page)).toContainText('执行【液位检测】操作成功');
  // The launcher measures for a moment.
  await pass(6000);
  // The page shows the state that it last loaded, so the result of the measurement appears after a
  // pull.
  await pullDown(page);
  await expect(top).not.toContainText('液位异常');

  const toggle = top.getByRole('switch');
  // Measured anew for each drag, because scrolling moves the switch. The finger starts in its
  // middle.
  const drawFinger = async (byX: number, byY: number) => {
    await toggle.scrollIntoViewIfNeeded();
    const { x, y, width, height } = (await toggle.boundingBox())!;
    await drag(page, x + width / 2, y + height / 2, byX, byY);
  };
  // It is pushed, and left alone by a thumb that scrolls the page.
  await drawFinger(25, -150);
  // Both drags go 25 to the side but 150 up or down, so they count as scrolling. The next one goes
  // 25 to the side alone and counts as a push.
  await drawFinger(25, 150);
  // Refuses one request only, so the click further down gets through.
  sandbox.faults.add('device/washing_partner/disuse', { answer: 'refusal', message: '设备忙', times: 1 });
  await drawFinger(25, 0);
  await expect(toast(page)).toContainText('设备忙');
  // One request in all: the two scrolling drags have sent nothing.
  expect(sandbox.requestsTo('device/washing_partner/disuse')).toHaveLength(1);
  // After the refusal the switch must show the state that the launcher really has.
  await expect(toggle).toHaveAttribute('aria-checked', 'false');
  await toggle.click();
  await expect(toggle).toHaveAttribute('aria-checked', 'true');

  await top.locator('app-info-row', { hasText: '信号值' }).getByRole('button').click();
  await expect(page.getByRole('dialog', { name: '查询结果' })).toContainText('信号强度：-71');
  await tap(page.getByRole('dialog', { name: '查询结果' }), '关闭');

  await tap(top, '删除设备');
  await confirm(page);
  await expect(toast(page)).toContainText('删除成功');
  await expect(top.locator('app-sales-point-item').first()).toContainText('4台');
});

test('a coupon goes back once, and the statistics tell of it', async ({
  page,
  sandbox,
  signIn,
  open,
  top,
}) => {
  await signIn('owner');
  await open('/launcher-home/statistics');
  // Limited to the section of that heading, so the same words elsewhere on the page are not taken
  // for this figure.
  const given = () => figure(top.locator('section', { hasText: '经营趋势' }), '返券订单(单)');
  await expect(given()).toHaveText('0');
  await expect(figure(top, '洗衣液收入(元)')).toHaveText(/^\d+\.\d\d$/);

  await open('/launcher-home/order-list');
  await top.locator('app-order-card').nth(1).getByRole('button', { name: '详情' }).click();
  await expect(top).toContainText('洗衣液档位30ml');
  // The second tap must not bring up a second question, and the one after it, on the alert's
  // button, must not send a second refund.
  await tapTwice(button(top, '返洗衣液券'));
  await tapTwice(button(page.locator('ion-alert'), '确定'));
  await expect(toast(page)).toContainText('订单返券成功！');
  await expect(top).toContainText('已返洗衣液券');
  // `force` skips the wait for a button that can be tapped, so the click is made even if this one
  // is disabled. No question may follow.
  await button(top, '返除菌液券').click({ force: true });
  await expect(page.locator('ion-alert')).toHaveCount(0);
  // Exactly one refund after two double taps, and none for the other coupon.
  expect(sandbox.requestsTo(COUPON).map(({ body }) => body)).toEqual([
    { id: expect.any(Number), refundType: 2 },
  ]);

  await tap(top, '订单执行过程');
  await expect(top).toContainText('设备状态: 已投放洗衣液30ml');
  await open('/launcher-home/statistics');
  await expect(given()).toHaveText('1');

  // Takes the last two orders that are paid and have no share ratio, so that each can be refunded
  // independently of the one above.
  const [one, other] = sandbox.world
    .the(Launchers)
    .orders.filter(({ payFlag, shareRatio }) => payFlag === 1 && !shareRatio)
    .slice(-2);
  // Together with the refund above this covers the three kinds: 2 for detergent, 3 for sanitiser
  // and 1 for both.
  for (const [{ id }, name, refundType] of [
    [one, '返除菌液券', 3],
    [other, '返洗衣液+除菌液券', 1],
  ] as const) {
    await open(`/launcher-home/order-details?id=${id}`);
    await tap(top, name);
    await confirm(page);
    // Looks at the newest request, and polls because it is sent after the question has been
    // answered.
    await expect.poll(() => sandbox.requestsTo(COUPON).at(-1)?.body).toEqual({ id, refundType });
  }
});

test('a launcher leads to the order that runs on it, and to its module', async ({ signIn, open, top }) => {
  await signIn('owner');
  await open(`/launcher-home/device-detail/${RUNNING}`);
  // Counted from `START`, the 20th of May: three days on is the 23rd, and the bottle lasts until
  // the end of that day.
  await expect(top.getByRole('region', { name: '除菌液' })).toContainText('3天后失效，于05月23日 23:59失效');
  await top.locator('app-info-row', { hasText: '当前订单' }).click();
  await expect(top).toContainText('订单状态运行中');
  await open(`/launcher-home/communication?virtualId=${BOTH_IN_USE}`);
  // The number shown ends in the launcher's own id: 8675461 followed by 66010001.
  await expect(top).toContainText(`8675461${BOTH_IN_USE}`);
});
