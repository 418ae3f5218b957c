/*
 * Checks the water home and its device list, mostly against numbers worked out from the sandbox's
 * own data. The first test goes through the home in one sitting: the figures of today, those of
 * the next morning while answers are slow, then the ways that lead off from a tile, buttons and
 * scans. The second follows the list's filters by the latest `device/water/list` request and then
 * clears a fault. Both sign in themselves, since they need the owner that `signIn` returns to ask
 * `Waters` what this user sees.
 */
import { earned } from '../../sandbox/ledger';
import { WATER_MACHINE_BRAND, Waters } from '../../sandbox/water/waters';
import { expect, stored, test } from '../fixtures';
import { figure, tap, toast } from '../hands';

test('the home counts what the stores have, and leads to it', async ({
  page,
  top,
  phone,
  sandbox,
  signIn,
  open,
  pass,
}) => {
  const owner = await signIn('owner');
  const waters = sandbox.world.the(Waters);
  const own = waters.seenBy(owner);
  const [machine, tapDevice] = own;
  const now = new Date(sandbox.world.now());
  // Midnight by the local calendar, divided by 1000 because `createAt` is compared in seconds.
  const midnight = new Date(now.getFullYear(), now.getMonth(), now.getDate()).getTime() / 1000;
  const today = waters.ordersSeenBy(owner).filter(({ createAt }) => createAt >= midnight);
  // The sum is in hundredths, so 1250 becomes '12.50', with two decimals as on the page.
  const yuan = (today.reduce((sum, order) => sum + earned(order), 0) / 100).toFixed(2);

  await open('/clearwater-home');
  await expect(figure(top, '今日订单额(元)')).toHaveText(yuan);
  await expect(figure(top, '今日订单')).toHaveText(yuan);
  const tile = (name: string) => top.locator('app-devices-meter').getByRole('button', { name });

  // The next morning nothing of yesterday stands there, and what can be tapped does.
  const slow = ['statistics/water/overview', 'order/water/all/count', 'device/water/tab/list'].map(path =>
    sandbox.faults.add(path, { slowMs: 60_000 }),
  );
  // The three slowed answers are still outstanding when the app comes to the front a day later, so
  // these figures must show '--' and not an old number under a new name. The count of devices does
  // not hang on the day and stays.
  await pass(24 * 3_600_000);
  await phone.emits('App', 'appStateChange', { isActive: true });
  for (const name of ['昨日订单额', '问题反馈']) await expect(figure(top, name)).toHaveText('--');
  await expect(tile('全部：')).toContainText(`全部：${own.length}`);
  for (const fault of slow) fault.lift();
  // What was earned today when `yuan` was worked out is yesterday's by now, so the same amount is
  // expected under the other name.
  await expect(figure(top, '昨日订单额')).toHaveText(yuan);
  await expect(tile('全部：')).toContainText(`全部：${own.length}`);
  const shutDown = own.filter(({ status }) => status === 'shutdown');
  await expect(tile('关机：')).toContainText(`关机：${shutDown.length}`);

  await tile('关机：').click();
  await expect(top.getByRole('tab', { name: /关机/ })).toHaveAttribute('aria-selected', 'true');
  await tap(top, '返回');

  await tap(top, '新增设备');
  await expect(page).toHaveURL(/bind-tip$/);
  await page.goBack();

  // A cartridge stays one, a machine in its box is bound first, and the rest opens by its brand.
  const roads = [
    [machine.qrCode, `norvu-machine-detail/${machine.virtualId}`],
    [tapDevice.taps[0].tapQrCode, `device-detail/${tapDevice.virtualId}`],
    ['SN2605180001', 'bind-guide?sn=SN2605180001&version=RO-800'],
    ['LX0001', 'norvu-filter/inactive?filterInfo='],
  ];
  // The first road needs a machine of this brand. Another device in first place would make its
  // address wrong for a reason that has nothing to do with scanning.
  expect(machine.brandId).toBe(WATER_MACHINE_BRAND);
  for (const [code, address] of roads) {
    // The code is laid ready before the tap that asks for it.
    await phone.scans(code);
    await tap(top, '扫一扫');
    // Part of the address is enough, as the value after the cartridge's `filterInfo=` is left
    // open.
    await expect(page).toHaveURL(url => url.href.includes(`#/clearwater-home/${address}`));
    await page.goBack();
    // Each road starts at the home, so the way back must be complete before the next scan.
    await expect(page).toHaveURL(/#\/clearwater-home$/);
  }

  // With this mark set, 新增设备 leads straight to binding and no longer to the tip seen above.
  await page.evaluate(() => localStorage.setItem('clearWaterSkip', '1'));
  await tap(top, '新增设备');
  await expect(page).toHaveURL(/bind-devices$/);
  // `stored` gives the number 1 for the text '1', and `toBe` would tell the two apart.
  expect(await stored(page, 'clearWaterSkip')).toBe(1);
  await page.goBack();

  await tap(top, '返回');
  await expect(page).toHaveURL(/#\/index\/home$/);
});

test('the list finds devices by what their filters need, and explains their faults', async ({
  page,
  top,
  sandbox,
  signIn,
  open,
}) => {
  const owner = await signIn('owner');
  const waters = sandbox.world.the(Waters);
  // Devices without a `machine` drop out, because `?.` gives `undefined` for them.
  const inactive = waters
    .seenBy(owner)
    .filter(({ machine }) => machine?.cartridges.some(({ status }) => status === 'inactive'));
  // Reads the parameters of the latest list request. There is no guard for none at all, so it may
  // be called only once the list has been asked for.
  const asked = () =>
    (
      sandbox.requestsTo('device/water/list').at(-1)?.body as {
        parameters: { field: string; values: unknown[] }[];
      }
    ).parameters;
  // `undefined` means that no filter by device was sent, an empty array that one was sent with
  // nothing in it. The 故障 tab expects the second, and devices still come, so empty does not mean
  // none.
  const devicesAsked = () => asked().find(({ field }) => field === 'deviceId')?.values;

  // A reminder leads here: first the devices whose filters are due.
  await open('/clearwater-home/devices-list/-1?checkFilters=1');
  await expect(top.getByRole('button', { name: '滤芯更换' })).toHaveAttribute('aria-pressed', 'true');
  await expect.poll(() => devicesAsked()?.length).toBe(6);

  const notice = top.getByRole('button', { name: '个滤芯待激活！' });
  // One count serves for devices and for filters, which is right only while no machine has two
  // inactive cartridges.
  await expect(notice).toHaveText(`您有${inactive.length}台设备的${inactive.length}个滤芯待激活！`);
  await notice.click();
  await expect.poll(devicesAsked).toEqual(inactive.map(({ virtualId }) => virtualId));

  await top.getByRole('tab', { name: /故障/ }).click();
  await expect.poll(devicesAsked).toEqual([]);
  await top.getByText('1号宿舍楼-3楼').click();
  const broken = top.locator('app-device-item').first();
  await broken.getByRole('button', { name: 'E23故障等' }).click();
  await expect(page.getByRole('dialog')).toContainText('E31 加热超时');
  await tap(page.getByRole('dialog'), '关闭');

  // Where no water came, somebody has looked: the device is in order again.
  await top.getByRole('tab', { name: /全部/ }).click();
  await top.getByText('1号宿舍楼-1楼').click();
  // `exact` keeps this apart from the store's own button, which reads 出水故障1台.
  const dry = top.getByRole('button', { name: '出水故障', exact: true });
  await dry.click();
  await expect(page.getByText('> 10秒，但水量=0mL')).toBeVisible();
  // Refused once, the sheet has to stay open, because the second tap goes to the same button.
  sandbox.faults.add('device/water/resetFlowErr', { answer: 'refusal', times: 1 });
  await tap(page, '已线下排查，解除故障');
  await expect(toast(page)).toContainText('操作失败，请重试');
  // Its store still stands open behind the sheet.
  await expect(dry).toBeVisible();
  await tap(page, '已线下排查，解除故障');
  await expect(top.getByRole('button', { name: '出水故障1台' })).toHaveCount(0);
  await expect(dry).toHaveCount(0);
});
