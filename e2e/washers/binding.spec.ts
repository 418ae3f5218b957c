/*
 * Binds new washers by scanning a user code and a device code, filling in number and store, and
 * confirming. `BoxedWashers` supplies washers that are not bound yet and `Washers` those that are,
 * so a test can scan a code that passes or one that is refused. The `form` fixture carries out the
 * scans and entries, and the tests check the page, the requests sent and the washers in the world.
 * Several tests hold an answer back until the operator has moved on, then lift the fault to see
 * what the late answer still does.
 */
import { ModuleType } from '../../src/app/api/device.constants';
import { Places } from '../../sandbox/stores/places';
import { BoxedWashers } from '../../sandbox/washers/binding';
import { Washers } from '../../sandbox/washers/washers';
import { test } from '../bind-form';
import { expect, stored } from '../fixtures';
import { confirm, tapTwice, toast, type, until } from '../hands';

/**
 * The user code put on a new washer. It must be free at the start, because a code already in use
 * is refused on scanning.
 */
const STICKER = '6620499001';

// Every test begins as the owner on the open bind page. One that changes what this page reads when
// it opens has to leave it and open it again.
test.beforeEach(async ({ signIn, phone, open }) => {
  await signIn('owner');
  await phone.allows({});
  await open('/washer-home/bind-device');
});

/**
 * Each row holds the words for the test name, the module to bind, and the module and model texts
 * expected on the page. `as const` keeps the rows as tuples, so each destructured name has its own
 * type.
 */
const WAYS = [
  ['over the network', ModuleType.TYPE_4G, '4G', '10kg滚筒机'],
  ['over Bluetooth', ModuleType.TYPE_BLE_CYPRESS, '蓝牙', '波轮机'],
  ['over Bluetooth with a Nordic module', ModuleType.TYPE_BLE_NORDIC, '蓝牙', 'KZQ波轮机'],
  ['through the mesh network of its store', ModuleType.TYPE_WIFI_MESH, 'WIFI', '滚筒机'],
] as const;

for (const [way, moduleType, module, model] of WAYS) {
  test(`a washer is bound ${way}`, async ({ top, sandbox, form }) => {
    const washers = sandbox.world.the(Washers);
    const { sn, virtualId } = sandbox.world.the(BoxedWashers).withModule(moduleType);
    await form.scan('设备二维码', sn);
    await form.scan('用户二维码', STICKER);
    await form.fill('066');
    // Two quick taps must bind once: the check on `washers.all` below accepts exactly one washer
    // with this serial number.
    await tapTwice(form.confirm);
    await form.expectBound();

    for (const text of [model, module, '江淮理工学院-龙山校区', '1号宿舍楼-1楼']) {
      await expect(top.locator('app-info-row').filter({ hasText: text }).first()).toBeVisible();
    }
    expect(washers.all.filter(washer => washer.sn === sn)).toMatchObject([
      { deviceNo: '066', qrCode: STICKER, storeId: 1001, moduleType },
    ]);

    await top.getByRole('button', { name: '查看设备信息' }).click();
    await expect(top).toContainText('洗烘设备详情');
    await expect(top.locator('app-info-row', { hasText: '设备ID' })).toContainText(virtualId);
  });
}

test('one washer after the other, each told apart', async ({ page, top, sandbox, form }) => {
  const boxes = sandbox.world.the(BoxedWashers);
  // `map` keeps the order, so `first` is the 2G washer and `second` the NB one; their requests
  // carry `moduleType` 0 and 2.
  const [first, second] = [ModuleType.TYPE_2G, ModuleType.TYPE_NB].map(type => boxes.withModule(type));
  await form.scan('用户二维码', STICKER);
  await form.scan('设备二维码', first.sn);
  await form.fill('66');
  await form.confirm.click();
  const notice = page.locator('ion-alert');
  await expect(notice).toContainText('2G网络即将停用');
  await notice.getByRole('button', { name: '我知道了' }).click();
  await top.getByRole('button', { name: '绑定下一个' }).click();

  // The next round starts with both the user code and the number empty, so nothing of the first
  // washer can slip into the second.
  await expect(form.row('用户二维码')).toContainText('扫一扫');
  await form.scan('用户二维码', '6620499002');
  await form.scan('设备二维码', second.sn);
  await expect(top.getByLabel('设备编号')).toHaveValue('');
  await type(top.getByLabel('设备编号'), '67');
  // No store is chosen yet, so this tap only brings the toast. The two bodies checked at the end
  // prove that it sent no bind.
  await form.confirm.click();
  await expect(page.locator('ion-toast')).toContainText('请选择一个营业点');
  // The store of the last bind is offered as a button but not chosen by itself. Once it is taken,
  // the suggestion has to go.
  await top.getByRole('button', { name: '1号宿舍楼-1楼', exact: true }).click();
  await expect(top.getByText('您是否想找')).toHaveCount(0);
  await form.confirm.click();
  await expect(top).toContainText('绑定成功');

  // One store was chosen, yet its id is stored in a list.
  expect(await stored(page, 'lastBindStore_1')).toEqual({
    storeIds: [1001],
    storeName: '1号宿舍楼-1楼',
    serviceSubjectId: 101,
  });
  expect(sandbox.requestsTo('device/washer/bind').map(({ body }) => body)).toMatchObject([
    { qrCode: STICKER, qrCodeSn: first.sn, moduleType: 0, no: '66', storeId: 1001, serviceSubjectId: 101 },
    { qrCode: '6620499002', qrCodeSn: second.sn, moduleType: 2, no: '67', storeId: 1001 },
  ]);
});

test('a double tap opens one scanner', async ({ form, phone }) => {
  // Silence leaves the first scan unanswered while the second tap lands. With a quick answer, the
  // second tap could open another scanner with good reason.
  await phone.answers('ZelmorQRCodePlugin.scanQRCode', 'silence', 'silence');
  await tapTwice(form.row('用户二维码').getByRole('button').last());
  await expect.poll(() => phone.calls('ZelmorQRCodePlugin.scanQRCode')).toHaveLength(1);
});

test('only codes that have passed can be bound', async ({ page, top, sandbox, form }) => {
  const boxes = sandbox.world.the(BoxedWashers).all;
  const bound = sandbox.world.the(Washers).all[0];
  // A code that is already on a washer is refused at the scan, long before anything is confirmed.
  await form.scan('用户二维码', bound.qrCode);
  await expect(page.locator('ion-toast')).toContainText('该二维码已绑定其他设备');
  await expect(form.row('用户二维码')).toContainText('重新扫码');
  await form.scan('用户二维码', STICKER);
  // The device code itself passes here, but the request for the type name is refused once. Loading
  // again has to be enough to bring the confirm button, without another scan.
  sandbox.faults.add('device/washer/type/name', { answer: 'refusal', times: 1 });
  await form.scan('设备二维码', boxes[0].sn);
  await top.getByRole('button', { name: '重新加载' }).click();
  await expect(form.confirm).toBeVisible();

  // The platform is slow to accept a washer, and meanwhile another one is scanned that it refuses.
  const late = sandbox.faults.add('device/washer/checkSnQrCode', { lateMs: 60_000, times: 1 });
  // `boxes[0]` had passed, but a new scan withdraws that at once: the confirm button goes while
  // the check of `boxes[1]` is still out.
  await form.scan('设备二维码', boxes[1].sn);
  await expect(form.confirm).toHaveCount(0);
  // The fault was spent on `boxes[1]`, so this later scan gets its refusal first.
  await form.scan('设备二维码', bound.sn);
  await expect(form.row('设备二维码')).toContainText('重新扫码');
  late.lift();
  // Request 0 checked `boxes[0]`, and request 1 is the one held back. Waiting for its status makes
  // sure the late acceptance has been given before the page is looked at again.
  await expect.poll(() => sandbox.requestsTo('device/washer/checkSnQrCode')[1].status).toBe(200);
  // The same text stood here before the late answer. Repeating the check shows that the acceptance
  // of an older scan does not replace the refusal of the newest.
  await expect(form.row('设备二维码')).toContainText('重新扫码');
  await expect(form.confirm).toHaveCount(0);
  await expect(top.getByText('设备信息')).toHaveCount(0);
});

test('a Wi-Fi module is found again after its store or the platform has stood in the way', async ({
  page,
  top,
  sandbox,
  form,
}) => {
  const { sn } = sandbox.world.the(BoxedWashers).withModule(ModuleType.TYPE_WIFI_MESH);
  await form.scan('用户二维码', STICKER);
  await form.scan('设备二维码', sn);
  // This store has no usable router, so the first attempt ends in the alert.
  await form.fill('1', '1号宿舍楼-3楼');
  await form.confirm.click();
  const alert = page.locator('ion-alert');
  await until(page, () =>
    expect(alert).toContainText('营业点“1号宿舍楼-3楼”尚未绑定可用路由器', { timeout: 100 }),
  );
  await confirm(page, '我知道了');

  // `fill` falls back to its default store, where number 1 is taken. That makes the second attempt
  // fail for another reason than the first.
  await form.fill('1');
  await form.confirm.click();
  await until(page, () => expect(toast(page)).toContainText('该营业点已有相同编号的设备', { timeout: 100 }));

  // Only the number changes for the third attempt; both scans still count after two failures.
  await type(top.getByLabel('设备编号'), '66');
  await form.confirm.click();
  await form.expectBound();
});

test('a washer whose record does not come is bound all the same', async ({ page, top, sandbox, form }) => {
  const { sn } = sandbox.world.the(BoxedWashers).withModule(ModuleType.TYPE_4G);
  await form.scan('用户二维码', STICKER);
  await form.scan('设备二维码', sn);
  await form.fill('1');
  await form.confirm.click();
  await expect(page.locator('ion-toast')).toContainText('该营业点已有相同编号的设备');
  await expect(top).not.toContainText('绑定成功');

  // Added after the refused attempt, so that it hits the request for the record once the bind has
  // gone through. The page then still names model and store, but shows no prices.
  sandbox.faults.add('device/washer/detail', { answer: 'refusal', times: 1 });
  await type(top.getByLabel('设备编号'), '66');
  await form.confirm.click();
  await expect(top).toContainText('绑定成功');
  await expect(top).toContainText('10kg滚筒机');
  await expect(top).toContainText('江淮理工学院-龙山校区');
  await expect(top).not.toContainText('收费价格');
});

test('without a store that washes, the operator is led to one', async ({
  page,
  top,
  sandbox,
  form,
  open,
}) => {
  // The page is already open from `beforeEach`. It has to be gone from the document before it is
  // opened again, or the test could go on with a page from before the change.
  for (const store of sandbox.world.the(Places).stores) store.businessType.washer = 0;
  const bindPage = page.locator('app-washer-bind-device');
  await expect(bindPage).toBeVisible();
  await open('/index/home');
  await expect(bindPage).toHaveCount(0);
  await expect(page.locator('app-home')).toBeVisible();
  // A list that failed does not mean that there is no store.
  sandbox.faults.add('commonality/store/list/filtrate', { answer: 'refusal', times: 1 });
  await open('/washer-home/bind-device');
  await form.scan('用户二维码', STICKER);
  await form.scan('设备二维码', sandbox.world.the(BoxedWashers).all[0].sn);
  await top.locator('app-store-row').click();
  const sheet = page.getByRole('dialog', { name: '尚未发现可用营业点，立即创建' });
  await expect(sheet).toContainText('1号宿舍楼-1楼(未开通洗烘业务)');
  await sheet.getByRole('button', { name: '修改' }).first().click();
  await expect(page).toHaveURL(/outlets-management\/detail\?storeId=1001&.*clearType=1&category=1/);
});

test('a washer whose bind was never answered is not taken for another one', async ({
  page,
  top,
  sandbox,
  form,
}) => {
  const { sn } = sandbox.world.the(BoxedWashers).withModule(ModuleType.TYPE_4G);
  await form.scan('用户二维码', STICKER);
  await form.scan('设备二维码', sn);
  await form.fill('66');
  // With `done: true` the sandbox carries out the bind although the app only sees a 504. The
  // second attempt therefore meets a code that is already in use, by the very washer just bound.
  sandbox.faults.add('device/washer/bind', { answer: 504, done: true, times: 1 });
  await form.confirm.click();
  await expect(toast(page)).toContainText('网络异常，请确认结果后再试');

  // The platform says that this code belongs to another washer.
  await form.confirm.click();
  await confirm(page, '再次提交');
  await expect(toast(page)).toContainText('设备可能已绑定成功，请到设备列表中查看');
  await expect(top).not.toContainText('绑定成功');
});

test('who leaves before the answer still reads the notice about the new washer', async ({
  page,
  sandbox,
  form,
  open,
}) => {
  const { sn } = sandbox.world.the(BoxedWashers).withModule(ModuleType.TYPE_2G);
  await form.scan('用户二维码', STICKER);
  await form.scan('设备二维码', sn);
  await form.fill('66');
  const slow = sandbox.faults.add('device/washer/bind', { slowMs: 60_000 });
  await form.confirm.click();
  // The bind has to be on its way before the page is left; otherwise leaving could come first and
  // there would be no answer to wait for.
  await expect.poll(() => sandbox.requestsTo('device/washer/bind').length).toBe(1);
  await open('/index/home');
  slow.lift();
  await expect(page.locator('ion-alert')).toContainText('2G网络即将停用');
});

test('who leaves before the phone has turned to the washer is not followed by it', async ({
  page,
  sandbox,
  form,
  open,
  pass,
}) => {
  const { sn } = sandbox.world.the(BoxedWashers).withModule(ModuleType.TYPE_BLE_CYPRESS);
  await form.scan('用户二维码', STICKER);
  await form.scan('设备二维码', sn);
  await form.fill('66');
  const sign = 'device/washer/ble/checkAndSign';
  const slow = sandbox.faults.add(sign, { slowMs: 60_000 });
  await form.confirm.click();
  await expect.poll(() => sandbox.requestsTo(sign).length).toBe(1);
  await open('/index/home');
  slow.lift();
  // The absence of a dialog proves nothing until the answer is there. A further second then gives
  // the app time to open one, if it were going to.
  await expect.poll(() => sandbox.requestsTo(sign)[0].status).toBe(200);
  await pass(1000);
  await expect(page.locator('ion-modal')).toHaveCount(0);
});
