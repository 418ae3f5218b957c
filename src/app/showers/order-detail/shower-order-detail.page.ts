import { Component, computed, effect, inject, input, signal } from '@angular/core';
import type { OrderKey } from '@api/device-kind.records';
import type { ShowerOrder } from '@api/shower.records';
import { ShowerService } from '@api/shower.service';
import type { Fen, Seconds } from '@api/values';
import { PermissionService } from '@core/permission.service';
import { CustomerRowComponent } from '@devices/order-detail/customer-row.component';
import { openDeviceOf } from '@devices/order-detail/open-device';
import { orderCommand } from '@devices/order-detail/order-command';
import { tapNames } from '@devices/tap-names';
import { IonContent, IonFooter } from '@ionic/angular';
import { DataBuriedPointDirective } from '@ui/directives/data-buried-point.directive';
import { LoadStateComponent } from '@ui/empty/load-state.component';
import { latest } from '@ui/flow/latest';
import { leavePage } from '@ui/flow/leave-page';
import { onReturn } from '@ui/flow/on-return';
import { addIcons, IconComponent } from '@ui/icons/icon.component';
import { NavHeaderComponent } from '@ui/nav-header/nav-header.component';
import { ShowerOrderStatusPipe } from '@ui/pipes/order.pipes';
import { DurationPipe, TimeFormatPipe } from '@ui/pipes/time.pipes';
import { YuanPipe } from '@ui/pipes/yuan.pipe';
import { AlertCustomedComponent } from '@ui/popups/alert-customed.component';
import { InfoRowComponent } from '@ui/rows/info-row.component';
import { chevronForward, helpCircleOutline } from 'ionicons/icons';
import { billingOf, hasSteps, priceSteps, unitPrice } from './shower-price';

addIcons({ chevronForward, helpCircleOutline });

const REFUNDED = 2;
const BLUETOOTH = 1;

const hasRun = ({ status, payment = 0 }: ShowerOrder) => status > 20 && payment > 0;
const canRefund = (order: ShowerOrder) => hasRun(order) && order.payFlag !== REFUNDED;
const canEnd = ({ deviceType, status }: ShowerOrder) => deviceType === BLUETOOTH && status < 50;

/** One shower that somebody took, and what the operator can do about it. */
@Component({
  selector: 'app-shower-order-detail',
  imports: [
    AlertCustomedComponent,
    CustomerRowComponent,
    DataBuriedPointDirective,
    IconComponent,
    InfoRowComponent,
    IonContent,
    IonFooter,
    LoadStateComponent,
    NavHeaderComponent,
    ShowerOrderStatusPipe,
    TimeFormatPipe,
    YuanPipe,
  ],
  templateUrl: './shower-order-detail.page.html',
})
export class ShowerOrderDetailPage {
  private readonly client = inject(ShowerService);
  private readonly permissions = inject(PermissionService);
  private readonly leave = leavePage();

  readonly id = input('');
  /** The list says that the order is in serious timeout: "true", or the flag itself when the app was not reloaded. */
  readonly expired = input(false, { transform: (flag: unknown) => String(flag) === 'true' });

  protected readonly details = latest((order: OrderKey) => this.client.getOrderDetail(order));
  protected readonly showingPrice = signal(false);
  protected readonly reported = tapNames('淋浴订单详情', { 复制手机号: '淋浴订单详情-复制手机号码' });

  /** The list may not know yet that the order has ended meanwhile. */
  protected readonly isLate = computed(() => this.expired() && !((this.details.value()?.status ?? 0) > 20));

  /** What the operator may do about the order as it stands. */
  protected readonly offers = computed(() => {
    const order = this.details.value();
    const may = (right: string) => this.permissions.checkPermission(right);
    return {
      refund: !!order && hasRun(order) && may('showerOrderRefund'),
      end: !!order && canEnd(order) && may('showerOrderStop'),
    };
  });

  protected readonly hasSteps = hasSteps;
  protected readonly billingOf = billingOf;
  protected readonly unitPrice = unitPrice;
  protected readonly steps = computed(() => {
    const order = this.details.value();
    return order ? priceSteps(order) : [];
  });

  protected readonly litres = computed(() => {
    const amount = this.details.value()?.waterAmount;
    return typeof amount === 'number' ? `${(amount / 1000).toFixed(2)}L` : '';
  });

  protected readonly openDevice = openDeviceOf(this.details, 'shower');

  protected readonly refund = orderCommand(this.details, () => ({
    question: '是否退款？',
    busy: '退款中...',
    still: canRefund,
    otherwise: '订单已退款',
    send: ({ id }: ShowerOrder) => this.client.refundOrder({ id }),
    done: () => this.leave('订单退款成功'),
  }));

  protected readonly endEarly = orderCommand(this.details, () => ({
    header: '谨慎操作',
    question: '提前结束，可以立即结束订单，但由于无法接收流量/时长信号上报，该订单将会免费结束。',
    busy: '提前结束中...',
    still: canEnd,
    otherwise: '订单已结束',
    send: ({ id }: ShowerOrder) => this.client.closeOrder({ id }),
    done: () => this.leave('订单结束成功'),
  }));

  constructor() {
    effect(() => {
      const id = Number(this.id());
      if (id) void this.details.load({ id });
    });
    onReturn(() => void this.details.reload());
  }

  // What the platform does not know yet shows nothing.

  protected yuan(amount?: Fen) {
    return typeof amount === 'number' ? `${new YuanPipe().transform(amount)}元` : '';
  }

  protected lasted(seconds?: Seconds) {
    return typeof seconds === 'number' ? new DurationPipe().transform(seconds) : '';
  }

  protected payState({ payFlag }: ShowerOrder) {
    if (payFlag === REFUNDED) return '已退款';
    return payFlag === 1 ? '已支付' : '未支付';
  }
}
