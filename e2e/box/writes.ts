import { Washers } from '../../sandbox/washers/washers';
import type { World } from '../../sandbox/world';
import { isOver } from '../washers/writes';
import { asked, confirmTwice, twice, type Write } from '../writes';
import { tapTwice, type } from '../hands';

const boxOrder = (world: World) => {
  const { id } = world.the(Washers).boxOrders.findLast(isOver)!;
  return `/norvubox-home/order-detail?id=${id}`;
};
const boxAt = (world: World) =>
  `/norvubox-home/device-detail/${world.the(Washers).boxes.find(({ status }) => status === 'idle')!.virtualId}`;

export const BOXES: Record<string, Write> = {
  'number of a box': {
    at: boxAt,
    act: async ({ top, page }) => {
      await twice(top, '修改设备编号');
      await type(page.locator('ion-alert :is(input, textarea)'), '000123');
      await confirmTwice(page, '确定');
    },
    path: 'device/washer/modifyNo',
    says: '修改成功！',
  },
  'code of a box': {
    at: boxAt,
    act: async ({ top, phone }) => {
      await phone.scans('6620499001');
      await twice(top, '更换用户二维码');
    },
    path: 'device/washer/modifyQrCode',
    says: '修改成功！',
  },
  refund: {
    at: boxOrder,
    act: asked('退款'),
    path: 'manager/compensateMoney',
    says: '订单退款成功',
    isDear: true,
  },
  coupon: {
    at: boxOrder,
    act: asked('返券'),
    path: 'manager/compensateCoupon',
    says: '订单退券成功！',
    isDear: true,
  },
  'box, out of use': {
    at: boxAt,
    act: async ({ top, page }) => {
      await tapTwice(top.getByRole('switch'));
      await confirmTwice(page, '确认');
      await type(page.locator('ion-alert :is(input, textarea)'), '等配件');
      await confirmTwice(page, '确定');
    },
    path: 'device/washer/disuse',
    says: '操作成功',
  },
};
