/*
 * Lists the writes of the finance screens as data, for a runner that treats them all alike. An
 * entry names the page to start from, the taps that lead to the sending, the path the request goes
 * to and, for some, the words shown afterwards. Where a page needs a certain state, at is a
 * function that sets it in the world and then returns the address, so it has to run before the
 * page is opened.
 */
import { Accounts } from '../../sandbox/accounts/accounts';
import { BankCards } from '../../sandbox/finance/bank-cards';
import { SimCards } from '../../sandbox/finance/sim-cards';
import { SmsCodes } from '../../sandbox/sms-codes';
import type { World } from '../../sandbox/world';
import { tap, tapTwice, type } from '../hands';
import { asked, fill, type Hands, OWNER, twice, type Write } from '../writes';

/**
 * The sandbox sends the code and returns it at once, so no request for a code is made on the page.
 */
const enterSentCode = ({ top, sandbox }: Hands) =>
  type(top.getByPlaceholder('请输入验证码'), sandbox.world.the(SmsCodes).send(OWNER));

/**
 * Serves both a new card and a changed one: the form is the same, and the address decides which
 * path is called. The code and the checkbox come before the button, which sends the form.
 */
async function fillCard(hands: Hands) {
  const { top } = hands;
  await type(top.getByLabel('银行账户'), '34001628608053001234');
  await type(top.getByLabel('开户行名称'), '龙山支行');
  await enterSentCode(hands);
  await top.getByRole('checkbox').click();
  await twice(top, '开始绑定');
}
/** Where an order waits, made now if there is none. */
function unpaidOrder(world: World) {
  const cards = world.the(SimCards);
  const owner = world.the(Accounts).withMobile(OWNER);
  // An order that is already waiting is kept, so calling this again adds no second one. A single
  // card is enough.
  if (!cards.unpaid(owner)) cards.order(owner, cards.seenBy(owner).slice(0, 1));
  return '/settlement-center';
}
const ENTERPRISE = '/my/enterprise-authentication?stepIndex=0';

/**
 * The key is the name of the write, so it has to be unique. Entries that share a path, like the
 * two that end in deleteCard, differ in the state of the page and in the button.
 */
export const FINANCE: Record<string, Write> = {
  withdrawal: {
    at: '/my/transferout',
    // The amount has to stay within what this category has, or the field cuts it.
    act: async hands => {
      await type(hands.top.getByLabel('饮水'), '10');
      await enterSentCode(hands);
      await twice(hands.top, '确认转出');
    },
    path: 'capital/withdraw',
    says: '转出成功！',
  },
  'bank card': {
    at: '/my/bind-bank-card?type=2',
    act: fillCard,
    path: 'bankCard/createCard',
    says: '银行卡绑定成功',
  },
  'bank card, changed': {
    at: '/my/bind-bank-card?type=2&isEdit=1',
    act: fillCard,
    path: 'bankCard/updateCard',
    says: '银行卡绑定成功',
  },
  'bank card, deleted': { at: '/my/bank-result', act: asked('删除'), path: 'bankCard/deleteCard' },
  'bank card, applied for again': {
    // The button to apply again belongs to a refused card, so the status is changed before the
    // page reads it. Applying again starts with deleting the card, hence the path.
    at: world => {
      // What the review has refused.
      world.the(BankCards).all[0].approvedStatus = 3;
      return '/my/bank-result';
    },
    act: ({ top }) => twice(top, '重新申请'),
    path: 'bankCard/deleteCard',
  },
  'photo of a certificate': {
    // The certification is set back in the world first, since the step for the photo depends on
    // its status.
    at: world => {
      Object.assign(world.the(Accounts).withMobile(OWNER).certification, { authStatus: 0 });
      return ENTERPRISE;
    },
    act: async ({ top, page, phone }) => {
      // The camera roll has to be ready before the album is chosen, because the upload follows
      // from that tap.
      await phone.photographs();
      await twice(top, '拍摄营业执照');
      await twice(page, '相册');
    },
    path: 'commonality/capital/uploadIdAuth',
  },
  certification: {
    at: ENTERPRISE,
    act: async ({ top }) => {
      // The values go in by position, so their order has to follow the fields of the form.
      await fill(top, '明远洗衣', '91340800MA2N0001X7', '周明远', '34080219850312071X', '安庆市');
      await twice(top, '下一步');
    },
    path: 'commonality/capital/registerIdAuth',
    says: '认证信息提交成功',
  },
  'certification, signed': {
    at: '/my/enterprise-authentication?stepIndex=1',
    act: async ({ top }) => {
      // Agreeing comes first; the button after it is what signs.
      await top.getByText('我已查阅').click();
      await twice(top, '下一步');
    },
    path: 'commonality/capital/signAgreement',
  },
  'declaration of a business': {
    at: '/my/qualification-cert-personal',
    act: async ({ top }) => {
      await top.getByRole('checkbox').first().click();
      await twice(top, '确认提交');
    },
    path: 'user/noRegistrationRequired/register',
  },
  'order for SIM cards': {
    at: '/tariff-card-list',
    act: async ({ top, page }) => {
      await tap(top, '续费');
      // An order needs at least one chosen card, otherwise the page only asks for one and sends
      // nothing.
      await tap(page, '选择全部');
      await twice(page, '下单');
    },
    path: 'simcard/order/create',
  },
  'payment for SIM cards': {
    at: unpaidOrder,
    act: async ({ top, phone }) => {
      // The plugin's answer is laid ready before the tap, as the app turns to it once the platform
      // has taken the payment.
      await phone.answers('ZelmorPayPlugin.aliPay', { errorCode: '0' });
      await tapTwice(top.getByRole('button', { name: /支付宝付款/ }));
    },
    path: 'simcard/order/genPays',
  },
  'order for SIM cards, cancelled': {
    at: unpaidOrder,
    act: asked('取消订单', '取消订单'),
    path: 'simcard/order/cancel',
    says: '取消成功',
  },
};
