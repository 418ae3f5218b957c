import { Waters } from '../../sandbox/water/waters';
import { expect, test } from '../fixtures';
import { button, chooseStores, tap, toast } from '../hands';

test('a water machine is added by one scan, and its cartridges are activated', async ({
  page,
  top,
  phone,
  sandbox,
  signIn,
  open,
}) => {
  await signIn('owner');
  const waters = sandbox.world.the(Waters);
  const [taken] = waters.all;
  await open('/clearwater-home/bind-guide?sn=SN2605180001&version=RO-800');
  await tap(top, '绑定此设备');
  await expect(top.locator('app-scan-row')).toContainText('已录入');
  await expect(top).toContainText('用户取水设置');
  await expect(top.locator('.row', { hasText: '右出水口' })).toContainText('常温水（净化）');

  // A refused machine leaves nothing of the one before.
  await top.getByPlaceholder('请输入自定义编号').fill('31');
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

  // All its cartridges are new.
  await open(`/clearwater-home/norvu-machine-detail/${bound.virtualId}`);
  await button(top, '激活').first().click();
  await tap(top, '确认激活');
  await expect(toast(page)).toContainText('请扫描滤芯二维码');
  await phone.scans('LX0003');
  await tap(top, '扫码激活');
  await expect(toast(page)).toContainText('请扫描对应类型滤芯');
  await phone.scans('LX0002');
  await tap(top, '扫码激活');
  await expect(toast(page)).toContainText('该滤芯已激活');
  await phone.scans('LX0001');
  await tap(top, '扫码激活');
  await expect(top).toContainText('点击确认按钮后生效');
  await tap(top, '激活其他滤芯');
  for (const code of ['LX0003', 'LX0004', 'LX0005', 'LX0006']) {
    await phone.scans(code);
    await button(top, '扫码激活').first().click();
    await expect(toast(page)).toHaveCount(0);
    await expect(top.getByText('已录入')).toHaveCount(Number(code.at(-1)));
  }
  await tap(top, '确认激活');
  await expect(top).toContainText('滤芯激活成功');
  await tap(top, '确认');
  await expect(top).toContainText('饮水设备详情');
  await expect(top).not.toContainText('存在已失效或未激活的滤芯');
  await expect(button(top, '关机')).toBeVisible();
});

test('whoever leaves before the answer finds the new machine in the list all the same', async ({
  page,
  top,
  sandbox,
  signIn,
  open,
}) => {
  await signIn('owner');
  const STORE = '1号宿舍楼-1楼';
  const inStore = sandbox.world.the(Waters).all.filter(({ storeId }) => storeId === 1001).length;
  await open('/clearwater-home/bind-guide?sn=SN2605180001&version=RO-800');
  await tap(top, '绑定此设备');
  await expect(top.locator('app-scan-row')).toContainText('已录入');
  await top.getByPlaceholder('请输入自定义编号').fill('32');
  await chooseStores(top, '江淮理工学院', STORE);
  const slow = sandbox.faults.add('device/water/bind', { slowMs: 3_600_000 });
  await tap(top, '开始绑定');
  await expect.poll(() => sandbox.requestsTo('device/water/bind').length).toBe(1);
  await page.goBack();
  await open('/clearwater-home/devices-list/0');
  const store = top.locator('app-sales-point-item', { hasText: STORE });
  await expect(store).toContainText(`${inStore}台`);
  slow.lift();
  await expect(toast(page)).toContainText('绑定成功');
  await expect(store).toContainText(`${inStore + 1}台`);
});

test('a scanned cartridge waits for its machine; one in use can be replaced', async ({
  page,
  top,
  phone,
  sandbox,
  signIn,
  open,
}) => {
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

  await open(`/clearwater-home/norvu-machine-detail/${machine.virtualId}`);
  await button(top, '详情 ›').first().click();
  await expect(top.locator('app-info-row', { hasText: '剩余时间' })).toContainText('180天');
  await expect(top.locator('table')).toContainText('2026-05-20 10:0');
  sandbox.faults.add('device/water/filter/cartridge/info', { answer: 504, times: 1 });
  await tap(top, '更换');
  await expect(top).toContainText('扫码更换');
  await expect(button(top, '清除净水机')).toHaveCount(0);
  await tap(top, '重新加载');
  await expect(button(top, '激活其他滤芯')).toBeVisible();
});
