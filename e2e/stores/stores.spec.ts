/*
 * Exercises the care of stores: building places up from nothing, choosing them in nested pickers,
 * putting them on a map, editing them and adding a router on the way. The tests set up their
 * situation through the sandbox world, injected faults and scripted phone answers, act through the
 * page, and compare what it shows with the sandbox's records and requests where these matter. In
 * the first test the steps build on each other: the school, its two stores, their hours and a
 * store's rooms. The last test signs in as staff and looks only at which settings are offered.
 */
import { Accounts } from '../../sandbox/accounts/accounts';
import { Places } from '../../sandbox/stores/places';
import { expect, test } from '../fixtures';
import { button, tap, tapHastily, tapTwice, toast, type } from '../hands';

const HERE = { errorCode: '0', result: { longitude: 117.04886, latitude: 30.61289 } };

test('an owner begins with nothing: a school, two stores, their hours at once, rooms', async ({
  page,
  phone,
  sandbox,
  signIn,
  open,
}) => {
  const places = sandbox.world.the(Places);
  await signIn('second owner');
  // Empties both arrays in place. New arrays would have to be handed to the sandbox, while these
  // are the ones it already holds.
  places.subjects.length = places.stores.length = 0;

  await test.step('a school', async () => {
    await open('/sales-points-home');
    await expect(page.getByText('空空如也')).toBeVisible();
    await button(page, '新建学校/酒店/公寓').click();
    await page.getByRole('img', { name: '学校' }).click();

    const form = page.locator('app-edit-service-subject');
    await type(form.getByLabel('学校名称'), '青湖大学');
    await type(form.getByLabel('校区名'), '东校区');
    await button(page, '保存').click();
    // Saving without a region must be turned down. The same words label the button that chooses
    // one, so the message is taken as the last match.
    await expect(page.getByText('请选择区域', { exact: true }).last()).toBeVisible();
    await form.getByRole('button', { name: '请选择区域' }).click();
    await button(page, '确定').click();
    await expect(form.getByText('北京市')).toBeVisible();
    await type(form.getByLabel('详细地址'), '集贤北路1318号');
    // Both taps hit the same button, yet the request count below allows a single school.
    await tapTwice(button(page, '保存'));

    await expect(page.getByText('新建成功！')).toBeVisible();
    await expect(page.getByRole('button', { name: '青湖大学-东校区' })).toBeVisible();
    expect(sandbox.requestsTo('commonality/serviceSubject/create')).toHaveLength(1);
  });

  await test.step('two stores in one building, placed on the map', async () => {
    await page.getByRole('button', { name: '青湖大学-东校区' }).click();
    await button(page, '+营业点').click();

    const form = page.locator('app-outlets-management');
    await type(form.getByLabel('楼名', { exact: true }), '1号楼');
    await type(form.getByLabel('楼层', { exact: true }), '1楼');
    await button(page, '+加一个').click();
    // The second floor field exists only after "+加一个". The exact label keeps longer labels that
    // contain the same word out of the count.
    await type(form.getByLabel('楼层', { exact: true }).nth(1), '2楼');
    await form.getByRole('button', { name: '洗烘' }).click();
    await form.getByRole('button', { name: '入户淋浴' }).click();
    await phone.answers('ZelmorLocationPlugin.getCurrentLocation', HERE);
    await button(page, '获取定位').click();
    await expect(page.getByText('地址：安庆')).toBeVisible();
    // The form below the map has a "确定" of its own, so the button is looked up inside the map's
    // component.
    await page.locator('app-location').getByRole('button', { name: '确定' }).click();
    // 117.04886 from the phone arrives here as 117.04230. The zero at the end shows that the field
    // holds text with five fixed decimals, not a bare number.
    await expect(form.getByLabel('经度')).toHaveValue('117.04230');
    await type(form.getByLabel('客服电话'), '400-820-1234');
    await form.getByRole('button', { name: '确定' }).click();

    await expect(page.getByText('操作成功')).toBeVisible();
    // One form with one building and two floors yields two stores, each named after building and
    // floor.
    expect(places.stores.map(store => store.name)).toEqual(['1号楼-1楼', '1号楼-2楼']);
  });

  await test.step('the same hours for both', async () => {
    await open('/business-hours/1');
    await button(page, '批量设置营业时间').click();
    await expect(page).toHaveURL(/set-business-hours\/1\/add$/);
    await page.getByText('请选择营业点').click();
    await button(page, '全选').click();
    await expect(page.getByRole('heading', { name: '已选2个营业点' })).toBeVisible();
    await button(page, '确认').click();
    await expect(page.getByText('已选2个', { exact: true })).toBeVisible();
    // The second tap of a hasty finger meets "周四" of the new range, and would close the stores on Thursdays.
    const days = page.getByRole('button', { name: /^周/ });
    await tapHastily(page, button(page, '+增加一个'), () => expect(days).toHaveCount(14));
    // A range has seven day buttons, so 14 of them make two ranges. All being pressed shows that
    // the second tap switched no day off.
    await expect(page.getByRole('button', { name: /^周/, pressed: true })).toHaveCount(14);
    // A third range brings the buttons to 21, so the double tap on "删除" has one range too many
    // within reach.
    await tap(page, '+增加一个');
    // A double tap takes one of the two new ranges.
    await tapTwice(button(page, '删除').first());
    await expect(days).toHaveCount(14);
    await tap(page, '删除');
    // By now a single range is left. With more, "周日" would match several buttons, and Playwright
    // refuses to click an ambiguous locator.
    await button(page, '周日').click();
    await button(page, '确认提交').click();

    await expect(page).toHaveURL(/business-hours\/1$/);
    // The days are bits with Monday as the lowest: all seven make 127, and without Sunday's 64 the
    // value is 63.
    for (const { businessInfos } of places.stores) expect(businessInfos[0].businessDay).toEqual([63]);
    await page.getByRole('button', { name: '青湖大学-东校区' }).click();
    await expect(page.getByText('营业时间：00:00-23:59')).toHaveCount(2);

    // Of two stores that are tapped before the list shows the last change, the second opens, as it is by now.
    const late = sandbox.faults.add('commonality/store/getServcieAndStoreTimeList', { lateMs: 60_000 });
    await page.getByRole('button', { name: '1号楼-2楼' }).click();
    await button(page, '周一').click();
    await button(page, '确认提交').click();
    // The list's answer is still held back here, so both taps meet a list that does not know about
    // Monday yet.
    for (const store of ['1号楼-1楼', '1号楼-2楼']) await page.getByRole('button', { name: store }).click();
    late.lift();
    await button(page, '周二').click();
    await button(page, '确认提交').click();
    await expect(page).toHaveURL(/business-hours\/1$/);
    // Without Monday (1) and Tuesday (2), 63 becomes 60. Had the editor started from the stale
    // list, the second change would have brought Monday back and given 61. The first store was
    // tapped but not opened for editing, so it keeps 63.
    expect(places.stores.map(({ businessInfos }) => businessInfos[0].businessDay)).toEqual([[63], [60]]);
  });

  await test.step('rooms', async () => {
    await open('/sales-points-home');
    // The page with the hours has a button for the same school. It must be out of sight first, or
    // the next tap could meet the wrong one.
    await expect(page.locator('app-business-hours')).toBeHidden();
    await page.getByRole('button', { name: '青湖大学-东校区' }).click();
    await page.getByRole('button', { name: '1号楼-1楼' }).click();
    await page.getByRole('tab', { name: '入户淋浴' }).click();
    await page.getByRole('button', { name: '房间管理（通用）' }).click();
    await button(page, '+新建房间').click();
    await button(page, '新建').click();
    await expect(page.getByText('房间号不得为空')).toBeVisible();
    await type(page.getByPlaceholder('输入房间号'), '0101');
    await button(page, '新建').click();
    await expect(page.getByRole('heading', { name: '房间管理-1个' })).toBeVisible();
    // A customer's device stands in the first room by now.
    places.rooms.at(-1)!.categoryType = 1;
    await button(page, '房间号+1').click();
    await expect(page.getByRole('heading', { name: '房间管理-2个' })).toBeVisible();
    // Counting on from 0101 gives 102: the next number is written without the leading zero.
    expect(places.rooms.slice(-2).map(room => room.name)).toEqual(['0101', '102']);
    await button(page, '批量删除').click();
    for (const room of ['0101', '102']) await button(page, room).click();
    // Both rooms were tapped, but the one that has been given a device category cannot be chosen
    // for deletion, so only one counts.
    await expect(page.getByText('已选择1个房间')).toBeVisible();
    await button(page, '退出').click();
    await button(page, '102').click();
    await expect(page.getByText('快速绑定房间设备')).toBeVisible();
    await expect(button(page, '+ 添加淋浴蓝牙水控')).toBeVisible();
  });
});

test('each picker answers its own asker, also one inside another', async ({
  page,
  sandbox,
  signIn,
  open,
}) => {
  await signIn('owner');
  await open('/set-service-phone/1/add');
  await page.getByText('请选择营业点').click();

  const stores = page.locator('app-stores-selector');
  await expect(stores.getByRole('button', { name: '全选' })).toHaveCount(4);
  // The one without stores has nothing left to choose.
  await expect(stores.getByRole('button', { name: '全选', pressed: true })).toHaveCount(1);
  await stores.getByRole('button', { name: '青禾公寓-滨江店' }).click();
  await button(page, 'A座-2楼').click();

  // On the way to a new store another picker asks for its service subject.
  await stores.getByRole('button', { name: '+营业点' }).click();
  await page.getByRole('button', { name: '所属学校/酒店/公寓' }).click();
  const subjects = page.locator('app-service-subject-select');
  // The new store was started from this subject, so the inner picker must open with it already
  // pressed, whatever the outer picker holds.
  await expect(subjects.getByRole('button', { name: '青禾公寓-滨江店' })).toHaveAttribute(
    'aria-pressed',
    'true',
  );
  await subjects.getByRole('button', { name: '云栖里酒店' }).click();
  await subjects.getByRole('button', { name: '确认' }).click();
  const editor = page.locator('app-outlets-management');
  await expect(editor.getByRole('button', { name: '所属学校/酒店/公寓' })).toContainText('云栖里酒店');
  await editor.getByRole('button', { name: '返回' }).click();

  // A search narrows the list; what is confirmed then reaches the first asker.
  await expect(stores.getByRole('heading', { name: '已选0个营业点' })).toBeVisible();
  await stores.getByRole('button', { name: '搜索' }).click();
  // The blanks around and inside the words must not matter: this still has to find "9楼".
  await type(page.getByLabel('搜索内容'), ' 9 楼 ');
  await page.keyboard.press('Enter');
  await expect(stores.getByRole('button', { name: '9楼' })).toBeVisible();
  await stores.getByRole('button', { name: '青禾公寓-滨江店' }).click();
  await button(page, 'A座-9楼').click();
  await stores.getByRole('button', { name: '确认' }).click();
  // The outer page shows one store, although the picker below it was left for a new store and
  // another subject in between.
  await expect(page.getByText('已选1个', { exact: true })).toBeVisible();

  // Going back changes nothing.
  await page.getByText('请选择营业点').click();
  await stores.getByRole('button', { name: '清空' }).click();
  await expect(stores.getByRole('heading', { name: '已选0个营业点' })).toBeVisible();
  await stores.getByRole('button', { name: '返回' }).click();
  await type(page.getByLabel('客服号码'), '400-820-1234');
  await button(page, '确认提交').click();
  await expect(page.getByText('批量设置成功')).toBeVisible();

  const [{ body }] = sandbox.requestsTo('commonality/store/batchModifyStoreMobile');
  const store = sandbox.world.the(Places).stores.find(({ name }) => name === 'A座-9楼')!;
  // The exact body shows that neither the subject chosen in the inner picker nor the selection
  // cleared before going back has found its way into the request.
  expect(body).toEqual({ storeIds: [store.storeId], mobile: '400-820-1234', businessType: '1' });
});

test('a staff member keeps single stores where new ones come by themselves, until all are handed over', async ({
  page,
  sandbox,
  signIn,
  open,
}) => {
  await signIn('owner');
  const member = sandbox.world.the(Accounts).withMobile('13800000002');
  // Sets up both kinds of responsibility at once: store 1001 singly, and subject 101 as a whole,
  // whose new stores are added automatically.
  Object.assign(member.staff!, { scope: [1001], serviceSubjectScope: [101] });
  await open(`/personnel-detail/${member.id}`);
  await page.getByText('管辖范围').click();
  const stores = page.locator('app-stores-selector');
  await expect(stores.getByRole('heading', { name: '已选1个营业点' })).toBeVisible();
  await button(stores, '1号宿舍楼-3楼').click();
  await expect(page.getByText('您已开启‘自动更新营业点’，无法修改营业点范围')).toBeVisible();
  const handsOver = stores.getByRole('switch');
  // Turning the switch off drops the whole selection to 0; turning it on again takes in all four
  // stores, no longer just the one from before.
  await handsOver.click();
  await expect(stores.getByRole('heading', { name: '已选0个营业点' })).toBeVisible();
  await handsOver.click();
  await expect(stores.getByRole('heading', { name: '已选4个营业点' })).toBeVisible();
  await button(stores, '确认').click();
  await button(page.locator('app-personnel-detail'), '保存').click();
  await expect(page.getByText('保存成功')).toBeVisible();
  // The number in the picker's heading has to arrive in the member's record once both the picker
  // and the page around it are confirmed.
  expect(member.staff!.scope).toHaveLength(4);
});

test('a place on the map is the one under the marker', async ({ page, phone, signIn, open }) => {
  await signIn('owner');
  await open('/outlets-management/add');
  // The answers are used up in order: the first request for the position hangs, the second gets
  // the coordinates. That is why the test must go through the retry.
  await phone.answers('ZelmorLocationPlugin.getCurrentLocation', 'silence', HERE);
  // One answer for each lookup: an empty one for the located position, which shows as a failed
  // address, then silence for the first tap on the map and an address for the second.
  await phone.answers('WebMap.lookUp', {}, 'silence', { address: '新的地址' });
  await button(page, '获取定位').click();
  await expect(page.getByText('正在定位')).toBeVisible();
  await button(page, '返回 重试').click();
  await button(page, '获取定位').click();
  await expect(page.getByText('地址：地址解析失败')).toBeVisible();
  await expect(page.getByText('正在定位')).toHaveCount(0);

  // The address of the first tap never comes; the second tap is the one that counts.
  await page.mouse.click(100, 300);
  await page.mouse.click(250, 500);
  await page.locator('app-location').getByRole('button', { name: '确定' }).click();
  const editor = page.locator('app-outlets-management');
  await expect(editor.getByText('新的地址')).toBeVisible();
  const longitude = editor.getByLabel('经度');
  // This is the longitude under the second tap, so position and address belong to the same spot.
  await expect(longitude).toHaveValue('117.04347');

  // The decimal point stays while it is corrected by hand.
  await longitude.press('End');
  // Five deletions turn 117.04347 into "117." with the point at the end. If the field were
  // rewritten as a number at that moment, the point would vanish and the 5 would make 1175.
  for (let digits = 5; digits; digits--) await longitude.press('Backspace');
  await longitude.press('5');
  await expect(longitude).toHaveValue('117.5');
});

test('a store that did not load cannot be written over', async ({ page, sandbox, signIn, open }) => {
  await signIn('owner');
  // Only the first request for the details is refused, so loading again succeeds.
  sandbox.faults.add('commonality/store/detail', { answer: 'refusal', message: '系统繁忙', times: 1 });
  await open('/outlets-management/detail?storeId=1001&storeName=1号宿舍楼-1楼&approvedStatus=02');
  await expect(page.getByText('系统繁忙')).toBeVisible();
  const editor = page.locator('app-outlets-management');
  // Without the loaded details the form has nothing valid to submit, and saving it could replace
  // the stored values with blanks.
  await expect(editor.getByRole('button', { name: '确定' })).toBeHidden();
  await button(page, '重新加载').click();
  await expect(editor.getByText('1号宿舍楼-1楼')).toHaveCount(2);
  await expect(editor.getByRole('button', { name: '确定' })).toBeVisible();
});

test('a store saves what was changed, and keeps a business that has devices', async ({
  page,
  sandbox,
  signIn,
  open,
}) => {
  await signIn('owner');
  const store = sandbox.world.the(Places).stores.find(({ storeId }) => storeId === 1003)!;
  // The record is live and changes with the update. Without a deep copy, the comparison at the end
  // would hold the store against itself.
  const before = structuredClone(store);
  await open('/outlets-management/detail?serviceSubjectId=101&storeId=1003&storeName=2号宿舍楼-1楼');
  const editor = page.locator('app-outlets-management');
  // This business has devices in the store, so the tap must be refused and the business must stay
  // selected.
  await button(editor, '洗烘').click();
  await expect(page.getByText('已绑定设备的品类不允许取消')).toBeVisible();
  await type(editor.getByLabel('洗烘客服电话'), '400-820-1234');
  // A tap beside a name leads to its end, one on the words beside a switch to the switch.
  await editor.getByLabel('楼名', { exact: true }).tap({ position: { x: 4, y: 12 } });
  // Typed on the keyboard without naming a field, so the character lands wherever the tap left the
  // cursor. At the end of the name it turns "2号宿舍楼" into "2号宿舍楼东".
  await page.keyboard.type('东');
  // Three taps must end at off. If a tap on the words toggled the switch twice, it would be back
  // on after each of them.
  for (const _ of ['off', 'on', 'off']) await editor.getByText('开启筒自洁').tap();
  // The first update is refused, so the edits have to survive in the form for the second attempt.
  sandbox.faults.add('commonality/store/update', { answer: 'refusal', message: '系统繁忙', times: 1 });
  await button(editor, '确定').click();
  await expect(page.getByText('系统繁忙')).toBeVisible();
  await button(editor, '确定').click();
  await expect(page.getByText('操作成功')).toBeVisible();
  before.name = '2号宿舍楼东-1楼';
  Object.assign(before.businessInfos[0], { mobile: '400-820-1234', selfCleanEnable: 0 });
  // The copy now carries the three expected edits: name, phone number and self-cleaning.
  // Everything else in it must still match the record, which shows that the update has not
  // disturbed other fields.
  expect(store).toMatchObject({ ...before });
});

test('a new store takes a router that is added on the way, and both are found although no answer came', async ({
  page,
  top,
  sandbox,
  signIn,
  open,
}) => {
  await signIn('second owner');
  await open('/sales-points-home');
  await top.getByRole('button', { name: '橙子青年社区-东门店' }).click();
  await tap(top, '+营业点');
  await tap(top, '洗烘');
  const none = top.getByText('无可选路由器');
  await expect(none).toBeVisible();
  await tap(top, '+路由器');
  await tap(top, '+新增路由器');
  await type(top.getByLabel('无线名称'), 'Chengzi-1');
  await type(top.getByLabel('无线密码'), 'chengzi-88');
  await type(top.getByLabel('路由器位置'), '1号楼');
  // The router is created although its answer is a 504. The list must therefore be fetched afresh
  // on the way back, not extended from the answer.
  sandbox.faults.add('commonality/router/create', { answer: 504, done: true, times: 1 });
  await tap(top, '保存');
  await expect(toast(page)).toContainText('网络异常，请确认结果后再试');
  await tap(top, '返回');
  await expect(top).toContainText('Chengzi-1');
  await tap(top, '返回');
  // The form of the new store was open all along and said that there was no router. It has to
  // notice the new one on return.
  await expect(none).toHaveCount(0);
  await top.getByRole('button', { name: '路由器配网' }).click();
  await button(page, 'Chengzi-1').click();

  await type(top.getByLabel('楼名', { exact: true }), '9号楼');
  await type(top.getByLabel('楼层', { exact: true }), '1楼');
  await type(top.getByLabel('经度'), '117.04');
  await type(top.getByLabel('纬度'), '30.6');
  await type(top.getByLabel('客服电话'), '400-820-1234');
  // The same loss once more, now for the store itself: it is saved, the app cannot know it, and
  // the subject's page must show it when opened again.
  sandbox.faults.add('commonality/store/create', { answer: 504, done: true, times: 1 });
  await tap(top, '确定');
  await expect(toast(page)).toContainText('网络异常，请确认结果后再试');
  await tap(top, '返回');
  await top.getByRole('button', { name: '橙子青年社区-东门店' }).click();
  await expect(top).toContainText('9号楼-1楼');
});

test('the operational settings offer what applies and is allowed', async ({ page, signIn, open }) => {
  await signIn('staff');
  const entries = page.locator('app-set-operationalsetting').getByRole('button', { name: '批量修改' });
  await open('/set-operationalsetting?type=shower');
  // Given a list, toHaveText also checks the number of matches, so showers must offer this staff
  // member exactly one entry.
  await expect(entries).toHaveText([/营业点定位/]);
  await open('/set-operationalsetting?type=water');
  await expect(entries).toHaveCount(5);
  await entries.last().click();
  await expect(page).toHaveURL(/bat-set-conversionfactor\?type=water&categoryType=3$/);
});
