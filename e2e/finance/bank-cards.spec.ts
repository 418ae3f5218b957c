import { Accounts } from '../../sandbox/accounts/accounts';
import { BankCards } from '../../sandbox/finance/bank-cards';
import { expect, test } from '../fixtures';
import { confirm, tap, toast, type, typeCode } from '../hands';

/** The right to transfer income. */
const WITHDRAW = 401;

test("somebody else's account is bound after a review, and applied for again", async ({
  page,
  top,
  sandbox,
  signIn,
  open,
}) => {
  const owner = sandbox.world.the(BankCards);
  owner.all.length = 0;
  const account = await signIn('owner');
  account.certification.idAuthType = 0;
  await page.reload();
  await expect(page.locator('app-home')).toBeVisible();

  await open('/my/transferout');
  await tap(top, '去绑定银行卡');
  await expect(top).toContainText('您的银行卡未绑定');
  await tap(top, '开始绑定');
  await expect(top.locator('.row', { hasText: '姓名' })).toContainText(account.username);
  await expect(top.getByLabel('身份证号', { exact: true })).toHaveCount(0);
  await tap(top, '返回');
  await tap(top, '其他收款人（非本人）');
  await top.getByText('对私账户', { exact: true }).click();
  await tap(top, '开始绑定');
  await expect(toast(page)).toContainText('姓名不能为空');
  const enter = (label: string, text: string) => type(top.getByLabel(label, { exact: true }), text);
  await enter('姓名', '李秀英');
  await enter('银行账户', '6217001234567890123');
  await enter('银行预留手机号', '13900001111');
  await enter('身份证号', '34080219620405002X');
  await enter('开户行名称', '安庆龙山支行');
  await top.getByText('开户所在地').click();
  await tap(page, '确定');
  await expect(top.getByText('开户所在地').locator('..')).toContainText('北京市');
  await typeCode(top, sandbox);
  await tap(top, '开始绑定');
  await expect(toast(page)).toContainText('请先同意银行卡绑定协议');
  await top.getByText('我已查阅').click();
  await tap(top, '开始绑定');
  await expect(top).toContainText('银行卡审核中');
  expect(owner.all).toMatchObject([
    { bank_card: '6217001234567890123', card_province: '北京市', isOwner: false, card_type: '0' },
  ]);
  // Neither card nor identity number is in any report about the app.
  const reports = JSON.stringify(sandbox.received.filter(({ path }) => path.startsWith('collect')));
  expect(reports).not.toMatch(/6217001234567890123|34080219620405002X/);

  // No money can go to a card under review, but it is bound.
  await open('/my/transferout');
  await tap(top, '去绑定银行卡');
  await expect(top).toContainText('银行卡审核中');
  await open('/my/bank-result');
  await tap(top, '重新申请');
  await expect(top).toContainText('您的银行卡未绑定');
  expect(owner.all).toHaveLength(0);
});

test('a card is deleted after a question', async ({ page, top, sandbox, signIn, open }) => {
  await signIn('owner');
  sandbox.faults.add('bankCard/getCard', { answer: 'refusal', times: 1 });
  await open('/my/bankcard');
  await expect(toast(page)).toContainText('操作失败，请重试');
  await expect(top.locator('app-bank-banner')).toHaveText('银行卡');
  await open('/my/bank-result');
  await expect(top).toContainText('6222021202041234021');
  await tap(top, '删除');
  await confirm(page);
  await expect(page.getByText('银行卡删除成功')).toBeVisible();
  await expect(page.locator('app-my')).toBeVisible();
  expect(sandbox.world.the(BankCards).all).toHaveLength(1);
});

test('staff who may transfer income bind no card for it', async ({ page, top, sandbox, signIn, open }) => {
  sandbox.world.the(BankCards).all.length = 0;
  sandbox.world.the(Accounts).withMobile('13800000002').staff!.includePermissions.push(WITHDRAW);
  await signIn('staff');
  await open('/my/transferout');
  await tap(top, '去绑定银行卡');
  await expect(toast(page)).toContainText('暂无权限');
  await open('/my/bind-bank-card?type=0&isOwner=true');
  await expect(top.locator('app-empty-data')).toContainText('暂无权限');
});
