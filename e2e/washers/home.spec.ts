/*
 * Washer pages are driven in a browser, and what they show is compared with figures computed from
 * the sandbox's own objects. A test signs in, opens an address, acts through the shared hands,
 * then reads the page or the requests the sandbox has kept. The world objects are live: a change
 * made to them before a page loads reaches that page, and expectations computed later see what the
 * page's own actions did. Faults added to the sandbox hold back, refuse or lose single answers, so
 * the order of adding a fault and tapping matters.
 */
import type { Locator, Page } from '@playwright/test';
import { Accounts } from '../../sandbox/accounts/accounts';
import { earned } from '../../sandbox/ledger';
import { Places } from '../../sandbox/stores/places';
import { Washers } from '../../sandbox/washers/washers';
import { expect, test } from '../fixtures';
import { chooseStores, figure, tap, tapBesidePanel, tapTwice, turnTo } from '../hands';

/** Chooses one service subject and no other. */
async function chooseSubject(top: Locator, name: string) {
  // Tapping 不限 first drops an earlier choice. Without it a second call would leave two subjects
  // chosen, and the button that must read 已选1个 would never appear.
  await top.locator('app-fix-multiple-subject > button').click();
  await top.getByText('不限', { exact: true }).click();
  await top.locator('app-choice-row', { hasText: name }).click();
  await top.getByRole('button', { name: '确定(已选1个)' }).click();
}

/** Turns the wheel of a program's parameter to another option. */
async function pick(page: Page, param: string, option: string) {
  const wheel = page.locator('app-wheel');
  await page.getByRole('button', { name: param }).click();
  await turnTo(wheel.locator('ion-picker-column'), option);
  await tap(wheel, '确定');
  // The wheel has to be gone before a caller goes on, since it would otherwise still lie over the
  // panel and take the next tap.
  await expect(wheel).toHaveCount(0);
}

test('the home counts what its lists show, leads there, and tells of yesterday each day', async ({
  page,
  sandbox,
  signIn,
  open,
  pass,
  top,
  phone,
}) => {
  const owner = await signIn('owner');
  // Expected counts come from the washers this account may see, so they can be compared with the
  // tiles whatever else the sandbox holds.
  const washers = sandbox.world.the(Washers).seenBy(owner);
  const count = (status: string) => washers.filter(washer => washer.status === status).length;
  await open('/washer-home');
  const asked = () => sandbox.requestsTo('statistics/washer/overview').length;
  await expect.poll(asked).toBe(1);
  const wakeNextDay = async () => {
    await pass(24 * 3_600_000);
    await phone.emits('App', 'appStateChange', { isActive: true });
  };
  // Coming back on the same day must not ask for the statistics again. The opening makes one
  // request, this wake adds none and the wake a day later adds one, hence 2 below.
  await phone.emits('App', 'appStateChange', { isActive: true });
  await wakeNextDay();
  await expect.poll(asked).toBe(2);

  // Each row ties a tile to the status it counts and to the tab number that ends the address. The
  // same count must stand on the tile and on the tab it leads to.
  const tiles: [name: string, status: string, tab: number][] = [
    ['占用', 'work', 1],
    ['空闲', 'idle', 2],
    ['故障', 'fault', 3],
    ['停用', 'disable', 4],
  ];
  for (const [name, status, tab] of tiles) {
    await top.getByRole('button', { name: `${name}：${count(status)}` }).click();
    await expect(page).toHaveURL(new RegExp(`washer-home/device-list/${tab}$`));
    await expect(top.getByRole('tab', { name })).toContainText(String(count(status)));
    await page.goBack();
  }

  await figure(top, '问题反馈').click();
  await expect(page).toHaveURL(/complain-list\?category=1$/);
  await page.goBack();
  await tap(top, '计费价格');
  await expect(page).toHaveURL(/price-home\?id=1&type=washer$/);
  await page.goBack();

  // The code has to be laid ready before 扫一扫 is tapped. The address is then built from the
  // washer's virtualId, not from the scanned text.
  await phone.scans(washers[0].qrCode);
  await tap(top, '扫一扫');
  await expect(page).toHaveURL(new RegExp(`device-detail/${washers[0].virtualId}$`));
  await tap(top, '显示收入');
  await expect(figure(top, '今日收入')).not.toHaveText('***');
  // Only one income request fails. After the new day the revealed figure must fall back to ***
  // because its renewal was lost, rather than keep yesterday's sum; the next tap asks again and
  // succeeds, as the fault is used up.
  sandbox.faults.add('device/washer/income', { answer: 504, times: 1 });
  await wakeNextDay();
  await expect(figure(top, '今日收入')).toHaveText('***');
  await tap(top, '显示收入');
  await expect(figure(top, '今日收入')).not.toHaveText('***');
});

test('a slow answer about one school never stands under another', async ({ sandbox, signIn, open, top }) => {
  await signIn('owner');
  const washers = sandbox.world.the(Washers).all;
  const places = sandbox.world.the(Places);
  // Joins subject to stores to washers by id. A name that matches no subject throws at the
  // destructuring, so a renamed subject shows up here and not as a wrong count.
  const idleIn = (name: string) => {
    const { serviceSubjectId } = places.subjects.find(subject => subject.name === name)!;
    const stores = places.stores.filter(store => store.serviceSubjectId === serviceSubjectId);
    return washers.filter(
      ({ status, storeId }) => status === 'idle' && stores.some(store => store.storeId === storeId),
    ).length;
  };
  await open('/washer-home');
  // The first numbers must have arrived before the fault is added. Otherwise the page's own
  // opening request could use up the single late answer meant for the first school.
  await expect(top.getByText('空闲：')).not.toHaveText('空闲：--');

  const late = sandbox.faults.add('device/washer/tab/list', { lateMs: 60_000, times: 1 });
  await chooseSubject(top, '江淮理工学院-龙山校区');
  // The old count has to vanish as soon as the choice changes; -- stands while the answer is held
  // back.
  await expect(top.getByText('空闲：')).toHaveText('空闲：--');
  await chooseSubject(top, '青禾公寓-滨江店');
  await expect(top.getByText('空闲：')).toHaveText(`空闲：${idleIn('青禾公寓-滨江店')}`);
  // Lets the first school's answer go only after the second school's count is on the page, which
  // is the order that could overwrite it.
  late.lift();
  await expect(top.getByText('空闲：')).toHaveText(`空闲：${idleIn('青禾公寓-滨江店')}`);
});

test('the income of a store and a month, and what a refund takes from it', async ({
  page,
  sandbox,
  signIn,
  open,
  top,
}) => {
  const owner = await signIn('owner');
  const store = sandbox.world.the(Places).stores.find(({ name }) => name === 'A座-2楼')!;
  // Month borders are taken at midnight in +08:00 and in seconds, like createAt. The range is half
  // open: an order at exactly 1 May 00:00 belongs to May, and April spans 30 × 86,400 = 2,592,000
  // seconds.
  const [april, may] = ['2026-04-01', '2026-05-01'].map(day => Date.parse(`${day}T00:00:00+08:00`) / 1000);
  const orders = sandbox.world
    .the(Washers)
    .ordersSeenBy(owner)
    .filter(({ createAt }) => createAt >= april && createAt < may);
  // Sums cents and prints yuan with two decimals, so 1250 gives 12.50. The sum is worked out anew
  // at each call from the same order objects, which is why a refund made later changes the result.
  const income = (some = orders) => (some.reduce((sum, order) => sum + earned(order), 0) / 100).toFixed(2);
  const here = orders.filter(({ storeId }) => storeId === store.storeId);

  const trend = top.locator('section', { hasText: '经营趋势' });
  const total = figure(trend, '实际收入(元)');
  await open('/washer-home/statistics');

  await test.step('the month before', async () => {
    await tap(top, '展开更多');
    await tap(trend, '上一段');
    await expect(trend.getByRole('button', { name: '开始时间' })).toHaveText('2026年04月01日');
    await expect(trend.getByRole('button', { name: '结束时间' })).toHaveText('2026年04月30日');
    await expect(total).toHaveText(income());
    // One header row plus the thirty days of April.
    await expect(top.locator('app-chart-time tr'), 'all days stay unfolded').toHaveCount(1 + 30);
    // Stores can only be picked within a subject. The tap without one brings the message, and the
    // next step therefore chooses the subject first.
    await tap(trend, '全部放置点');
    await expect(page.getByText('请先选择学校/酒店/公寓')).toBeVisible();
  });

  await test.step('one store', async () => {
    await chooseSubject(top, '青禾公寓-滨江店');
    await tap(trend, '全部放置点');
    await page.locator('app-choice-row', { hasText: store.name }).click();
    await tap(page, '确定(已选1个)');
    await expect(trend.getByRole('button', { name: '已选1个' })).toBeVisible();
    await expect(total).toHaveText(income(here));
    // Index 1 skips the header, so the first day listed is expected to be the 30th: the latest
    // comes on top.
    await expect(top.locator('app-chart-time tr').nth(1)).toContainText('30');
  });

  await test.step('its devices', async () => {
    await top.getByRole('tab', { name: '按设备' }).click();
    const row = top.locator('app-chart-subject-service');
    await expect(row).toHaveCount(1);
    await expect(row).toContainText(`共${income(here)}元`);
    await row.getByRole('button').click();
    // The device of the first order is taken because it surely has an order in this store and
    // month.
    const device = here.filter(({ deviceId }) => deviceId === here[0].deviceId);
    await expect(row.getByText(`收入${income(device)}元`)).toBeVisible();

    // Stores asked for anew don't stand over what their devices had earned before.
    await top.getByRole('tab', { name: '按设备' }).click();
    await expect(row.locator('app-chart-device-item')).toHaveCount(0);
  });

  await test.step('a refund takes from it', async () => {
    // Kept as text before the refund, since income() would give the new sum afterwards.
    const before = income();
    const order = here.find(({ isHistoryOrder, isCashBack }) => isHistoryOrder && !isCashBack)!;
    await open(`/washer-home/order-details?id=${order.id}`);
    await tap(top, '退款');
    await tap(page.locator('ion-alert'), '确定');
    await expect(page.getByText('订单退款成功')).toBeVisible();

    await open('/washer-home/statistics');
    // The page is opened afresh, so April has to be reached again and no store is chosen any more.
    // The total is thus compared with all orders, not with those of the one store.
    await tap(trend, '上一段');
    // Makes sure that the refund really changed the expected sum; without this the next check
    // could pass although nothing was taken off.
    expect(income()).not.toBe(before);
    await expect(total).toHaveText(income());
  });
});

test('names and amounts keep their ends on a narrow phone', async ({ page, sandbox, signIn, open, top }) => {
  const owner = await signIn('owner');
  // Payments grow a hundredfold before the page opens, so that its first answers already carry the
  // long amounts.
  for (const order of sandbox.world.the(Washers).ordersSeenBy(owner)) order.payment *= 100;
  const [subject] = sandbox.world.the(Places).subjects;
  subject.name = '江淮理工学院龙山校区第三食堂西侧学生宿舍片区';
  await page.setViewportSize({ width: 360, height: 740 });
  await open('/washer-home/statistics');
  await chooseSubject(top, subject.name);
  // Waits for six digits before the point. Measuring earlier would judge the short placeholder
  // instead of the wide figure.
  await expect(figure(top, '上月收入(元)')).toHaveText(/^\d{6}\.\d\d$/);

  const cut = await top.locator('.card, .band').evaluateAll(places =>
    places.flatMap(place => {
      // This runs in the browser. The limit is the inner right edge: a box ending at 350 with 16
      // of padding gives 334, and the extra pixel forgives fractions, so 334.6 passes and 336 is
      // reported by its text.
      const end = place.getBoundingClientRect().right - parseFloat(getComputedStyle(place).paddingRight);
      const inside = [...place.querySelectorAll('.figures b, .chip, .search')];
      return inside.filter(one => one.getBoundingClientRect().right > end + 1).map(one => one.textContent);
    }),
  );
  expect(cut).toEqual([]);
});

test('who may not know how many devices there are finds no trace of them', async ({
  sandbox,
  signIn,
  open,
  top,
}) => {
  const clerk = sandbox.world.the(Accounts).withMobile('13800000002');
  // The permissions must be added before signing in, as the pages are to be opened with them
  // already in force.
  clerk.staff!.includePermissions.push(1200, 1203);
  await signIn('staff');

  await open('/washer-home');
  // A loaded figure shows that the answer is in. Checking for absence on a page still empty would
  // prove nothing.
  await expect(figure(top, '本月订单数(单)')).not.toHaveText('--');
  await expect(top.getByText('本月运行设备')).toHaveCount(0);

  await open('/washer-home/statistics');
  await expect(figure(top, '新增顾客(位)')).not.toHaveText('--');
  await expect(top.locator('.figures, table, app-tab-chart', { hasText: '运行设备' })).toHaveCount(0);
  await expect(top.getByRole('tab', { name: '按设备' })).toHaveCount(0);
});

test('a switch for several stores is sent once and stays', async ({ page, sandbox, signIn, open, top }) => {
  await signIn('owner');
  // Each call builds new pairs of name and switch value, so the list kept in before doesn't follow
  // later changes to the stores.
  const stores = () =>
    sandbox.world
      .the(Places)
      .stores.filter(({ businessType }) => businessType.washer)
      .map(({ name, businessInfos }) => [
        name,
        businessInfos.find(({ category }) => category === 'washer')!.selfCleanEnable,
      ]);
  const before = stores();
  await open('/washer-home/operationalsetting');
  await top.getByRole('button', { name: '批量开/关筒自洁程序' }).click();
  // Saving with no store chosen only brings the message. The single request counted at the end
  // also proves that this tap sent none.
  await tap(top, '保存');
  await expect(page.getByText('请选择营业点！')).toBeVisible();

  await chooseStores(top, '青禾公寓-滨江店', 'A座-2楼', 'B座-负1楼');
  await expect(top.getByText('已选中2个营业点')).toBeVisible();
  await tapTwice(top.getByRole('button', { name: '保存' }));
  await expect(page.getByText('批量修改筒自洁成功')).toBeVisible();
  await expect(page).toHaveURL(/operationalsetting/);

  expect(sandbox.requestsTo('commonality/store/updateSelfClean')).toHaveLength(1);
  const changed = ['A座-2楼', 'B座-负1楼'];
  // The expectation is the earlier list with just the two chosen stores set to 0. A change to
  // another store, or a change of order, fails as well.
  expect(stores()).toEqual(before.map(([name, on]) => [name, changed.includes(name as string) ? 0 : on]));
});

test('a store keeps its program with the time that it really takes', async ({
  page,
  sandbox,
  signIn,
  open,
  top,
}) => {
  await signIn('owner');
  const saved = () => sandbox.requestsTo('device/washer/store/params').map(({ body }) => body);

  await open('/washer-home/operationalsetting');
  await top.getByRole('button', { name: '批量设置10kg滚筒机程序' }).click();
  await chooseStores(top, '青禾公寓-滨江店', 'A座-2楼');
  await top.getByRole('button', { name: '普通洗' }).click();
  await expect(page.getByText('预计程序运行时长 36分钟')).toBeVisible();

  // The platform has not said yet how long it takes now: nothing false is shown, and nothing false is saved.
  const refuse = (message: string) =>
    sandbox.faults.add('device/washer/wash/mode/params', { answer: 'refusal', message, times: 1 });
  refuse('服务繁忙');
  await pick(page, '洗涤时间', '20分钟');
  await expect(page.getByText('预计程序运行时长 --分钟')).toBeVisible();
  // Saving has to ask for the running time first while it is unknown. That question is refused
  // too, so nothing may be saved; the second tap gets an answer and goes through.
  refuse('参数无效');
  await tap(page.locator('.panel').last(), '保存');
  await expect(page.getByText('参数无效')).toBeVisible();
  expect(saved()).toEqual([]);
  await tap(page.locator('.panel').last(), '保存');
  await expect(page.getByText('设置成功！')).toBeVisible();
  // The time follows the wash: 14 minutes of washing gave 36 in all, so 20 minutes give 36 + 6 =
  // 42. The 42 must be the platform's late answer, not the old 36.
  const parameters = { wash_time: 20, rinse_times: 2, spin_time: 6, time_remaining: 42 };
  const { storeId } = sandbox.world.the(Places).stores.find(({ name }) => name === 'A座-2楼')!;
  expect(saved()).toEqual([{ storeIds: [storeId], deviceWashModelId: 31, deviceTypeId: '9', parameters }]);

  await top.getByRole('button', { name: '普通洗' }).click();
  const washing = page.getByRole('button', { name: '洗涤时间' });
  await expect(washing).toContainText('20分钟');

  // Another store has saved nothing, and is not offered what this one has.
  await tapBesidePanel(page);
  // A座-2楼 is still chosen, so naming it again takes it off and leaves A座-9楼 alone. That is why the
  // count reads 1 although two stores are tapped.
  await chooseStores(top, '青禾公寓-滨江店', 'A座-2楼', 'A座-9楼');
  await expect(top.getByText('已选中1个营业点')).toBeVisible();
  await top.getByRole('button', { name: '普通洗' }).click();
  await expect(washing).toContainText('14分钟');
});

test('what was picked for several stores stands again, until the defaults are restored', async ({
  page,
  sandbox,
  signIn,
  open,
  top,
  phone,
}) => {
  await signIn('owner');
  const time = (minutes: number) => page.getByText(`预计程序运行时长 ${minutes}分钟`);
  await open('/washer-home/operationalsetting');
  await top.getByRole('button', { name: '批量设置KZQ波轮机程序' }).click();
  await chooseStores(top, '青禾公寓-滨江店', 'A座-2楼', 'A座-9楼');

  await top.getByRole('button', { name: '普通洗' }).click();
  await expect(time(33)).toBeVisible();
  // The default wash here is 12 minutes with 33 in all, so 20 minutes bring 33 + 8 = 41. The panel
  // is then closed without saving, and the other program must still show its own 20.
  await pick(page, '洗涤时间', '20分钟');
  await expect(time(41)).toBeVisible();
  await tapBesidePanel(page);
  await top.getByRole('button', { name: '小件洗' }).click();
  await expect(time(20)).toBeVisible();
  await tapBesidePanel(page);
  await top.getByRole('button', { name: '普通洗' }).click();
  await expect(time(41)).toBeVisible();

  // Back takes away the question alone: the program under it opened before.
  const question = page.getByRole('alertdialog');
  await tap(page, '恢复默认设置');
  await expect(question).toBeVisible();
  await phone.pressBack();
  await expect(question).toBeHidden();
  await expect(time(41)).toBeVisible();
  await tap(page, '恢复默认设置');
  await tap(question, '确认');
  await expect(page.getByText('设置成功！')).toBeVisible();
  // Read only after the success message, since taking the body of a request that hasn't been made
  // would throw. It is also the first save of this test: the picks before it sent none.
  const [{ body }] = sandbox.requestsTo('device/washer/store/params');
  // The picked 20 and 41 must give way to 12 and 33 both in what is sent and in the panel opened
  // next. The type is a number here, while the 10kg page sends the string 9.
  expect(body).toMatchObject({ deviceTypeId: 8, parameters: { wash_time: 12, time_remaining: 33 } });
  await top.getByRole('button', { name: '普通洗' }).click();
  await expect(time(33)).toBeVisible();
});
