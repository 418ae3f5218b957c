/*
 * Turns the codes of orders, fund flows and coupons into text for templates. Most pipes have a
 * lookup function itself as their `transform`, so a template's value goes straight to it and the
 * function decides what an unknown code gives.
 */
import { Pipe, PipeTransform } from '@angular/core';
import { flowOperationName } from '@api/capital.constants';
import { paidServiceName } from '@api/marketing.constants';
import {
  launcherOrderStatusName,
  orderFinishName,
  showerOrderStatusName,
  washerFinishName,
  washerOrderStatusName,
} from '@api/order.constants';

@Pipe({ name: 'washerOrderStatus' })
export class WasherOrderStatusPipe implements PipeTransform {
  readonly transform = washerOrderStatusName;
}

@Pipe({ name: 'launcherOrderStatus' })
export class LauncherOrderStatusPipe implements PipeTransform {
  readonly transform = launcherOrderStatusName;
}

@Pipe({ name: 'showerOrderStatus' })
export class ShowerOrderStatusPipe implements PipeTransform {
  /**
   * An unknown code gives "未知" here but an empty text for washer orders; even "constructor", a
   * name that plain objects inherit, counts as unknown.
   */
  readonly transform = showerOrderStatusName;
}

/** How an order ended. */
@Pipe({ name: 'finishType' })
export class FinishTypePipe implements PipeTransform {
  readonly transform = orderFinishName;
}

@Pipe({ name: 'washerFinishType' })
export class WasherFinishTypePipe implements PipeTransform {
  readonly transform = washerFinishName;
}

/** What a fund flow did to the account. */
@Pipe({ name: 'operationPay' })
export class OperationPayPipe implements PipeTransform {
  readonly transform = flowOperationName;
}

/** What a coupon pays for, as one text. */
@Pipe({ name: 'serviceType2Str' })
export class ServiceType2StrPipe implements PipeTransform {
  transform(types: (string | number)[] | null | undefined) {
    // Nothing gives an empty text. A code without a name keeps its empty place: [1, 9, 4] gives
    // "洗烘、、淋浴".
    return (types ?? []).map(paidServiceName).join('、');
  }
}
