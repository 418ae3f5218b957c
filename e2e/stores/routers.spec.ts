/*
 * Leads an owner through adding a router, changing the password of another and deleting a third.
 * The number of devices on the second one is read from the sandbox beforehand, because the warning
 * and the outcome quote it. The password change has to be finished before the deletion is tried on
 * the same page.
 */
import { Routers } from '../../sandbox/stores/routers';
import { expect, test } from '../fixtures';
import { button, tap, tapHastily, toast, type } from '../hands';

test('a router tells its devices first, and says how many have heard', async ({
  page,
  top,
  sandbox,
  signIn,
  open,
  pass,
}) => {
  await signIn('owner');
  const routers = sandbox.world.the(Routers);
  // This router must have devices: the warning before the change and the refused deletion both
  // depend on them.
  const [router] = routers.all;
  const count = routers.devicesOf(router).length;
  await open('/shower-home/router-list');
  await tap(top, '+新增路由器');
  await type(top.getByLabel('无线名称'), 'Longshan-Dorm3');
  await type(top.getByLabel('无线密码'), 'longshan-3');
  await type(top.getByLabel('路由器位置'), '3号宿舍楼');
  await tap(top, '保存');
  await expect(toast(page)).toContainText('创建成功！');

  await top.getByRole('button', { name: router.name }).click();
  await expect(top.getByLabel('无线密码')).toHaveAttribute('type', 'password');
  await type(top.getByLabel('无线密码'), 'short');
  await tap(top, '保存');
  await expect(toast(page)).toContainText('路由器密码至少8位');
  await type(top.getByLabel('无线密码'), 'longshan-new');
  await tap(top, '保存');
  const warning = page.getByRole('alertdialog', { name: '谨慎操作' });
  await expect(warning).toContainText(`关联的${count}台设备将会全部离线`);
  await tap(warning, '开始执行');
  await expect(warning).toHaveCount(0);
  expect(router.password).toBe('longshan-new');
  // Lets 30 seconds go by for the devices to answer. With five of them, the outcome must read four
  // successes and one failure.
  await pass(30_000);
  const outcome = page.getByRole('alertdialog', { name: '执行完毕' });
  await expect(outcome).toContainText(`成功${count - 1}台，失败1台`);
  await tap(outcome, '我知道了');

  await tap(top, '删除');
  await expect(toast(page)).toContainText('存在设备关联此路由器，无法删除');
  // The app itself has to turn the deletion down, without asking the backend.
  expect(sandbox.requestsTo('commonality/router/delete')).toHaveLength(0);

  // On a small phone the question has its own "删除" where a hasty finger taps again.
  await tap(top, '返回');
  await top.getByRole('button', { name: 'Qinghe-A-9F' }).click();
  await page.setViewportSize({ width: 375, height: 667 });
  const question = page.locator('ion-alert');
  await tapHastily(page, button(top, '删除'), async () => {
    // Moves the page's clock on by 300 ms, so that timers behind the question can fire.
    await page.clock.runFor(300);
    await question.waitFor();
  });
  expect(sandbox.requestsTo('commonality/router/delete')).toHaveLength(0);
  await tap(question, '删除');
  await expect(toast(page)).toContainText('删除成功！');
});
