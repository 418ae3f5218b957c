import { inject } from '@angular/core';
import { PermissionService } from '@core/permission.service';
import { countsOrMoney, type OverviewRules } from '@devices/figures';

/** Tells how many devices ran. */
const DEVICE_COUNTS = ['deviceThisMonth', 'runDevices'];

/** The figures with which the home and the statistics of washers begin. */
export function washerOverview(): OverviewRules {
  const permissions = inject(PermissionService);
  return {
    expected: [
      { tag: 'incomeYesterday', text: '昨日收入(元)' },
      { tag: 'incomeThisMonth', text: '本月收入(元)' },
      { tag: 'incomeLastMonth', text: '上月收入(元)' },
      { tag: 'userAddNewThisMonth', text: '本月新增顾客(位)' },
      { tag: 'orderThisMonth', text: '本月订单数(单)' },
      { tag: 'deviceThisMonth', text: '本月运行设备(台)' },
    ],
    unitOf: countsOrMoney({ orderToday: '单' }),
    // An owner passes every permission, so this one, which takes something away, is asked of staff only.
    hides: tag =>
      DEVICE_COUNTS.includes(tag) &&
      permissions.roleType !== 'franchisee' &&
      permissions.checkPermission('washerHideDeviceCount'),
  };
}
