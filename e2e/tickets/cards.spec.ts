/*
 * Drives the recharging of cards, one at a time and several together, and checks both the screen
 * and the balances that the sandbox keeps in `CloudCards`. Each test signs in, picks cards from
 * the sandbox by their state, and remembers a balance before it acts, so the expected figures
 * follow from the data. Balances are in hundredths of what the screen shows. Scans are queued with
 * `phone.scans` before the button is tapped, and each tap uses up the next one. Faults added to
 * the sandbox refuse a request or lose its answer.
 */
import { CloudCards } from '../../sandbox/tickets/cloud-cards';
import { expect, test } from '../fixtures';
import { confirm, tap, toast, type } from '../hands';
import { TICKETS } from './writes';

test('a card is found by its code and recharged; its amount never stands ready for another', async ({
  page,
  sandbox,
  signIn,
  open,
  top,
  phone,
}) => {
  await signIn('owner');
  const cards = sandbox.world.the(CloudCards);
  const [card, other] = cards.all.filter(({ bindStatus }) => bindStatus === 1);
  const before = cards.balanceOf(card);
  // The stored code has a placeholder for the host, which is filled with the address of the
  // sandbox that this test runs against.
  const codeOf = (one: typeof card) => cards.codeOf(one).replace('{host}', new URL(sandbox.address).host);
  const row = top.locator('app-cloud-card-item');
  const sheet = top.getByRole('dialog', { name: '云卡充值' });
  const amount = sheet.getByPlaceholder('请输入');
  const begin = (one: typeof card) => tap(row.filter({ hasText: pairs(one.uid) }), '云卡充值');

  await open('/could-card-home');
  await expect(row.first()).toBeVisible();
  // Two scans wait in line: the first tap gets a foreign address and an error, the second the real
  // card, which narrows the list to one row.
  await phone.scans('https://elsewhere.example/?ka=1', codeOf(card));
  await tap(top, '扫码');
  await expect(toast(page)).toContainText('二维码错误,请扫描卡片背面二维码信息');
  await tap(top, '扫码');
  await expect(row).toHaveCount(1);
  expect(sandbox.requestsTo('waterCard/manager/list').at(-1)?.body).toMatchObject({
    keyword: card.uid,
    searchType: 2,
  });

  await begin(card);
  await type(amount, '-5');
  await tap(sheet, '保存');
  await expect(toast(page)).toContainText('充值金额不得小于0.01元');
  await type(amount, '50');
  // No `times` is given, so the refusal stays until it is lifted below. The 50 is therefore not
  // booked and does not count in the final balance.
  const refusal = sandbox.faults.add('waterCard/RechargeSingleCard', {
    answer: 'refusal',
    message: '稍后再试',
  });
  await tap(sheet, '保存');
  await expect(toast(page)).toContainText('稍后再试');
  refusal.lift();
  // The list still shows only the scanned card; the search has to be cleared before the row of the
  // other one can be tapped.
  await tap(top, '清空');
  await begin(other);
  // The 50 that was refused for the first card must not be offered for this one.
  await expect(amount).toHaveValue('');
  await tap(sheet, '关闭');
  await begin(card);
  // A first digit that is missing is typed right before the others.
  await type(amount, '5');
  // The tap lands 12 pixels from the right edge, beside the 5. The 1 typed next has to go before
  // it and give 15; a cursor behind the digit would give 51.
  const { width, height } = (await amount.boundingBox())!;
  await amount.tap({ position: { x: width - 12, y: height / 2 } });
  await page.keyboard.type('1');
  await expect(amount).toHaveValue('15');
  // In floating point 0.29 * 100 is 28.999999999999996, so cutting off the fraction would book 28.
  // The balance below has to grow by 29.
  await type(amount, '0.29');
  await tap(sheet, '保存');
  await expect(toast(page)).toContainText('充值成功');
  await expect(row.filter({ hasText: pairs(card.uid) })).toContainText(((before + 29) / 100).toFixed(2));
});

test('a recharge whose answer got lost shows what the card holds, and goes out again only when the operator says so', async ({
  page,
  sandbox,
  signIn,
  open,
  top,
}) => {
  await signIn('owner');
  const cards = sandbox.world.the(CloudCards);
  const card = cards.all.find(({ bindStatus }) => bindStatus === 1)!;
  const before = cards.balanceOf(card);
  const row = top.locator('app-cloud-card-item', { hasText: pairs(card.uid) });
  const sheet = top.getByRole('dialog', { name: '云卡充值' });

  await open('/could-card-home');
  await tap(row, '云卡充值');
  await type(sheet.getByPlaceholder('请输入'), '10');
  // With `done` the recharge is carried out although the answer is a 504, and `times` limits this
  // to one request.
  sandbox.faults.add('waterCard/RechargeSingleCard', { answer: 504, done: true, times: 1 });
  await tap(sheet, '保存');
  await expect(toast(page)).toContainText('网络异常，请确认结果后再试');
  await expect(row).toContainText(((before + 1000) / 100).toFixed(2));
  await tap(row, '云卡充值');
  await tap(sheet, '保存');
  await expect(page.locator('ion-alert')).toContainText('可能已经成功');
  await confirm(page, '取消');
  // Cancelling sends nothing: the balance has grown by 1000 once, not by 2000.
  expect(cards.balanceOf(card)).toBe(before + 1000);
});

test('five cards are recharged together, and one of another merchant is refused', async ({
  page,
  sandbox,
  signIn,
  open,
  top,
  phone,
}) => {
  await signIn('owner');
  const cards = sandbox.world.the(CloudCards);
  const foreign = cards.all.find(({ serviceSubjectId }) => serviceSubjectId === 105)!;
  // Cards that are not bound yet, which start from zero: each is expected to hold exactly 2000 at
  // the end.
  const fresh = cards.all.filter(({ bindStatus }) => !bindStatus).slice(0, 4);
  const used = cards.all.find(({ serviceSubjectId }) => serviceSubjectId === 102)!;
  const before = cards.balanceOf(used);
  const scan = '扫描卡面二维码';

  await open('/could-card-home');
  await tap(top, '云卡批量充值');
  await tap(top, '下一步');
  await expect(toast(page)).toContainText('请选择服务主体');
  await top.locator('app-store-row').click();
  await top.getByText('青禾公寓-滨江店').click();
  await tap(top, '确认');
  await type(top.getByPlaceholder('输入金额'), '20');
  await tap(top, '下一步');
  await expect(top.getByRole('button', { name: scan })).toBeVisible();
  await phone.pressBack();
  await expect(top.getByPlaceholder('输入金额')).toHaveValue('20');
  await tap(top, '下一步');

  // Seven codes for seven taps: the foreign card, four fresh ones, the first of these again, and
  // one that already holds money.
  await phone.scans(...[foreign, ...fresh, fresh[0], used].map(card => cards.codeOf(card)));
  const scanNext = () => top.getByRole('button', { name: scan }).click();
  await scanNext();
  await expect(toast(page)).toContainText('不属于该服务主体');
  // The second 4 is the repeated card, which is not counted twice.
  for (const count of [1, 2, 3, 4, 4]) {
    await scanNext();
    await expect(top.getByRole('button', { name: `${scan} (共${count}张)` })).toBeVisible();
  }
  await scanNext();
  await expect(page.locator('ion-alert')).toContainText(`该卡片目前已有面额${(before / 100).toFixed(2)}元`);
  await confirm(page, '需要');
  await expect(top.getByRole('button', { name: `${scan} (共5张)` })).toBeVisible();
  await tap(top, '保存');
  await expect(page.locator('ion-alert')).toContainText('云卡数量：5张');
  await confirm(page, '核对无误，保存');
  await expect(toast(page)).toContainText('充值成功');
  expect(fresh.map(card => cards.balanceOf(card))).toEqual([2000, 2000, 2000, 2000]);

  await tap(top, '云卡充值记录');
  await tap(top, '批量充值记录');
  await top.getByRole('button', { name: '详情' }).first().click();
  // Five cards at 20.00 each make 100.00.
  await expect(top.getByRole('dialog')).toContainText('5张卡 | 金额：100.00元');
  await expect(top.getByRole('dialog')).toContainText(`当期余额：${((before + 2000) / 100).toFixed(2)}元`);
});

test('after a lost answer the scanned cards are read anew: each says what it holds by now', async ({
  page,
  sandbox,
  signIn,
  open,
  top,
  phone,
}) => {
  await signIn('owner');
  const { at, act, path } = TICKETS['money for many cards'];
  const cards = sandbox.world.the(CloudCards);
  // The same search as in the `act` of the entry, so this is the card that gets scanned there.
  const card = cards.all.find(({ bindStatus }) => !bindStatus)!;
  sandbox.faults.add(path, { answer: 504, done: true, times: 1 });
  await open(String(at));
  await act({ page, top, phone, sandbox });
  await expect(toast(page)).toContainText('网络异常，请确认结果后再试');
  await phone.scans(cards.codeOf(card));
  // The count is back at zero after the lost answer, so the card can be scanned again, and its new
  // balance brings up the question.
  await top.getByRole('button', { name: /共0张/ }).click();
  await expect(page.locator('ion-alert')).toContainText('该卡片目前已有面额');
});

/**
 * Puts a space after every two characters, as the rows show a uid: 'a1b2c3' becomes 'a1 b2 c3'.
 * The tests call it only when they run, by which time this constant at the end of the module is
 * set.
 */
const pairs = (uid: string) => uid.replace(/../g, '$& ').trim();
