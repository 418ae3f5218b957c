/*
 * Shows one power controller order and works out what the operator may give back for it. The `id`
 * input drives `orderDetails`, and its loaded value feeds both `offers` and `compensation`, so the
 * fields are built in that order. `offers` stays empty until an order with the complete status is
 * there. From the page the operator can go on to the order's log, which gets the same `id` along
 * with the order number.
 */
import { Component, computed, inject, input } from '@angular/core';
import { controlBoxOrderStatusName } from '@api/control-box.constants';
import type { ControlBoxOrder } from '@api/control-box.records';
import { ControlBoxService } from '@api/control-box.service';
import { isWasherOrderOver } from '@api/order.constants';
import { isTrue } from '@core/common-utils';
import { PermissionService } from '@core/permission.service';
import { compensation } from '@devices/order-detail/compensation';
import { openDeviceOf } from '@devices/order-detail/open-device';
import { OrderBarComponent } from '@devices/order-detail/order-bar.component';
import { orderDetails } from '@devices/order-detail/order-details';
import { OrderHeadComponent } from '@devices/order-detail/order-head.component';
import { OrderLogLinkComponent } from '@devices/order-detail/order-log-link.component';
import { OrderPageComponent } from '@devices/order-detail/order-page.component';
import { OrderPlaceComponent } from '@devices/order-detail/order-place.component';
import { PaymentRowsComponent } from '@devices/order-detail/payment-rows.component';
import { tapNames } from '@devices/tap-names';
import { NavController } from '@ionic/angular';
import { FinishTypePipe } from '@ui/pipes/order.pipes';
import { TimeFormatPipe } from '@ui/pipes/time.pipes';
import { YuanPipe } from '@ui/pipes/yuan.pipe';
import { InfoRowComponent } from '@ui/rows/info-row.component';

/**
 * Compared strictly with the loaded `status`, so the text '50' would not count as complete.
 */
const COMPLETE = 50;

/** One order at a power controller, and what the operator can give back for it. */
@Component({
  selector: 'app-control-box-order-details',
  imports: [
    FinishTypePipe,
    InfoRowComponent,
    OrderBarComponent,
    OrderHeadComponent,
    OrderLogLinkComponent,
    OrderPageComponent,
    OrderPlaceComponent,
    PaymentRowsComponent,
    TimeFormatPipe,
    YuanPipe,
  ],
  templateUrl: './control-box-order-details.page.html',
})
export class ControlBoxOrderDetailsPage {
  private readonly client = inject(ControlBoxService);
  private readonly permissions = inject(PermissionService);
  private readonly nav = inject(NavController);

  readonly id = input('');
  /** The list says that the order is in serious timeout. */
  readonly expired = input(false, { transform: isTrue });

  /**
   * Takes the `id` signal itself and not its value, because inputs are not yet set while fields
   * are initialised.
   */
  protected readonly details = orderDetails(this.client, this.id);
  protected readonly reported = tapNames('电源控制器订单详情');
  protected readonly statusName = controlBoxOrderStatusName;
  protected readonly isOver = isWasherOrderOver;

  /** The platform says which of the two makes sense for the order. */
  protected readonly offers = computed(() => {
    // Until an order is loaded all three names are undefined. The status check then fails and
    // nothing is offered.
    const { status, isShowCashBackBtn, isShowCouponBackBtn } = this.details.value() ?? {};
    if (status !== COMPLETE) return {};
    // Asked after the platform's flag: with `isShowCashBackBtn` false the right is not looked up
    // at all. Both have to agree, so status 50 with the flag set but without the right still gives
    // no refund.
    const may = (right: string) => this.permissions.checkPermission(right);
    return {
      refund: isShowCashBackBtn && may('powerControllerOrderRefund'),
      coupon: isShowCouponBackBtn && may('powerControllerOrderCompensate'),
    };
  });

  protected readonly openDevice = openDeviceOf('power_controller');
  protected readonly compensation = compensation(this.details, this.client);

  protected openLog({ orderNo }: ControlBoxOrder) {
    // The order number comes from the order, the `id` from this page's own input. The log page
    // declares inputs with these two names, so renaming a query parameter means renaming it there
    // too.
    this.nav.navigateForward('/control-box-home/order-process', { queryParams: { id: this.id(), orderNo } });
  }
}
