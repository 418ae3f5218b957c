/*
 * A table of write actions on the marketing pages, keyed by a readable name. Each entry tells
 * where to start (`at`, a string or a function of the sandbox world), what to do there (`act`) and
 * which request belongs to it (`path`), with `says` and `isDear` where they apply. Importing it
 * runs nothing: whoever reads `MARKETING` opens the page and calls `act` with the `Hands` it
 * needs. Most entries that give something away fill their own fields first and then pass through
 * `enterOwnCode`, which takes the code straight from the sandbox.
 */
import { Coupons } from '../../sandbox/marketing/coupons';
import { SmsCodes } from '../../sandbox/sms-codes';
import { expect } from '../fixtures';
import { button, chooseStores, tap, type } from '../hands';
import { chooseSchool } from './school';
import { asked, type Hands, OWNER, save, twice, type Write } from '../writes';

/** What confirms a gift to customers; whoever does it again on a slow line still has the same code. */
async function enterOwnCode({ top, sandbox }: Hands) {
  // The code that is already there is looked up first, and `send` runs only when there is none, so
  // a repeated call types the same code and makes no new one.
  const codes = sandbox.world.the(SmsCodes);
  await type(top.locator('input[name=captcha]'), codes.of(OWNER) ?? codes.send(OWNER));
}
/**
 * The shared ending of the forms whose button reads 创建活动. The caller has to fill its own fields
 * before, because nothing is typed after the code.
 */
const create = async (hands: Hands) => {
  await enterOwnCode(hands);
  await twice(hands.top, '创建活动');
};

/**
 * `path` does not identify an entry: four of them share marketing/bill/create and two share
 * couponCard/createCouponCard. Tell them apart by key.
 */
export const MARKETING: Record<string, Write> = {
  'gifts on recharges': {
    at: '/marketing-home/coupon-delivery',
    // The placeholder says that an empty field gives nothing, so one amount is enough for a valid
    // form.
    act: async hands => {
      await chooseSchool(hands.top);
      await type(hands.top.getByPlaceholder('不填则不送').first(), '1');
      await create(hands);
    },
    path: 'marketing/bill/create',
    says: '活动新建成功',
    isDear: true,
  },
  'gifts for new users': {
    at: '/marketing-home/user-subsidy',
    act: async hands => {
      await chooseSchool(hands.top);
      await type(hands.top.getByLabel('每人补贴金额'), '1');
      await create(hands);
    },
    path: 'marketing/bill/create',
    says: '活动新建成功',
    isDear: true,
  },
  'tickets as a present': {
    at: '/marketing-home/gift-ticket?ssId=101&ssName=学院&mobile=13912340001',
    // The school and the mobile come with the address, which leaves only the amount to type.
    act: async hands => {
      await type(hands.top.getByPlaceholder('赠送金额'), '1');
      await create(hands);
    },
    path: 'marketing/bill/create',
    says: '活动新建成功!',
    isDear: true,
  },
  'tickets every day': {
    at: '/marketing-home/periodic-subsidy',
    // This form asks once more in an alertdialog after the button, so the second `twice` looks for
    // its button inside that dialog only.
    act: async hands => {
      await chooseSchool(hands.top);
      await type(hands.top.getByLabel('每人补贴金额'), '1');
      await create(hands);
      await twice(hands.top.getByRole('alertdialog'), '确认');
    },
    path: 'marketing/bill/create',
    says: '周期补贴创建成功',
    isDear: true,
  },
  'activity, ended': {
    at: '/marketing-home/coupon-delivery-details?id=6002',
    act: asked('作废活动'),
    path: 'marketing/bill/cancel',
    says: '活动作废成功',
  },
  'coupons as a present': {
    at: '/marketing-home/free-coupons',
    act: async hands => {
      const { top } = hands;
      await type(top.getByLabel('活动名称'), '毕业季');
      await chooseSchool(top);
      await top.getByRole('radio', { name: '洗衣券' }).click();
      await type(top.getByLabel('优惠金额'), '2');
      await type(top.getByLabel('每人数量'), '1');
      await top.getByRole('link', { name: /发放用户/ }).click();
      await type(top.getByRole('dialog').getByPlaceholder('请输入手机号'), '13512345678');
      await tap(top.getByRole('dialog'), '保存');
      // The count shows that the dialog has handed its one mobile to the form. Without this wait
      // the coupons could be sent before there is anybody to receive them.
      await expect(top.getByText('共计1人')).toBeVisible();
      await enterOwnCode(hands);
      await twice(top, '立即发券');
    },
    path: 'couponCard/createCouponCard',
    says: '营销活动创建成功',
    isDear: true,
  },
  'coupons to snap up': {
    at: '/marketing-home/snapup-coupon',
    act: async hands => {
      const { top } = hands;
      await chooseSchool(top);
      await top.getByRole('radio', { name: '洗衣券' }).click();
      await type(top.getByLabel('优惠金额'), '2');
      await type(top.getByLabel('领券人数'), '50');
      await create(hands);
    },
    path: 'couponCard/createCouponCard',
    says: '抢券活动创建成功',
    isDear: true,
  },
  'coupons to snap up, ended': {
    // The id is looked up when the address is needed, from the card whose activityType is 3. If
    // the world had no such card, the address would end in id=undefined.
    at: world => {
      const running = world.the(Coupons).cards.find(({ activityType }) => activityType === 3);
      return `/marketing-home/snapup-coupon-detail?id=${running?.id}`;
    },
    act: asked('作废活动'),
    path: 'marketing/couponCard/cancel',
    says: '活动作废成功',
  },
  'cheaper hours': {
    at: '/marketing-home/free-time-promotion',
    act: async hands => {
      const { top, page } = hands;
      await chooseStores(top, '江淮理工学院-龙山校区', '1号宿舍楼-1楼');
      await tap(top, '投放器');
      // `nth` counts from zero, so this is the second button of that name, not the one tapped
      // before.
      await button(top, '投放器').nth(1).click();
      // Both times are taken as the picker offers them. The picker has to leave the page before
      // the next round, or that round could meet the old `ion-modal` in place of its own.
      for (const side of ['开始时间', '结束时间']) {
        await top.getByRole('button', { name: side }).click();
        await tap(page.locator('ion-modal'), '确定');
        await page.locator('ion-modal').waitFor({ state: 'detached' });
      }
      await tap(top, '下一步');
      for (const liquid of ['洗衣液', '除菌液']) {
        await tap(top, liquid);
        // `all()` does not wait but takes the fields that exist at that moment, so the liquid has
        // to be switched on before its price fields are collected.
        await expect(button(top, liquid)).toHaveAttribute('aria-pressed', 'true');
        for (const price of await top.getByPlaceholder('输入价格').all()) await type(price, '1.50');
      }
      await enterOwnCode(hands);
      await save(hands);
    },
    path: 'washingPartner/setPromotionActivity',
    says: '营销活动创建成功',
    isDear: true,
  },
  'cheaper hours, ended': {
    at: '/marketing-home/free-time-promotion-detail/9002/2',
    act: asked('作废活动'),
    path: 'power_controller/updatePromotionIsRemoved',
  },
  'coupon for single mobiles': {
    at: '/grantcoupon/default?serviceType=washer',
    // This step only creates the coupon: it needs no code, and no mobile is typed here. The picker
    // is sought in the page and must be gone before the form's button is used.
    act: async ({ top, page }) => {
      await type(top.getByLabel('活动名称'), '答谢');
      await top.getByRole('link', { name: /使用范围/ }).click();
      const picker = page.locator('app-service-subject-select');
      await picker.getByRole('button', { name: '江淮理工学院-龙山校区' }).click();
      await picker.getByRole('button', { name: '确认' }).click();
      await picker.waitFor({ state: 'detached' });
      await twice(top, '填写更多');
    },
    path: 'commonality/coupon/create',
    isDear: true,
  },
  'coupon for single mobiles, sent': {
    // Takes the first coupon that has not been sent yet; sending needs one that was created
    // before.
    at: world => `/grantcoupon/${world.the(Coupons).byPhone.find(({ sent }) => !sent)?.id}`,
    act: async hands => {
      const { top, sandbox } = hands;
      // The mobile comes from a coupon that was already sent, so the first entry of `byPhone` must
      // have `sent`.
      const [registered] = sandbox.world.the(Coupons).byPhone[0].sent!.userMobiles;
      // Counted before typing, this number is also the index of the next request. After two
      // earlier checks it is 2, and the poll below waits for the reply at index 2, not for an old
      // one. Inside this function the name hides the imported `asked`.
      const asked = sandbox.requestsTo('user/isCustomer').length;
      await type(top.getByPlaceholder('请输入手机号'), registered);
      await expect.poll(() => sandbox.requestsTo('user/isCustomer')[asked]?.reply).toBeTruthy();
      await type(top.getByLabel('每人的数量'), '2');
      await type(top.getByLabel('每人的金额'), '3');
      await enterOwnCode(hands);
      await twice(top, '确认发券');
    },
    path: 'commonality/coupon/send',
    says: '优惠券发送成功！',
    isDear: true,
  },
};
