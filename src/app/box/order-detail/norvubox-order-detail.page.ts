import { Component, computed, effect, inject, input } from '@angular/core';
import { BoxService } from '@api/box.service';
import type { OrderKey } from '@api/device-kind.records';
import { isWasherOrderOver } from '@api/order.constants';
import type { WasherOrder } from '@api/washer.records';
import { PermissionService } from '@core/permission.service';
import { ToastService } from '@core/toast.service';
import { compensation } from '@devices/order-detail/compensation';
import { CompensationButtonsComponent } from '@devices/order-detail/compensation-buttons.component';
import { CustomerRowComponent } from '@devices/order-detail/customer-row.component';
import { openDeviceOf } from '@devices/order-detail/open-device';
import { OverdueRowComponent } from '@devices/order-detail/overdue-row.component';
import { PaymentRowComponent } from '@devices/order-detail/payment-row.component';
import { PlaceRowsComponent } from '@devices/order-detail/place-rows.component';
import { tapNames } from '@devices/tap-names';
import { IonContent, IonFooter } from '@ionic/angular';
import { LoadStateComponent } from '@ui/empty/load-state.component';
import { latest } from '@ui/flow/latest';
import { onReturn } from '@ui/flow/on-return';
import { NavHeaderComponent } from '@ui/nav-header/nav-header.component';
import { WasherFinishTypePipe, WasherOrderStatusPipe } from '@ui/pipes/order.pipes';
import { TimeFormatPipe } from '@ui/pipes/time.pipes';
import { YuanPipe } from '@ui/pipes/yuan.pipe';
import { InfoRowComponent } from '@ui/rows/info-row.component';

const COMPLETE = 50;

/** One order at a washing box, and what the operator can give back for it. */
@Component({
  selector: 'app-norvubox-order-detail',
  imports: [
    CompensationButtonsComponent,
    CustomerRowComponent,
    InfoRowComponent,
    IonContent,
    IonFooter,
    LoadStateComponent,
    NavHeaderComponent,
    OverdueRowComponent,
    PaymentRowComponent,
    PlaceRowsComponent,
    TimeFormatPipe,
    WasherFinishTypePipe,
    WasherOrderStatusPipe,
    YuanPipe,
  ],
  templateUrl: './norvubox-order-detail.page.html',
})
export class NorvuboxOrderDetailPage {
  private readonly client = inject(BoxService);
  private readonly permissions = inject(PermissionService);
  private readonly toast = inject(ToastService);

  readonly id = input('');
  /** The list says that the order is in serious timeout: "true", or the flag itself when the app was not reloaded. */
  readonly expired = input(false, { transform: (flag: unknown) => String(flag) === 'true' });

  protected readonly details = latest((order: OrderKey) => this.client.getOrderDetail(order));
  protected readonly reported = tapNames('Norvu盒子订单详情');

  /** The list may not know yet that the order has ended meanwhile. */
  protected readonly isLate = computed(() => {
    const order = this.details.value();
    return this.expired() && !(order && isWasherOrderOver(order.status));
  });

  /** What was sold beside the program stands there only when it was. */
  protected readonly prices = computed(() => {
    const order = this.details.value();
    return [
      { label: '程序价格', amount: order?.washPrice },
      ...[
        { label: '高温洗价格', amount: order?.heatPrice },
        { label: '筒自洁价格', amount: order?.selfCleanPrice },
        { label: 'UV杀菌价格', amount: order?.uvDisinfectPrice },
      ].filter(({ amount }) => amount),
      { label: '促销价', amount: order?.promotionPrice },
      { label: '优惠券支付', amount: order?.couponPrice },
    ];
  });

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

  constructor() {
    effect(() => void this.details.load({ id: Number(this.id()) }));
    onReturn(() => void this.details.reload());
  }

  /** The page of a box itself asks for no right. */
  protected openBox(order: WasherOrder) {
    if (this.permissions.checkPermission('washerDeviceInfo')) this.open(order);
    else this.toast.showToast('无权限查看该类型设备');
  }
}
