import { Component, computed, inject, input } from '@angular/core';
import { BoxService } from '@api/box.service';
import type { WasherOrder } from '@api/washer.records';
import { isTrue } from '@core/common-utils';
import { PermissionService } from '@core/permission.service';
import { ToastService } from '@core/toast.service';
import { compensation } from '@devices/order-detail/compensation';
import { openDeviceOf } from '@devices/order-detail/open-device';
import { OrderBarComponent } from '@devices/order-detail/order-bar.component';
import { orderDetails } from '@devices/order-detail/order-details';
import { OrderHeadComponent } from '@devices/order-detail/order-head.component';
import { OrderPageComponent } from '@devices/order-detail/order-page.component';
import { OrderPlaceComponent } from '@devices/order-detail/order-place.component';
import { ProgramRunComponent } from '@devices/order-detail/program-run.component';
import { tapNames } from '@devices/tap-names';
import { WasherOrderStatusPipe } from '@ui/pipes/order.pipes';

const COMPLETE = 50;

/** One order at a washing box, and what the operator can give back for it. */
@Component({
  selector: 'app-norvubox-order-detail',
  imports: [
    OrderBarComponent,
    OrderHeadComponent,
    OrderPageComponent,
    OrderPlaceComponent,
    ProgramRunComponent,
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

  protected readonly offers = computed(() => {
    if (Number(this.details.value()?.status) !== COMPLETE) return {};
    return {
      refund: this.permissions.checkPermission('washerOrderRefund'),
      coupon: this.permissions.checkPermission('washerOrderCompensate'),
    };
  });

  private readonly open = openDeviceOf('washing_box');
  protected readonly compensation = compensation(this.details, this.client);

  /** The page of a box itself asks for no right. */
  protected openBox(order: WasherOrder) {
    if (this.permissions.checkPermission('washerDeviceInfo')) this.open(order);
    else this.toast.showToast('无权限查看该类型设备');
  }
}
