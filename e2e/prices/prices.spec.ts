/*
 * Sets prices for each kind of device the way an owner does: from the list of service subjects to
 * the price cards, into the form, and back to the cards. The small helpers find fields, cards and
 * lines by their visible words, and `openPrices` and `tick` cover the steps that recur. Most tests
 * first try values that must be refused, then save valid ones and read them again on the card or
 * in the form. The sandbox supplies the data, records the requests and can hold back or fail an
 * answer through `faults`. A fault that is held back lasts until `lift`, which lets a test act
 * before the answer is there.
 */
import type { Locator, Page } from '@playwright/test';
import { Prices, type Priced } from '../../sandbox/prices/prices';
import { BoxedWashers } from '../../sandbox/washers/binding';
import { expect, test } from '../fixtures';
import { confirm, tap, tapWidely, toast, type } from '../hands';
import { BindForm } from '../bind-form';

const SCHOOL = '江淮理工学院-龙山校区';
const APARTMENT = '青禾公寓-滨江店';
/**
 * Names one set of price groups in the sandbox: washers of type 9, shown as 10kg滚筒机, at the
 * subject 101, which is `SCHOOL`.
 */
const WASHERS: Priced = { kind: 'washer', serviceSubjectId: 101, typeId: 9 };

/**
 * `exact` is needed because labels are otherwise matched by part, and the name of one program may
 * be contained in that of another.
 */
const priceField = (place: Locator, name: string) => place.getByLabel(`${name}价格`, { exact: true });
/**
 * Matches any text within the card and not its title alone, so the words passed in must not occur
 * in a neighbouring card.
 */
const card = (top: Locator, title: string) => top.locator('app-price-group-card', { hasText: title });
const line = (place: Locator, name: string) => place.locator('app-price-line', { hasText: name });
const add = (top: Locator) => tap(top, '营业点有特殊计费规则？再增加一条');

/** Opens the prices of a service subject from the list of all. */
async function openPrices(top: Locator, subject: string, word = '查看') {
  // A subject that has prices offers 查看; one without any offers 新建, which the caller has to pass
  // as `word`.
  await tap(top.locator('section', { hasText: subject }), word);
}

/** Ticks stores for a special price. */
async function tick(page: Page, top: Locator, ...stores: string[]) {
  // The sheet carries the name of the school, so this helper works for stores of `SCHOOL` only.
  await tap(top, '选择');
  const sheet = page.getByRole('dialog', { name: SCHOOL });
  for (const store of stores) await sheet.getByRole('checkbox', { name: store }).click();
  await tap(sheet, '关闭');
}

test('a default price for washers', async ({ page, top, sandbox, signIn, open }) => {
  const prices = sandbox.world.the(Prices);
  await signIn('owner');
  await open('/price-home?id=1&type=washer');
  await top.getByRole('heading', { name: SCHOOL }).tap();
  await top.getByRole('button', { name: '10kg滚筒机' }).click();
  await expect(line(card(top, '默认'), '羽绒洗')).toContainText('隐藏');

  // The platform has a program more than the price. What is typed while it comes goes on where it began.
  prices.groups(WASHERS)[0].priceInfo.splice(1, 1);
  // The answer is held back for up to a minute, so the typing below surely happens before the
  // programs have come. After `lift` the form fills up, and the typing must go on undisturbed.
  const known = sandbox.faults.add('washer/price/getPriceDetail', { slowMs: 60_000 });
  await tap(card(top, '默认'), '修改');
  await type(priceField(top, '普通洗'), '.5');
  known.lift();
  await type(priceField(top, '小件洗'), '3');
  // What was typed as .5 is completed to 0.5, and it has survived the late arrival of the
  // programs.
  await expect(priceField(top, '普通洗')).toHaveValue('0.5');

  await type(priceField(top, '超强洗'), '');
  await tap(top, '保存');
  await expect(toast(page)).toContainText('请完整填写价格');
  // One hundredth above 99, the smallest step that the limit has to refuse.
  await type(priceField(top, '超强洗'), '99.01');
  await tap(top, '保存');
  await expect(toast(page)).toContainText('价格应小于99元');
  // The words beside the old price lead to it, and it gives way; then its first digit alone is another.
  await tapWidely(top.getByText('超强洗'));
  await expect(priceField(top, '超强洗')).toBeFocused();
  // Traced through: 3.20 is typed, Home goes to the front, Delete leaves .20, and the 6 makes it
  // 6.20. The field must not complete .20 to 0.20 in between, or the result would be another
  // number.
  await page.keyboard.type('3.20');
  await page.keyboard.press('Home');
  await page.keyboard.press('Delete');
  await page.keyboard.type('6');
  // Only the answer of the list is held back; the save itself goes through. So the form is opened
  // again while the card still shows the old price.
  const late = sandbox.faults.add('washer/getPriceGroupList', { lateMs: 60_000 });
  await tap(top, '保存');
  await expect(toast(page)).toContainText('修改成功');
  // The next change begins with this one, also before the list shows it.
  await tap(card(top, '默认'), '修改');
  late.lift();
  await expect(priceField(top, '超强洗')).toHaveValue('6.20');
  await tap(top, '返回');
  await expect(line(card(top, '默认'), '超强洗')).toContainText('6.20元');

  // To look at prices nobody waits for the lists that lead there.
  sandbox.faults.add('washer/price/allWasherPriceInfo', { lateMs: 60_000 });
  // One list comes late and the other fails with 504, yet the cards must appear, since they depend
  // on neither.
  sandbox.faults.add('washer/price/serviceSubject/priceIndex', { answer: 504 });
  await tap(top, '返回');
  await top.getByRole('button', { name: '10kg滚筒机' }).click();
  await expect(card(top, '默认')).toBeVisible();
  await tap(top, '返回');
  await tap(top, '返回');
  await openPrices(top, SCHOOL);
  await expect(top.getByRole('heading', { name: '请选择' })).toBeVisible();
});

test('a special price for one store, until it is deleted', async ({ page, top, sandbox, signIn, open }) => {
  // A function, so that the groups are read afresh after the deletion, while `before` keeps the
  // number from the start.
  const prices = () => sandbox.world.the(Prices).groups(WASHERS);
  const before = prices().length;
  await signIn('owner');
  await open('/price-home?id=1&type=washer');
  await openPrices(top, SCHOOL);
  await top.getByRole('button', { name: '10kg滚筒机' }).click();

  await add(top);
  await expect(top).toContainText('已选中');
  await tap(top, '修改');
  await expect(top.getByLabel('名称')).toBeFocused();
  // The name is filled in already, so everything is selected first and the new text replaces it.
  // `insertText` puts the characters in at once, without a key for each.
  await page.keyboard.press('ControlOrMeta+a');
  await page.keyboard.insertText('研究生公寓');
  await tap(top, '保存');
  await expect(toast(page)).toContainText('请选择一个营业点');
  await tick(page, top, '1号宿舍楼-3楼');
  await expect(top.locator('app-info-row', { hasText: '服务主体' })).toContainText('/1个营业点');
  const switches = top.locator('app-price-input-list').getByRole('switch');
  // Turns off the switches at places 8 to 1 and leaves the one at 0, so 普通洗 is the only program
  // that still needs a price.
  for (let place = 8; place > 0; place--) await switches.nth(place).click();
  // Zero is a valid price and not a missing one, but the save asks before it goes on.
  await type(priceField(top, '普通洗'), '0');
  await tap(top, '保存');
  await confirm(page, '确认');
  await expect(card(top, '研究生公寓')).toContainText('适用于1个营业点');
  await expect(line(card(top, '研究生公寓'), '普通洗')).toContainText('0元');
  // The special price takes one of the four stores away from the default, and the deletion further
  // down gives it back.
  await expect(card(top, '默认')).toContainText('适用于3个营业点');

  await tap(card(top, '研究生公寓'), '修改');
  await tap(top, '删除');
  await expect(page.locator('ion-alert')).toContainText(`将会按照“${SCHOOL}”默认计费规则收费`);
  await confirm(page);
  await expect(toast(page)).toContainText('删除成功！');
  await expect(card(top, '默认')).toContainText('适用于4个营业点');
  expect(prices()).toHaveLength(before);
});

test('a dryer by program and minutes', async ({ page, top, sandbox, signIn, open }) => {
  await signIn('owner');
  await open('/price-home?id=1&type=washer');
  await openPrices(top, APARTMENT);

  // Any dryer will do: the pattern covers three names, and the first button that begins with one
  // of them is opened.
  await top
    .getByRole('button', { name: /^大容量烘干机|^烘干机|^9kg烘干机/ })
    .first()
    .click();
  await tap(card(top, '默认'), '修改');
  await tap(top, '灵活定价');
  // Flexible prices start without a mode, and an empty list counts as incomplete.
  await tap(top, '保存');
  await expect(toast(page)).toContainText('请完整填写价格');
  await tap(top, '+新增一个模式');
  // With the point of a Chinese keyboard.
  await type(top.getByLabel('价格', { exact: true }), '4。5');
  await expect(top.getByLabel('价格', { exact: true })).toHaveValue('4.5');
  await tap(top, '保存');
  // The price alone does not make a mode; the program has to be chosen as well.
  await expect(toast(page)).toContainText('请选择烘干程序');
  await tap(top, '请选择');
  await page.getByRole('dialog', { name: '选择模式' }).getByRole('checkbox').first().click();
  await tap(top, '10分钟');
  await page.getByRole('dialog', { name: '选择时间' }).getByText('50分钟').click();
  await tap(top, '保存');
  await expect(card(top, '默认')).toContainText('4.5元50分钟');
  // The first recorded request is already the complete one, so the refused attempts before it sent
  // nothing. The empty `storeIds` belongs to a default price.
  const [{ body }] = sandbox.requestsTo('washer/setServiceSubjectPrice');
  expect(body).toMatchObject({ storeIds: [], priceInfo: [{ isOpen: '1', workTime: 50, price: '4.5' }] });
});

test('drinking water by steps, without a gap', async ({ page, top, sandbox, signIn, open }) => {
  await signIn('owner');
  await open('/price-home?id=2&type=water');
  await openPrices(top, APARTMENT, '新建');
  await expect(top).toContainText('默认价格');
  await tap(top, '阶梯计费');
  await expect(top).toContainText('超过 -- 毫升');
  // Both locators are evaluated at each use, so they also find the fields of steps that are added
  // later.
  const ends = top.getByLabel(/档结束/);
  const prices = top.getByLabel(/价格$/);
  await tap(top, '+增加');
  await expect(toast(page)).toContainText('请填写上一档起止范围，再添加新档位');
  await type(ends.first(), '100');
  // Each step has three prices, so places 0 to 2 fill the first one.
  for (const place of [0, 1, 2]) await type(prices.nth(place), '0.4');
  await tap(top, '+增加');
  await type(ends.nth(1), '250');
  // With the added step there are three: up to 100, 100 to 250, and above 250. Places 3 to 8 are
  // the six prices of the last two.
  for (let place = 3; place < 9; place++) await type(prices.nth(place), '0.3');

  // The second step was filled with 100 as its beginning. Moving the first end to 150 breaks the
  // chain, and 100 closes it again.
  await type(ends.first(), '150');
  await tap(top, '保存');
  await expect(toast(page)).toContainText('请填写连续的阶梯价格区间范围！');
  await type(ends.first(), '100');
  await tap(top, '保存');
  await expect(toast(page)).toContainText('设置成功！');

  // It is read again as it was saved.
  await openPrices(top, APARTMENT);
  await expect(line(card(top, '默认'), '100-250毫升')).toHaveCount(3);
  await expect(line(card(top, '默认'), '超过250毫升').first()).toContainText('0.3元/1L');
  const store = page.getByRole('checkbox', { name: 'A座-2楼' });
  await tap(top, '营业点');
  await store.click();
  await tap(card(top, '默认'), '修改');
  await expect(ends.nth(1)).toHaveValue('250');
  await expect(prices.first()).toHaveValue('0.4');
  const [{ body }] = sandbox.requestsTo('water/setServiceSubjectPrice');
  // As a first price it must not carry a `groupId`; there is no group yet that it could change.
  expect(body).toMatchObject({ storeIds: [], typeId: 5, tag: '默认', waterModel: 2, isNewVersion: 1 });
  expect(body).not.toHaveProperty('groupId');

  // The list is still narrowed to the store, and says so where another is chosen.
  await tap(top, '返回');
  await tap(top, 'A座-2楼');
  await expect(store).toBeChecked();
});

test('showers by steps: the app says how many took the price', async ({
  page,
  top,
  sandbox,
  signIn,
  open,
}) => {
  await signIn('owner');
  await open('/price-home?id=3&type=shower');
  await openPrices(top, SCHOOL);
  await expect(line(card(top, '教师宿舍'), '超过20分钟')).toContainText('0.50元/ 分钟');
  await tap(card(top, '教师宿舍'), '修改');
  const ends = top.getByLabel(/档结束/);
  // The beginning of a step is not typed but follows the end of the one before, here 2.5.
  await type(ends.first(), '2.5');
  await expect(top.locator('.tier').nth(1)).toContainText('2.5 分钟 -');
  await type(top.getByLabel(/价格$/).first(), '0.12');
  // The second step ends at 20, so a first end of 30 would leave it running backwards. With 15 the
  // steps become 0 to 15, 15 to 20 and above 20.
  await type(ends.first(), '30');
  await tap(top, '保存');
  await expect(toast(page)).toContainText('填写数字不得小于起始时间或升数！');
  await type(ends.first(), '15');
  await tap(top, '保存');
  // The number of devices depends on the sandbox, so any number of successes is fine, but no
  // failure.
  await expect(toast(page)).toContainText(/成功\d+台，失败0台/);
  await expect(line(card(top, '教师宿舍'), '15-20分钟')).toContainText('0.30元/ 分钟');
  await expect(line(card(top, '教师宿舍'), '0-15分钟')).toContainText('0.12元/ 分钟');
  const [{ body }] = sandbox.requestsTo('shower/setStorePrice');
  // The price of a single store goes to setStorePrice with its id, not to the request for the
  // whole subject.
  expect(body).toMatchObject({ showerMode: 1, storeIds: [1003], priceInfo: [{ workModel: 2 }] });
});

test('six doses of a launcher, and which a customer gets by default', async ({
  page,
  top,
  sandbox,
  signIn,
  open,
}) => {
  await signIn('owner');
  await open('/price-home?id=5&type=washingPartner');
  await openPrices(top, APARTMENT, '新建');
  const doses = top.locator('app-dose-card');
  await expect(doses.first()).toContainText('一档，约6ml');
  await tap(top, '按容量展示');
  await type(doses.first().getByLabel('下单价格'), '1.2');
  // Changes the dose for drum washers on the first card alone: from 一档 with about 6ml to 三档 with
  // about 10ml.
  await tap(doses.first().locator('app-info-row', { hasText: '滚筒' }), '修改');
  await page.getByRole('checkbox', { name: '三档' }).click();
  // The filter tells the dialog with the button 完成 from any other dialog of the same name.
  await tap(page.getByRole('dialog', { name: '请修改' }).filter({ hasText: '完成' }), '完成修改');
  await expect(doses.first()).toContainText('三档，约10ml');
  await top.getByRole('button', { name: '选择小件洗' }).click();
  await page.getByRole('checkbox', { name: '默认不选择' }).click();
  // The empty price is on the tab of one liquid, and the message has to say which liquid it is.
  await top.getByRole('tab', { name: '除菌液' }).click();
  await type(doses.nth(2).getByLabel('下单价格'), '');
  await tap(top, '保存');
  await expect(toast(page)).toContainText('除菌液价格不得为空');
  await type(doses.nth(2).getByLabel('下单价格'), '2.5');
  await tap(top, '保存');
  await expect(toast(page)).toContainText('设置成功！');

  await openPrices(top, APARTMENT);
  await expect(line(card(top, '默认'), '标准量').first()).toContainText('1.2 元');
  // The body of the card opens the form too. The position near its corner keeps the click off
  // whatever lies in the middle.
  await card(top, '默认')
    .locator('.body')
    .click({ position: { x: 20, y: 20 } });
  await expect(doses.first()).toContainText('三档，约10ml');
  await expect(top.getByRole('button', { name: '选择小件洗' })).toContainText('默认不选择');
  const [{ body }] = sandbox.requestsTo('washingPartner/setServiceSubjectPrice');
  // Both zeros come from choices made above: 按容量展示 and 默认不选择.
  expect(body).toMatchObject({ displayConfig: 0, isDefaultChoose: 0, storeIds: [] });
});

test('programs of an appliance', async ({ page, top, signIn, open }) => {
  await signIn('owner');
  await open('/price-home?id=4&type=power_controller');
  await openPrices(top, SCHOOL);
  await top.getByRole('button', { name: '电吹风' }).click();
  await expect(card(top, '闲时促销')).toContainText('2026-05-01至2026-06-30');

  await tap(card(top, '教师宿舍'), '修改');
  await expect(top.locator('app-info-row', { hasText: '服务主体' })).toContainText('/1个营业点');
  await tap(top, '+程序');
  // The store has two programs, so the new one is the third and the sheet is named after it.
  const sheet = page.getByRole('dialog', { name: '程序3' });
  await type(sheet.getByLabel('程序名称'), '超长');
  // One minute above the upper limit of 600; the 15 that follows lies within it.
  await type(sheet.getByLabel('时间(分钟)'), '601');
  await tap(sheet, '保存');
  await expect(toast(page)).toContainText('程序时长应在1分钟至600分钟之间');
  await type(sheet.getByLabel('时间(分钟)'), '15');
  await type(sheet.getByLabel('价格'), '1');
  await tap(sheet, '左机');
  await tap(sheet, '保存');
  await expect(top.getByRole('button', { name: '程序3' }).last()).toContainText('15分钟');
  await tap(top, '删除程序1');
  await confirm(page);

  // What was not saved is not in force.
  await tap(top, '返回');
  // The locator is evaluated at each check, so the same constant serves before and after the save.
  // An array of patterns also fixes the number of lines and their order.
  const lines = card(top, '教师宿舍').locator('app-price-line');
  await expect(lines).toHaveText([/快速/, /普通/]);
  await tap(card(top, '教师宿舍'), '修改');
  await tap(top, '删除程序1');
  await confirm(page);
  // The numbers move up after a deletion: with 快速 gone, 普通 is now 程序1, and the price 1.25 ends up
  // on its line.
  await top.getByRole('button', { name: '程序1' }).last().click();
  await type(page.getByRole('dialog', { name: '程序1' }).getByLabel('价格'), '1.25');
  await tap(page.getByRole('dialog', { name: '程序1' }), '保存');
  await tap(top, '保存');
  await expect(lines).toHaveText([/普通.*1.25元/]);
});

test('prices that did not come are not taken for none', async ({ page, top, sandbox, signIn, open }) => {
  await signIn('owner');
  await open('/price-home?id=5&type=washingPartner');
  // The rows of the first kind must be there before the switch. Otherwise the check below that
  // they have gone would pass on a page that was still empty.
  await expect(top.locator('section', { hasText: SCHOOL })).toContainText('查看');

  // The rows of one kind never lead to the pages of another.
  const slow = sandbox.faults.add('shower/price/serviceSubject/priceIndex', { slowMs: 60_000 });
  await top.getByRole('tab', { name: '淋浴' }).click();
  // The answer for showers is still held back here, so a row with the school could only be a
  // leftover of the other kind.
  await expect(top).not.toContainText(SCHOOL);
  slow.lift();
  await openPrices(top, SCHOOL);
  await expect(card(top, '默认')).toBeVisible();

  // The subject's prices are already on the page when the list begins to fail; narrowing it to a
  // store asks again and meets the 504.
  const lost = sandbox.faults.add('shower/getPriceGroupList', { answer: 504 });
  await top.getByRole('button', { name: '营业点', exact: true }).click();
  await page.getByRole('checkbox', { name: '1号宿舍楼-1楼' }).click();
  await expect(top).toContainText('加载失败');
  await expect(top).not.toContainText('暂无价格信息');
  lost.lift();
  await tap(top, '重新加载');
  await expect(card(top, '默认')).toBeVisible();
  // The choice of the store must outlast the failure: 教师宿舍 applies to another store and would be
  // back if the reload had forgotten it.
  await expect(card(top, '教师宿舍')).toHaveCount(0);
});

test('a new kind of washer gets its first price where it was bound', async ({
  top,
  phone,
  sandbox,
  signIn,
  open,
}) => {
  await signIn('owner');
  await phone.allows({});
  await open('/washer-home/bind-device');
  const form = new BindForm(top, phone);
  // Type 10 is the one that has no price at this place yet, so binding it leads to 立刻设定 and not to
  // 去查看.
  const { sn } = sandbox.world.the(BoxedWashers).all.find(washer => washer.deviceTypeId === 10)!;
  await form.scan('用户二维码', '6620499001');
  await form.scan('设备二维码', sn);
  await form.fill('66');
  await tap(top, '4G');
  await form.confirm.click();
  await expect(top).toContainText('绑定成功');

  await top.getByText('尚未设定，立刻设定').click();
  await expect(top).toContainText('9kg烘干机');
  const switches = top.locator('app-price-input-list').getByRole('switch');
  // Switches off places 5 to 1, which leaves the first program as the only one that needs a price.
  for (let place = 5; place > 0; place--) await switches.nth(place).click();
  await type(priceField(top, '低温烘(700W)'), '1');
  await tap(top, '保存');
  // A second first price would take the place of this one.
  await expect(top).toContainText('去查看');
  // The form opened from here must hold the saved price, which proves that it is changed from now
  // on and not set for a first time again.
  await top.getByText('去查看').click();
  await expect(priceField(top, '低温烘(700W)')).toHaveValue('1');
});
