/*
 * Describes writes of the water pages as data: where to go, what to do there by hand, which
 * request path it leads to, and for some the message that follows. Simple acts come from the
 * shared helpers in `../writes`; where a page needs more, the act first opens, chooses or types
 * what is needed and then hands over to them. Devices are named by fixed ids, while orders are
 * searched for in the world.
 */
import { type KeptWaterOrder, Waters } from '../../sandbox/water/waters';
import type { World } from '../../sandbox/world';
import { chooseStores, tap, tapTwice, type } from '../hands';
import { asked, confirmTwice, save, twice, type Write } from '../writes';

const waterAt = (virtualId: number) => `/clearwater-home/device-detail/${virtualId}`;

/**
 * Gives back a function, so the order is looked up when a world is there and not when this module
 * loads. The last one that fits is taken; if none fits, reading `id` throws.
 */
const waterOrderAt = (fits: (order: KeptWaterOrder) => boolean) => (world: World) =>
  `/clearwater-home/order-details?id=${world.the(Waters).orders.findLast(fits)!.id}`;

/**
 * The keys are names for people. `path` differs from entry to entry, so a recorded request points
 * to one of them.
 */
export const WATER: Record<string, Write> = {
  'water, refund': {
    at: waterOrderAt(({ payFlag, payment }) => payFlag === 1 && payment > 0),
    act: asked('退款(原路返回)'),
    path: 'order/water/refund',
    says: '订单退款成功',
    isDear: true,
  },
  'water, early end': {
    at: waterOrderAt(({ expired }) => expired),
    act: asked('提前结束'),
    path: 'order/water/close',
    says: '订单结束成功',
  },
  'free water': {
    at: waterAt(70010002),
    // The detail page has more than one switch: the last is for free water, the first puts the
    // device out of use. A new switch at either end would make these acts hit the wrong one.
    act: async ({ top, page }) => {
      await tapTwice(top.getByRole('switch').last());
      await confirmTwice(page, '确定');
    },
    path: 'device/water/freeWater',
  },
  'water, out of use': {
    at: waterAt(70010003),
    act: async ({ top, page }) => {
      await tapTwice(top.getByRole('switch').first());
      await confirmTwice(page, '确定');
    },
    path: 'device/water/disuse',
  },
  draining: { at: waterAt(70010002), act: asked('开始排水'), path: 'device/water/drainWater' },
  'new filter': {
    at: waterAt(70010002),
    // The first filter is the PP one, which is why `says` names PP. Unlike the switches, a reset
    // is not confirmed.
    act: ({ top }) => twice(top.locator('.filter').first(), '复位'),
    path: 'device/water/resetFilter',
    says: 'PP复位成功',
  },
  'power off': {
    at: waterAt(70010002),
    act: asked('关机'),
    path: 'device/water/shutdown',
  },
  heating: {
    at: waterAt(70010003),
    // Nothing is typed: the values the page opens with are saved as they are. Calibration and the
    // codes of outlets do the same.
    act: async hands => {
      await tap(hands.top, '水温设置');
      await save(hands);
    },
    path: 'device/water/temperature',
    says: '指令执行成功，设备参数已调整！',
  },
  'water, calibration': {
    at: waterAt(70010003),
    act: async hands => {
      await hands.top.getByText('校准水量').click();
      await save(hands);
    },
    path: 'device/water/calibration',
    says: '校准水量设置成功',
  },
  timers: {
    at: '/clearwater-home/drainage-water?virtualId=70010002',
    act: save,
    path: 'device/water/cronUpsert',
    says: '定时任务设置成功',
  },
  'codes of outlets': {
    at: waterAt(70010004),
    act: async hands => {
      await tap(hands.top, '展开更多');
      await tap(hands.top, '更多操作');
      await save(hands);
    },
    path: 'device/water/updateQrcode',
    says: '二维码更换成功',
  },
  'number of a device': {
    at: waterAt(70010004),
    // This field has no button and saves when it is left, so leaving it twice takes the place of
    // tapping twice. The `focus()` in between is needed, for a field without focus cannot lose it
    // again.
    act: async ({ top }) => {
      await tap(top, '展开更多');
      const number = top.getByRole('textbox', { name: '设备编号' });
      await type(number, '902');
      await number.blur();
      await number.focus();
      await number.blur();
    },
    path: 'device/water/updateDeviceNo',
  },
  'password of a device': {
    at: '/clearwater-home/setpassword?virtualId=70010003',
    act: async hands => {
      // Both fields get the same six digits, as the page turns down pairs that differ and
      // passwords of fewer than six.
      const fields = hands.top.getByPlaceholder('请输入6-8位数字');
      await type(fields.first(), '012345');
      await type(fields.last(), '012345');
      await save(hands);
    },
    path: 'device/water/updatePassword',
    says: '密码修改成功',
  },
  'missing water, looked into': {
    at: '/clearwater-home/devices-list/0',
    // The store has to be unfolded first, for the button belongs to one of its devices. The button
    // that clears the fault is looked for on the whole `page`, as it stands on a sheet over the
    // list.
    act: async ({ top, page }) => {
      await top.getByText('1号宿舍楼-1楼').click();
      await tap(top, '出水故障');
      await twice(page, '已线下排查，解除故障');
    },
    path: 'device/water/resetFlowErr',
  },
  'heating of many': {
    at: '/clearwater-home/devices-list/0',
    // The boxes are ticked after 管理, and this must come before 批量设置温度, which with nothing ticked
    // just asks for at least one device. What is done twice is 确定执行, the tap that starts the run.
    act: async ({ top, page }) => {
      await top.getByText('1号宿舍楼-3楼').click();
      await tap(top, '管理');
      await top.getByRole('checkbox', { name: '全选' }).click();
      await tap(page, '批量设置温度');
      await twice(top, '确定执行');
    },
    path: 'device/water/batchSetWaterTemperature',
  },
  'passwords of many': {
    at: '/bat-set-password?type=water&categoryType=3',
    // The address names no device, so the stores are chosen first. The same password then goes
    // into both fields, as for a single device.
    act: async hands => {
      await chooseStores(hands.top, '青禾公寓-滨江店', 'A座-2楼');
      await type(hands.top.getByLabel('修改密码'), '012345');
      await type(hands.top.getByLabel('确认密码'), '012345');
      await save(hands);
    },
    path: 'device/water/batchSetDevicePassword',
  },
  'measures of many': {
    at: '/bat-set-watereffuentratio?type=water&categoryType=3',
    // Here too the stores come first, and 99 is a percentage, as the label of the field says.
    act: async hands => {
      await chooseStores(hands.top, '青禾公寓-滨江店', 'A座-2楼');
      await type(hands.top.getByRole('textbox', { name: '出水比率（%）' }), '99');
      await save(hands);
    },
    path: 'device/water/batchSetDeviceTap',
  },
  'water, deleted': {
    at: waterAt(70010005),
    act: asked('删除设备'),
    path: 'device/water/unbind',
  },
};
