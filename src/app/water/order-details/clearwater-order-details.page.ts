/*
 * Shows one water order with its prices, and lets the operator end it, refund it or open its
 * device. The `id` input feeds `orderDetails`, and the prices and offers are computed from the
 * value it holds, so they follow whenever that value changes. Both must cope with there being no
 * order yet. Ending and refunding work on the same `details`, while opening the device is a
 * command of its own that asks the platform for the brand first.
 */
import { Component, computed, inject, input, signal } from '@angular/core';
import {
  waterOrderChannelName,
  waterOrderMethodName,
  waterOrderStatusName,
  waterPayFlagName,
  waterPayModeName,
} from '@api/order.constants';
import type { WaterOrder } from '@api/water.records';
import { WaterService } from '@api/water.service';
import { PermissionService } from '@core/permission.service';
import { DeviceOpenerService } from '@devices/device-opener.service';
import { CustomerRowComponent } from '@devices/order-detail/customer-row.component';
import { endAndRefund } from '@devices/order-detail/end-and-refund';
import { orderDetails } from '@devices/order-detail/order-details';
import { OrderPageComponent } from '@devices/order-detail/order-page.component';
import { OrderStatusRowComponent } from '@devices/order-detail/order-status-row.component';
import { tapNames } from '@devices/tap-names';
import { IonFooter } from '@ionic/angular';
import { DataBuriedPointDirective } from '@ui/directives/data-buried-point.directive';
import { command } from '@ui/flow/command';
import { IconComponent } from '@ui/icons/icon.component';
import { TimeFormatPipe } from '@ui/pipes/time.pipes';
import { YuanPipe } from '@ui/pipes/yuan.pipe';
import { AlertCustomedComponent } from '@ui/popups/alert-customed.component';
import { InfoRowComponent } from '@ui/rows/info-row.component';
import { customerName } from '../order/customer-name';
import { OverrunTipComponent } from '../order/overrun-tip.component';
import { hasSteps, priceSteps, unitPrice } from './water-price';

/**
 * The two values of `payFlag` that decide here whether a refund is offered or counts as done.
 */
const PAID = 1;
const REFUNDED = 2;
/** Water first, the money follows. */
const PAID_AFTERWARDS = [5, 6, 8, 9, 10];

/** Drawing water: the platform says so in text. */
const canEnd = ({ expired, status }: WaterOrder) => expired === true || status === '10' || status === '20';
/**
 * An order that cost 0 has nothing to give back, and one that is refunded already carries the
 * other flag and fails the first test.
 */
const canRefund = ({ payFlag, payment }: WaterOrder) => payFlag === PAID && payment !== 0;

/** Water that somebody drew, and what the operator can do about it. */
@Component({
  selector: 'app-clearwater-order-details',
  imports: [
    AlertCustomedComponent,
    CustomerRowComponent,
    DataBuriedPointDirective,
    IconComponent,
    InfoRowComponent,
    IonFooter,
    OrderPageComponent,
    OrderStatusRowComponent,
    OverrunTipComponent,
    TimeFormatPipe,
    YuanPipe,
  ],
  templateUrl: './clearwater-order-details.page.html',
})
export class ClearwaterOrderDetailsPage {
  private readonly client = inject(WaterService);
  private readonly permissions = inject(PermissionService);
  private readonly opener = inject(DeviceOpenerService);

  readonly id = input('');

  protected readonly details = orderDetails(this.client, this.id);
  protected readonly explaining = signal(false);
  protected readonly reported = tapNames('饮水订单详情');

  protected readonly statusName = waterOrderStatusName;
  protected readonly channelName = waterOrderChannelName;
  protected readonly methodName = waterOrderMethodName;
  protected readonly payModeName = waterPayModeName;
  protected readonly payFlagName = waterPayFlagName;
  protected readonly customerName = customerName;

  /**
   * Mode 5 reads as '先享后付', for example; a mode outside the list, such as 1, reads as '预充值'.
   */
  protected readonly payment = (order: WaterOrder) =>
    PAID_AFTERWARDS.includes(order.payMode) ? '先享后付' : '预充值';
  /**
   * The defaults keep an amount that is left out from turning the sum into NaN: 200 of plain and
   * 300 of hot water, with no domestic hot amount, give '500ml'.
   */
  protected readonly millilitres = ({
    waterAmount = 0,
    hotWaterAmount = 0,
    domesticHotAmount = 0,
  }: WaterOrder) => `${waterAmount + domesticHotAmount + hotWaterAmount}ml`;

  // Prices

  protected readonly hasSteps = hasSteps;
  protected readonly unitPrice = unitPrice;
  /**
   * The three kinds are there in this order whatever the order holds. Before it has loaded, the
   * price and steps of each are undefined, for which `unitPrice` gives the unknown mark instead of
   * a price of 0.
   */
  protected readonly prices = computed(() => {
    const order = this.details.value();
    return [
      { kind: '热水-净化', price: order?.hotUnitPrice, steps: order?.stepHotWaterPrice },
      { kind: '常温水-净化', price: order?.unitPrice, steps: order?.stepWarmWaterPrice },
      { kind: '生活热水', price: order?.domesticHotPrice, steps: order?.stepDomesticHotWaterPrice },
    ];
  });
  /** The steps on the screen. */
  protected readonly steps = signal<ReturnType<typeof priceSteps>>(undefined);

  /**
   * `priceSteps` gives undefined for a missing or damaged text, so a call without a text also
   * takes away the steps that were set before.
   */
  protected showSteps(text?: string) {
    this.steps.set(priceSteps(text));
  }

  // What the operator may do about the order as it stands

  protected readonly offers = computed(() => {
    // Without an order all three are false. The refund permission is asked for only once the order
    // itself allows a refund; ending an order depends on the order alone.
    const order = this.details.value();
    return {
      end: !!order && canEnd(order),
      refund: !!order && canRefund(order) && this.permissions.checkPermission('waterOrderRefund'),
      isRefunded: order?.payFlag === REFUNDED,
    };
  });

  protected readonly acts = endAndRefund(this.details, this.client);

  /**
   * A text returned here is the reason for refusing, and it comes back before any request is made.
   * The permission is checked first, so an operator without it does not learn whether the device
   * still exists. The order's `deviceId` goes on under the name `virtualId`.
   */
  protected readonly openDevice = command(({ deviceId: virtualId, deviceIsRemoved }: WaterOrder) => {
    if (!this.permissions.checkPermission('waterDeviceInfo')) return '无权限查看该类型设备';
    if (deviceIsRemoved) return '设备不存在！';
    return {
      // Asked only for the brand, which is passed on when the device opens. If the platform
      // refuses, the device is opened by its id alone.
      send: () => this.client.getDeviceDetail({ virtualId }),
      done: found => this.opener.waterDetail({ virtualId, brandId: found?.device?.brandId }),
      // Without any answer nothing opens.
      failed: refusal => refusal && this.opener.waterDetail({ virtualId }),
    };
  });
}
