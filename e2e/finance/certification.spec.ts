import type { Locator, Page } from '@playwright/test';
import { Accounts } from '../../sandbox/accounts/accounts';
import { Certificates } from '../../sandbox/finance/certification';
import { expect, test } from '../fixtures';
import { button, tap, toast } from '../hands';
import type { Phone } from '../phone';

const REVIEW = 181_000;
/** The smallest JPEG. */
const PHOTO =
  '/9j/4AAQSkZJRgABAQEASABIAAD/2wBDAP//////////////////////////////////////////////////////////////////////////////////////wgALCAABAAEBAREA/8QAFBABAAAAAAAAAAAAAAAAAAAAAP/aAAgBAQABPxA=';

async function take(page: Page, top: Locator, phone: Phone, name: string) {
  await phone.answers('ZelmorCameraPlugin.getImage', { errorCode: '0', result: { content: PHOTO } });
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

  await tap(top, '下一步');
  await expect(toast(page)).toContainText('请输入姓名');
  await top.getByLabel('姓名').fill('周明远');
  await top.getByLabel('身份证号').fill('34080219850312071X');
  // A photo that can't be stored is not shown either.
  const front = button(top, '拍摄身份证人像面').locator('img');
  const store = sandbox.faults.add('oss/sts/getToken', { answer: 'refusal', message: '系统维护中' });
  await take(page, top, phone, '身份证人像面');
  await expect(toast(page)).toContainText('系统维护中');
  await expect(front).toHaveAttribute('src', /idCardFront/);
  store.lift();
  await take(page, top, phone, '身份证人像面');
  await expect(front).toHaveAttribute('src', /^data:/);
  await tap(top, '下一步');
  await tap(top, '上一步');
  await expect(top.getByLabel('姓名')).toHaveValue('周明远');
  await expect(front).toHaveAttribute('src', /oss\/franchisee-pictures\/certification/);
  await tap(top, '下一步');
  await top.getByText('我已查阅').click();
  sandbox.faults.add('commonality/capital/signAgreement', { answer: 'broken off', done: true, times: 1 });
  await tap(top, '下一步');
  await expect(top).toContainText('请等待Norvu的审核');
  await tap(top, '回到首页');

  // One photo is missing.
  await pass(REVIEW);
  await page.locator('ion-tab-button', { hasText: '我的' }).click();
  await expect(top).toContainText('认证不通过');
  await page.getByText('实名认证').click();
  await expect(top).toContainText('身份信息不完整，照片太模糊等等');
  await tap(top, '重新填写');
  await top.getByText('请选择个人认证').click();
  await top.getByRole('checkbox').first().click();
  await tap(top, '确认提交');
  await top.getByLabel('姓名').fill('周明远');
  await top.getByLabel('身份证号').fill('34080219850312071X');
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
