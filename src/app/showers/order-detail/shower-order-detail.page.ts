/*
 * Loads one shower order by the `id` input and works out what can be read about it and done with
 * it. `orderDetails` gets the `id` signal and the client, and `offers`, `steps` and `litres` are
 * computed from its `value()`, so they follow when the order changes. `acts` works on the same
 * details, so the two actions and the shown order share one source. `paid`, `lasted` and
 * `payState` keep no state and turn the values given to them into text.
 */
import { Component, computed, inject, input, signal } from '@angular/core';
import type { ShowerOrder } from '@api/shower.records';
import { ShowerService } from '@api/shower.service';
import type { Fen, Seconds } from '@api/values';
import { inYuan, isTrue } from '@core/common-utils';
import { PermissionService } from '@core/permission.service';
import { CustomerRowComponent } from '@devices/order-detail/customer-row.component';
import { endAndRefund } from '@devices/order-detail/end-and-refund';
import { openDeviceOf } from '@devices/order-detail/open-device';
import { orderDetails } from '@devices/order-detail/order-details';
import { OrderPageComponent } from '@devices/order-detail/order-page.component';
import { OrderStatusRowComponent } from '@devices/order-detail/order-status-row.component';
import { tapNames } from '@devices/tap-names';
import { IonFooter } from '@ionic/angular';
import { DataBuriedPointDirective } from '@ui/directives/data-buried-point.directive';
import { IconComponent } from '@ui/icons/icon.component';
import { ShowerOrderStatusPipe } from '@ui/pipes/order.pipes';
import { DurationPipe, TimeFormatPipe } from '@ui/pipes/time.pipes';
import { YuanPipe } from '@ui/pipes/yuan.pipe';
import { AlertCustomedComponent } from '@ui/popups/alert-customed.component';
import { InfoRowComponent } from '@ui/rows/info-row.component';
import { billingOf, hasSteps, priceSteps, unitPrice } from './shower-price';

const REFUNDED = 2;
const BLUETOOTH_ORDER = 1;

/**
 * A refund needs a status above 20 and a payment above zero. A missing payment counts as 0, so
 * status 30 without a payment is refused, and status 20 is refused whatever was paid.
 */
const hasRun = ({ status, payment = 0 }: ShowerOrder) => status > 20 && payment > 0;
/**
 * Status 49 can still be ended, 50 cannot, and another `deviceType` never can.
 */
const canEnd = ({ deviceType, status }: ShowerOrder) => deviceType === BLUETOOTH_ORDER && status < 50;

/** One shower that somebody took, and what the operator can do about it. */
@Component({
  selector: 'app-shower-order-detail',
  imports: [
    AlertCustomedComponent,
    CustomerRowComponent,
    DataBuriedPointDirective,
    IconComponent,
    InfoRowComponent,
    IonFooter,
    OrderPageComponent,
    OrderStatusRowComponent,
    ShowerOrderStatusPipe,
    TimeFormatPipe,
    YuanPipe,
  ],
  templateUrl: './shower-order-detail.page.html',
})
export class ShowerOrderDetailPage {
  private readonly client = inject(ShowerService);
  private readonly permissions = inject(PermissionService);

  readonly id = input('');
  /** The list says that the order is in serious timeout. */
  readonly expired = input(false, { transform: isTrue });

  protected readonly details = orderDetails(this.client, this.id);
  protected readonly showingPrice = signal(false);
  protected readonly reported = tapNames('淋浴订单详情', { 复制手机号: '淋浴订单详情-复制手机号码' });

  /** What the operator may do about the order as it stands. */
  protected readonly offers = computed(() => {
    // There is no order until the details have come, and `!!order` then makes both offers false.
    // The right is asked last, after the order itself allows the action.
    const order = this.details.value();
    const may = (right: string) => this.permissions.checkPermission(right);
    return {
      refund: !!order && hasRun(order) && may('showerOrderRefund'),
      end: !!order && canEnd(order) && may('showerOrderStop'),
    };
  });

  /**
   * A template reaches members of its class and not the imports of the module, so these functions
   * are held as fields.
   */
  protected readonly hasSteps = hasSteps;
  protected readonly billingOf = billingOf;
  protected readonly unitPrice = unitPrice;
  protected readonly steps = computed(() => {
    const order = this.details.value();
    return order ? priceSteps(order) : [];
  });

  /**
   * The amount is divided by 1000 and cut to two decimals: 12340 becomes "12.34L". Zero is a known
   * amount and reads "0.00L", while a missing one stays empty.
   */
  protected readonly litres = computed(() => {
    const amount = this.details.value()?.waterAmount;
    return typeof amount === 'number' ? `${(amount / 1000).toFixed(2)}L` : '';
  });

  protected readonly openDevice = openDeviceOf('shower');
  protected readonly acts = endAndRefund(this.details, this.client);

  // What the platform does not know yet shows nothing.

  protected paid(amount?: Fen) {
    // The type is tested and not the truth of the value, because 0 is a real price that must be
    // shown.
    return typeof amount === 'number' ? `${inYuan(amount)}元` : '';
  }

  protected lasted(seconds?: Seconds) {
    // The pipe is made by hand because this runs in code and not in a template, which holds as
    // long as its constructor needs nothing injected.
    return typeof seconds === 'number' ? new DurationPipe().transform(seconds) : '';
  }

  protected payState({ payFlag }: ShowerOrder) {
    // Whatever is neither 2 nor 1, a missing flag included, reads as not paid.
    if (payFlag === REFUNDED) return '已退款';
    return payFlag === 1 ? '已支付' : '未支付';
  }
}
