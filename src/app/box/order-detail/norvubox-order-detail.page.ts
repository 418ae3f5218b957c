import { Component, computed, inject, input } from '@angular/core';
import { BoxService } from '@api/box.service';
import { isWasherOrderOver } from '@api/order.constants';
import type { WasherOrder } from '@api/washer.records';
import { isTrue } from '@core/common-utils';
import { PermissionService } from '@core/permission.service';
import { ToastService } from '@core/toast.service';
import { compensation } from '@devices/order-detail/compensation';
import { CompensationButtonsComponent } from '@devices/order-detail/compensation-buttons.component';
import { openDeviceOf } from '@devices/order-detail/open-device';
import { orderDetails } from '@devices/order-detail/order-details';
import { OrderHeadComponent } from '@devices/order-detail/order-head.component';
import { OrderPageComponent } from '@devices/order-detail/order-page.component';
import { PaymentRowsComponent } from '@devices/order-detail/payment-rows.component';
import { PlaceRowsComponent } from '@devices/order-detail/place-rows.component';
import { ProgramPriceRowsComponent } from '@devices/order-detail/program-price-rows.component';
import { tapNames } from '@devices/tap-names';
import { IonFooter } from '@ionic/angular';
import { WasherFinishTypePipe, WasherOrderStatusPipe } from '@ui/pipes/order.pipes';
import { TimeFormatPipe } from '@ui/pipes/time.pipes';
import { InfoRowComponent } from '@ui/rows/info-row.component';

const COMPLETE = 50;

/** One order at a washing box, and what the operator can give back for it. */
@Component({
  selector: 'app-norvubox-order-detail',
  imports: [
    CompensationButtonsComponent,
    InfoRowComponent,
    IonFooter,
    OrderHeadComponent,
    OrderPageComponent,
    PaymentRowsComponent,
    PlaceRowsComponent,
    ProgramPriceRowsComponent,
    TimeFormatPipe,
    WasherFinishTypePipe,
    WasherOrderStatusPipe,
  ],
  templateUrl: './norvubox-order-detail.page.html',
})
export class NorvuboxOrderDetailPage {
  private readonly client = inject(BoxService);
  private readonly permissions = inject(PermissionService);
  private readonly toast = inject(ToastService);

  readonly id = input('');
  /** The list says that the order is in serious timeout. */
  readonly expired = input(false, { transform: isTrue });

  protected readonly details = orderDetails(this.client, this.id);
  protected readonly reported = tapNames('Norvu盒子订单详情');

  /** The list may not know yet that the order has ended meanwhile. */
  protected readonly isLate = computed(
    () => this.expired() && !isWasherOrderOver(this.details.value()?.status ?? 0),
  );

  protected readonly offers = computed(() => {
    if (this.details.value()?.status !== COMPLETE) return {};
    return {
      refund: this.permissions.checkPermission('washerOrderRefund'),
      coupon: this.permissions.checkPermission('washerOrderCompensate'),
    };
  });

  private readonly open = openDeviceOf(this.details, 'washing_box');
  protected readonly compensation = compensation(this.details, {
    money: about => this.client.compensateMoney({ ...about, type: 2, orderType: 0 }),
    coupon: about => this.client.compensateCoupon({ ...about, type: 1, orderType: 0 }),
  });

  /** The page of a box itself asks for no right. */
  protected openBox(order: WasherOrder) {
    if (this.permissions.checkPermission('washerDeviceInfo')) this.open(order);
    else this.toast.showToast('无权限查看该类型设备');
  }
}
