/*
 * Walks through binding a controller as an owner: scanning its codes, choosing the appliance,
 * giving the number and going on to the price. Each test starts on the bind page, takes unbound
 * boxes and loose codes from the sandbox's `Controllers`, and drives the page through `form`. The
 * outcome is checked on the page and, in the first test, also in the sandbox's records and
 * requests. A box with its own `qrCode` needs one scan, while a loose sticker needs the box's `sn`
 * as well.
 */
import type { Page } from '@playwright/test';
import { Controllers } from '../../sandbox/power-controllers/controllers';
import { test } from '../bind-form';
import { expect, stored } from '../fixtures';
import { tap, tapTwice, toast } from '../hands';

// The empty record names nothing, so Bluetooth, location and the rights of the app are all on for
// these tests.
test.beforeEach(async ({ signIn, phone, open }) => {
  await signIn('owner');
  await phone.allows({});
  await open('/control-box-home/bind-device');
});

/**
 * Can only be called once the codes have passed, since 下一步 is not there before.
 */
const choose = async (page: Page, name: string) => {
  await tap(page, '下一步');
  await page.getByRole('checkbox', { name }).click();
};

test('a 4G controller is bound by one code, and gets its price', async ({ page, top, sandbox, form }) => {
  const controllers = sandbox.world.the(Controllers);
  const box = controllers.boxed.find(({ qrCode }) => qrCode)!;
  await form.scan('用户二维码', box.qrCode!);
  await expect(form.row('设备二维码')).toHaveCount(0);
  await choose(page, '微波炉');
  await expect(top).toContainText('分:秒');
  await form.fill('066');
  // The last switch belongs to the second port. Turning it off is what gives the statuses idle and
  // disable, and [1, 0] in the request.
  await top.getByRole('switch').last().click();
  await tapTwice(form.confirm);
  await form.expectBound();
  for (const text of ['微波炉', '4G', '江淮理工学院-龙山校区', '1号宿舍楼-1楼']) {
    await expect(top.locator('app-info-row', { hasText: text }).first()).toBeVisible();
  }
  const bound = controllers.all.at(-1)!;
  expect(bound).toMatchObject({ deviceNo: '066', qrCode: box.qrCode, storeId: 1001, deviceTypeId: 4 });
  expect(bound.ports.map(({ status }) => status)).toEqual(['idle', 'disable']);
  // Matching against an array also compares its length, so the double tap on the confirm button
  // must have led to exactly one request.
  expect(sandbox.requestsTo('device/power_controller/bind').map(({ body }) => body)).toMatchObject([
    { qrCode: box.qrCode, qrCodeSn: box.qrCode, source: 1, no: '066', subOpenStatus: [1, 0] },
  ]);
  expect(await stored(page, 'controlBoxLastBindStore_1')).toBeNull();
  await top.getByText('尚未设定，立刻设定').click();
  await expect(page).toHaveURL(/control-box-set-price\?.*deviceTypeId=4.*isEdit=false/);
});

test('a Bluetooth controller is bound by two codes, and its store is offered for the next', async ({
  page,
  top,
  sandbox,
  form,
}) => {
  const { boxed, stickers } = sandbox.world.the(Controllers);
  // The first box is paired with a loose sticker, so the sticker alone does not bring 下一步; the
  // `sn` has to follow.
  const [{ sn }] = boxed;
  await form.scan('用户二维码', stickers[0]);
  await expect(top.getByRole('button', { name: '下一步' })).toHaveCount(0);
  await form.scan('设备二维码', sn);
  await choose(page, '电吹风');
  await form.fill('67');
  await form.confirm.click();
  await form.expectBound();
  await expect(top).toContainText('蓝牙');
  await top.getByText('去查看').click();
  // The address says isEdit=true here and false in the test before: the link 去查看 leads to an
  // existing price, 立刻设定 to a first one.
  await expect(page).toHaveURL(/control-box-set-price\?.*deviceTypeId=1.*isEdit=true/);
  await page.goBack();
  await tap(top, '绑定下一个');
  // The next box is of the other sort, with a code of its own, and the store is offered all the
  // same.
  await form.scan('用户二维码', boxed.find(({ qrCode }) => qrCode)!.qrCode!);
  await choose(page, '电吹风');
  await expect(top.locator('app-store-row')).toContainText('您是否想找：1号宿舍楼-1楼');
});

test('only codes that have passed can be bound', async ({ page, top, sandbox, form }) => {
  const controllers = sandbox.world.the(Controllers);
  const box = controllers.boxed.find(({ qrCode }) => qrCode)!;
  const next = top.getByRole('button', { name: '下一步' });
  // This code belongs to a controller that is already bound, so the row must offer another scan
  // and not accept it.
  await form.scan('用户二维码', controllers.all[0].qrCode);
  await expect(toast(page)).toContainText('该二维码已绑定其他设备');
  await expect(form.row('用户二维码')).toContainText('重新扫码');

  await form.scan('用户二维码', controllers.stickers[0]);
  // This box has a code of its own, so its `sn` is refused beside a loose sticker, while that of
  // the first box passes.
  await form.scan('设备二维码', box.sn);
  await expect(toast(page)).toContainText('请检查扫描二维码是否正确！');
  await expect(form.row('设备二维码')).toContainText('重新扫码');
  await expect(next).toHaveCount(0);
  await form.scan('设备二维码', controllers.boxed[0].sn);
  await expect(next).toBeVisible();

  // A 4G box needs no second code; the next Bluetooth box needs one of its own.
  await form.scan('用户二维码', box.qrCode!);
  await expect(form.row('设备二维码')).toHaveCount(0);
  await expect(next).toBeVisible();
  // A new user code drops the device code that was accepted before; the row is back at its first
  // scan.
  await form.scan('用户二维码', controllers.stickers[1]);
  await expect(form.row('设备二维码')).toContainText('扫一扫');
  await expect(next).toHaveCount(0);
});
