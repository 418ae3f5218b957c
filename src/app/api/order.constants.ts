import { names } from './names';

/** Power controllers share it; their detail has words of its own. */
export const washerOrderStatusName = names(
  {
    1: '扫码',
    2: '已预约',
    10: '已预约',
    20: '已支付',
    21: '启动中',
    22: '自洁启动中',
    23: '启动中',
    25: '蓝牙启动中',
    26: '蓝牙自洁启动中',
    27: '蓝牙启动中',
    29: '退单保护中',
    30: '自洁中',
    35: '自洁完成',
    40: '运行中',
    50: '订单完成',
    51: '超时未支付',
    52: '启动失败',
    53: '订单已取消',
    54: '超时未启动',
    60: '故障',
    61: '自洁中故障',
    62: '故障',
    63: '洗涤中故障',
    64: '故障',
    70: '设备离线',
    7010: '设备离线',
    7020: '设备离线',
  },
  '',
);

/** A launcher works for a washer's order and goes through the same states. */
export const launcherOrderStatusName = washerOrderStatusName;

export const showerOrderStatusName = names({
  1: '进行中',
  10: '进行中',
  20: '进行中',
  50: '正常结束(设备端)',
  51: '正常结束(App端)',
  52: '管理员手动结束',
  53: '管理员手动结束',
  54: '强磁结束',
  59: '超时结束',
});

export const waterOrderStatusName = names({
  0: '订单创建',
  10: '开始取水',
  20: '正在取水,等待结账',
  30: '结账中',
  50: '取水正常完成',
  51: '设备离线结束',
  52: '设备启动超时结束',
  53: '用户取消结束',
  54: '超时结束',
  61: '设备故障',
  62: '结账异常',
  63: '手动结束',
  64: '提前结束',
});

/** Where an order for water came from; the same code tells how it was placed. */
export const waterOrderChannelName = names({
  4: 'App',
  5: 'App',
  6: 'App',
  7: 'App',
  8: '支付宝小程序',
  9: '刷脸屏',
  10: '银联小程序',
});

export const waterOrderMethodName = names({
  4: '微信小程序',
  5: '固定码',
  6: '扫码',
  7: 'IC卡',
  8: '扫码',
  9: '刷脸支付',
  10: '扫码',
});

export const waterPayModeName = names({
  0: '小程序余额支付',
  1: '小程序余额支付',
  2: '小程序余额支付',
  3: '小程序微信支付',
  4: '店铺小票',
  5: '支付宝免密代扣',
  6: '支付宝免密代扣',
  7: '渠道小票',
  8: '银联支付',
  9: '银联支付',
  10: '银联支付',
});

export const waterPayFlagName = names({ 0: '未支付', 1: '已支付', 2: '已退款' });

const FINISHES = { 1: '自动结束', 2: '用户手动结束', 3: '商家手动结束', 4: '长按关机结束订单' };

export const orderFinishName = names(FINISHES, '自动结束');

/** Washers and boxes: an order that still runs has not ended by itself. */
export const washerFinishName = names(FINISHES, '--');

/** Completed, never paid, never started or cancelled: the washer is free for the next customer. */
export function isWasherOrderOver(status: string | number) {
  return Number(status) >= 50 && Number(status) <= 54;
}
