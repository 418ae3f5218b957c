import { Waters } from '../../sandbox/water/waters';
import { expect, test } from '../fixtures';
import { button, chooseStores, tap, toast, type } from '../hands';

test('a water machine is added by one scan', async ({ page, top, phone, sandbox, signIn, open }) => {
  await signIn('owner');
  const waters = sandbox.world.the(Waters);
  const [taken] = waters.all;
  await open('/clearwater-home/bind-guide?sn=SN2605180001&version=RO-800');
  await tap(top, '绑定此设备');
  await expect(top.locator('app-scan-row')).toContainText('已录入');
  await expect(top).toContainText('用户取水设置');
  await expect(top.locator('.row', { hasText: '右出水口' })).toContainText('常温水（净化）');

  // A refused machine leaves nothing of the one before.
  await type(top.getByPlaceholder('请输入自定义编号'), '31');
  await chooseStores(top, '江淮理工学院', '1号宿舍楼-1楼');
  await phone.scans(taken.qrCode);
  await tap(top, '已录入');
  await expect(toast(page)).toContainText('该设备已绑定');
  await expect(top).not.toContainText('用户取水设置');
  await tap(top, '开始绑定');
  await expect(toast(page)).toContainText('请录入整机码');

  await phone.scans('SN2605180002');
  await tap(top, '扫一扫');
  await top.locator('.row', { hasText: '中出水口' }).click();
  const kinds = page.getByRole('dialog', { name: '请选择计费方式' });
  await kinds.getByText('生活热水').click();
  await tap(kinds, '确定');
  await tap(top, '开始绑定');
  await expect(page).toHaveURL(/bind-result/);
  const bound = waters.all.at(-1)!;
  expect(bound).toMatchObject({ deviceNo: '31', qrCode: 'SN2605180002', brandId: 15 });
  expect(bound.taps.map(({ tapQrCode, tapMode }) => [tapQrCode, tapMode])).toEqual([
    ['WM990020', 0],
    ['WM990021', 2],
    ['WM990021', 1],
  ]);
  await page.goBack();
  await expect(top.getByPlaceholder('请输入自定义编号')).toHaveValue('');
  await expect(top.locator('app-scan-row')).toContainText('扫一扫');
});

test('new cartridges are activated, each in its place', async ({
  page,
  top,
  phone,
  sandbox,
  signIn,
  open,
}) => {
  await signIn('owner');
  const [{ machine }] = sandbox.world.the(Waters).all;
  for (const cartridge of machine!.cartridges.slice(0, 3)) cartridge.status = 'inactive';
  await open('/clearwater-home/devices-list/0');
  const card = top.locator('app-device-item').first();
  await top.getByText('1号宿舍楼-1楼').click();
  await expect(card).toContainText('未激活');
  await card.click();
  await expect(top).toContainText('存在已失效或未激活的滤芯');
  await button(top, '激活').first().click();
  await expect(top.getByText('已录入')).toBeVisible();
  await tap(top, '确认激活');
  await expect(toast(page)).toContainText('请扫描滤芯二维码');

  for (const [code, says] of [
    ['LX0003', '请扫描对应类型滤芯'],
    [machine!.cartridges[3].qrCode!, '该滤芯已激活'],
  ]) {
    await phone.scans(code);
    await tap(top, '扫码激活');
    await expect(toast(page)).toContainText(says);
  }
  await phone.scans('LX0001');
  await tap(top, '扫码激活');
  await expect(top).toContainText('点击确认按钮后生效');
  await tap(top, '激活其他滤芯');
  for (const [index, code] of ['LX0003', 'LX0004'].entries()) {
    await phone.scans(code);
    await button(top, '扫码激活').first().click();
    await expect(top.getByText('点击确认按钮后生效')).toHaveCount(index + 2);
  }
  await tap(top, '确认激活');
  await expect(top).toContainText('滤芯激活成功');
  await tap(top, '确认');
  await expect(top).toContainText('饮水设备详情');
  await expect(top).not.toContainText('存在已失效或未激活的滤芯');
  await expect(button(top, '关机')).toBeVisible();
  await tap(top, '返回');
  await expect(card).toContainText('PP');
  await expect(card).not.toContainText('未激活');
});

test('a scanned cartridge waits for its machine', async ({ page, top, phone, sandbox, signIn, open }) => {
  await signIn('owner');
  const [machine, tapDevice] = sandbox.world.the(Waters).all;
  await open('/clearwater-home');
  // Home has a button of the same name: what is scanned there comes to nothing when this page opens meanwhile.
  await expect(page.locator('app-clearwater-home')).toBeVisible();
  await phone.scans('LX0001');
  await tap(top, '扫一扫');
  await tap(top, '去激活');
  await expect(top).toContainText('点击确认按钮后生效');
  await tap(top, '确认激活');
  await expect(toast(page)).toContainText('请扫描净水机二维码');
  await phone.scans(tapDevice.qrCode);
  await tap(top, '扫一扫');
  await expect(toast(page)).toContainText('该设备不支持绑定滤芯');

  // Clearing the machine leaves what was scanned before it.
  await phone.scans(machine.qrCode);
  await tap(top, '扫一扫');
  await tap(top, '清除');
  await expect(top).toContainText('扫码更换');
  await tap(top, '清除净水机');
  await expect(top).toContainText('点击确认按钮后生效');
  await phone.scans(machine.qrCode);
  await tap(top, '扫一扫');
  await tap(top, '确认激活');
  await tap(top, '确认');
  await expect(page).toHaveURL(/#\/clearwater-home$/);
  expect(sandbox.requestsTo('device/water/filter/active').map(({ body }) => body)).toEqual([
    {
      virtualId: machine.virtualId,
      filters: [{ filterId: expect.any(Number), filterNo: 1, qrcode: 'LX0001' }],
    },
  ]);
});

test('a cartridge in use shows how long it lasts, and can be replaced', async ({
  top,
  phone,
  sandbox,
  signIn,
  open,
}) => {
  await signIn('owner');
  const [{ virtualId }] = sandbox.world.the(Waters).all;
  await open(`/clearwater-home/norvu-machine-detail/${virtualId}`);
  await button(top, '详情 ›').first().click();
  await expect(top.locator('app-info-row', { hasText: '剩余时间' })).toContainText('72天');
  await expect(top.locator('table')).toContainText('周明远');
  await tap(top, '更换');
  await expect(top).toContainText('剩余 72天');
  await expect(button(top, '激活其他滤芯')).toBeVisible();
  await expect(button(top, '清除净水机')).toHaveCount(0);
  await phone.scans('LX0001');
  await tap(top, '扫码更换');
  await expect(top).toContainText('点击确认按钮后生效');
  await tap(top, '清除');
  await expect(top).toContainText('剩余 72天');
});
