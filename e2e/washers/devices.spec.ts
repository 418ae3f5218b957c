/*
 * Takes the owner through the washer list and the detail page: finding, restarting, starting,
 * renumbering, disabling and deleting washers, and setting coin prices. The tests share no state
 * of their own beyond the fixed ids; each changes the sandbox world directly where it needs a
 * special case, either before opening a page or behind an open one. Checks then compare what the
 * page shows with the requests that reached the sandbox, often to prove that a refused action sent
 * none. Where timing matters, a fault holds an answer back and a wait makes sure the right request
 * has been hit before the test goes on.
 */
import { Launchers } from '../../sandbox/launchers/launchers';
import { Places } from '../../sandbox/stores/places';
import { WASHER_TYPES, Washers } from '../../sandbox/washers/washers';
import { expect, pullDown, test } from '../fixtures';
import { confirm, tap, tapTwice, toast, type } from '../hands';

/** The washers of the first store; each shows something of its own. */
const RUNNING = '80213401';
/**
 * Its coin box has prices from the start, among them 4 yuan for 普通洗.
 */
const WITH_COIN_BOX = '80213402';
const WITH_BLUETOOTH = '80213406';
const WITH_MESH = '80213410';

test('find a washer, end what it does, and start a program on it', async ({
  page,
  top,
  sandbox,
  signIn,
  open,
  pass,
}) => {
  await signIn('owner');
  // The last part of the path picks the tab: 1 opens on 占用, and 0 in the other tests on 全部.
  await open('/washer-home/device-list/1');
  await expect(top.getByRole('tab', { name: /占用/ })).toHaveAttribute('aria-selected', 'true');
  await top.getByText('1号宿舍楼-1楼').click();
  await top.locator('app-device-item').filter({ hasText: '10kg滚筒机' }).click();

  const alert = page.locator('ion-alert');
  // Both taps land before the question is answered, and still only one alert may be there.
  await tapTwice(top.getByRole('button', { name: '重启' }));
  await expect(alert).toContainText('用户正在洗衣中，【重启】后，洗衣机将停止运行！');
  await expect(alert).toHaveCount(1);
  await confirm(page, '确认');
  await expect(toast(page)).toContainText('操作成功！');
  await expect(top.locator('.summary')).toContainText('空闲');
  await expect(top).toContainText('无订单');
  // The restart names the washer by its virtual id, but under the key `deviceId`.
  expect(sandbox.requestsTo('device/washer/control/switchOff').map(({ body }) => body)).toEqual([
    { deviceId: RUNNING },
  ]);

  // Idle now, it takes a program from afar; a drum washer asks how warm.
  await tap(top, '远程启动');
  // A single washer goes through the same request as a batch, with one id in `virtualIds`.
  await tapTwice(page.getByRole('button', { name: '普通洗' }));
  await expect(alert).toHaveCount(1);
  await alert.getByText('60℃').click();
  await confirm(page, '启动');
  await expect(toast(page)).toContainText('远程启动指令下发成功！');
  expect(sandbox.requestsTo('device/washer/batchStart/execute').map(({ body }) => body)).toEqual([
    { cmd: 'normalWash', virtualIds: [RUNNING], temperature: 5 },
  ]);

  // It obeys a little later. Then it can't be told to start again.
  await pass(6000);
  await tap(top, '远程启动');
  await expect(toast(page)).toContainText('此状态无法执行，设备空闲后方可执行!');
  await expect(top.locator('.summary')).toContainText('占用');

  // What has been open for a while is pulled down.
  const washers = sandbox.world.the(Washers);
  // Changes the washer behind the open page, which still shows it as busy until it is pulled down.
  washers.setStatus(
    washers.all.find(({ virtualId }) => virtualId === RUNNING)!,
    'idle',
  );
  await pullDown(page);
  await expect(top.locator('.summary')).toContainText('空闲');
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
  // `nth` counts from zero, so this is the second washer of the store.
  await top.locator('app-device-item').nth(1).click();
  const alert = page.locator('ion-alert');

  await tap(top, '修改设备编号');
  // The question has its cursor where the answer goes.
  await expect(alert.locator('input')).toBeFocused();
  // The keys go to whatever has the focus, so the check above is also what makes this typing land
  // in the field.
  await page.keyboard.type('000123');
  await confirm(page);
  await expect(top.locator('app-info-row', { hasText: '设备编号' })).toContainText('000123');

  // A locator is looked up anew at each use, so this one still works after the detail page has
  // been closed and opened again.
  const outOfUse = top.getByRole('switch');
  await outOfUse.click();
  await confirm(page, '确认');
  await expect(alert).toContainText('添加停用说明');
  // An empty reason is refused with a toast and the question stays open, so the text can be typed
  // into the same alert.
  await confirm(page);
  await expect(toast(page)).toContainText('请填写停用说明,10个字以内');
  await type(alert.locator('textarea'), '等配件');
  await confirm(page);
  await expect(outOfUse).toBeChecked();
  await expect(top).toContainText('已停用 (等配件)');
  // The list below hears of both.
  await tap(top, '返回');
  await expect(top.getByRole('tab', { name: /停用/ })).toContainText('2');
  const renumbered = top.locator('app-device-item', { hasText: '000123' });
  await expect(renumbered).toContainText('停用');
  await renumbered.click();
  // Putting the washer back into use asks nothing, so no confirmation follows.
  await outOfUse.click();
  await expect(outOfUse).not.toBeChecked();

  // A swipe closes the question, and never the page under it.
  await tap(top, '删除设备');
  await expect(alert).toContainText('确定删除？删除后，洗衣房/放置点将没有此设备');
  await phone.emits('ZelmorGesturePlugin', 'ScreenEdgeLeftPanGesture');
  await expect(alert).toHaveCount(0);
  // This second tap works only because the swipe left the detail page in place.
  await tap(top, '删除设备');
  await confirm(page, '确认');

  // The list below has heard of it.
  await expect(top.getByRole('tab', { name: /全部/ })).toContainText('48');
  await expect(top.locator('app-sales-point-item').first()).toContainText('9台');
  // One request in all: the question closed by the swipe sent none.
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
  await open(`/washer-home/device-detail/${RUNNING}`);
  const alert = page.locator('ion-alert');
  // The refusal comes at once, in place of the question that an idle washer gets.
  await top.getByRole('switch').click();
  await expect(alert).toContainText('用户正在洗衣中，不可停用');
  await confirm(page);
  await tap(top, '删除设备');
  await expect(alert).toContainText('用户正在使用中，不可删除');
  await confirm(page);
  await expect(alert).toHaveCount(0);

  // Nor can one that carries the launcher of another merchant, and by force none whose order is about to end.
  const washers = sandbox.world.the(Washers);
  const washer = washers.all.find(({ virtualId }) => virtualId === WITH_BLUETOOTH)!;
  // The launcher belongs to store 1010, which makes it another merchant's. It is added before the
  // page is opened.
  sandbox.world.the(Launchers).add({ washer, storeId: 1010 });
  await open(`/washer-home/device-detail/${WITH_BLUETOOTH}`);
  for (const way of ['删除设备', '强制删除']) {
    await tap(top, way);
    await expect(alert).toContainText('绑定了其他商家的投放器');
    await confirm(page, '知道了');
  }
  // Starts an order on the first program of the washer's type and sets its status to 35. The page
  // is already open, so the app has to learn of the order when the button is tapped. The launcher
  // is still attached, yet the message is now about the order: for a forced delete, that reason
  // comes first.
  washers.begin(washer, WASHER_TYPES[washer.deviceTypeId].programs[0], '13900001111').status = 35;
  await tap(top, '强制删除');
  await expect(alert).toContainText('订单即将结束，请稍后再试');
  // None of the refused attempts, on either washer, may have reached the platform.
  for (const path of ['disuse', 'unbind', 'forceDelete']) {
    expect(sandbox.requestsTo(`device/washer/${path}`)).toHaveLength(0);
  }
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
  // Counted from the world's own clock, so the washer has been offline for one minute there,
  // whatever the real time is.
  washer.offlineSince = sandbox.world.now() - 60_000;
  await signIn('owner');
  await phone.allows({});
  await open(`/washer-home/device-detail/${WITH_MESH}`);
  await tap(top, '重新配网');
  await confirm(page);
  await expect(page.locator('ion-loading')).toContainText('配网中,请稍后...');
  await expect
    .poll(() => phone.calls('ZelmorMeshPlugin.startConnectMeshBleDevice'))
    .toMatchObject([{ macAddress: washer.macAddress, bssid: '00:00:00:00:00:00' }]);
  // The loading message stays up until the washer is back, which takes some of the world's time.
  await pass(2000);
  await expect(toast(page)).toContainText('重新配网成功');
  await expect(page.locator('ion-loading')).toHaveCount(0);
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
  // The signal is asked for five times, three seconds apart, and the count must grow by exactly
  // one per round. Leaving the page after the second answer takes away the cover but not the
  // questions: rounds three to five still have to be sent.
  for (let asked = 1; asked <= 5; asked++) {
    // The next question is left out while the phone has not heard the answer to this one.
    const heard = page.waitForEvent('requestfinished', request => request.url().includes('washer/signal'));
    // The wait for the answer is set up before the time moves, so an answer that arrives meanwhile
    // is not missed.
    await pass(3000);
    await heard;
    expect(sandbox.requestsTo('device/washer/signal')).toHaveLength(asked);
    if (asked === 2) {
      await phone.pressBack();
      await expect(top).not.toContainText('洗烘设备详情');
      await expect(page.locator('.cover')).toHaveCount(0);
    }
  }
  // Two seconds after the fifth question there is still no verdict. The toast comes after that, on
  // whatever page the operator is by then.
  await pass(2000);
  await expect(toast(page)).toHaveCount(0);
  await expect(toast(page)).toContainText('查询信号失败');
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
  // The first question must be out before the tab changes, or the fault would hold back the list
  // of 停用 instead.
  await expect.poll(() => sandbox.requestsTo('device/washer/list').length).toBe(1);
  await top.getByRole('tab', { name: /停用/ }).click();
  await expect(top.locator('app-sales-point-item')).toHaveCount(1);
  late.lift();
  // Request 0 is the one held back. Once it is answered, the list must still show the one store of
  // 停用 and not the stores of the tab left behind.
  await expect.poll(() => sandbox.requestsTo('device/washer/list')[0].status).toBe(200);
  await expect(top.locator('app-sales-point-item')).toHaveCount(1);

  sandbox.faults.add('device/washer/list', { answer: 'refusal', times: 1 });
  await top.getByRole('tab', { name: /故障/ }).click();
  await tap(top, '重新加载');
  await expect(top.locator('app-sales-point-item').first()).toBeVisible();
});

test('opened for one store, the list keeps to it, however late the filters are', async ({
  top,
  sandbox,
  signIn,
  open,
}) => {
  await signIn('owner');
  const late = sandbox.faults.add('commonality/store/list/filtrate', { slowMs: 60_000 });
  // The store comes from the query, so the count is 10 here and not the 49 of all stores, even
  // before the filters have arrived.
  await open('/washer-home/device-list/0?serviceSubjectId=101&storeId=1001');
  await expect(top.getByRole('tab', { name: /全部/ })).toContainText('10');
  await expect(top.locator('app-sales-point-item')).toHaveCount(1);
  await tap(top, '选择机型');
  // Without `exact`, the text would also match a longer model name such as KZQ波轮机.
  await top.locator('app-choice-row').getByText('波轮机', { exact: true }).click();
  await top.getByRole('button', { name: /^确定/ }).click();
  // Lifted only after a model has been chosen. The late filters have to fill in the store's name
  // and leave both choices in force: three washers in one store.
  late.lift();
  await expect(top.locator('app-filter-box')).toContainText('1号宿舍楼-1楼');
  await expect(top.getByRole('tab', { name: /全部/ })).toContainText('3');
  await expect(top.locator('app-sales-point-item')).toHaveCount(1);
});

test('a chosen tip stays until it is tapped again', async ({ top, sandbox, signIn, open }) => {
  await signIn('owner');
  await open('/washer-home/device-list/0');
  const stores = top.locator('app-sales-point-item');
  const tip = top.getByRole('button', { name: /^可投币/ });
  // The closing line shows that the whole list has loaded; counting earlier could give a number
  // that is too small.
  await expect(top.getByText('～我是有底线的～')).toBeVisible();
  const all = await stores.count();
  await tap(top, '更多');
  await tip.click();
  await expect(stores).not.toHaveCount(all);

  // No washer takes coins any more, so the chosen tip matches nothing after the refresh.
  for (const washer of sandbox.world.the(Washers).all) washer.coinPrices = undefined;
  // Sends the refresher's event directly, without the gesture of pulling.
  await top.locator('ion-refresher').dispatchEvent('ionRefresh');
  // A tip that has dropped to zero must stay on the page. If it went, the filter would remain with
  // nothing to tap it off.
  await expect(tip).toHaveText('可投币0台');
  await expect(stores).toHaveCount(0);
  await tip.click();
  await expect(stores).toHaveCount(all);
});

test('stores come ten at a time, and a page that failed is asked for again', async ({
  top,
  sandbox,
  signIn,
  open,
}) => {
  const { stores, nextStoreId } = sandbox.world.the(Places);
  // Eight more stores bring the list to 15, which makes a first page of ten and a second of five.
  // Each gets one washer.
  for (let floor = 1; floor <= 8; floor++) {
    const storeId = nextStoreId();
    // The spread copies one level only: nested objects such as `businessType` are shared with the
    // first store, and a change to one would show in all of them.
    stores.push({ ...stores[0], storeId, name: `5号宿舍楼-${floor}楼` });
    sandbox.world.the(Washers).add(storeId, { deviceTypeId: 1, moduleType: 7 });
  }
  await signIn('owner');
  await open('/washer-home/device-list/0');
  await expect(top.locator('app-sales-point-item')).toHaveCount(10);
  // Added once the first ten are there, so that the refusal falls on the second page.
  sandbox.faults.add('device/washer/list', { answer: 'refusal', times: 1 });
  await top.locator('app-sales-point-item').last().scrollIntoViewIfNeeded();
  // The refusal is used up by now. Slowing the repeated request keeps the loading line on the page
  // long enough to be seen.
  const slow = sandbox.faults.add('device/washer/list', { slowMs: 60_000 });
  await top.getByRole('button', { name: '重新加载' }).click();
  await expect(top.getByText('上拉加载更多...')).toBeVisible();
  slow.lift();
  await expect(top.locator('app-sales-point-item')).toHaveCount(15);
  await expect(top.getByText('～我是有底线的～')).toBeVisible();
});

test('choose washers by store for a batch', async ({ top, page, signIn, open }) => {
  await signIn('owner');
  await open('/washer-home/device-list/0');
  await tap(top, '管理');
  await tap(page, '批量启动');
  await tap(page, '单脱水');
  await expect(toast(page)).toContainText('请至少选择1台设备');

  const washers = top.locator('app-device-item');
  await top.getByText('1号宿舍楼-1楼').click();
  await expect(washers).toHaveCount(10);
  await top.getByRole('checkbox', { name: '全选' }).click();
  // All ten are ticked, so this tap unticks the first and leaves nine.
  await washers.first().click();
  await tap(page, '单脱水');
  await expect(top.getByText('即将启动以下设备')).toBeVisible();
  await expect(washers).toHaveCount(9);
  await top.locator('app-nav-header .back').click();

  // A store that closes takes its washers along.
  await top.getByText('1号宿舍楼-1楼').click();
  // Closing the store has emptied the choice, so the answer is the same as when nothing had been
  // ticked.
  await tap(page, '单脱水');
  await expect(toast(page)).toContainText('请至少选择1台设备');
});

test('coin prices are whole yuan, and go with the coin box', async ({ page, top, sandbox, signIn, open }) => {
  await signIn('owner');
  await open(`/washer-home/device-detail/${WITH_COIN_BOX}`);
  const coinBox = top.locator('app-info-row', { hasText: '外接投币机' });
  await coinBox.click();
  await expect(top).toContainText('普通洗4元');
  await top.getByText('设置投币价格').click();
  await top.getByRole('switch').nth(1).click();
  // Typed key by key, as an operator would. The field takes the fraction, and the refusal comes on
  // saving.
  await top.getByLabel('小件洗的价格').pressSequentially('5.5');
  await tap(top, '保存');
  await expect(toast(page)).toContainText('投币机价格必须为正整数');
  await type(top.getByLabel('小件洗的价格'), '2');
  await tap(top, '保存');
  await expect(top).toContainText('洗烘设备详情');
  // Prices are entered in yuan and sent in hundredths: 2 for 小件洗 goes out as 200 under key 6, and
  // the 4 of 普通洗 as 400 under key 5. All four go along although one was typed. The single body
  // also shows that the attempt with 5.5 sent nothing.
  expect(sandbox.requestsTo('device/washer/setCoinPrice').map(({ body }) => body)).toEqual([
    { virtualId: WITH_COIN_BOX, prices: { 8: 100, 6: 200, 5: 400, 7: 600 } },
  ]);

  await coinBox.click();
  await expect(top).toContainText('小件洗2元');
  await tap(top, '删除投币机');
  await expect(coinBox).toContainText('未接入');
});
