import { Places } from '../../sandbox/stores/places';
import { Ended, WASHER_TYPES, Washers } from '../../sandbox/washers/washers';
import { expect, test } from '../fixtures';
import { button, confirm, tap, toast, until } from '../hands';

/** The washers of the first store; each shows something of its own. */
const RUNNING = '80213401';
const WITH_COIN_BOX = '80213402';
const WITH_MESH = '80213410';

test('find a washer, end what it does, and start a program on it', async ({
  page,
  top,
  sandbox,
  signIn,
  open,
  pass,
  phone,
}) => {
  await signIn('owner');
  await open('/washer-home/device-list/1');
  await expect(top.getByRole('tab', { name: /占用/ })).toHaveAttribute('aria-selected', 'true');
  await top.getByText('1号宿舍楼-1楼').click();
  const washer = top.locator('app-device-item').filter({ hasText: '10kg滚筒机' });
  await washer.click();

  // On a slow line, an impatient finger sends one command.
  const slow = sandbox.faults.add('device/washer/queryOrderByDeviceId', { slowMs: 60_000 });
  const restart = top.getByRole('button', { name: '重启' });
  await restart.click();
  await restart.click({ force: true });
  slow.lift();
  const alert = page.locator('ion-alert');
  await expect(alert).toContainText('用户正在洗衣中，【重启】后，洗衣机将停止运行！');
  await expect(alert).toHaveCount(1);
  await confirm(page, '确认');

  await expect(toast(page)).toContainText('操作成功！');
  await expect(top.locator('.summary')).toContainText('空闲');
  await expect(top).toContainText('无订单');
  expect(sandbox.requestsTo('device/washer/control/switchOff').map(({ body }) => body)).toEqual([
    { deviceId: RUNNING },
  ]);

  // Whoever closes the sheet while the washer is looked up wants nothing started.
  await top.getByRole('button', { name: '远程启动' }).click();
  const looking = sandbox.faults.add('device/washer/detail', { slowMs: 60_000 });
  await page.getByRole('button', { name: '普通洗' }).click();
  await phone.pressBack();
  looking.lift();
  await expect(top.locator('.cover')).toHaveCount(0);
  await expect(alert).toHaveCount(0);

  // Idle again, it takes a program from afar; a drum washer asks how warm.
  await top.getByRole('button', { name: '远程启动' }).click();
  await page.getByRole('button', { name: '普通洗' }).dblclick();
  await expect(alert).toHaveCount(1);
  await alert.getByText('60℃').click();
  // How it was before it began to work reaches the phone last.
  const execute = 'device/washer/batchStart/execute';
  const sending = sandbox.faults.add(execute, { slowMs: 60_000 });
  await confirm(page, '启动');
  await expect.poll(() => sandbox.requestsTo(execute)).toHaveLength(1);
  const late = sandbox.faults.add('device/washer/detail', { lateMs: 60_000, times: 1 });
  const asked = sandbox.requestsTo('device/washer/detail').length;
  sending.lift();
  await expect(toast(page)).toContainText('远程启动指令下发成功！');
  expect(sandbox.requestsTo(execute).map(({ body }) => body)).toEqual([
    { cmd: 'normalWash', virtualIds: [RUNNING], temperature: 5 },
  ]);
  await expect.poll(() => sandbox.requestsTo('device/washer/detail').length).toBe(asked + 1);
  await pass(6000);
  await expect(top.locator('.summary')).toContainText('占用');
  late.lift();
  await expect.poll(() => sandbox.requestsTo('device/washer/detail')[asked].status).toBe(200);
  await expect(top.locator('.summary')).toContainText('占用');

  // Set idle, it obeys when he is back among those in use: it goes from there all the same.
  await top.getByRole('button', { name: '置为空闲' }).click();
  await confirm(page, '确认');
  await expect(toast(page)).toContainText('操作成功！');
  await top.getByRole('button', { name: '返回' }).click();
  await expect(washer).toBeVisible();
  await pass(6000);
  await expect(washer).toHaveCount(0);
});

test('renumber a washer, take it out of use and back, and delete it', async ({
  page,
  top,
  phone,
  sandbox,
  signIn,
  open,
}) => {
  await signIn('owner');
  await open('/washer-home/device-list/0');
  await expect(top.getByRole('tab', { name: /全部/ })).toContainText('49');
  await top.getByText('1号宿舍楼-1楼').click();
  await top.locator('app-device-item').nth(1).click();
  const alert = page.locator('ion-alert');

  const renumber = top.getByRole('button', { name: '修改设备编号' });
  sandbox.faults.add('device/washer/modifyNo', { answer: 'refusal', times: 1 });
  await renumber.click();
  // Nobody types while the prompt is still coming up: its field would count the old number among the six digits.
  await expect(async () => {
    await alert.locator('textarea').fill('000123');
    await expect(alert.locator('textarea')).toHaveValue('000123', { timeout: 100 });
  }).toPass();
  await confirm(page);
  await expect(toast(page)).toContainText('操作失败，请重试');
  await renumber.click();
  await expect(alert.locator('textarea')).toHaveValue('000123');
  await confirm(page);
  await expect(top.locator('app-info-row', { hasText: '设备编号' })).toContainText('000123');

  // The list stands as he left it, and knows the new number.
  await top.getByRole('button', { name: '返回' }).click();
  await expect(top.locator('app-device-item').nth(1)).toContainText('000123');
  await top.locator('app-device-item').nth(1).click();

  const outOfUse = top.getByRole('switch');
  await outOfUse.click();
  await confirm(page, '确认');
  await expect(alert).toContainText('添加停用说明');
  await confirm(page);
  await expect(toast(page)).toContainText('请填写停用说明,10个字以内');
  await alert.locator('textarea').fill('等配件');
  await confirm(page);
  await expect(outOfUse).toBeChecked();
  await expect(top).toContainText('已停用 (等配件)');

  // Who leaves before the answer hears it all the same.
  await expect(toast(page)).toHaveCount(0);
  const slow = sandbox.faults.add('device/washer/disuse', { slowMs: 60_000 });
  await outOfUse.click();
  await top.getByRole('button', { name: '返回' }).click();
  slow.lift();
  await expect(toast(page)).toContainText('操作成功');
  await top.locator('app-device-item').nth(1).click();
  await expect(outOfUse).not.toBeChecked();

  // A swipe closes the question, and never its page alone; should that go all the same, nothing is deleted.
  const remove = top.getByRole('button', { name: '删除设备' });
  await remove.click();
  await expect(alert).toContainText('确定删除？删除后，洗衣房/放置点将没有此设备');
  await phone.emits('ZelmorGesturePlugin', 'ScreenEdgeLeftPanGesture');
  await expect(alert).toHaveCount(0);
  await remove.click();
  await expect(alert).toBeVisible();
  await page.goBack();
  await confirm(page, '确认');
  await top.locator('app-device-item').nth(1).click();
  await remove.click();
  await confirm(page, '确认');

  // The list below has heard of it.
  await expect(top.getByRole('tab', { name: /全部/ })).toContainText('48');
  await expect(top.locator('app-sales-point-item').first()).toContainText('9台');
  expect(sandbox.requestsTo('device/washer/unbind')).toHaveLength(1);
});

test('a washer in use can neither be deleted nor taken out of use', async ({
  page,
  top,
  sandbox,
  signIn,
  open,
}) => {
  await signIn('owner');
  const other = sandbox.world.the(Washers).all.find(({ virtualId }) => virtualId !== RUNNING)!;
  await open(`/washer-home/device-detail/${other.virtualId}`);
  const number = sandbox.faults.add('device/washer/modifyNo', { lateMs: 600_000, times: 1 });
  await tap(top, '修改设备编号');
  await page.locator('ion-alert textarea').fill('066');
  await confirm(page);
  await expect.poll(() => sandbox.requestsTo('device/washer/modifyNo').length).toBe(1);

  await open(`/washer-home/device-detail/${RUNNING}`);
  const alert = page.locator('ion-alert');
  await top.getByRole('switch').click();
  await expect(alert).toContainText('用户正在洗衣中，不可停用');
  await confirm(page);
  const slow = sandbox.faults.add('device/washer/detail', { slowMs: 600_000 });
  await top.getByRole('button', { name: '删除设备' }).click();
  // The late answer about the other one does not end this tap, which waits for the washer.
  await expect(top.locator('.cover')).toBeVisible();
  number.lift();
  await expect(toast(page)).toContainText('修改成功');
  slow.lift();
  await expect(alert).toContainText('用户正在使用中，不可删除');
  await confirm(page);
  await expect(alert).toHaveCount(0);
  for (const path of ['disuse', 'unbind']) {
    expect(sandbox.requestsTo(`device/washer/${path}`)).toHaveLength(0);
  }
});

test('a washer that a customer takes while the question stands goes on', async ({
  page,
  top,
  phone,
  sandbox,
  signIn,
  open,
  pass,
}) => {
  await signIn('owner');
  const washers = sandbox.world.the(Washers);
  const washer = washers.all.find(({ virtualId }) => virtualId === RUNNING)!;
  await open(`/washer-home/device-detail/${RUNNING}`);
  const restart = top.getByRole('button', { name: '重启' });

  // He agrees to end one order, and meanwhile the next customer has begun.
  await restart.click();
  await expect(page.locator('ion-alert')).toContainText('用户正在洗衣中');
  washers.stop(washer, Ended.byCustomer);
  washers.begin(washer, WASHER_TYPES[washer.deviceTypeId].programs[0], '13900002222');
  await confirm(page, '确认');
  await expect(toast(page)).toContainText('用户正在使用中，请重新操作');

  // A colleague starts the free washer from afar, without an order; or the next customer begins.
  const begin = () => washers.begin(washer, WASHER_TYPES[washer.deviceTypeId].programs[0], '13900001111');
  for (const take of [() => washers.work(washer, 30), begin]) {
    washers.stop(washer, Ended.byCustomer);
    await pass(6000);
    await expect(top.locator('.summary')).toContainText('空闲');
    await restart.click();
    await expect(page.locator('ion-alert')).toContainText('确定重启吗？');
    take();
    await confirm(page, '确认');
    await expect(toast(page)).toContainText('用户正在使用中，请重新操作');
  }
  expect(sandbox.requestsTo('device/washer/control/switchOff')).toHaveLength(0);

  // The next one pays while the programs for a start from afar are shown, and the page below them comes to know.
  washers.stop(washer, Ended.byCustomer);
  await pass(6000);
  await button(top, '重启').click();
  await confirm(page, '确认');
  await expect(toast(page)).toContainText('操作成功！');
  await button(top, '远程启动').click();
  await expect(button(page, '单脱水')).toBeVisible();
  const paid = washers.addOrder(washer, WASHER_TYPES[washer.deviceTypeId].programs[0], '13900003333');
  paid.status = 20;
  await pass(5000);
  await expect(top).toContainText(paid.orderNo!);
  await button(page, '单脱水').click();
  await expect(toast(page)).toContainText('用户正在使用中，请重新操作');
  expect(sandbox.requestsTo('device/washer/batchStart/execute')).toHaveLength(0);
  washers.begin(washer, WASHER_TYPES[washer.deviceTypeId].programs[0], '13900003333');
  await pass(6000);

  // With the phone in his pocket, the page grows old; when he takes it out, it knows.
  await expect(top.locator('.summary')).toContainText('占用');
  await phone.emits('App', 'appStateChange', { isActive: false });
  washers.stop(washer, Ended.byCustomer);
  await pass(60_000);
  await phone.emits('App', 'appStateChange', { isActive: true });
  await expect(top.locator('.summary')).toContainText('空闲');

  // When nobody tells how the washer is now, it says so.
  sandbox.faults.add('device/washer/detail', { answer: 'refusal', times: 1 });
  await restart.click();
  await top.getByRole('button', { name: '重新加载' }).click();
  await expect(top.getByRole('button', { name: '重新加载' })).toHaveCount(0);
});

test('a washer that has dropped out joins its network again', async ({
  page,
  top,
  phone,
  sandbox,
  signIn,
  open,
  pass,
}) => {
  const washer = sandbox.world.the(Washers).all.find(({ virtualId }) => virtualId === WITH_MESH)!;
  washer.offlineSince = sandbox.world.now() - 60_000;
  await signIn('owner');
  await phone.allows({});
  await open(`/washer-home/device-detail/${WITH_MESH}`);
  await top.getByRole('button', { name: '重新配网' }).click();
  await confirm(page);
  await expect(page.locator('ion-loading')).toContainText('配网中,请稍后...');
  await expect
    .poll(() => phone.calls('ZelmorMeshPlugin.startConnectMeshBleDevice'))
    .toMatchObject([{ macAddress: washer.macAddress, bssid: '00:00:00:00:00:00' }]);
  await pass(2000);
  await expect(toast(page)).toContainText('重新配网成功');
  await expect(page.locator('ion-loading')).toHaveCount(0);
  expect(await phone.calls('ZelmorMeshPlugin.stopConnectMeshBleDevice'), 'the phone lets go').toHaveLength(1);
});

test('a signal that never comes is no signal, also for an operator who has gone on', async ({
  page,
  top,
  phone,
  sandbox,
  signIn,
  open,
  pass,
}) => {
  await signIn('owner');
  await open('/washer-home/device-list/0');
  await top.getByText('1号宿舍楼-1楼').click();
  await top.locator('app-device-item').nth(4).click();
  await top.locator('app-info-row', { hasText: '信号值' }).getByRole('button', { name: '查询' }).click();
  await expect(top.locator('.cover')).toBeVisible();
  for (let asked = 1; asked <= 5; asked++) {
    // The next question is left out while the phone has not heard the answer to this one.
    const heard = page.waitForEvent('requestfinished', request => request.url().includes('washer/signal'));
    await pass(3000);
    await heard;
    expect(sandbox.requestsTo('device/washer/signal')).toHaveLength(asked);
    if (asked === 2) {
      await phone.pressBack();
      await expect(top).not.toContainText('洗烘设备详情');
      await expect(page.locator('.cover')).toHaveCount(0);
    }
  }
  await pass(2900);
  await expect(toast(page)).toHaveCount(0);
  // A busy phone may have heard the last answer a little later.
  await until(page, () => expect(toast(page)).toContainText('查询信号失败', { timeout: 100 }));
});

test('the list shows the newest question only, and asks a failed one again', async ({
  top,
  sandbox,
  signIn,
  open,
}) => {
  await signIn('owner');
  const late = sandbox.faults.add('device/washer/list', { lateMs: 60_000, times: 1 });
  await open('/washer-home/device-list/0');
  await expect.poll(() => sandbox.requestsTo('device/washer/list').length).toBe(1);
  await top.getByRole('tab', { name: /停用/ }).click();
  await expect(top.locator('app-sales-point-item')).toHaveCount(1);
  late.lift();
  await expect.poll(() => sandbox.requestsTo('device/washer/list')[0].status).toBe(200);
  await expect(top.locator('app-sales-point-item')).toHaveCount(1);

  sandbox.faults.add('device/washer/list', { answer: 'refusal', times: 1 });
  await top.getByRole('tab', { name: /故障/ }).click();
  await top.getByRole('button', { name: '重新加载' }).click();
  await expect(top.locator('app-sales-point-item').first()).toBeVisible();

  const counted = sandbox.requestsTo('device/washer/tab/list').length;
  for (const path of ['device/washer/list', 'device/washer/tab/list']) {
    sandbox.faults.add(path, { answer: 'refusal', times: 1 });
  }
  await top.locator('ion-refresher').dispatchEvent('ionRefresh');
  await top.locator('app-out-of-date').getByRole('button').click();
  await expect.poll(() => sandbox.requestsTo('device/washer/tab/list').length).toBe(counted + 2);
});

test('opened for one store, the list shows no other, however late the filters are', async ({
  top,
  sandbox,
  signIn,
  open,
}) => {
  await signIn('owner');
  const late = sandbox.faults.add('commonality/store/list/filtrate', { slowMs: 60_000 });
  await open('/washer-home/device-list/0?serviceSubjectId=101&storeId=1001');
  await expect(top.getByRole('tab', { name: /全部/ })).toContainText('10');
  await expect(top.locator('app-sales-point-item')).toHaveCount(1);
  await tap(top, '选择机型');
  await top.locator('app-choice-row').getByText('波轮机', { exact: true }).click();
  await top.getByRole('button', { name: /^确定/ }).click();
  await expect(top.getByRole('tab', { name: /全部/ })).toContainText('3');
  await expect(top.locator('app-sales-point-item')).toHaveCount(1);
  late.lift();
  await expect(top.locator('app-filter-box')).toContainText('1号宿舍楼-1楼');
  expect(sandbox.requestsTo('device/washer/list')).toHaveLength(2);
});

test('a tip narrows the list only while it can be seen', async ({ page, top, sandbox, signIn, open }) => {
  await page.setViewportSize({ width: 360, height: 844 });
  const washers = sandbox.world.the(Washers).all;
  await signIn('owner');
  await open('/washer-home/device-list/0');
  const stores = top.locator('app-sales-point-item');
  await expect(top.getByText('～我是有底线的～')).toBeVisible();
  const { data } = sandbox.requestsTo('device/washer/list')[0].reply as { data: unknown[] };
  const all = data.length;
  await expect(stores).toHaveCount(all);
  await tap(top, '更多');
  await top.getByRole('button', { name: /^可投币/ }).click();
  await tap(top, '收起');
  await expect(stores).not.toHaveCount(all);
  await expect(top.getByRole('button', { name: /^可投币/ })).toBeInViewport();
  for (const washer of washers) washer.coinPrices = undefined;
  await top.locator('ion-refresher').dispatchEvent('ionRefresh');
  await expect(top.getByRole('button', { name: /^可投币/ })).toHaveCount(0);
  await expect(stores).toHaveCount(all);
});

test('stores come ten at a time, and a page that failed is asked for again', async ({
  top,
  sandbox,
  signIn,
  open,
}) => {
  const { stores, nextStoreId } = sandbox.world.the(Places);
  for (let floor = 1; floor <= 8; floor++) {
    const storeId = nextStoreId();
    stores.push({ ...stores[0], storeId, name: `5号宿舍楼-${floor}楼` });
    sandbox.world.the(Washers).add(storeId, { deviceTypeId: 1, moduleType: 7 });
  }
  await signIn('owner');
  await open('/washer-home/device-list/0');
  await expect(top.locator('app-sales-point-item')).toHaveCount(10);
  sandbox.faults.add('device/washer/list', { answer: 'refusal', times: 1 });
  await top.locator('app-sales-point-item').last().scrollIntoViewIfNeeded();
  await top.getByRole('button', { name: '重新加载' }).click();
  await expect(top.locator('app-sales-point-item')).toHaveCount(15);
  await expect(top.getByText('～我是有底线的～')).toBeVisible();
});

test('choose washers by store for a batch', async ({ top, page, phone, sandbox, signIn, open, pass }) => {
  await signIn('owner');
  await open('/washer-home/device-list/0');
  await top.getByRole('button', { name: '管理', exact: true }).click();
  await page.getByRole('button', { name: '批量启动' }).click();
  await page.getByRole('button', { name: '单脱水' }).click();
  await expect(toast(page)).toContainText('请至少选择1台设备');

  // He is quicker than the line.
  const slow = sandbox.faults.add('device/washer/store/list', { slowMs: 60_000 });
  await top.getByText('1号宿舍楼-1楼').click();
  await top.getByRole('checkbox', { name: '全选' }).click();
  slow.lift();
  await expect(page.getByText('已选10台')).toBeVisible();
  await top.locator('app-device-item').first().click();
  await expect(page.getByText('已选9台')).toBeVisible();
  await top.getByText('1号宿舍楼-1楼').click();
  await expect(page.getByText('已选0台')).toBeVisible();

  // Customers take two of the idle ones: what has left the list is not chosen any more.
  await top.getByRole('tab', { name: /空闲/ }).click();
  const store = top.locator('app-sales-point-item').first();
  await store.click();
  const washers = sandbox.world.the(Washers);
  const [{ storeId }] = washers.all;
  const idle = washers.all.filter(washer => washer.storeId === storeId && washer.status === 'idle');
  await expect(store.locator('app-device-item')).toHaveCount(idle.length);
  await top.getByRole('checkbox', { name: '全选' }).click();
  await expect(page.getByText(`已选${idle.length}台`)).toBeVisible();
  for (const washer of idle.slice(0, 2)) washers.work(washer, 30);
  // So they do in a store that is closed on the screen.
  const elsewhere = washers.all.filter(washer => washer.storeId === 1002 && washer.status === 'idle');
  washers.work(elsewhere[0], 30);
  await phone.emits('App', 'appStateChange', { isActive: false });
  await pass(60_000);
  await phone.emits('App', 'appStateChange', { isActive: true });
  await expect(page.getByText(`已选${idle.length - 2}台`)).toBeVisible();
  await expect(store).toContainText(`${idle.length - 2}台`);
  await expect(top.locator('app-sales-point-item', { hasText: '1号宿舍楼-3楼' })).toContainText(
    `${elsewhere.length - 1}台`,
  );
});

test('coin prices are whole yuan, and go with the coin box', async ({
  page,
  phone,
  top,
  sandbox,
  signIn,
  open,
  pass,
}) => {
  await signIn('owner');
  await open(`/washer-home/device-detail/${WITH_COIN_BOX}`);

  // Nobody has to wait for the prices.
  const slow = sandbox.faults.add('device/washer/getCoinPrice', { slowMs: 60_000 });
  await top.getByText('外接投币机').click();
  await expect(top).toContainText('价格查询中...');
  await top.getByRole('button', { name: '返回' }).click();
  await expect(top).toContainText('洗烘设备详情');
  slow.lift();

  await top.getByText('外接投币机').click();
  await expect(top).toContainText('普通洗4元');
  await top.getByText('设置投币价格').click();
  await top.getByRole('switch').nth(1).click();
  await top.getByRole('button', { name: '保存' }).click();
  await expect(toast(page)).toContainText('投币机价格必须为正整数');
  await top.getByLabel('小件洗的价格').fill('2');
  // All four are saved at once. While he looks at something else, a colleague sets another one: that one stays.
  const washer = sandbox.world.the(Washers).all.find(({ virtualId }) => virtualId === WITH_COIN_BOX)!;
  washer.coinPrices = { ...washer.coinPrices, 7: 800 };
  await phone.emits('App', 'appStateChange', { isActive: false });
  await pass(60_000);
  await phone.emits('App', 'appStateChange', { isActive: true });
  await expect(top.getByLabel('超强洗的价格')).toHaveValue('8');
  await top.getByRole('button', { name: '保存' }).click();
  await expect(top).toContainText('洗烘设备详情');
  expect(sandbox.requestsTo('device/washer/setCoinPrice').map(({ body }) => body)).toEqual([
    { virtualId: WITH_COIN_BOX, prices: { 8: 100, 6: 200, 5: 400, 7: 800 } },
  ]);

  // So does one that the page does not show yet. He leaves before the answer, and comes back to see whether they were saved.
  await top.getByText('外接投币机').click();
  await top.getByText('设置投币价格').click();
  await top.getByLabel('小件洗的价格').fill('3');
  washer.coinPrices = { ...washer.coinPrices, 7: 900 };
  const late = sandbox.faults.add('device/washer/setCoinPrice', { slowMs: 60_000 });
  await top.getByRole('button', { name: '保存' }).click();
  await expect.poll(() => sandbox.requestsTo('device/washer/setCoinPrice')).toHaveLength(2);
  expect(sandbox.requestsTo('device/washer/setCoinPrice')[1].body).toMatchObject({
    prices: { 6: 300, 7: 900 },
  });
  await page.goBack();
  await top.getByText('外接投币机').click();
  await expect(top).toContainText('小件洗2元');
  late.lift();
  await expect(top).toContainText('小件洗3元');

  // One that he corrects while it is on its way does not arrive last.
  const overtaken = sandbox.faults.add('device/washer/setCoinPrice', { slowMs: 60_000, times: 1 });
  for (const price of ['5', '6']) {
    await top.getByText('设置投币价格').click();
    await top.getByLabel('小件洗的价格').fill(price);
    await top.getByRole('button', { name: '保存' }).click();
    await expect(page.getByText('价格设置中...')).toBeVisible();
    if (price === '6') overtaken.lift();
    else await page.goBack();
    await expect(top).toContainText('洗烘设备详情');
    await top.getByText('外接投币机').click();
  }
  await expect(top).toContainText('小件洗6元');
  const slowly = sandbox.faults.add('device/washer/deleteCoinPrice', { slowMs: 60_000 });
  await top.getByRole('button', { name: '删除投币机' }).click();
  await expect.poll(() => sandbox.requestsTo('device/washer/deleteCoinPrice')).toHaveLength(1);
  await page.goBack();
  const coinBox = top.locator('app-info-row', { hasText: '外接投币机' });
  await expect(coinBox).toContainText('已接入');
  slowly.lift();
  await expect(coinBox).toContainText('未接入');

  // Back from pricing the next coin box, he is quicker than the washer's record.
  await top.getByText('外接投币机').click();
  await top.getByText('设置投币价格').click();
  await expect(top.getByRole('textbox')).toHaveCount(4);
  for (const field of await top.getByRole('textbox').all()) await field.fill('2');
  const record = sandbox.faults.add('device/washer/detail', { slowMs: 60_000 });
  await top.getByRole('button', { name: '保存' }).click();
  await expect(top).toContainText('洗烘设备详情');
  await top.getByText('外接投币机').click();
  record.lift();
  await expect(top).toContainText('普通洗2元');

  // Back here before the coin box is deleted, he sees when it has gone.
  const later = sandbox.faults.add('device/washer/deleteCoinPrice', { slowMs: 60_000 });
  await top.getByRole('button', { name: '删除投币机' }).click();
  await expect.poll(() => sandbox.requestsTo('device/washer/deleteCoinPrice')).toHaveLength(2);
  await page.goBack();
  await coinBox.click();
  await expect(top).toContainText('普通洗2元');
  later.lift();
  await expect(top).toContainText('未接入');
  await expect(top).not.toContainText('普通洗2元');

  // Nor do the first prices of a coin box arrive after those that correct them.
  await page.goBack();
  await coinBox.click();
  const first = sandbox.faults.add('device/washer/setCoinPrice', { slowMs: 60_000, times: 1 });
  for (const price of ['5', '6']) {
    await top.getByText('设置投币价格').click();
    await expect(top.getByRole('textbox')).toHaveCount(4);
    for (const field of await top.getByRole('textbox').all()) await field.fill(price);
    await top.getByRole('button', { name: '保存' }).click();
    await expect(page.getByText('价格设置中...')).toBeVisible();
    if (price === '6') first.lift();
    else await page.goBack();
    await expect(top).toContainText('洗烘设备详情');
    await top.getByText('外接投币机').click();
  }
  await expect(top).toContainText('小件洗6元');
});
