/*
 * Describes the writes on showers as data: where the app is opened, what is done there, which
 * backend path belongs to it and, where given, what the app says afterwards. Nothing runs here;
 * the table is exported, and the acts receive the page and the sandbox when they are called.
 * Addresses are fixed where a known device or list will do, and worked out from the sandbox world
 * where an order in a certain state is needed.
 */
import { type KeptShowerOrder, Showers } from '../../sandbox/showers/showers';
import type { World } from '../../sandbox/world';
import { expect } from '../fixtures';
import { tap, tapTwice, type } from '../hands';
import { asked, confirmTwice, type Hands, save, twice, type Write } from '../writes';

/** Lets the showers of a store run without payment, in one of the ways that "管理" offers. */
const freeForMany =
  (way: string) =>
  async ({ top, page }: Hands) => {
    await tap(top, '管理');
    await tap(page, way);
    await top.getByText('1号宿舍楼-1楼').click();
    await top.getByRole('checkbox', { name: '全选' }).click();
    // The button reads the same for both ways. The way tapped before decides whether the networked
    // batch path or the offline one is called.
    await tap(page, '设置为免费用水');
    await twice(page, '确认');
  };
const SHOWER = '/shower-home/device-detail/70020006';
/**
 * Postpones the choice of the order until a world exists and takes the last one that fits. If none
 * fits, reading its id throws, so the act never starts on a wrong page.
 */
const showerOrderAt = (fits: (order: KeptShowerOrder) => boolean) => (world: World) =>
  `/shower-home/order-detail?id=${world.the(Showers).orders.findLast(fits)!.id}`;

export const SHOWERS: Record<string, Write> = {
  refund: {
    at: showerOrderAt(({ payFlag }) => payFlag === 1),
    act: asked('退款（原路返回）'),
    path: 'order/shower/refund',
    says: '订单退款成功',
    isDear: true,
  },
  'early end': {
    at: showerOrderAt(({ expired }) => expired),
    act: asked('提前结束'),
    path: 'order/shower/close',
    says: '订单结束成功',
  },
  'free water': {
    at: SHOWER,
    act: async ({ top, page }) => {
      // Both switches sit in the same component and are told apart by position alone: the first
      // belongs to the networked mode, the last to the one without the network.
      await tapTwice(top.locator('app-free-water').getByRole('switch').first());
      await twice(page, '确认');
    },
    path: 'device/shower/freeWater',
  },
  'free water without the network': {
    at: SHOWER,
    act: async ({ top, page }) => {
      await tapTwice(top.locator('app-free-water').getByRole('switch').last());
      await twice(page, '确认');
    },
    path: 'device/shower/freeWaterOfflineBatch',
    says: '脱网模式设置免费模式成功',
  },
  restart: {
    at: SHOWER,
    act: asked('重启', '确认'),
    path: 'device/shower/reboot',
  },
  'shower, out of use': {
    at: SHOWER,
    act: async ({ top, page }) => {
      // This is the first switch of the whole top page, so another one placed above it would
      // divert the act.
      await tapTwice(top.getByRole('switch').first());
      await confirmTwice(page, '确定');
    },
    path: 'device/shower/disuse',
  },
  'number of a shower': {
    at: SHOWER,
    act: async ({ top, page }) => {
      await twice(top, '修改设备编号');
      await type(page.locator('ion-alert :is(input, textarea)'), '000123');
      await confirmTwice(page, '确定');
    },
    path: 'device/shower/updateDeviceNo',
    says: '修改成功！',
  },
  'free water for many': {
    at: '/shower-home/device-list/0',
    act: freeForMany('设置联网免费'),
    path: 'device/shower/freeWaterBatch',
    says: '批量设置免费用水成功！',
  },
  'free water without the network for many': {
    at: '/shower-home/device-list/0',
    act: freeForMany('设置脱网免费'),
    path: 'device/shower/freeWaterOfflineBatch',
    says: '批量设置，成功',
  },
  'missing water, looked into': {
    at: '/shower-home/device-list/0',
    act: async ({ top, page }) => {
      await top.getByText('1号宿舍楼-1楼').click();
      await tap(top, '出水故障说明');
      await twice(page, '已线下排查，解除故障');
    },
    path: 'device/shower/resetFlowErr',
    says: '操作成功',
  },
  'suspicion, taken back': {
    at: '/shower-home/device-list/0',
    act: async ({ top, page }) => {
      await top.getByText('1号宿舍楼-1楼').click();
      await tap(top, '阀体异常说明');
      // The same words confirm the entry above. The explanation opened before decides whether the
      // flow error or the valve error is reset.
      await twice(page, '已线下排查，解除故障');
    },
    path: 'device/shower/resetValveErr',
    says: '操作成功',
  },
  password: {
    at: '/shower-home/setpassword?virtualId=70020006',
    act: async hands => {
      await type(hands.top.getByLabel('修改密码'), '00000007');
      await type(hands.top.getByLabel('确认密码'), '00000007');
      await save(hands);
    },
    path: 'device/shower/updatePassword',
    says: '密码修改成功',
  },
  calibration: {
    at: '/shower-home/calibration?virtualId=70020006',
    act: async hands => {
      // Waits for the loaded value, since saving earlier could send a form that is not filled yet.
      await expect(hands.top.getByLabel('脉冲当量')).toHaveValue('680');
      await save(hands);
    },
    path: 'device/shower/calibration',
  },
  'keys that obey a lighter touch': {
    at: '/shower-home/key-sensitivity?virtualId=70020006',
    act: async ({ top, page, sandbox }) => {
      // The page asks for the current sensitivity first. The optional chaining covers the time
      // before that request exists, and polling the time until its reply is there.
      await expect
        .poll(() => sandbox.requestsTo('device/shower/keySensitivityQuery').at(-1)?.reply)
        .toBeTruthy();
      // A loading overlay that is still visible would catch the tap meant for the page below.
      await expect(page.locator('ion-loading:visible')).toHaveCount(0);
      await tap(top, '删除');
      await twice(page, '开始执行');
    },
    path: 'device/shower/keySensitivityUpdate',
    says: '同步成功，按键灵敏度已修改',
  },
  'shower, deleted': {
    at: SHOWER,
    act: asked('删除设备'),
    path: 'device/shower/wifi/unbind',
  },
};
