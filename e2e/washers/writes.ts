import { type KeptWasherOrder, Washers } from '../../sandbox/washers/washers';
import type { World } from '../../sandbox/world';
import { chooseStores, tapTwice, type } from '../hands';
import { asked, confirmTwice, save, twice, type Write } from '../writes';

const washerAt = (virtualId: number) => `/washer-home/device-detail/${virtualId}`;
const COIN_BOX = '/washer-home/washer-coin?virtualId=80213402&isSlotMachine=true';

/** A switch for the washers of many stores. */
const storeSwitch = (page: string, path: string): Write => ({
  at: `/washer-home/${page}`,
  act: async hands => {
    await chooseStores(hands.top, '青禾公寓-滨江店', 'A座-2楼');
    await save(hands);
  },
  path: `commonality/store/${path}`,
});

export const WASHERS: Record<string, Write> = {
  'self-cleaning of a store': storeSwitch('bat-selfclean', 'updateSelfClean'),
  'reservations of a store': storeSwitch('bat-reserve', 'updateReservationEnable'),
  'hot washing of a store': storeSwitch('bat-hightemperaturewash', 'updateWaterTemp'),
  'parameters of a program': {
    at: '/washer-home/bat-params?deviceTypeId=1',
    act: async ({ top, page }) => {
      await chooseStores(top, '青禾公寓-滨江店', 'A座-2楼');
      await top.getByRole('button', { name: /设置$/ }).first().click();
      await twice(page, '保存');
    },
    path: 'device/washer/store/params',
  },

  restart: {
    at: washerAt(80213401),
    act: asked('重启', '确认'),
    path: 'device/washer/control/switchOff',
  },
  draining: { at: washerAt(80213413), act: asked('排水', '确认'), path: 'device/washer/control/drain' },
  cleaning: { at: washerAt(80213413), act: asked('筒自洁', '确认'), path: 'device/washer/control/selfClean' },
  'going on after a fault': {
    at: washerAt(80213427),
    act: asked('继续运行', '确认'),
    path: 'device/washer/control/continueWash',
  },
  'setting idle': { at: washerAt(80213403), act: asked('置为空闲', '确认'), path: 'device/washer/reset' },
  'remote start': {
    at: washerAt(80213415),
    act: async ({ top, page }) => {
      await twice(top, '远程启动');
      await twice(page, '单脱水');
    },
    path: 'device/washer/batchStart/execute',
    isDear: true,
  },

  'number of a washer': {
    at: washerAt(80213402),
    act: async ({ top, page }) => {
      await twice(top, '修改设备编号');
      await type(page.locator('ion-alert input'), '000123');
      await confirmTwice(page, '确定');
    },
    path: 'device/washer/modifyNo',
  },
  'code of a washer': {
    at: washerAt(80213402),
    act: async ({ top, phone }) => {
      await phone.scans('6620499001');
      await twice(top, '更换用户二维码');
    },
    path: 'device/washer/modifyQrCode',
  },
  'washer, out of use': {
    at: washerAt(80213402),
    act: async ({ top, page }) => {
      await tapTwice(top.getByRole('switch'));
      await confirmTwice(page, '确认');
      await type(page.locator('ion-alert :is(input, textarea)'), '等配件');
      await confirmTwice(page, '确定');
    },
    path: 'device/washer/disuse',
  },
  'coin prices': {
    at: COIN_BOX,
    act: async hands => {
      await hands.top.getByText('设置投币价格').click();
      await save(hands);
    },
    path: 'device/washer/setCoinPrice',
  },
  'coin box, deleted': {
    at: COIN_BOX,
    act: ({ top }) => twice(top, '删除投币机'),
    path: 'device/washer/deleteCoinPrice',
  },
  'washer, deleted': {
    at: washerAt(80213402),
    act: asked('删除设备', '确认'),
    path: 'device/washer/unbind',
  },
  'washer out of reach, deleted': {
    at: washerAt(80213407),
    act: asked('强制删除', '确认'),
    path: 'device/washer/forceDelete',
  },
};

const orderAt = (fits: (order: KeptWasherOrder) => boolean) => (world: World) => {
  const { id, expired } = world.the(Washers).orders.findLast(fits)!;
  return `/washer-home/order-details?id=${id}&expired=${expired}`;
};
export const isOver = (order: KeptWasherOrder) =>
  !!order.isHistoryOrder && !order.isCashBack && !order.isCouponBack && !order.couponPrice;

export const ORDERS: Record<string, Write> = {
  refund: {
    at: orderAt(isOver),
    act: asked('退款'),
    path: 'manager/compensateMoney',
    says: '订单退款成功',
    isDear: true,
  },
  coupon: {
    at: orderAt(isOver),
    act: asked('返券'),
    path: 'manager/compensateCoupon',
    says: '订单退券成功！',
    isDear: true,
  },
  'early end': {
    at: orderAt(({ expired }) => !!expired),
    act: asked('提前结束'),
    path: 'order/washer/close',
    says: '提前结束成功！',
  },
  start: {
    at: orderAt(({ status }) => status === 20),
    act: asked('远程启动'),
    path: 'order/washer/startDevice',
    says: '远程启动成功！',
    isDear: true,
  },
  'setting idle': {
    at: orderAt(({ status }) => status === 21),
    act: asked('置为空闲', '确认'),
    path: 'device/washer/reset',
  },
};
