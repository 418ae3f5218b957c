import type { Locator } from '@playwright/test';
import { CloudCards } from '../../sandbox/tickets/cloud-cards';
import { expect, test } from '../fixtures';
import { button, confirm, loseAnswers, tap, toast } from '../hands';

const HOUR = 3_600_000;

test('a card is found by its code and recharged once; its amount never stands ready for another', async ({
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
  const codeOf = (one: typeof card) => cards.codeOf(one).replace('{host}', new URL(sandbox.address).host);
  const row = top.locator('app-cloud-card-item');
  const sheet = top.getByRole('dialog', { name: '云卡充值' });

  await open('/could-card-home');
  await expect(row.first()).toBeVisible();
  await phone.scans('https://elsewhere.example/?ka=1', codeOf(card));
  await tap(top, '扫码');
  await expect(toast(page)).toContainText('二维码错误,请扫描卡片背面二维码信息');
  await tap(top, '扫码');
  await expect(row).toHaveCount(1);
  expect(sandbox.requestsTo('waterCard/manager/list').at(-1)?.body).toMatchObject({
    keyword: card.uid,
    searchType: 2,
  });

  // Whoever taps before the sheet has come to rest meets nothing of the page: "云卡批量充值" lies below.
  const below = page.evaluate(async () => {
    while (!document.querySelector('.sheet.is-open')) await new Promise(requestAnimationFrame);
    return [200, 767].map(top => !!document.elementFromPoint(195, top)?.closest('.sheet, .mask'));
  });
  await tap(row, '云卡充值');
  expect(await below).toEqual([true, true]);
  await tap(sheet, '保存');
  await expect(toast(page)).toContainText('充值金额不能为空');
  await sheet.getByPlaceholder('请输入').fill('50');
  const refusal = sandbox.faults.add('waterCard/RechargeSingleCard', {
    answer: 'refusal',
    message: '稍后再试',
  });
  await tap(sheet, '保存');
  await expect(toast(page)).toContainText('稍后再试');
  refusal.lift();
  await tap(top, '清空');
  await tap(row.filter({ hasText: pairs(other.uid) }), '云卡充值');
  await expect(sheet.getByPlaceholder('请输入')).toHaveValue('');
  await tap(sheet, '关闭');

  await tap(row.filter({ hasText: pairs(card.uid) }), '云卡充值');
  await sheet.getByPlaceholder('请输入').fill('0.29');
  // The answer is lost, but the card holds the money.
  sandbox.faults.add('waterCard/RechargeSingleCard', { answer: 504, done: true, times: 1 });
  await button(sheet, '保存').dblclick();
  await expect(toast(page)).toContainText('充值成功');
  expect(cards.balanceOf(card)).toBe(before + 29);

  // Nothing tells what became of the next one: before he can try again, he sees what the card holds.
  await tap(row.filter({ hasText: pairs(card.uid) }), '云卡充值');
  await sheet.getByPlaceholder('请输入').fill('1');
  const lost = sandbox.faults.add('waterCard/RechargeSingleCard', { lateMs: HOUR, answer: 504, done: true });
  await tap(sheet, '保存');
  await expect.poll(() => cards.balanceOf(card)).toBe(before + 129);
  const mute = sandbox.faults.add('waterCard/manager/list', { answer: 504 });
  lost.lift();
  await expect(top).toContainText('刷新失败，显示的可能不是最新数据');
  mute.lift();
  const slow = sandbox.faults.add('waterCard/manager/list', { lateMs: HOUR });
  await tap(row.filter({ hasText: pairs(card.uid) }), '云卡充值');
  await tap(row.filter({ hasText: pairs(card.uid) }), '云卡充值');
  await expect(toast(page)).toContainText('正在获取云卡余额');
  slow.lift();
  await expect(row.filter({ hasText: pairs(card.uid) })).toContainText(((before + 129) / 100).toFixed(2));
  await expect(sheet).toHaveCount(0);

  // The number may be typed as it stands there.
  await tap(top, '云卡充值记录');
  await top.getByPlaceholder('卡号搜索').fill(pairs(card.uid));
  await tap(top, '搜索');
  await expect(top.getByText('卡号：')).toHaveCount(
    cards.recharges.filter(({ card: one, transactionId }) => one === card && !transactionId).length,
  );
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
  const fresh = cards.all.filter(({ bindStatus }) => !bindStatus).slice(0, 4);
  const used = cards.all.find(({ serviceSubjectId }) => serviceSubjectId === 102)!;
  const before = cards.balanceOf(used);
  const scan = '扫描卡面二维码';

  await open('/could-card-home');
  await tap(top, '云卡批量充值');
  await tap(top, '下一步');
  await expect(toast(page)).toContainText('请选择服务主体');
  await beginBatch(top);

  await phone.scans(...[foreign, ...fresh, fresh[0], used].map(card => cards.codeOf(card)));
  const scanNext = () => top.getByRole('button', { name: scan }).click();
  await scanNext();
  await expect(toast(page)).toContainText('不属于该服务主体');
  for (const count of [1, 2, 3, 4, 4]) {
    await scanNext();
    await expect(top.getByRole('button', { name: `${scan} (共${count}张)` })).toBeVisible();
  }
  await scanNext();
  await expect(page.locator('ion-alert')).toContainText(`该卡片目前已有面额${(before / 100).toFixed(2)}元`);
  await confirm(page, '需要');
  await expect(top.getByRole('button', { name: `${scan} (共5张)` })).toBeVisible();

  const lost = sandbox.faults.add('waterCard/rechargeMultiple', { lateMs: HOUR, answer: 504, done: true });
  await tap(top, '保存');
  await expect(page.locator('ion-alert')).toContainText('云卡数量：5张');
  await confirm(page, '核对无误，保存');
  await expect.poll(() => cards.balanceOf(used)).toBe(before + 2000);
  // Nor can the cards be asked what became of it: nothing is sent until they have told.
  const mute = sandbox.faults.add('waterCard/rechargeMultipleCheck', {
    answer: 'refusal',
    message: '系统维护中',
  });
  lost.lift();
  await expect(top.getByText('当前面额 --元')).toHaveCount(5);
  await expect(toast(page)).toContainText('网络异常，请确认结果后再试');
  await tap(top, '保存');
  await confirm(page, '核对无误，保存');
  await expect(toast(page)).toContainText('系统维护中');
  mute.lift();
  await tap(top, '保存');
  await confirm(page, '核对无误，保存');
  await expect(toast(page)).toContainText('充值成功');
  expect(sandbox.requestsTo('waterCard/rechargeMultiple')).toHaveLength(1);
  expect([...fresh, used].map(card => cards.balanceOf(card))).toEqual([
    2000,
    2000,
    2000,
    2000,
    before + 2000,
  ]);

  await tap(top, '云卡充值记录');
  await tap(top, '批量充值记录');
  await top.getByRole('button', { name: '详情' }).first().click();
  await expect(top.getByRole('dialog')).toContainText('5张卡 | 金额：100.00元');
  await expect(top.getByRole('dialog')).toContainText(`当期余额：${((before + 2000) / 100).toFixed(2)}元`);
});

test('a card that may have its money already gets no second recharge, with others or much later', async ({
  page,
  sandbox,
  signIn,
  open,
  top,
  phone,
  pass,
}) => {
  await signIn('owner');
  const cards = sandbox.world.the(CloudCards);
  const [one, other, last] = cards.all.filter(({ bindStatus }) => !bindStatus);
  const scanNext = () => top.getByRole('button', { name: '扫描卡面二维码' }).click();
  const save = async () => {
    await tap(top, '保存');
    await confirm(page, '核对无误，保存');
  };

  await open('/could-card-home');
  await tap(top, '云卡批量充值');
  await beginBatch(top);
  await phone.scans(...[one, other, last].map(card => cards.codeOf(card)));
  await scanNext();
  await expect(top.getByText('当前面额 0.00元')).toBeVisible();
  const lost = sandbox.faults.add('waterCard/rechargeMultiple', { lateMs: HOUR, answer: 504, done: true });
  await save();
  await expect.poll(() => cards.balanceOf(one)).toBe(2000);
  const mute = sandbox.faults.add('waterCard/rechargeMultipleCheck', { answer: 504 });
  lost.lift();
  await expect(top.getByText('当前面额 --元')).toBeVisible();
  mute.lift();

  await scanNext();
  await expect(top.getByText('当前面额 0.00元')).toBeVisible();
  await tap(top, '保存');
  await expect(toast(page)).toContainText('1张云卡可能已充值');

  const paths = { to: 'waterCard/rechargeMultiple', looks: 'waterCard/rechargeMultipleCheck' };
  const silence = await loseAnswers(sandbox, paths, save);
  await expect(top.getByText('当前面额 --元')).toBeVisible();
  silence.lift();
  await pass(11 * 60_000);
  await tap(top, '保存');
  await expect(toast(page)).toContainText('1张云卡可能已充值');

  await scanNext();
  await expect(top.getByText('当前面额 0.00元')).toBeVisible();
  await save();
  await expect(toast(page)).toContainText('充值成功');
  expect([one, other, last].map(card => cards.balanceOf(card))).toEqual([2000, 2000, 2000]);
});

test('whoever leaves a recharge under way and begins anew puts the money on no card twice', async ({
  page,
  sandbox,
  signIn,
  open,
  top,
  phone,
}) => {
  await signIn('owner');
  const cards = sandbox.world.the(CloudCards);
  const [one, other] = cards.all.filter(({ bindStatus }) => !bindStatus);
  const save = async (...order: (typeof one)[]) => {
    await open('/index/home');
    await open('/could-card-home');
    await tap(top, '云卡批量充值');
    await beginBatch(top);
    await phone.scans(...order.map(card => cards.codeOf(card)));
    for (const count of [1, 2]) {
      await top.getByRole('button', { name: '扫描卡面二维码' }).click();
      await expect(top.getByText('当前面额 0.00元')).toHaveCount(count);
    }
    await tap(top, '保存');
    await confirm(page, '核对无误，保存');
  };
  const slow = sandbox.faults.add('waterCard/rechargeMultiple', { slowMs: HOUR });
  await save(one, other);
  await expect.poll(() => sandbox.requestsTo('waterCard/rechargeMultiple')).toHaveLength(1);
  await save(other, one);
  await expect(toast(page)).toContainText('有云卡正在充值');
  slow.lift();
  await expect(toast(page)).toContainText('充值成功');
  // What he has scanned by then is old.
  await tap(top, '保存');
  await confirm(page, '核对无误，保存');
  await expect(toast(page)).toContainText('2张云卡可能已充值');
  expect([one, other].map(card => cards.balanceOf(card))).toEqual([2000, 2000]);

  const sheet = top.getByRole('dialog', { name: '云卡充值' });
  const begin = async () => {
    await open('/index/home');
    await open('/could-card-home');
    await tap(top.locator('app-cloud-card-item').first(), '云卡充值');
    await sheet.getByPlaceholder('请输入').fill('50');
  };
  const late = sandbox.faults.add('waterCard/RechargeSingleCard', { slowMs: HOUR });
  await begin();
  await tap(sheet, '保存');
  await expect.poll(() => sandbox.requestsTo('waterCard/RechargeSingleCard')).toHaveLength(1);
  await begin();
  late.lift();
  await expect(toast(page)).toContainText('充值成功');
  await tap(sheet, '保存');
  await expect(toast(page)).toContainText('请确认余额后再试');
  expect(sandbox.requestsTo('waterCard/RechargeSingleCard')).toHaveLength(1);
});

async function beginBatch(top: Locator) {
  await top.locator('app-store-row').click();
  await top.getByText('青禾公寓-滨江店').click();
  await tap(top, '确认');
  await top.getByPlaceholder('输入金额').fill('20');
  await tap(top, '下一步');
}

const pairs = (uid: string) => uid.replace(/../g, '$& ').trim();
