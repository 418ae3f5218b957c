/*
 * Drives the forms for free coupons and for coupons to snap up, and holds each outcome against the
 * cards in the sandbox. The steps of the first test share one form and the count of cards taken at
 * the start, so they work only in this order: incomplete form, list of customers, refusal,
 * creation, list. The second test follows a single card from its creation through its link to its
 * voiding.
 */
import { Coupons } from '../../sandbox/marketing/coupons';
import { SmsCodes } from '../../sandbox/sms-codes';
import { expect, test } from '../fixtures';
import { button, confirm, tap, tapTwice, toast, type, typeCode } from '../hands';
import { chooseSchool } from './school';

test('listed customers get coupons, and who has too many already is marked', async ({
  page,
  sandbox,
  signIn,
  open,
  top,
}) => {
  await signIn('owner');
  const coupons = sandbox.world.the(Coupons);
  // Taken before anything is created: the refused attempt has to leave this count as it is, and
  // the double tap has to raise it by exactly one.
  const before = coupons.cards.length;
  // A locator is looked up on each use, so it can be set up before a dialog is open and serves for
  // the later ones too.
  const sheet = top.getByRole('dialog');
  await open('/marketing-home/list?type=freeCoupon');
  await tap(top, '创建活动');

  await test.step('the form asks for what is missing', async () => {
    await tap(top, '获取验证码');
    await expect(toast(page)).toContainText('请输入活动名称');
    await type(top.getByLabel('活动名称'), '毕业季');
    await chooseSchool(top);
    // Confirmed without a choice, the one before stays.
    await chooseSchool(top);
    await expect(top.getByRole('link', { name: /活动范围/ })).toContainText('龙山校区');
    await tap(top, '立即发券');
    await expect(toast(page)).toContainText('请选择优惠券类型');
    await top.getByRole('radio', { name: '洗衣券' }).click();
    // One decimal too many on purpose: the card is expected to hold 2.55, not 2.56.
    await type(top.getByLabel('优惠金额'), '2.555');
    await type(top.getByLabel('每人数量'), '2');
  });

  await test.step('customers are listed', async () => {
    await top.getByRole('link', { name: /发放用户/ }).click();
    await type(sheet.getByPlaceholder('请输入手机号'), '13512345678');
    await tap(sheet, '+新增');
    // The new row has the cursor but no number yet, and saving it like that is refused. That is
    // why the second number is typed only after the refusal.
    await expect(sheet.getByPlaceholder('请输入手机号').last()).toBeFocused();
    await tap(sheet, '保存');
    await expect(toast(page)).toContainText('未填写手机号');
    await type(sheet.getByPlaceholder('请输入手机号').last(), '13900002009');
    await tap(sheet, '保存');
    await expect(top.getByText('共计2人')).toBeVisible();
  });

  await test.step('one has too many coupons already', async () => {
    await typeCode(top, sandbox);
    await tap(top, '立即发券');
    await expect(toast(page)).toContainText('发放用户优惠券数量已达上限');
    // The refusal holds for the whole list: the customer who could have had the coupon gets none
    // either.
    expect(coupons.cards).toHaveLength(before);

    await top.getByRole('link', { name: /存在1人不符合/ }).click();
    // This also proves that a single row is marked, because the check fails when the locator
    // matches several fields.
    await expect(sheet.locator('[aria-invalid]')).toHaveValue('13900002009');
    // The refused number was added second, so the last button removes it and 13512345678 stays.
    await button(sheet, '删除').last().click();
    await tap(sheet, '保存');
  });

  await test.step('the others get theirs once', async () => {
    await tapTwice(button(top, '立即发券'));
    await expect(toast(page)).toContainText('营销活动创建成功');
    expect(coupons.cards).toHaveLength(before + 1);
    // The end of the activity is written with its offset, so the comparison doesn't depend on the
    // time zone of the machine that runs the test.
    expect(coupons.cards.at(-1)).toMatchObject({
      title: '毕业季',
      category: 'washer',
      value: 2.55,
      quantity: 2,
      phones: ['13512345678'],
      activityEndTime: Date.parse('2027-05-20T23:59:59+08:00'),
    });
  });

  await test.step('the list knows the activity', async () => {
    // The newest activity is expected at the top of the page, although the sandbox keeps it at the
    // end of its list.
    await top.locator('app-activity-item').first().click();
    await expect(top.locator('app-info-row', { hasText: '优惠券类型' })).toContainText('洗衣券');
    await top.getByRole('button', { name: /发放用户/ }).click();
    await expect(top.getByRole('dialog')).toContainText('13512345678');
  });
});

test('coupons to snap up: created with a code, shared by link, and voided', async ({
  page,
  sandbox,
  signIn,
  open,
  top,
}) => {
  const owner = await signIn('owner');
  const coupons = sandbox.world.the(Coupons);
  await open('/marketing-home/list?type=snapupCoupon');
  await tap(top, '创建活动');
  await chooseSchool(top);
  await top.getByRole('radio', { name: '吹风券' }).click();
  await tap(top, 'H5');
  await type(top.getByLabel('优惠金额'), '100');
  // What is no number counts as none.
  await type(top.getByRole('textbox', { name: '每人可领数量' }), '-');
  // Down from none stays at none, and two steps up then give 2, the quantity expected on the card.
  await tap(top, '减少');
  await tap(top, '增加');
  await tap(top, '增加');
  await type(top.getByLabel('领券人数'), '50');
  await tap(top, '获取验证码');
  await expect(toast(page)).toContainText('优惠券金额必须在0.01-99元之间');
  // 99 is the upper end of the range and is accepted. The dot left at the end is dropped: the
  // request carries the text '99', and the card holds the number 99.
  await type(top.getByLabel('优惠金额'), '99.');
  await tap(top, '获取验证码');
  await expect(toast(page)).toContainText('验证码已发送!');
  await tap(top, '创建活动');
  await expect(toast(page)).toContainText('请输入验证码');
  await type(top.locator('input[name=captcha]'), sandbox.world.the(SmsCodes).of(owner.mobile)!);
  await tapTwice(button(top, '创建活动'));
  await expect(toast(page)).toContainText('抢券活动创建成功');
  // Kept as a reference: the checks of `voided` further down rely on the sandbox changing this
  // very object.
  const card = coupons.cards.at(-1)!;
  expect(sandbox.requestsTo('couponCard/createCouponCard')[0].body).toMatchObject({ value: '99' });
  expect(card).toMatchObject({ value: 99, quantity: 2, totalAmount: 50, useEntity: 2, targetUserType: 0 });

  const link = `https://m.norvu.example/activity/grab/index.html?type=snapupCoupon&couponCard=${card.id}`;
  await expect(top.locator('app-info-row', { hasText: '活动链接' })).toContainText(link);
  await expect(top.getByAltText('活动二维码')).toBeVisible();
  // Backing out of the question comes first, to show that the button alone voids nothing.
  await tap(top, '作废活动');
  await confirm(page, '取消');
  expect(card.voided).toBeUndefined();
  await tap(top, '作废活动');
  await confirm(page);
  await expect(toast(page)).toContainText('活动作废成功');
  expect(card.voided).toBeDefined();
  // The form is gone: the list stands below.
  await expect(top.locator('app-activity-item').first()).toBeVisible();
  await top.getByRole('tab', { name: '已结束' }).click();
  await expect(top.locator('app-activity-item').first()).toContainText('已作废');
  await top.locator('app-activity-item').first().click();
  await expect(top.locator('app-info-row', { hasText: '作废人员' })).toContainText(owner.mobile);
  await expect(button(top, '作废活动')).toHaveCount(0);
});
