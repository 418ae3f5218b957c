/*
 * A table of write actions on power controllers and their orders, in the same form as the other
 * tables of `Write`. Addresses are mostly worked out from the sandbox world: a condition picks a
 * controller or order in the state that the action needs. `act` then drives the page, and `path`
 * and `says` name the request and the message that belong to it. Orders on the ports decide which
 * controller fits, so the conditions in `at` matter as much as the steps.
 */
import {
  type BoundController,
  Controllers,
  type KeptControllerOrder,
} from '../../sandbox/power-controllers/controllers';
import type { World } from '../../sandbox/world';
import { asked, confirmTwice, twice, type Write } from '../writes';
import { tapTwice, type } from '../hands';

/**
 * Takes the condition first and the world later, so the search sees the world as it is when the
 * address is needed. If no controller fits, reading `virtualId` throws.
 */
const controllerAt = (fits: (controller: BoundController) => boolean) => (world: World) =>
  `/control-box-home/device-detail/${world.the(Controllers).all.find(fits)!.virtualId}`;
/**
 * Deletion needs a controller without an order on either port, and one that is 4G is reached
 * without Bluetooth.
 */
const isUnused = ({ is4G, left, right }: BoundController) => is4G && !left.order && !right.order;
/**
 * The last paid order with neither money nor coupon given back, so that both `refund` and `coupon`
 * can begin with it.
 */
const controllerOrder = (world: World) => {
  const paid = ({ status, payFlag, isCashBack, isCouponBack }: KeptControllerOrder) =>
    status === 50 && payFlag === 1 && !isCashBack && !isCouponBack;
  return `/control-box-home/order-details?id=${world.the(Controllers).orders.findLast(paid)!.id}`;
};

/**
 * Stands in the address of the older page and in the path of its request, so the two always name
 * the same controller.
 */
const CONTROLLER = '60020001';

/**
 * Only `refund` and `coupon` are marked `isDear`: they hand something back to a customer, the
 * others change the device.
 */
export const CONTROLLERS: Record<string, Write> = {
  refund: {
    at: controllerOrder,
    act: asked('退款'),
    path: 'order/power_controller/compensateMoney',
    says: '订单退款成功',
    isDear: true,
  },
  coupon: {
    at: controllerOrder,
    act: asked('返券'),
    path: 'order/power_controller/compensateCoupon',
    says: '订单退券成功！',
    isDear: true,
  },
  'setting idle': {
    at: controllerAt(({ is4G, left }) => is4G && !!left.order),
    act: asked('置为空闲', '确认'),
    path: 'device/power_controller/reset',
    says: '操作成功！',
  },
  'port, out of use': {
    at: controllerAt(isUnused),
    // Two questions follow each other: the first confirms, the second takes the reason. The field
    // exists only once the second is open.
    act: async ({ top, page }) => {
      await tapTwice(top.getByRole('switch').first());
      await confirmTwice(page, '确认');
      await type(page.locator('ion-alert :is(input, textarea)'), '风筒损坏');
      await confirmTwice(page, '继续');
    },
    path: 'device/power_controller/disuse',
    says: '操作成功',
  },
  'number of a controller': {
    at: controllerAt(isUnused),
    act: async ({ top, page }) => {
      await twice(top, '修改设备编号');
      await type(page.locator('ion-alert :is(input, textarea)'), '000123');
      await confirmTwice(page, '确定');
    },
    path: 'device/power_controller/modifyNo',
    says: '设备编号修改成功',
  },
  'code of a controller': {
    at: controllerAt(isUnused),
    // The scan is prepared before the button is used, because an unprepared one opens a sheet.
    act: async ({ top, phone, sandbox }) => {
      await phone.scans(sandbox.world.the(Controllers).stickers[0]);
      await twice(top, '更换');
    },
    path: 'device/power_controller/modifyQrCode',
    says: '用户二维码修改成功',
  },
  'number of a controller, by the older address': {
    at: `/modify-device/${CONTROLLER}`,
    // This page has a form of its own, so no question comes up and the number is typed straight
    // into it.
    act: async ({ top }) => {
      await type(top.getByLabel('设备编号'), '000124');
      await twice(top, '确认');
    },
    path: `controlBox/devices/${CONTROLLER}/update`,
    says: '修改成功！',
  },
  'controller, deleted': {
    at: controllerAt(isUnused),
    act: asked('删除设备', '确认'),
    path: 'device/power_controller/unbind',
    says: '删除成功',
  },
  'controller out of reach, deleted': {
    at: controllerAt(({ is4G, left, right }) => !is4G && !left.order && !right.order),
    act: asked('强制删除', '确认'),
    path: 'device/power_controller/forceDelete',
    says: '删除成功！',
  },
};
