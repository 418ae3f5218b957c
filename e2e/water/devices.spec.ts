/*
 * Works the list and detail pages of water devices through the browser, signed in as the owner,
 * while a sandbox plays the platform behind them. A test picks or changes devices in the sandbox's
 * `Waters`, acts by tapping, and then compares toasts, rows and cards, and for switching off also
 * the recorded request. Answers that fail are arranged with `sandbox.faults` before the tap they
 * are meant for. Several tests go from list to detail and back, so they also show whether the list
 * has followed the change.
 */
import { Waters } from '../../sandbox/water/waters';
import { expect, test } from '../fixtures';
import { confirm, tap, toast, type, until } from '../hands';

test.beforeEach(({ signIn }) => signIn('owner'));

// Makes three tests. `undefined` stands for a device that obeys: it is found by a missing
// `whenSwitched`, and the title falls back to 'obeys'.
for (const [behaviour, word] of [
  [undefined, '成功'],
  // One that is lost on the way is not off, and neither is one that does nothing.
  ['ignores it', '超时，请重试！'],
  ['goes offline', '超时，请重试！'],
] as const) {
  test(`a device that ${behaviour ?? 'obeys'} when it is switched off: ${word}`, async ({
    page,
    top,
    sandbox,
    open,
  }) => {
    const { all } = sandbox.world.the(Waters);
    // Takes the first device with this behaviour whose brand is not 15. Without one the
    // destructuring throws before a page is opened.
    const { virtualId } = all.find(
      ({ whenSwitched, brandId }) => whenSwitched === behaviour && brandId !== 15,
    )!;
    await open(`/clearwater-home/device-detail/${virtualId}`);
    await tap(top, '关机');
    await expect(page.locator('ion-alert')).toContainText('确定执行【关机】操作吗？');
    await confirm(page);
    await expect(page.locator('ion-loading')).toContainText('正在下发【关机】指令,请耐心等待30秒');
    await until(
      page,
      async () => {
        // The outcome of the command depends on the sandbox's time, so each try moves its clock on
        // by a second before a short look for the toast.
        sandbox.world.pass(1000);
        await expect(toast(page)).toContainText(`【关机】${word}`, { timeout: 100 });
      },
      1000,
    );
    // The whole list is compared, so a second command sent after the time-out would fail here,
    // just as a wrong mode would.
    expect(sandbox.requestsTo('device/water/shutdown').map(({ body }) => body)).toEqual([
      { virtualId, mode: 0 },
    ]);
  });
}

test('what is done to a device shows there, and in the list below', async ({
  page,
  top,
  sandbox,
  open,
  pass,
}) => {
  await open('/clearwater-home/devices-list/0');
  await top.getByText('1号宿舍楼-1楼').click();
  const card = top.locator('app-device-item').nth(1);
  await card.click();
  // Locators are resolved anew at each use, so `row` and `free` keep working after the page has
  // drawn its rows again.
  const row = (label: string) => top.locator('app-info-row', { hasText: label });
  const free = row('设置免费取水');

  await test.step('free water, without an answer: the device tells how it is', async () => {
    // `done: true` has the change carried out although the answer is a 504, like the lost refund
    // in orders.spec.ts. So paid water is the new state of the device, and not a switch that
    // jumped back after an error.
    sandbox.faults.add('device/water/freeWater', { answer: 504, done: true, times: 1 });
    await free.getByRole('switch').click();
    await confirm(page);
    await expect(toast(page)).toContainText('网络异常，请稍后重试');
    await expect(free).toContainText('付费取水');
    await expect(free.getByRole('switch')).not.toBeChecked();
  });

  await test.step('a refused change leaves the switch where the device is', async () => {
    // The step before ended with paid water, so this click asks for free water and brings up the
    // question about 免费模式.
    sandbox.faults.add('device/water/freeWater', { answer: 'refusal', times: 1 });
    await free.getByRole('switch').click();
    await expect(page.locator('ion-alert')).toContainText(
      '【免费模式】设置成功后，无须扫码/输码/刷卡，可以直接取水',
    );
    await confirm(page);
    await expect(toast(page)).toContainText('操作失败，请重试');
    await expect(free).toContainText('付费取水');
    await expect(free.getByRole('switch')).not.toBeChecked();
  });

  await test.step('out of use, draining, a new filter', async () => {
    await row('停用/启用').getByRole('switch').click();
    await confirm(page);
    await expect(row('停用/启用')).toContainText('已停用');

    await tap(top, '开始排水');
    await confirm(page);
    await pass(600);
    await expect(toast(page)).toContainText('执行【开始排水】操作成功');
    await expect(top.getByRole('button', { name: '停止排水' })).toBeVisible();

    const worn = top.locator('.filter', { hasText: 'RO' });
    // The warning is checked first, as 100% proves a reset only for a filter that was worn before.
    await expect(worn).toContainText('预警');
    await tap(worn, '复位');
    await expect(toast(page)).toContainText('RO复位成功');
    await expect(worn).toContainText('100%');
  });

  await test.step('its number', async () => {
    await tap(top, '展开更多');
    const number = top.getByLabel('设备编号', { exact: true });
    for (const [typed, answer] of [
      ['', '请输入设备编号'],
      ['12a', '请输入正确的设备编号'],
      ['0012', '设备编号修改成功'],
    ]) {
      // '12a' goes in as '12' and then 'a', '0012' as '00' and then '12'. Were the first half
      // saved at the blur in between, '12' would pass as a number and the toast would not fit.
      await type(number, typed.slice(0, 2));
      // A look into another app, where the rest stands: the field keeps the focus.
      await number.dispatchEvent('blur');
      // The dispatched event leaves the focus where it is, which is why the keyboard still reaches
      // the field. The `blur()` after it really takes the focus away.
      await page.keyboard.type(typed.slice(2));
      await number.blur();
      await expect(toast(page)).toContainText(answer);
    }
  });

  await tap(top, '返回');
  await expect(card).toContainText('0012');
  await expect(card).toContainText('停用');
});

test('a device is deleted, but not while somebody draws water', async ({ page, top, sandbox, open }) => {
  const waters = sandbox.world.the(Waters);
  await open('/clearwater-home/devices-list/0');
  const store = top.locator('app-sales-point-item').first();
  await expect(store).toContainText('9台');
  await store.click();
  const card = top.locator('app-device-item').nth(1);
  await card.click();
  await expect(top).toContainText('运行状态');
  // The address tells which device the second card is. The wait for 运行状态 before it makes sure that
  // the detail page has come.
  const device = waters.all.find(({ virtualId }) => page.url().includes(virtualId))!;
  await tap(top, '返回');
  // The device becomes busy behind the app's back while the list is showing, and the card is
  // opened again afterwards.
  waters.setStatus(device, 'work');
  await card.click();
  // No question is answered for a busy device: the refusal follows the tap directly, whereas an
  // idle one has to be confirmed.
  await tap(top, '删除设备');
  await expect(toast(page)).toContainText('设备占用中，不可进行解绑操作!');

  await tap(top, '返回');
  waters.setStatus(device, 'idle');
  await card.click();
  await tap(top, '删除设备');
  await confirm(page);
  await expect(toast(page)).toContainText('设备解绑成功！');
  await expect(store).toContainText('8台');
});

test('a device whose order was ended is free, in the list too', async ({ page, top, open }) => {
  await open('/clearwater-home/devices-list/0');
  await top.locator('app-sales-point-item').first().click();
  const card = top.locator('app-device-item', { hasText: '占用' });
  // The number is read while the card still says 占用, for once the device is free this locator no
  // longer finds it. Cards are numbered from 1 and `nth` counts from 0, so number 3 is `nth(2)`.
  const no = await card.locator('b').first().innerText();
  await card.click();
  await top.getByText('当前订单').click();
  await tap(top, '提前结束');
  await confirm(page);
  await expect(toast(page)).toContainText('订单结束成功');
  await tap(top, '返回');
  await expect(top.locator('app-device-item').nth(Number(no) - 1)).toContainText('空闲');
});

test('a list of devices whose filters are due follows the filters', async ({ page, top, open }) => {
  await open('/clearwater-home/devices-list/-1?checkFilters=1');
  await top.getByText('1号宿舍楼-1楼').click();
  const cards = top.locator('app-device-item');
  // Waits for the full list first. With its RO filter reset the first device is no longer due, and
  // 4 cards become 3 on the way back.
  await expect(cards).toHaveCount(4);
  await cards.first().click();
  await tap(top.locator('.filter', { hasText: 'RO' }), '复位');
  await expect(toast(page)).toContainText('RO复位成功');
  await tap(top, '返回');
  await expect(cards).toHaveCount(3);
});
