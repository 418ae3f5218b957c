/*
 * Takes a promotion on washing prices from its form to its early end, and checks the statistics of
 * an existing one. In the first test the sandbox's prices are the measure: saving has to add a
 * price group, and ending the promotion has to take it away. The second compares the page with
 * what the sandbox counts as sold, then lets a reload fail to see that the earlier figures stay.
 */
import type { Locator, Page } from '@playwright/test';
import { Promotions } from '../../sandbox/marketing/promotions';
import { Prices } from '../../sandbox/prices/prices';
import { expect, test } from '../fixtures';
import { button, chooseStores, confirm, tap, tapTwice, toast, type, typeCode } from '../hands';

/**
 * Accepts the date that each picker proposes, which makes a promotion of one day. Each modal must
 * be gone before the next step, or the locator could still find the one that is closing.
 */
async function chooseToday(page: Page, top: Locator) {
  for (const side of ['开始时间', '结束时间']) {
    await top.getByRole('button', { name: side }).click();
    await tap(page.locator('ion-modal'), '确定');
    await page.locator('ion-modal').waitFor({ state: 'detached' });
  }
}

test('washing is cheaper for some days: it stands among the prices, and goes when it is ended early', async ({
  page,
  sandbox,
  signIn,
  open,
  top,
  phone,
}) => {
  const owner = await signIn('owner');
  const promotions = sandbox.world.the(Promotions);
  const before = promotions.all.length;
  // A function, because the groups have to be read anew each time: one is expected after saving,
  // and none after the promotion was ended.
  const priced = () =>
    sandbox.world
      .the(Prices)
      .groups({ kind: 'washer', serviceSubjectId: 102, typeId: 1 })
      .filter(({ priceType }) => priceType === 4);
  await open('/marketing-home/list?type=freeTimePromotion');
  await tap(top, '创建活动');
  await chooseStores(top, '青禾公寓-滨江店', 'A座-2楼');
  await tap(top, '下一步');
  await expect(toast(page)).toContainText('请选择品类');
  await tap(top, '洗烘');
  await tap(top, '波轮机');
  await chooseToday(page, top);

  // Prices that were typed for one type never go to another.
  const slow = sandbox.faults.add('washer/getActivityPriceAndDeviceInfo', { answer: 504, times: 1 });
  // With the request for the prices answered by 504, the next step opens without programs, so
  // saving is refused for that reason and not for missing prices.
  await tap(top, '下一步');
  await tap(top, '保存');
  await expect(toast(page)).toContainText('请添加程序');
  slow.lift();
  await tap(top, '重新加载');

  const prices = top.getByLabel('促销价');
  await expect(prices.first()).toBeVisible();
  // Going back and forth loads the step again with nothing typed. Programs are there now, so the
  // complaint changes to the missing prices.
  await phone.pressBack();
  await tap(top, '下一步');
  await tap(top, '保存');
  await expect(toast(page)).toContainText('请填写促销价格');
  // All but the first stay at their price.
  const switches = top.locator('app-program-prices').getByRole('switch');
  // Starts at 1 to leave the first switch alone. The programs switched off here need no price, so
  // filling in the first field is enough to save.
  for (let index = 1; index < (await switches.count()); index++) await switches.nth(index).click();
  // A tap on the name of the program has to put the cursor into its price field.
  await top.getByText('普通洗', { exact: true }).tap();
  await expect(prices.first()).toBeFocused();
  // The third decimal is dropped: the details show 1.25元 later on.
  await type(prices.first(), '1.255');
  await expect(top.getByText('促销日共1天')).toBeVisible();
  await typeCode(top, sandbox);
  await tapTwice(button(top, '保存'));
  await expect(toast(page)).toContainText('营销活动创建成功');
  expect(promotions.all).toHaveLength(before + 1);
  expect(priced()).toHaveLength(1);

  await top.locator('app-activity-item').first().click();
  await expect(top.locator('app-info-row', { hasText: '1.25元' })).toBeVisible();
  await tap(top, '作废活动');
  await confirm(page);
  await expect(top.locator('app-info-row', { hasText: '作废人员' })).toContainText(owner.mobile);
  expect(priced()).toHaveLength(0);
  await tap(top, '返回');
  await expect(top.locator('app-activity-item')).toHaveCount(4);
});

test('what a promotion brought is shown day by day, also when it can’t be loaded anew', async ({
  page,
  sandbox,
  signIn,
  open,
  top,
}) => {
  await signIn('owner');
  await open('/marketing-home/free-time-promotion-statistics/9001/1');
  const promotions = sandbox.world.the(Promotions);
  // The address above names promotion 9001, so the first one in the sandbox has to be that one for
  // the figures to agree.
  const sold = promotions.sold(promotions.all[0]);
  // Keeps the next check meaningful: a bare 0 could be found within many other figures.
  expect(sold.length).toBeGreaterThan(0);
  await expect(top.locator('.figures')).toContainText(String(sold.length));
  await expect(top.getByRole('tab')).toHaveCount(2);
  await top.getByRole('tab', { name: /订单数量\(单\)$/ }).click();
  await expect(top.getByRole('tab', { name: /订单数量\(单\)$/ })).toHaveAttribute('aria-selected', 'true');
  const trend = 'washer/promotionActivityStatistics/trend';
  // Still a single request although the tab was changed. The period runs from the first second of
  // 1 May to the last of 20 May.
  expect(sandbox.requestsTo(trend).map(({ body }) => body)).toEqual([
    { id: '9001', startTime: '2026-05-01 00:00:00', endTime: '2026-05-20 23:59:59' },
  ]);

  // Confirming the end date asks for the trend again. This one failure has to be reported while
  // both tabs stay in place.
  sandbox.faults.add(trend, { answer: 504, times: 1 });
  await top.getByRole('button', { name: '结束时间' }).click();
  await tap(page.locator('ion-modal'), '确定');
  await expect(top.getByText('刷新失败')).toBeVisible();
  await expect(top.getByRole('tab')).toHaveCount(2);
});
