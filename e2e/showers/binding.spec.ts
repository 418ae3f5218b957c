/*
 * Binds new showers to a store through the app's forms: over the mesh network, with 4G and over
 * Bluetooth, and once with the user leaving halfway. The controllers come from the sandbox's boxed
 * ones, and form.scan hands their codes to the page. A shower that has been bound is the last
 * entry of showers.all, so the tests read the outcome there, and they look at the plugin calls and
 * requests to see which way it was reached.
 */
import { Places } from '../../sandbox/stores/places';
import { Showers } from '../../sandbox/showers/showers';
import { test } from '../bind-form';
import { expect, stored } from '../fixtures';
import { button, chooseStores, tap, toast, type } from '../hands';

const SCHOOL = '江淮理工学院-龙山校区';

test.beforeEach(async ({ signIn, phone }) => {
  await signIn('owner');
  await phone.allows({});
});

test('a shower joins the mesh network of its store and is bound', async ({
  page,
  top,
  phone,
  sandbox,
  open,
  form,
}) => {
  const showers = sandbox.world.the(Showers);
  // Takes the first boxed controller of each kind: one that fits the chosen page, and one that the
  // same page has to refuse.
  const [box, other] = [2, 4].map(type => showers.boxed.find(({ subTypeId }) => subTypeId === type)!);
  await open('/shower-home');
  await expect(top).toContainText('数据仪表');
  await tap(top, '绑定设备');
  await tap(top, '以后跳过此页');
  expect(await stored(page, 'clearShowerSkip')).toBe(1);
  await top.getByRole('button', { name: /^密码版水控 更适用/ }).click();

  await form.fill('066');
  await expect(top).toContainText('Longshan-Dorm1');
  await form.scan('设备二维码', box.sn);
  await page.clock.runFor(1000);
  await expect(form.row('设备二维码')).toContainText('扫码成功');
  // A controller of another kind is refused, and the good code stays.
  await form.scan('设备二维码', other.sn);
  await page.clock.runFor(1000);
  await expect(toast(page)).toContainText('设备类型不匹配');

  await tap(top, '开始绑定');
  await form.expectBound();
  const [sent] = await phone.calls('ZelmorMeshPlugin.startConnectMeshBleDevice');
  // The address for joining is not asked for: it is the last twelve characters of the scanned
  // serial number.
  expect(sent).toMatchObject({ macAddress: box.sn.slice(-12), bssid: '00:00:00:00:00:00' });
  // The number is kept as text, so 066 does not lose its zero. The serial number shows that the
  // refused scan has not replaced the good one.
  expect(showers.all.at(-1)).toMatchObject({ sn: box.sn, deviceNo: '066', storeId: 1001 });
  await expect(top).toContainText('去查看');

  // The form is through: going back leads to the kinds.
  await tap(top, '返回');
  await expect(top).toContainText('蓝牙版水控');
});

test('who leaves while a shower joins binds nothing', async ({ page, top, phone, sandbox, open, form }) => {
  const showers = sandbox.world.the(Showers);
  const box = showers.boxed.find(({ subTypeId }) => subTypeId === 2)!;
  const before = showers.all.length;
  await open('/shower-home/bind-wifimesh?devicesType=1');
  await form.fill('66');
  await form.scan('设备二维码', box.sn);
  await page.clock.runFor(1000);
  await expect(form.row('设备二维码')).toContainText('扫码成功');
  await tap(top, '开始绑定');
  // Half a second lets the join begin without finishing. The poll below makes sure that the plugin
  // was really called before the page is left, or the test would pass without an attempt to
  // abandon.
  await page.clock.runFor(500);
  await expect.poll(() => phone.calls('ZelmorMeshPlugin.startConnectMeshBleDevice')).toHaveLength(1);
  await page.goBack();
  // Enough further time for a join that still went on to send its binding.
  await page.clock.runFor(5000);
  expect(sandbox.requestsTo('device/shower/wifi/bind')).toEqual([]);
  expect(showers.all).toHaveLength(before);
});

test('a shower with 4G is bound to a room, with a code for those who live there', async ({
  page,
  top,
  phone,
  sandbox,
  open,
  form,
}) => {
  const showers = sandbox.world.the(Showers);
  const box = showers.boxed.find(({ moduleType }) => moduleType === 7)!;
  await open('/shower-home/device-list/0');
  await tap(top, '管理');
  await tap(page.getByRole('dialog', { name: '管理' }), '绑定设备');
  await tap(top, '开始绑定');
  await top.getByRole('button', { name: /4G通讯/ }).click();
  await form.fill('7', '2号宿舍楼-1楼');
  await form.scan('设备二维码', box.sn);
  await page.clock.runFor(1000);
  await expect(form.row('设备二维码')).toContainText('扫码成功');
  await form.scan('用户二维码', 'NVL99001');
  await expect(form.row('用户二维码')).toContainText('扫码成功');
  // The store, the number and both codes are given by now, so the refusal can only be about the
  // room.
  await tap(top, '开始绑定');
  await expect(toast(page)).toContainText('请选择房间');
  await top.getByRole('link', { name: '房间号' }).click();
  await page.getByRole('checkbox', { name: '202' }).click();
  await tap(top, '开始绑定');
  await expect(top).toContainText('绑定成功');
  expect(showers.all.at(-1)).toMatchObject({ sn: box.sn, qrCode: 'NVL99001', roomId: 20005, deviceNo: '7' });
  // A shower with 4G brings its own connection, so the mesh plugin must not be called at all.
  expect(await phone.calls('ZelmorMeshPlugin.startConnectMeshBleDevice')).toEqual([]);
  // One title for each step back. 快速绑定 stands twice because it has to be there after the first
  // step and after the second.
  for (const title of ['快速绑定', '快速绑定', '淋浴设备']) {
    await tap(top, '返回');
    await expect(top).toContainText(title);
  }
});

test('a shower is bound to a room over Bluetooth, and the next one finds the store again', async ({
  page,
  top,
  sandbox,
  open,
  form,
}) => {
  const showers = sandbox.world.the(Showers);
  const [box] = showers.boxed;
  await open('/shower-home/ble-bind?devicesType=3');
  // The form names one missing thing at a time, so each refusal below is followed by filling in
  // what it asked for. The room cannot be chosen before the store, because the list of rooms
  // depends on it.
  await tap(top, '新增');
  await expect(toast(page)).toContainText('请输入设备编号');
  await type(top.getByLabel('设备编号'), '000101');
  await top.locator('app-room-row').getByRole('link', { name: '房间号' }).click();
  await expect(toast(page)).toContainText('请先选择营业点');
  await chooseStores(top, SCHOOL, '2号宿舍楼-1楼');

  await top.locator('app-room-row').getByRole('link', { name: '房间号' }).click();
  const rooms = page.getByRole('dialog', { name: '2号宿舍楼-1楼' });
  // The rooms with a shower are not offered.
  await expect(rooms.getByRole('checkbox')).toHaveText(['101', '202']);
  await rooms.getByRole('checkbox', { name: '101' }).click();
  await tap(top, '新增');
  await expect(toast(page)).toContainText('请录入设备二维码');
  await form.scan('设备二维码', box.sn);
  await expect(form.row('设备二维码')).toContainText('扫码成功');
  await top.getByRole('link', { name: '设备型号' }).click();
  await page.getByRole('checkbox', { name: /^下进水铜制阀体/ }).click();
  await tap(top, '新增');
  await form.expectBound();
  // Room 101 was ticked by its name, but the binding must carry its id, 20001.
  const room = sandbox.world.the(Places).rooms.find(({ id }) => id === 20001)!;
  // No step types a pulse, so the 635 has to come along with the binding. The number keeps its
  // three leading zeros.
  expect(showers.all.at(-1)).toMatchObject({ deviceNo: '000101', roomId: room.id, pulse: 635 });
  expect(await stored(page, 'lastBindShowerBle_1')).not.toHaveProperty('sign');

  await tap(top, '绑定下一台');
  await top.getByRole('button', { name: /^蓝牙版水控/ }).click();
  // The store of the last binding is offered as a button, so the next shower needs no walk through
  // the school and its buildings.
  await button(top, '2号宿舍楼-1楼').click();
  await expect(top.locator('app-store-row').first()).toContainText('2号宿舍楼-1楼');
  await expect(top.getByText('您是否想找')).toHaveCount(1);
});
