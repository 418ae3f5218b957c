/*
 * Holds the table of changes to tickets, refunds and cards, each with its address, its steps and
 * the path it should reach. Other tests can take a single entry and run it, as the cards' tests do
 * with the one for many cards. The entries for refunds share `decide`, which makes sure of an SMS
 * code before it fills in the dialog.
 */
import { SmsCodes } from '../../sandbox/sms-codes';
import { CloudCards } from '../../sandbox/tickets/cloud-cards';
import { expect } from '../fixtures';
import { tap, type } from '../hands';
import { confirmTwice, type Hands, OWNER, save, twice, type Write } from '../writes';

/**
 * Builds the steps for one decision, named by its button. `exact` is needed because 审核 is also the
 * beginning of 审核不通过.
 */
const decide =
  (name: string) =>
  async ({ top, sandbox }: Hands) => {
    const codes = sandbox.world.the(SmsCodes);
    await top.getByRole('button', { name, exact: true }).first().click();
    const field = top.getByRole('alertdialog').locator('input');
    // A code that was already sent is used as it is; a new one is sent straight from the sandbox,
    // without the button in the dialog.
    const code = codes.of(OWNER) ?? codes.send(OWNER);
    // In its first frame the dialog still moves over the page, and its field loses what is typed in that moment.
    await expect(async () => {
      await type(field, code);
      await expect(field).toHaveValue(code, { timeout: 100 });
    }).toPass();
    await twice(top, '确认');
  };

export const TICKETS: Record<string, Write> = {
  'gift to a customer, taken back': {
    at: '/ticket-home/list',
    act: async ({ top }) => {
      await top.getByRole('button', { name: '查看' }).first().click();
      await top.getByRole('button', { name: '清零' }).first().click();
      await twice(top, '清空');
    },
    path: 'bill/clearBalance',
    says: '赠送票清空成功',
  },
  'refund, agreed to': {
    at: '/ticket-home/refund-list',
    act: decide('审核'),
    path: 'bill/refundAgreeV3',
    says: '处理成功！',
    isDear: true,
  },
  'refund, refused': { at: '/ticket-home/refund-list', act: decide('审核不通过'), path: 'bill/refundCancel' },
  'where refunds are possible': {
    at: '/ticket-home/refund-switch',
    act: save,
    path: 'bill/refundEnable',
    says: '退票开关配置成功',
  },
  'what customers can pay': {
    at: '/ticket-home/recharge-gear?serviceSubjectId=102&amount=200&mobile=13800000001',
    act: save,
    path: 'bill/setRechargeItem',
    says: '配置成功！',
  },
  'money for a card': {
    at: '/could-card-home',
    act: async hands => {
      await tap(hands.top.locator('app-cloud-card-item').first(), '云卡充值');
      await type(hands.top.getByPlaceholder('请输入'), '10');
      await save(hands);
    },
    path: 'waterCard/RechargeSingleCard',
    says: '充值成功',
    isDear: true,
  },
  'money for many cards': {
    at: '/could-card-home/recharge',
    act: async ({ top, page, phone, sandbox }) => {
      await top.locator('app-store-row').click();
      await top.getByText('青禾公寓-滨江店').click();
      await tap(top, '确认');
      await type(top.getByPlaceholder('输入金额'), '20');
      await tap(top, '下一步');
      const cards = sandbox.world.the(CloudCards);
      // The scan has to be queued before the button is tapped, since the tap asks the phone for a
      // code.
      await phone.scans(cards.codeOf(cards.all.find(({ bindStatus }) => !bindStatus)!));
      await top.getByRole('button', { name: /共0张/ }).click();
      // Saving waits until the scanned card is on the screen; before that there would be nothing
      // to recharge.
      await expect(top.getByText('卡片信息')).toBeVisible();
      await tap(top, '保存');
      await confirmTwice(page, '核对无误，保存');
    },
    path: 'waterCard/rechargeMultiple',
    says: '充值成功',
    isDear: true,
  },
};
