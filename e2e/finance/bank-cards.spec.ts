import { BankCards } from '../../sandbox/finance/bank-cards';
import { expect, test } from '../fixtures';
import { confirm, tap, toast, typeCode } from '../hands';

test("somebody else's account is bound after a review; a lost reply binds it once", async ({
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

  await open('/my/bankcard');
  await tap(top, '开始绑定');
  await expect(top.locator('.row', { hasText: '姓名' })).toContainText(account.username);
  await expect(top.getByLabel('身份证号', { exact: true })).toHaveCount(0);
  await tap(top, '返回');
  await tap(top, '其他收款人（非本人）');
  await top.getByText('对私账户', { exact: true }).click();
  await tap(top, '开始绑定');
  await expect(toast(page)).toContainText('姓名不能为空');
  const type = (label: string, text: string) => top.getByLabel(label, { exact: true }).fill(text);
  await type('姓名', '李秀英');
  await type('银行账户', '6217001234567890123');
  await type('银行预留手机号', '13900001111');
  await type('身份证号', '34080219620405002X');
  await type('开户行名称', '安庆龙山支行');
  await top.getByText('开户所在地').click();
  await tap(page, '确定');
  await expect(top.getByText('开户所在地').locator('..')).toContainText('北京市');
  await typeCode(top, sandbox);
  await tap(top, '开始绑定');
  await expect(toast(page)).toContainText('请先同意银行卡绑定协议');
  await top.getByRole('checkbox').click();

  sandbox.faults.add('bankCard/createCard', { answer: 'broken off', done: true, times: 1 });
  await tap(top, '开始绑定');
  await expect(top).toContainText('银行卡审核中');
  expect(owner.all).toMatchObject([
    { bank_card: '6217001234567890123', card_province: '北京市', isOwner: false, card_type: '0' },
  ]);
  // Neither card nor identity number is in any report about the app.
  const reports = JSON.stringify(sandbox.received.filter(({ path }) => path.startsWith('collect')));
  expect(reports).not.toMatch(/6217001234567890123|34080219620405002X/);

  // What he corrects afterwards is refused, and not called done.
  await page.goBack();
  await type('开户行名称', '合肥支行');
  await tap(top, '开始绑定');
  await expect(toast(page)).toContainText('该银行卡已绑定');
  await expect(top.getByLabel('开户行名称', { exact: true })).toBeVisible();

  await open('/my/bank-result');
  await tap(top, '重新申请');
  await expect(top).toContainText('您的银行卡未绑定');
  expect(owner.all).toHaveLength(0);
});

test('a card is deleted after a question, and is nothing for the staff', async ({
  page,
  top,
  sandbox,
  signIn,
  open,
}) => {
  await signIn('owner');
  // The review passes while he reads that it has refused his card.
  const [card] = sandbox.world.the(BankCards).all;
  card.approvedStatus = 3;
  await open('/my/bank-result');
  await expect(top).toContainText('6222021202041234021');
  card.approvedStatus = 2;
  await tap(top, '重新申请');
  await expect(toast(page)).toContainText('银行卡已生效');
  expect(sandbox.requestsTo('bankCard/deleteCard')).toHaveLength(0);
  await tap(top, '返回首页');
  await expect(page.locator('app-home')).toBeVisible();
  await open('/my/bank-result');
  // Neither the answer comes nor that to the look after it: the card on the screen may be gone.
  await expect(top).toContainText('6222021202041234021');
  const lost = ['bankCard/deleteCard', 'bankCard/getCard'].map(path =>
    sandbox.faults.add(path, { answer: 504 }),
  );
  await tap(top, '删除');
  await confirm(page);
  await expect(top).toContainText('刷新失败，显示的可能不是最新数据');
  for (const fault of lost) fault.lift();
  await tap(top, '删除');
  await confirm(page);
  await expect(page.getByText('银行卡删除成功')).toBeVisible();
  await expect(page.locator('app-my')).toBeVisible();
  expect(sandbox.world.the(BankCards).all).toHaveLength(1);

  // He leaves before the other one is gone, and looks again too soon.
  const slow = sandbox.faults.add('bankCard/deleteCard', { slowMs: 600_000 });
  const asked = sandbox.requestsTo('bankCard/deleteCard').length;
  await open('/my/bank-result');
  await tap(top, '删除');
  await confirm(page);
  await expect.poll(() => sandbox.requestsTo('bankCard/deleteCard')).toHaveLength(asked + 1);
  await tap(top, '返回');
  await expect(page.locator('app-home')).toBeVisible();
  await open('/my/bank-result');
  await expect(top).toContainText('银行卡已生效');
  slow.lift();
  await expect(top).toContainText('您的银行卡未绑定');

  await signIn('staff');
  await open('/my/bind-bank-card?type=0&isOwner=true');
  await expect(top.locator('app-empty-data')).toContainText('暂无权限');
});
