import { NEW_WATER_CODES } from '../../sandbox/water/binding';
import { Waters } from '../../sandbox/water/waters';
import { test } from '../bind-form';
import { expect, stored } from '../fixtures';
import { confirm, tap, toast } from '../hands';

const { device, outlets, user, imei } = NEW_WATER_CODES;

test.beforeEach(({ signIn }) => signIn('owner'));

test('a built-in control with one outlet is bound after the notice, and its price can be set', async ({
  page,
  top,
  sandbox,
  open,
  form,
}) => {
  const waters = sandbox.world.the(Waters);
  await open('/clearwater-home/bind-tip');
  await tap(top, '以后跳过此页');
  expect(await stored(page, 'clearWaterSkip')).toBe(1);
  await top.getByRole('button', { name: /^水控/ }).click();
  const models = page.getByRole('dialog').filter({ hasText: '型号选择参考以下图片' });
  await tap(models, '确定');
  await expect(toast(page)).toContainText('请先选择要绑定的设备类型');
  await tap(models, '内置2.0');
  await tap(models, '确定');

  await expect(top).toContainText('内置2.0');
  await form.fill('0661234');
  await expect(top.getByLabel('设备编号')).toHaveValue('066123');
  await form.scan('设备二维码', device[0]);
  // While the scanner opens, no other tap counts.
  await expect(top).toContainText('扫码成功');
  await form.scan('出水口二维码(右)', waters.all[0].taps[0].tapQrCode);
  await top.getByRole('link', { name: '选择计费方式' }).click();
  await page.getByRole('checkbox', { name: '常温水（净化）' }).click();
  await tap(page.getByRole('dialog', { name: '请选择计费方式' }), '确定');
  await top.getByRole('button', { name: '开水器' }).click();

  // The code of the outlet belongs to another device; everything else stays as it was entered.
  await tap(top, '开始绑定');
  await expect(toast(page)).toContainText('该二维码已绑定其他设备');
  await form.scan('出水口二维码(右)', outlets[0]);
  sandbox.faults.add('device/water/detail', { answer: 504, times: 1 });
  await tap(top, '开始绑定');
  await expect(top).toContainText('绑定成功');
  await tap(top, '重新加载');
  expect(waters.all.at(-1)).toMatchObject({
    ...{ deviceNo: '066123', storeId: 1001, brandId: 9, typeId: 1, qrCode: device[0] },
    taps: [{ tapNo: 1, tapQrCode: outlets[0], tapMode: 1 }],
  });
  await expect(top).toContainText('开水器');
  await top.getByRole('button', { name: '收费价格' }).click();
  await expect(page).toHaveURL(/price-home\/clearwater-price-detail\?/);
  await tap(top, '营业点');
  await expect(page.getByRole('checkbox', { name: '1号宿舍楼-1楼' })).toBeVisible();
});

test('a face screen takes only the code of its phone module', async ({ page, top, sandbox, open, form }) => {
  const waters = sandbox.world.the(Waters);
  await open('/clearwater-home/bind-devices');
  await top.getByRole('button', { name: /^水控/ }).click();
  const models = page.getByRole('dialog').filter({ hasText: '型号选择参考以下图片' });
  await tap(models, '支付宝刷脸屏');
  await tap(models, '确定');
  await form.fill('88');
  await form.scan('设备二维码', imei.slice(0, 13));
  await expect(toast(page)).toContainText('请录入正确的设备IMEI！');
  await form.scan('设备二维码', imei);
  await tap(top, '开始绑定');
  await expect(toast(page)).toContainText('请选择左/右出水口的计费模式');
  await top.getByRole('link', { name: '右出水口' }).click();
  await page.getByRole('checkbox', { name: '生活热水' }).click();
  await tap(page.getByRole('dialog', { name: '请选择计费方式' }), '确定');
  await tap(top, '开始绑定');
  await expect(page.locator('ion-alert')).toContainText('请在刷脸屏上登录支付宝商家账号');
  await confirm(page, '我知道了');
  expect(waters.all.at(-1)).toMatchObject({ brandId: 13, qrCode: imei, taps: [{ tapNo: 1, tapMode: 2 }] });

  await tap(top, '绑定下一台');
  await expect(top).toContainText('集成在线支付，控制出水');
});

test('a pipeline machine whose bind got no answer is bound once', async ({
  page,
  top,
  sandbox,
  open,
  form,
}) => {
  const waters = sandbox.world.the(Waters);
  await open('/clearwater-home/bind-devices');
  await top.getByRole('button', { name: /^管线机/ }).click();
  const lines = page.getByRole('dialog').filter({ has: page.getByRole('checkbox', { name: '管线机' }) });
  await lines.getByRole('checkbox', { name: '管线机' }).click();
  await tap(lines, '确定');
  await form.fill('89');
  await form.scan('设备二维码', device[1]);
  await tap(top, '开始绑定');
  await expect(toast(page)).toContainText('请录入用户二维码');
  await form.scan('用户二维码', user);
  for (const [outlet, mode] of [
    ['左出水口', '热水（净化）'],
    ['右出水口', '常温水（净化）'],
  ]) {
    await top.getByRole('link', { name: outlet }).click();
    await page.getByRole('checkbox', { name: mode }).click();
    await tap(page.getByRole('dialog', { name: '请选择计费方式' }), '确定');
  }
  sandbox.faults.add('device/water/bind', { answer: 504, done: true, times: 1 });
  await tap(top, '开始绑定');
  await expect(toast(page)).toContainText('网络异常，请确认结果后再试');
  await tap(top, '开始绑定');
  await expect(page.locator('ion-alert')).toContainText('刚才的操作没有收到结果');
  await confirm(page, '取消');
  expect(sandbox.requestsTo('device/water/bind').map(({ body }) => body)).toMatchObject([
    { qrCode: user, brandVersionId: 0 },
  ]);
  expect(waters.all.filter(({ qrCode }) => qrCode === device[1])).toHaveLength(1);
});
