/*
 * Shows one launcher order with its doses, prices and payment, and lets the operator return
 * coupons for it. The id input feeds orderDetails, whose value is the order once loaded; the
 * computed fields derive their texts from that value and follow it after a reload. Returning
 * coupons runs through one command that asks, sends and then reloads the order. The log of the
 * order opens on a page of its own.
 */
import { NgTemplateOutlet } from '@angular/common';
import { Component, computed, inject, input } from '@angular/core';
import { launcherFaultName } from '@api/launcher.constants';
import type { LauncherOrder, RefundLauncherCouponRequest } from '@api/launcher.records';
import { LauncherService } from '@api/launcher.service';
import { isWasherOrderOver } from '@api/order.constants';
import type { Fen } from '@api/values';
import { CustomerRowComponent } from '@devices/order-detail/customer-row.component';
import { orderDetails } from '@devices/order-detail/order-details';
import { OrderLogLinkComponent } from '@devices/order-detail/order-log-link.component';
import { OrderPageComponent } from '@devices/order-detail/order-page.component';
import { OrderStatusRowComponent } from '@devices/order-detail/order-status-row.component';
import { tapNames } from '@devices/tap-names';
import { IonFooter, NavController } from '@ionic/angular';
import { CheckPermissionDirective } from '@ui/directives/check-permission.directive';
import { DataBuriedPointDirective } from '@ui/directives/data-buried-point.directive';
import { command } from '@ui/flow/command';
import { FinishTypePipe, LauncherOrderStatusPipe } from '@ui/pipes/order.pipes';
import { TimeFormatPipe } from '@ui/pipes/time.pipes';
import { DeviceTypeNamePipe } from '@ui/pipes/washer.pipes';
import { InfoRowComponent } from '@ui/rows/info-row.component';
import { inYuan } from '@core/common-utils';

/**
 * Taken from the request record, so a coupon type that the request does not know fails to compile.
 */
type RefundType = RefundLauncherCouponRequest['refundType'];

/**
 * One choice of what to give back; its type is what giveBack takes and sends as refundType.
 */
interface Coupon {
  name: string;
  type: RefundType;
  reported: string;
}

/** One order at a launcher, and the coupons that the customer can get back for it. */
@Component({
  selector: 'app-launch-order-details',
  imports: [
    CheckPermissionDirective,
    CustomerRowComponent,
    DataBuriedPointDirective,
    DeviceTypeNamePipe,
    FinishTypePipe,
    InfoRowComponent,
    IonFooter,
    LauncherOrderStatusPipe,
    NgTemplateOutlet,
    OrderLogLinkComponent,
    OrderPageComponent,
    OrderStatusRowComponent,
    TimeFormatPipe,
  ],
  templateUrl: './launch-order-details.page.html',
})
export class LaunchOrderDetailsPage {
  private readonly client = inject(LauncherService);
  private readonly nav = inject(NavController);

  /**
   * Filled from the query parameter of the same name when the router binds inputs; empty until
   * then.
   */
  readonly id = input('');

  /**
   * Gets the signal itself, not its present value, so that the details can follow a change of id.
   */
  protected readonly details = orderDetails(this.client, this.id);
  protected readonly reported = tapNames('投放器订单详情');
  protected readonly faultName = launcherFaultName;
  protected readonly isOver = isWasherOrderOver;

  /**
   * How the order came about. createType 1 wins whatever orderType says; otherwise orderType 2
   * gives "预约" and any other value "云刷卡". Empty while nothing is loaded.
   */
  protected readonly source = computed(() => {
    const order = this.details.value();
    if (!order) return '';
    if (order.createType === 1) return '扫码';
    return order.orderType === 2 ? '预约' : '云刷卡';
  });
  /**
   * The rows exist before the order does, with empty values, because optional chaining turns a
   * missing order into a missing amount.
   */
  protected readonly doses = computed(() => {
    const order = this.details.value();
    return [
      { label: '洗衣液档位', value: inMillilitres(order?.detergentAmount) },
      { label: '除菌液档位', value: inMillilitres(order?.disinfectantAmount) },
      { label: '筒自洁除菌液档位', value: inMillilitres(order?.selfCleanDisinfectantAmount) },
    ];
  });
  /**
   * The last row is the coupon's amount, not the price of a liquid.
   */
  protected readonly prices = computed(() => {
    const order = this.details.value();
    return [
      { label: '洗衣液价格', value: paid(order?.detergentPrice) },
      { label: '除菌液价格', value: paid(order?.disinfectantPrice) },
      { label: '筒自洁除菌液价格', value: paid(order?.selfCleanDisinfectantPrice) },
      { label: '洗衣液优惠券', value: paid(order?.couponAmount) },
    ];
  });
  protected readonly payment = computed(() => paid(this.details.value()?.payment));

  protected readonly coupons: Coupon[] = [
    { name: '返洗衣液券', type: 2, reported: '退洗衣液券' },
    { name: '返除菌液券', type: 3, reported: '退除菌液券' },
  ];
  /**
   * Type 1 covers both liquids in one request, so it is kept apart from the single coupons, types
   * 2 and 3.
   */
  protected readonly bothCoupons: Coupon = {
    name: '返洗衣液+除菌液券',
    type: 1,
    reported: '退洗衣液+除菌液券',
  };
  /**
   * Makes the module function reachable from the template, which thereby applies the same rule as
   * the command below.
   */
  protected readonly canGiveBack = canGiveBack;

  /**
   * Needs a loaded order, since canGiveBack destructures it. The condition is checked again at the
   * tap, and an order that does not meet it yields undefined instead of steps.
   */
  protected readonly giveBack = command((refundType: RefundType) => {
    const order = this.details.value()!;
    return canGiveBack(order)
      ? {
          ask: { header: '温馨提示', message: '是否确定返券？', confirm: '确定' },
          send: () => this.client.refundCoupon({ id: order.id, refundType }),
          said: () => '订单返券成功！',
          // Fetches the order anew, so that the page shows its state after the refund.
          reload: () => this.details.reload(),
        }
      : undefined;
  });

  /**
   * The log needs two numbers: the id from the address and the launcher's own number from the
   * loaded order.
   */
  protected openLog({ wpOrderNo }: LauncherOrder) {
    this.nav.navigateForward('/launcher-home/order-process', { queryParams: { id: this.id(), wpOrderNo } });
  }
}

function canGiveBack({ payFlag }: LauncherOrder) {
  return payFlag === 1;
}

/**
 * Tests the type, not truthiness, so 0 counts as known: an amount of 0 shows as "0ml", while null
 * or undefined shows as an empty text.
 */
const isKnown = (value?: number | null): value is number => typeof value === 'number';
const paid = (amount?: Fen | null) => (isKnown(amount) ? `${inYuan(amount)}元` : '');
const inMillilitres = (amount?: number | null) => (isKnown(amount) ? `${amount}ml` : '');
