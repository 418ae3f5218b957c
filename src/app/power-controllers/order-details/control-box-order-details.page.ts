import { Component, computed, effect, inject, input } from '@angular/core';
import { controlBoxOrderStatusName } from '@api/control-box.constants';
import type { ControlBoxOrder } from '@api/control-box.records';
import { ControlBoxService } from '@api/control-box.service';
import type { OrderKey } from '@api/device-kind.records';
import { isWasherOrderOver } from '@api/order.constants';
import { PermissionService } from '@core/permission.service';
import { compensation } from '@devices/order-detail/compensation';
import { CompensationButtonsComponent } from '@devices/order-detail/compensation-buttons.component';
import { CustomerRowComponent } from '@devices/order-detail/customer-row.component';
import { openDeviceOf } from '@devices/order-detail/open-device';
import { OverdueRowComponent } from '@devices/order-detail/overdue-row.component';
import { PaymentRowComponent } from '@devices/order-detail/payment-row.component';
import { PlaceRowsComponent } from '@devices/order-detail/place-rows.component';
import { tapNames } from '@devices/tap-names';
import { IonContent, IonFooter, NavController } from '@ionic/angular';
import { DataBuriedPointDirective } from '@ui/directives/data-buried-point.directive';
import { LoadStateComponent } from '@ui/empty/load-state.component';
import { latest } from '@ui/flow/latest';
import { onReturn } from '@ui/flow/on-return';
import { addIcons, IconComponent } from '@ui/icons/icon.component';
import { NavHeaderComponent } from '@ui/nav-header/nav-header.component';
import { FinishTypePipe } from '@ui/pipes/order.pipes';
import { TimeFormatPipe } from '@ui/pipes/time.pipes';
import { YuanPipe } from '@ui/pipes/yuan.pipe';
import { InfoRowComponent } from '@ui/rows/info-row.component';
import { chevronForward } from 'ionicons/icons';

addIcons({ chevronForward });

const COMPLETE = 50;

/** One order at a power controller, and what the operator can give back for it. */
@Component({
  selector: 'app-control-box-order-details',
  imports: [
    CompensationButtonsComponent,
    CustomerRowComponent,
    DataBuriedPointDirective,
    FinishTypePipe,
    IconComponent,
    InfoRowComponent,
    IonContent,
    IonFooter,
    LoadStateComponent,
    NavHeaderComponent,
    OverdueRowComponent,
    PaymentRowComponent,
    PlaceRowsComponent,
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
  /** The list says that the order is in serious timeout: "true", or the flag itself when the app was not reloaded. */
  readonly expired = input(false, { transform: (flag: unknown) => String(flag) === 'true' });

  protected readonly details = latest((order: OrderKey) => this.client.getOrderDetail(order));
  protected readonly reported = tapNames('电源控制器订单详情');
  protected readonly statusName = controlBoxOrderStatusName;

  /** The list may not know yet that the order has ended meanwhile. */
  protected readonly isLate = computed(() => {
    const order = this.details.value();
    return this.expired() && !(order && isWasherOrderOver(order.status));
  });

  /** The platform says which of the two makes sense for the order. */
  protected readonly offers = computed(() => {
    const { status, isShowCashBackBtn, isShowCouponBackBtn } = this.details.value() ?? {};
    if (status !== COMPLETE) return {};
    const may = (right: string) => this.permissions.checkPermission(right);
    return {
      refund: isShowCashBackBtn && may('powerControllerOrderRefund'),
      coupon: isShowCouponBackBtn && may('powerControllerOrderCompensate'),
    };
  });

  protected readonly openDevice = openDeviceOf(this.details, 'power_controller');
  protected readonly compensation = compensation(this.details, {
    money: about =>
      this.client.compensateMoney({ ...about, type: 2, orderType: 1, category: 'power_controller' }),
    coupon: about =>
      this.client.compensateCoupon({ ...about, type: 1, orderType: 1, category: 'power_controller' }),
  });

  constructor() {
    effect(() => void this.details.load({ id: Number(this.id()) }));
    onReturn(() => void this.details.reload());
  }

  protected openLog({ orderNo }: ControlBoxOrder) {
    this.nav.navigateForward('/control-box-home/order-process', { queryParams: { id: this.id(), orderNo } });
  }
}
