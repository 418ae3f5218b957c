/*
 * Ties the name of each write on a launcher or its order to what a test needs to carry it out:
 * where to go, what to do there, which request belongs to it and what the page says on success.
 * The place is either a ready address or a function that works one out from the sandbox world.
 */
import { Launchers } from '../../sandbox/launchers/launchers';
import { asked, twice, type Write } from '../writes';
import { tapTwice } from '../hands';

const launcherAt = (virtualId: number) => `/launcher-home/device-detail/${virtualId}`;

export const LAUNCHERS: Record<string, Write> = {
  coupon: {
    at: world => {
      // Takes the last paid order without a share ratio, where a ratio of 0 counts like a missing
      // one. The sandbox must hold such an order, or taking `id` from it throws.
      const { id } = world.the(Launchers).orders.findLast(row => row.payFlag === 1 && !row.shareRatio)!;
      return `/launcher-home/order-details?id=${id}`;
    },
    act: asked('返洗衣液券'),
    path: 'order/washing_partner/franchiseePlate/refundCoupon',
    says: '订单返券成功！',
    isDear: true,
  },
  'new bottle': {
    at: launcherAt(66010002),
    act: async ({ top, phone }) => {
      await phone.scans('YT9001');
      await twice(top, '激活洗衣液');
    },
    path: 'device/washing_partner/liquid/active',
    says: '激活成功！',
  },
  unlocking: {
    at: launcherAt(66010002),
    act: asked('开锁'),
    path: 'device/washing_partner/control/unlock',
    says: '执行【开锁】操作成功',
  },
  'reading of the levels': {
    at: launcherAt(66010002),
    act: asked('液位检测'),
    path: 'device/washing_partner/control/query/liquid',
    says: '执行【液位检测】操作成功',
  },
  'launcher, out of use': {
    at: launcherAt(66010001),
    act: ({ top }) => tapTwice(top.getByRole('switch')),
    path: 'device/washing_partner/disuse',
    says: '操作成功',
  },
  'launcher, deleted': {
    at: launcherAt(66010001),
    act: asked('删除设备'),
    path: 'device/washing_partner/unbind',
    says: '删除成功',
  },
};
