import { Controllers } from '../../sandbox/power-controllers/controllers';
import { test } from '../bind-form';
import { expect, stored } from '../fixtures';
import { tap, toast, until } from '../hands';

test.beforeEach(async ({ signIn, phone, open }) => {
  await signIn('owner');
  await phone.allows({});
  await open('/control-box-home/bind-device');
});

test('a 4G controller is bound by one code and priced, then a Bluetooth one by two', async ({
  page,
  top,
  phone,
  sandbox,
  form,
}) => {
  const controllers = sandbox.world.the(Controllers);
  const [bluetooth] = controllers.boxed;
  const box = controllers.boxed.find(({ qrCode }) => qrCode)!;
  const choose = async (name: string) => {
    await tap(top, '下一步');
    await page.getByRole('checkbox', { name }).click();
  };

  await form.scan('用户二维码', box.qrCode!);
  await expect(form.row('设备二维码')).toHaveCount(0);
  await choose('微波炉');
  await expect(top).toContainText('分:秒');
  await form.fill('066');
  await top.getByRole('switch').last().click();
  sandbox.faults.add('device/power_controller/detail', { answer: 504, times: 1 });
  await form.confirm.dblclick();
  await form.expectBound();
  await tap(top, '重新加载');
  for (const text of ['微波炉', '4G', '江淮理工学院-龙山校区', '1号宿舍楼-1楼', '尚未设定，立刻设定']) {
    await expect(top.locator('app-info-row', { hasText: text }).first()).toBeVisible();
  }
  const bound = controllers.all.at(-1)!;
  expect(bound).toMatchObject({ deviceNo: '066', qrCode: box.qrCode, storeId: 1001, deviceTypeId: 4 });
  expect(bound.ports.map(({ status }) => status)).toEqual(['idle', 'disable']);
  expect(sandbox.requestsTo('device/power_controller/bind').map(({ body }) => body)).toMatchObject([
    { qrCode: box.qrCode, qrCodeSn: box.qrCode, source: 1, no: '066', subOpenStatus: [1, 0] },
  ]);
  expect(await stored(page, 'controlBoxLastBindStore_1')).toBeNull();

  await tap(top, '绑定下一个');
  await form.scan('用户二维码', controllers.stickers[0]);
  await expect(top.getByRole('button', { name: '下一步' })).toHaveCount(0);
  await form.scan('设备二维码', bluetooth.sn);
  await choose('电吹风');
  await form.fill('67');
  // Nobody can tell whether it was done: he reads what failed, and tries again.
  await phone.allows({ bluetoothleOpen: false });
  const scans = 'device/all/scanDevice';
  sandbox.faults.add(scans, { times: 1 });
  const line = sandbox.faults.add(scans, { answer: 'broken off' });
  await form.confirm.click();
  await expect(toast(page)).toContainText('蓝牙未授权或未打开');
  await phone.allows({});
  // It is bound now, and that answer gets lost as well. He gives up, and begins anew.
  const reports = 'device/power_controller/ble/report';
  sandbox.faults.add(reports, { times: 1 });
  sandbox.faults.add(reports, { answer: 504, done: true, times: 1 });
  await page.getByRole('button', { name: '重新再试' }).click();
  await until(page, () => expect(toast(page)).toContainText('连接失败', { timeout: 100 }), 1000);
  await tap(page, '关闭');
  await expect(toast(page)).toContainText('请确认结果后再试');
  line.lift();
  await form.confirm.click();
  await form.expectBound();
  expect(sandbox.requestsTo('device/power_controller/ble/checkAndSign')).toHaveLength(1);
  await expect(top).toContainText('蓝牙');
  expect(await stored(page, 'controlBoxLastBindStore_1')).toMatchObject({ storeIds: [1001] });
  await top.getByText('去查看').click();
  await expect(page).toHaveURL(/control-box-set-price\?.*deviceTypeId=1.*isEdit=true/);
  await page.goBack();
  await tap(top, '查看设备信息');
  await expect(top.locator('app-info-row', { hasText: '设备SN' })).toContainText(bluetooth.sn);
});

test('only codes that have passed can be bound', async ({ page, top, sandbox, form }) => {
  const controllers = sandbox.world.the(Controllers);
  const box = controllers.boxed.find(({ qrCode }) => qrCode)!;
  const next = top.getByRole('button', { name: '下一步' });
  await form.scan('用户二维码', controllers.all[0].qrCode);
  await expect(toast(page)).toContainText('该二维码已绑定其他设备');
  await expect(form.row('用户二维码')).toContainText('重新扫码');

  await form.scan('用户二维码', controllers.stickers[0]);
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
  await form.scan('用户二维码', controllers.stickers[1]);
  await expect(form.row('设备二维码')).toContainText('扫一扫');
  await expect(next).toHaveCount(0);
});
