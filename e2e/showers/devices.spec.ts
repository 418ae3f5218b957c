/*
 * Works with showers that are already bound: from the home figures to the list with its bulk
 * settings, and on to a single shower with its network, password, calibration and keys. A test
 * picks a shower with the needed state from showers.all, drives the pages and then reads the same
 * object again, since the sandbox changes it in place. Faults make chosen requests fail, to show
 * what the page keeps and how it goes on. Every test starts as the owner; the one about staff
 * signs in once more.
 */
import { Showers } from '../../sandbox/showers/showers';
import { expect, test } from '../fixtures';
import { button, confirm, figure, tap, toast, type, until } from '../hands';

const WASHROOM = '1号宿舍楼-1楼';

test.beforeEach(async ({ signIn, phone }) => {
  await signIn('owner');
  await phone.allows({});
});

test('from the home to the showers of a status', async ({ top, sandbox, open }) => {
  const { all } = sandbox.world.the(Showers);
  await open('/shower-home');
  await expect(figure(top, '本月订单额(元)')).toHaveText(/^\d+\.\d\d$/);
  await expect(top.getByText('今日订单额')).toHaveCount(0);
  const faulty = all.filter(({ status }) => status === 'fault').length;
  await top.getByRole('button', { name: `故障：${faulty}` }).click();
  await expect(top.getByRole('tab', { name: '故障' })).toHaveAttribute('aria-selected', 'true');
  await top.getByText(WASHROOM).click();
  // The store holds more showers than this. The status chosen on the home page still filters the
  // list inside the store.
  await expect(top.locator('app-device-item')).toHaveCount(1);
  await expect(top.locator('app-device-item')).toContainText('强磁故障');
});

test('free water for a store goes to the showers that know it, and to no other', async ({
  page,
  top,
  sandbox,
  open,
}) => {
  const { all } = sandbox.world.the(Showers);
  const here = all.filter(({ storeId }) => storeId === 1001);
  await open('/shower-home/device-list/0');
  await tap(top, '管理');
  const panel = page.locator('.sheet.is-manage');
  await tap(panel, '设置脱网免费');
  // Nothing is ticked yet, so the panel has to refuse by itself, before any question is asked.
  await tap(panel, '设置为免费用水');
  await expect(toast(page)).toContainText('请勾选正确设备，仅密码2.0设备支持此功能');

  const store = top.locator('app-sales-point-item', { hasText: WASHROOM });
  await store.getByText(WASHROOM).click();
  await store.getByRole('checkbox', { name: '全选' }).click();
  // Ticking the whole store takes in only those above subTypeId 2. The others do not count, and
  // the panel's number has to agree with this list.
  const able = here.filter(({ subTypeId }) => subTypeId > 2);
  await expect(panel).toContainText(`已选择${able.length}台设备`);
  // One that is ticked without taking part only loses its tick; the first generation has none to lose.
  await store.getByRole('checkbox', { name: '12号' }).click();
  // With force Playwright skips its own checks and sends the click even to a box that cannot be
  // ticked. The number below must not move.
  await store.getByRole('checkbox', { name: '2号', exact: true }).click({ force: true });
  await expect(panel).toContainText(`已选择${able.length}台设备`);

  await tap(panel, '设置为免费用水');
  const question = page.getByRole('alertdialog', { name: '谨慎操作' });
  await expect(question).toContainText('【脱网免费】设置成功后');
  await tap(question, '确认');
  // A shower fails if it is stubborn or offline, and one that is both counts once. With ten able
  // and two failing, the toast would speak of eight and two.
  const failed = able.filter(({ stubborn, offlineSince }) => stubborn || offlineSince).length;
  await expect(toast(page)).toContainText(`批量设置，成功${able.length - failed}台，失败${failed}台`);
  const [{ body }] = sandbox.requestsTo('device/shower/freeWaterOfflineBatch');
  // Those that will fail are sent as well; the page does not sort them out beforehand. Free is 2
  // in this request, whereas the one for the online mode further down sends 1 for free and 0 for
  // paid.
  expect(body).toEqual({ deviceIds: able.map(({ virtualId }) => virtualId), isFree: 2 });
  await expect(panel).toContainText('已选择0台设备');
  await store.getByRole('checkbox', { name: '全选' }).click();
  await tap(panel, '设置为付费用水');
  await tap(question, '确认');
  await expect(panel).toContainText('已选择0台设备');
  // Looks at the whole store and not just at what was ticked, so no shower may be left free after
  // the way back to paid.
  expect(here.filter(({ isFreeOffline }) => isFreeOffline).map(({ deviceNo }) => deviceNo)).toEqual([]);

  // A refusal closes the question, and what was ticked can be sent again.
  await tap(panel, '关闭');
  await tap(panel, '设置联网免费');
  // This shower could not take part in the offline mode, yet it counts here: the two modes differ
  // in which showers they accept.
  await store.getByRole('checkbox', { name: '12号' }).click();
  sandbox.faults.add('device/shower/freeWaterBatch', { answer: 'refusal', message: '系统繁忙', times: 1 });
  await tap(panel, '设置为付费用水');
  await tap(question, '确认');
  await expect(toast(page)).toContainText('系统繁忙');
  await expect(question).toBeHidden();
  await expect(panel).toContainText('已选择1台设备');
  await tap(panel, '设置为免费用水');
  await tap(question, '确认');
  await expect(toast(page)).toContainText('批量设置免费用水成功！');
  // Both requests must carry the same single id, which shows that the tick outlived the refusal
  // without being set again.
  const deviceIds = [here.find(({ deviceNo }) => deviceNo === '12')!.virtualId];
  expect(sandbox.requestsTo('device/shower/freeWaterBatch').map(sent => sent.body)).toEqual([
    { deviceIds, isFree: 0 },
    { deviceIds, isFree: 1 },
  ]);
});

test('a suspicion goes once the operator has looked', async ({ page, top, sandbox, open }) => {
  const shower = sandbox.world.the(Showers).all.find(({ hasValveError }) => hasValveError)!;
  await open('/shower-home/device-list/0');
  await top.getByText(WASHROOM).click();
  await button(top, '阀体异常说明').click();
  const sheet = page.getByRole('dialog', { name: '疑似阀体异常解释' });
  await expect(sheet).toContainText('设备连续3笔订单满足');
  await tap(sheet, '已线下排查，解除故障');
  await expect(toast(page)).toContainText('操作成功');
  expect(shower.hasValveError).toBe(false);
  // A list that is still loading has no such button either. Its absence counts only once a shower
  // is shown again.
  await expect(top.locator('app-device-item').first()).toBeVisible();
  await expect(button(top, '阀体异常说明')).toHaveCount(0);
});

test('staff without the right for SIM cards are told so at the shower', async ({
  page,
  top,
  sandbox,
  signIn,
  open,
}) => {
  const clerk = await signIn('staff');
  // The shower has to lie in a store within the clerk's scope, so that the refusal below is about
  // the SIM cards and not about the shower itself.
  const shower = sandbox.world.the(Showers).all.find(({ storeId }) => clerk.staff!.scope.includes(storeId))!;
  await open(`/shower-home/device-detail/${shower.virtualId}`);
  await tap(top, '去缴费');
  await expect(toast(page)).toContainText('暂无权限');
  await expect(top).toContainText('设备详情');
});

test('one shower is set free, and a refusal leaves the question', async ({ page, top, sandbox, open }) => {
  const shower = sandbox.world
    .the(Showers)
    .all.find(({ moduleType, status }) => moduleType === 7 && status === 'idle')!;
  await open(`/shower-home/device-detail/${shower.virtualId}`);
  const online = top.locator('app-free-water .row', { hasText: '联网免费模式' });
  const question = page.getByRole('alertdialog', { name: '谨慎提醒' });
  sandbox.faults.add('device/shower/freeWater', { answer: 'refusal', message: '系统繁忙', times: 1 });
  await online.getByRole('switch').click();
  await expect(question).toContainText('输入任意8位码，可以直接用水');
  await tap(question, '确认');
  await expect(toast(page)).toContainText('系统繁忙');
  // Unlike in the bulk setting, the question stays after a refusal. Confirming again is enough,
  // without touching the switch.
  await tap(question, '确认');
  await expect(toast(page)).toContainText('联网模式设置免费模式成功');
  await expect(online).toContainText('免费取水');

  const offline = top.locator('app-free-water .row', { hasText: '脱网免费模式' });
  await offline.getByRole('switch').click();
  await tap(question, '确认');
  await expect(toast(page)).toContainText('脱网模式设置免费模式成功');
  // The modes are two separate flags. Both can be on together, and each is turned off below by its
  // own switch.
  expect(shower).toMatchObject({ isFree: true, isFreeOffline: true });

  for (const [row, mode] of [
    [online, '联网'],
    [offline, '脱网'],
  ] as const) {
    await row.getByRole('switch').click();
    await tap(question, '确认');
    await expect(toast(page)).toContainText(`${mode}模式设置付费模式成功`);
  }
  expect(shower).toMatchObject({ isFree: false, isFreeOffline: false });

  // The first switch on the page takes the shower out of use. From then on the switch for free
  // water is answered with a refusal, and no question has to be confirmed.
  await top.getByRole('switch').first().click();
  await confirm(page);
  await expect(toast(page)).toContainText('操作成功');
  await online.getByRole('switch').click();
  await expect(toast(page)).toContainText('设备已停用，无法设置');
});

test('a shower that has dropped out joins its network again, once the phone allows it', async ({
  page,
  top,
  phone,
  sandbox,
  open,
}) => {
  const shower = sandbox.world.the(Showers).all.find(({ offlineSince }) => offlineSince)!;
  await open(`/shower-home/device-detail/${shower.virtualId}`);
  await expect(top.getByText('离线', { exact: true })).toBeVisible();
  await phone.allows({ locationService: false });
  await tap(top, '重新配网');
  await tap(page.getByRole('alertdialog', { name: '注意事项' }), '确保完成，开始配网');
  const sheet = page.locator('app-mesh-wifi-error');
  // Before it rises the phone has not been asked, and nothing reads as switched on.
  await expect(sheet).toBeVisible();
  await expect(sheet.locator('li', { hasText: '3.打开定位' })).toContainText('未开启');
  // The attempt ended at the phone's settings, before the app asked for the network of the store.
  expect(sandbox.requestsTo('commonality/store/meshInfo')).toEqual([]);

  // Called without the refusal of the location service, this takes back what was set above, so the
  // retry can get through.
  await phone.allows({});
  await tap(sheet, '重试');
  await until(page, () => expect(top.getByText('在线', { exact: true })).toBeVisible({ timeout: 200 }), 1000);
  await expect(button(top, '重新配网')).toHaveCount(0);
  const [record] = await phone.calls('ZelmorMeshPlugin.startConnectMeshBleDevice');
  // Nothing is scanned here: the address comes from the shower's own record, while a new binding
  // cuts it from the serial number.
  expect(record).toMatchObject({ macAddress: shower.macAddress, ssid: 'Longshan-Dorm1' });

  // Whoever leaves ends an attempt that may still run.
  const ended = async () => (await phone.calls('ZelmorMeshPlugin.stopConnectMeshBleDevice')).length;
  // Stopping may already have been called during the attempts, so only the one call added by
  // leaving is checked.
  const before = await ended();
  await page.goBack();
  await expect.poll(ended).toBe(before + 1);
});

test('a shower in use stays, and an idle one goes from the list too', async ({
  page,
  top,
  sandbox,
  open,
}) => {
  const showers = sandbox.world.the(Showers);
  const lte = showers.all.filter(({ moduleType }) => moduleType === 7);
  const busy = lte.find(({ status }) => status === 'work')!;
  const idle = lte.find(({ status }) => status === 'idle')!;
  await open('/shower-home/device-list/0');
  await top.getByText(WASHROOM).click();
  // The pattern is anchored at both ends because the numbers overlap: a plain search for 7 would
  // also find 17 and 707.
  const rowOf = (no: string) =>
    top.locator('app-device-item').filter({ has: page.locator('b', { hasText: new RegExp(`^${no}$`) }) });

  await rowOf(busy.deviceNo).click();
  await tap(top, '删除设备');
  // A shower in use is refused without a question. The idle one further down has to be confirmed
  // first.
  await expect(toast(page)).toContainText('设备有关联订单，暂时无法删除');
  // Back in the list, the store is still open and tells of what was done.
  await tap(top, '修改设备编号');
  await type(page.locator('ion-alert input'), '707');
  await confirm(page);
  await expect(toast(page)).toContainText('修改成功！');
  await page.goBack();
  await expect(rowOf('707')).toBeVisible();
  await rowOf(idle.deviceNo).click();
  await tap(top, '删除设备');
  await confirm(page);
  await expect(toast(page)).toContainText('删除成功！');
  await expect(top.locator('app-sales-point-item', { hasText: WASHROOM })).toContainText('11台');
  // For a list this compares by identity, so it passes only when that very shower has left the
  // sandbox.
  expect(showers.all).not.toContain(idle);
});

test('a password replaces the one that the shower has', async ({ page, top, sandbox, open }) => {
  const shower = sandbox.world.the(Showers).all.find(({ password }) => password === '00123456')!;
  const { virtualId } = shower;
  await open(`/shower-home/device-detail/${virtualId}`);
  // One that never had a password can be given its first.
  sandbox.faults.add('device/shower/getPassword', { answer: 'no data', times: 1 });
  await tap(top, '设置管理密码');
  await expect(top.getByPlaceholder('未设置密码')).toBeVisible();
  await tap(top, '保存');
  await expect(toast(page)).toContainText('请输入修改密码');
  await page.goBack();

  // The fault was good for one answer, so opening the page again brings the password that the
  // shower really has.
  await tap(top, '设置管理密码');
  await tap(top, '显示密码');
  await expect(top.getByLabel('原始密码')).toHaveValue('00123456');
  // The password is text: its zeros must survive, or 00000007 would be saved as a mere 7.
  await type(top.getByLabel('修改密码'), '00000007');
  await type(top.getByLabel('确认密码'), '00000007');
  await tap(top, '保存');
  await expect(toast(page)).toContainText('密码修改成功');
  expect(shower.password).toBe('00000007');
  await expect(page).toHaveURL(/device-detail/);
});

test('a calibration that never came is not saved', async ({ page, top, sandbox, open }) => {
  const shower = sandbox.world.the(Showers).all.find(({ password }) => password === '00123456')!;
  sandbox.faults.add('device/shower/detail', { answer: 'refusal', times: 1 });
  await open(`/shower-home/calibration?virtualId=${shower.virtualId}`);
  await expect(button(top, '重新加载')).toBeVisible();
  // With nothing loaded this tap must send no calibration. The shower's own 680 turns up in the
  // field instead, since the refusal held for a single request.
  await tap(top, '保存');
  await expect(top.getByLabel('脉冲当量')).toHaveValue('680');
  expect(sandbox.requestsTo('device/shower/calibration')).toEqual([]);
  await type(top.getByLabel('脉冲当量'), '500');
  await tap(top, '增加');
  await tap(top, '保存');
  await expect(toast(page)).toContainText('校准水量设置成功');
  // One save stores both changes: the typed 500 as the pulse, and the single tap on 增加 as a
  // flowRatio of 101.
  expect(shower).toMatchObject({ pulse: 500, flowRatio: 101 });
});

test('the keys of a shower obey a lighter touch', async ({ page, top, sandbox, open }) => {
  const shower = sandbox.world.the(Showers).all.find(({ password }) => password === '00123456')!;
  // The controller is offline at first, and then it is back.
  const offline = sandbox.faults.add('device/shower/keySensitivityQuery', { answer: 'refusal' });
  await open(`/shower-home/key-sensitivity?virtualId=${shower.virtualId}`);
  await expect(button(top, '重新加载')).toBeVisible();
  // While the values are unknown a key opens no sheet; the toast tells of the offline controller
  // instead.
  await tap(top, '删除');
  await expect(toast(page)).toContainText('操作失败，请检查设备是否离线，稍后再重试');
  // This fault was added without a number of times, so it refuses every query until it is lifted.
  // Only then can loading again succeed.
  offline.lift();
  await tap(top, '重新加载');
  await expect(button(top, '重新加载')).toHaveCount(0);
  await tap(top, '删除');
  const sheet = page.getByRole('dialog', { name: '灵敏度调节' });
  await expect(sheet).toContainText('按键【删除】');
  await tap(sheet, '增加');
  await tap(sheet, '开始执行');
  await expect(toast(page)).toContainText('同步成功，按键灵敏度已修改');
  // One tap up brings the chosen key to 12. Key 1 is checked with it, as changing one key must not
  // disturb the others.
  expect(shower.sensitivity).toMatchObject({ delete: 12, 1: 22 });
});
