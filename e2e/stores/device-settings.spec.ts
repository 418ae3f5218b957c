/*
 * Follows two batch settings, the tap ratio of water devices and the password of showers, from the
 * choice of stores to the body of the request. Both tests first provoke the form's own complaint
 * and then send a valid value. The final comparison is exact, so a renamed field or a number sent
 * as text fails here.
 */
import { expect, test } from '../fixtures';
import { button, chooseStores, tap, tapHastily, toast, type } from '../hands';

const SUBJECT = '江淮理工学院-龙山校区';

test('a tap ratio reaches the devices of the chosen stores; a refusal leaves the form as it is', async ({
  page,
  top,
  sandbox,
  signIn,
  open,
}) => {
  await signIn('owner');
  await open('/bat-set-watereffuentratio?type=water&categoryType=3');
  await tap(top, '保存');
  await expect(toast(page)).toContainText('请选择营业点！');
  await chooseStores(top, SUBJECT, '1号宿舍楼-1楼');
  const ratio = top.getByRole('textbox', { name: '出水比率（%）' });
  // One above the upper bound of 255, so the form itself has to object.
  await type(ratio, '256');
  await tap(top, '保存');
  await expect(toast(page)).toContainText('出水比率范围1-255！');
  await type(ratio, '98');
  await tap(top, '增加');
  await expect(ratio).toHaveValue('99');

  // Refuses one request only: the first save fails, and the second, with nothing typed in between,
  // must still send 99.
  sandbox.faults.add('device/water/batchSetDeviceTap', {
    answer: 'refusal',
    message: '指令下发失败',
    times: 1,
  });
  await tap(top, '保存');
  await expect(toast(page)).toContainText('指令下发失败');
  await tap(top, '保存');
  await expect(toast(page)).toContainText(/批量修改出水比率成功\d+台，失败\d+台/);
  const sent = sandbox.received.filter(({ path }) => path.endsWith('batchSetDeviceTap')).at(-1)!;
  expect(sent.body).toEqual({ storeIds: [1001], outRatio: 99 });
});

test('showers take a password of eight digits, as text', async ({ page, top, sandbox, signIn, open }) => {
  await signIn('owner');
  await open('/bat-set-password?type=shower&categoryType=4_6');
  await type(top.getByLabel('修改密码'), '01234567');
  await type(top.getByLabel('确认密码'), '01234567');
  await top.locator('app-store-row').first().click();
  const picker = page.locator('app-stores-selector');
  await tap(picker, SUBJECT);
  await tap(picker, '1号宿舍楼-1楼');
  // The second tap on "确认" meets "保存" of the page below.
  await tapHastily(page, button(picker, '确认'), () => picker.waitFor({ state: 'detached' }));

  // Seven digits, one too few. The list of requests at the end must not contain this attempt.
  await type(top.getByLabel('修改密码'), '0123456');
  await tap(top, '保存');
  await expect(toast(page)).toContainText('请输入正确的8位数字密码！');
  await type(top.getByLabel('修改密码'), '01234567');
  await tap(top, '保存');
  await expect(toast(page)).toContainText('批量修改密码成功');
  const sent = sandbox.received.filter(({ path }) => path.endsWith('batchSetDevicePassword'));
  // The leading zero survives because the password is a string; as a number it would shrink to
  // seven digits.
  expect(sent.map(({ body }) => body)).toEqual([{ storeIds: [1001], password: '01234567' }]);
});
