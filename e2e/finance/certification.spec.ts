import type { Locator, Page } from '@playwright/test';
import { Accounts } from '../../sandbox/accounts/accounts';
import { Certificates } from '../../sandbox/finance/certification';
import { SmsCodes } from '../../sandbox/sms-codes';
import { drag, expect, stored, test } from '../fixtures';
import { button, tap, toast, type } from '../hands';
import type { Phone } from '../phone';

const REVIEW = 181_000;

async function take(page: Page, top: Locator, phone: Phone, name: string) {
  await phone.photographs();
  await tap(top, `拍摄${name}`);
  await tap(page, '相册');
}

test('from the notice on home to the certificate: declared, refused, applied again, passed', async ({
  page,
  top,
  phone,
  sandbox,
  signIn,
  open,
  pass,
}) => {
  const owner = sandbox.world.the(Accounts).owner('13800000001')!;
  const state = owner.certification;
  Object.assign(state, {
    registerType: 0,
    authStatus: 0,
    idAuthType: 0,
    registerNotifyFrequency: { day: 9 },
  });
  sandbox.world.the(Certificates).all.clear();
  await signIn('owner');

  await test.step('the owner declares a case', async () => {
    await tap(page, '查看详情');
    await tap(page, '去处理');

    await tap(top, '确认提交');
    await expect(toast(page)).toContainText('请至少选择一项免登情形');
    for (const place of [2, 0, 2]) await top.getByRole('checkbox').nth(place).click();
    await tap(top, '确认提交');
    await expect(top.getByText('身份认证')).toBeVisible();
    expect(sandbox.requestsTo('user/noRegistrationRequired/register')[0].body).toEqual({
      noRegistrationRequired: [1],
    });
  });

  await test.step('the identity card goes out, after a refusal', async () => {
    await tap(top, '下一步');
    await expect(toast(page)).toContainText('请输入姓名');
    await type(top.getByLabel('姓名'), '周明远');
    await type(top.getByLabel('身份证号'), '34080219850312071X');
    const front = button(top, '拍摄身份证人像面').locator('img');
    await take(page, top, phone, '身份证人像面');
    await expect(front).toHaveAttribute('src', /^data:/);
    await tap(top, '下一步');
    await tap(top, '上一步');
    await expect(top.getByLabel('姓名')).toHaveValue('周明远');
    await expect(front).toHaveAttribute('src', /oss\/franchisee-pictures\/certification/);
    // A correction that the platform refuses leads no further, though it has the data of before.
    sandbox.faults.add('commonality/capital/registerIdAuth', { answer: 'refusal', times: 1 });
    await type(top.getByLabel('姓名'), '周明');
    await tap(top, '下一步');
    await expect(toast(page)).toContainText('操作失败，请重试');
    await expect(top.getByLabel('姓名')).toHaveValue('周明');
    await type(top.getByLabel('姓名'), '周明远');
    await tap(top, '下一步');
    await top.getByText('我已查阅').click();
    await tap(top, '下一步');
    await expect(top).toContainText('请等待Norvu的审核');
    await tap(top, '回到首页');
  });

  await test.step('the review refuses, since one photo is missing', async () => {
    await pass(REVIEW);
    await page.locator('ion-tab-button', { hasText: '我的' }).click();
    await expect(top).toContainText('认证不通过');
    await page.getByText('实名认证').click();
    await expect(top).toContainText('身份信息不完整，照片太模糊等等');
  });

  await test.step('the second application passes', async () => {
    await tap(top, '重新填写');
    await top.getByText('请选择个人认证').click();
    await top.getByRole('checkbox').first().click();
    await tap(top, '确认提交');
    await type(top.getByLabel('姓名'), '周明远');
    await type(top.getByLabel('身份证号'), '34080219850312071X');
    for (const side of ['身份证人像面', '身份证国徽面']) {
      await take(page, top, phone, side);
      await expect(button(top, `拍摄${side}`).locator('img')).toHaveAttribute('src', /^data:/);
    }
    await tap(top, '下一步');
    await top.getByText('我已查阅').click();
    await tap(top, '下一步');
    await expect(top).toContainText('请等待Norvu的审核');
    await pass(REVIEW);
    await open('/my/real-name');
    await top.getByText('请选择个人认证').click();
    await expect(top).toContainText('已认证');
    expect(state).toMatchObject({ authStatus: 4, idAuthType: 0, registerType: 2 });
    expect(sandbox.world.the(Certificates).of(owner)).toMatchObject({ idNumber: '34080219850312071X' });
  });
});

test('a company from the notice on home to its money: refused, applied again, passed', async ({
  page,
  top,
  phone,
  sandbox,
  signIn,
  open,
  pass,
}) => {
  test.slow();
  const owner = sandbox.world.the(Accounts).owner('13800000001')!;
  const registerNotifyFrequency = { day: 9 };
  Object.assign(owner.certification, {
    registerType: 1,
    authStatus: 0,
    idAuthType: 0,
    registerNotifyFrequency,
  });
  sandbox.world.the(Certificates).all.clear();
  await signIn('owner');
  const notice = page.getByText('贵店铺需要公示营业执照信息');
  await expect(notice).toBeVisible();
  await tap(page, '查看详情');
  await tap(page, '办理企业认证');

  const identity = {
    企业名称: '安庆明远洗衣服务有限公司',
    统一社会信用代码: '91340800MA2N0001X7',
    法人代表: '周明远',
    法人身份证: '34080219850312071X',
    企业注册地区: '安徽省安庆市',
  };
  const apply = async (...photos: string[]) => {
    for (const [label, text] of Object.entries(identity)) await type(top.getByLabel(label), text);
    for (const name of photos) {
      await take(page, top, phone, name);
      await expect(button(top, `拍摄${name}`).locator('img')).toHaveAttribute('src', /^data:/);
    }
    await tap(top, '下一步');
    await top.getByText('我已查阅').click();
    await tap(top, '下一步');
    await expect(top).toContainText('请等待Norvu的审核');
  };
  await tap(top, '下一步');
  await expect(toast(page)).toContainText('请按照营业执照填写');
  await apply();
  await tap(top, '重新申请');
  await top.getByText('请选择企业认证').click();
  await apply('身份证人像面', '身份证国徽面');
  await tap(top, '回到首页');

  // The licence is missing.
  await pass(REVIEW);
  await page.locator('ion-tab-button', { hasText: '我的' }).click();
  await expect(top).toContainText('认证不通过');
  await page.getByText('实名认证').click();
  await expect(top).toContainText('身份信息不完整，照片太模糊等等');
  await tap(top, '重新填写');
  await expect(top).toContainText('请选择企业认证');
  await top.getByText('请选择企业认证').click();
  await apply('营业执照', '身份证人像面', '身份证国徽面');
  await tap(top, '回到首页');

  await pass(REVIEW);
  await page.locator('ion-tab-button', { hasText: '我的' }).click();
  await expect(top).toContainText('已认证');
  await page.getByText('实名认证').click();
  await expect(top).toContainText('审核通过');
  expect(owner.certification).toMatchObject({ authStatus: 4, idAuthType: 1, registerType: 2 });

  // From then on the app asks for nothing more, and the money can be transferred.
  await signIn('owner');
  await open('/my/income');
  await tap(top, '申请转出');
  await expect(top.getByText('可转0元')).toHaveCount(0);
  await type(top.getByLabel('饮水'), '10');
  await type(top.getByPlaceholder('请输入验证码'), sandbox.world.the(SmsCodes).send(owner.mobile));
  await tap(top, '确认转出');
  await expect(page.getByText('转出成功！')).toBeVisible();
  await open('/index/home');
  await expect(page.locator('app-home')).toBeVisible();
  await expect(notice).toBeHidden();
  expect(await stored(page, `qualificationCert:home:${owner.id}`)).toMatchObject({ showTimes: 1 });
});

test('in large letters a company reads its whole code, and a notice leaves the withdrawal free', async ({
  page,
  top,
  sandbox,
  signIn,
  open,
}) => {
  const { certification } = sandbox.world.the(Accounts).owner('13800000001')!;
  Object.assign(certification, { registerType: 0, registerNotifyFrequency: { day: 9 } });
  await signIn('owner');
  await page.addStyleTag({ content: 'body { -webkit-text-size-adjust: 130% !important }' });
  await open('/my/enterprise-authentication');
  const code = top.getByLabel('统一社会信用代码');
  await type(code, '91340800MA2N0001X7');
  expect(await code.evaluate(field => field.scrollWidth - field.clientWidth)).toBe(0);

  await open('/my/transferout');
  await expect(page.getByText('贵店铺需要公示营业执照信息')).toBeVisible();
  // At the end of the page its button stands above the notice.
  await drag(page, 195, 600, 0, -550);
  const { x, y } = (await button(top, '确认转出').boundingBox())!;
  await page.touchscreen.tap(x + 50, y + 20);
  await expect(toast(page)).toContainText('请输入正确的转出金额');
});
