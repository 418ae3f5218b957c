/*
 * Shows one washer order and decides which actions the operator gets for it. All of it hangs on
 * `details`, which loads the order by `id`: the offers are computed from its value, and the
 * commands take it so that they can load the order again. An action is offered when the order's
 * state and a permission both allow it. `endEarly` and `setIdle` look at a reloaded order once
 * more before they send, because the one on the screen may be old by the time of the tap.
 */
import { Component, computed, inject, input } from '@angular/core';
import { isWasherOrderOver } from '@api/order.constants';
import { hasBluetoothOnly } from '@api/washer.constants';
import type { WasherOrder } from '@api/washer.records';
import { WasherService } from '@api/washer.service';
import { isTrue } from '@core/common-utils';
import { PermissionService } from '@core/permission.service';
import { openDeviceOf } from '@devices/order-detail/open-device';
import { compensation } from '@devices/order-detail/compensation';
import { orderCommand } from '@devices/order-detail/order-command';
import { OrderBarComponent } from '@devices/order-detail/order-bar.component';
import { orderDetails } from '@devices/order-detail/order-details';
import { OrderHeadComponent } from '@devices/order-detail/order-head.component';
import { OrderLogLinkComponent } from '@devices/order-detail/order-log-link.component';
import { OrderPageComponent } from '@devices/order-detail/order-page.component';
import { OrderPlaceComponent } from '@devices/order-detail/order-place.component';
import { ProgramRunComponent } from '@devices/order-detail/program-run.component';
import { tapNames } from '@devices/tap-names';
import { NavController } from '@ionic/angular';
import { DataBuriedPointDirective } from '@ui/directives/data-buried-point.directive';
import { WasherOrderStatusPipe } from '@ui/pipes/order.pipes';
import { YuanPipe } from '@ui/pipes/yuan.pipe';
import { InfoRowComponent } from '@ui/rows/info-row.component';
import { WasherLinkService } from '../washer-link.service';
import { canSetIdle, canStart } from './order-rules';
import { setIdle } from './set-idle';

/** One order at a washer, and what the operator can do about it. */
@Component({
  selector: 'app-washer-order-details',
  imports: [
    DataBuriedPointDirective,
    InfoRowComponent,
    OrderBarComponent,
    OrderHeadComponent,
    OrderLogLinkComponent,
    OrderPageComponent,
    OrderPlaceComponent,
    ProgramRunComponent,
    WasherOrderStatusPipe,
    YuanPipe,
  ],
  templateUrl: './washer-order-details.page.html',
})
export class WasherOrderDetailsPage {
  private readonly client = inject(WasherService);
  private readonly link = inject(WasherLinkService);
  private readonly permissions = inject(PermissionService);
  private readonly nav = inject(NavController);

  readonly id = input('');
  /** The list says that the order is in serious timeout. */
  readonly expired = input(false, { transform: isTrue });

  /**
   * Has to stand below `client` and `id` and above the commands: field initialisers run from top
   * to bottom, and `setIdle`, `endEarly`, `start` and `compensation` take it while they are built.
   */
  protected readonly details = orderDetails(this.client, this.id);
  protected readonly reported = tapNames('洗烘订单详情', { 复制手机号: '洗烘订单详情-复制手机号码' });

  /** What the operator may do about the order as it stands. */
  protected readonly offers = computed(() => {
    const order = this.details.value();
    // Without a loaded order each offer reads as undefined, so the template needs no check of its
    // own.
    if (!order) return {};
    const may = (right: string) => this.permissions.checkPermission(right);
    // `end` needs the list's timeout mark as well as an order that is not over. With status 24 and
    // all rights, an order from the list without that mark offers `start` but not `end`.
    return {
      end: this.expired() && !isWasherOrderOver(order.status) && may('washerOrderStop'),
      start: canStart(order) && may('washerOrderStartDevice'),
      refund: order.isHistoryOrder && may('washerOrderRefund'),
      coupon: order.isHistoryOrder && may('washerOrderCompensate'),
    };
  });
  /**
   * Narrower than `start`: status 21 allows both, while 24 can be started but not set idle.
   */
  protected readonly offersIdle = computed(() => {
    const order = this.details.value();
    return !!order && canSetIdle(order) && this.permissions.checkPermission('washerDeviceSetIdle');
  });

  /**
   * Calls `inject` inside, so it has to run in a field initialiser and not in a tap handler.
   */
  protected readonly setIdle = setIdle(this.details);
  protected readonly openDevice = openDeviceOf('washer');

  protected readonly endEarly = orderCommand(this.details, async ({ moduleType }: WasherOrder, given) => {
    // The way is chosen before the order is reloaded. The other way round, the time spent choosing
    // would lie between the status check and the command.
    const way = await given(this.link.chooseWay(moduleType));
    const { status, deviceId, macAddress } = await given(this.details.reload());
    // The washer may serve the next customer by now.
    if (isWasherOrderOver(status)) return '订单已结束';
    const overBluetooth = hasBluetoothOnly(way);
    return {
      question: '是否提前结束？',
      busy: overBluetooth ? undefined : '提前结束中...',
      // Over Bluetooth the command goes through the link service, which also gets the MAC address;
      // else the platform is asked and needs the device id alone. Both take the ids from the
      // reloaded order.
      send: () =>
        overBluetooth
          ? this.link.control('switchOff', way, { virtualId: deviceId, macAddress })
          : this.client.switchOffV2({ cmdType: 'switchOff', deviceId }),
      success: '提前结束成功！',
    };
  });

  protected readonly start = orderCommand(this.details, ({ id }: WasherOrder) => ({
    question: '是否远程启动？',
    busy: '远程启动中...',
    // Names the order, where `endEarly` names the washer.
    send: () => this.client.startDevice({ id }),
    success: '远程启动成功！',
  }));

  protected readonly compensation = compensation(this.details, this.client);

  protected openLog({ orderNo }: WasherOrder) {
    // The parameters bear the names of the inputs that `WasherOrderProcessPage` hands on to the
    // log.
    this.nav.navigateForward('/washer-home/order-process', { queryParams: { id: this.id(), orderNo } });
  }
}
