import { NgTemplateOutlet } from '@angular/common';
import { Component, computed, inject, input } from '@angular/core';
import { launcherFaultName } from '@api/launcher.constants';
import type { LauncherOrder, RefundLauncherCouponRequest } from '@api/launcher.records';
import { LauncherService } from '@api/launcher.service';
import type { Fen } from '@api/values';
import { CustomerRowComponent } from '@devices/order-detail/customer-row.component';
import { orderCommand } from '@devices/order-detail/order-command';
import { orderDetails } from '@devices/order-detail/order-details';
import { OrderLogLinkComponent } from '@devices/order-detail/order-log-link.component';
import { OrderPageComponent } from '@devices/order-detail/order-page.component';
import { OrderStatusRowComponent } from '@devices/order-detail/order-status-row.component';
import { tapNames } from '@devices/tap-names';
import { IonFooter, NavController } from '@ionic/angular';
import { CheckPermissionDirective } from '@ui/directives/check-permission.directive';
import { DataBuriedPointDirective } from '@ui/directives/data-buried-point.directive';
import { FinishTypePipe, LauncherOrderStatusPipe } from '@ui/pipes/order.pipes';
import { TimeFormatPipe } from '@ui/pipes/time.pipes';
import { DeviceTypeNamePipe } from '@ui/pipes/washer.pipes';
import { InfoRowComponent } from '@ui/rows/info-row.component';

type RefundType = RefundLauncherCouponRequest['refundType'];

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

  readonly id = input('');

  protected readonly details = orderDetails(this.client, this.id);
  protected readonly reported = tapNames('投放器订单详情');
  protected readonly faultName = launcherFaultName;

  protected readonly source = computed(() => {
    const order = this.details.value();
    if (!order) return '';
    if (order.createType === 1) return '扫码';
    return order.orderType === 2 ? '预约' : '云刷卡';
  });
  protected readonly doses = computed(() => {
    const order = this.details.value();
    return [
      { label: '洗衣液档位', value: inMillilitres(order?.detergentAmount) },
      { label: '除菌液档位', value: inMillilitres(order?.disinfectantAmount) },
      { label: '筒自洁除菌液档位', value: inMillilitres(order?.selfCleanDisinfectantAmount) },
    ];
  });
  protected readonly prices = computed(() => {
    const order = this.details.value();
    return [
      { label: '洗衣液价格', value: inYuan(order?.detergentPrice) },
      { label: '除菌液价格', value: inYuan(order?.disinfectantPrice) },
      { label: '筒自洁除菌液价格', value: inYuan(order?.selfCleanDisinfectantPrice) },
      { label: '洗衣液优惠券', value: inYuan(order?.couponAmount) },
    ];
  });
  protected readonly payment = computed(() => inYuan(this.details.value()?.payment));

  protected readonly coupons: Coupon[] = [
    { name: '返洗衣液券', type: 2, reported: '退洗衣液券' },
    { name: '返除菌液券', type: 3, reported: '退除菌液券' },
  ];
  protected readonly bothCoupons: Coupon = {
    name: '返洗衣液+除菌液券',
    type: 1,
    reported: '退洗衣液+除菌液券',
  };
  protected readonly canGiveBack = canGiveBack;
  private refundType: RefundType = 1;

  private readonly giveCoupon = orderCommand(this.details, () => {
    const { refundType } = this;
    const coupon = [...this.coupons, this.bothCoupons].find(({ type }) => type === refundType);
    return {
      // Three buttons side by side ask the same.
      question: `是否确定返券？\n${coupon?.name}`,
      isMoney: true,
      busy: '返券中...',
      still: canGiveBack,
      isDone: order => !canGiveBack(order) && !tellsOfAnother(refundType, order),
      otherwise: '订单已返券',
      send: ({ id }) => this.client.refundCoupon({ id, refundType }),
      success: '订单返券成功！',
      chosen: refundType,
      done: () => this.details.reload(),
    };
  });

  protected giveBack(order: LauncherOrder, refundType: RefundType) {
    if (this.giveCoupon.running()) return;
    this.refundType = refundType;
    this.giveCoupon(order);
  }

  protected openLog({ wpOrderNo }: LauncherOrder) {
    this.nav.navigateForward('/launcher-home/order-process', { queryParams: { id: this.id(), wpOrderNo } });
  }
}

function canGiveBack({ payFlag }: LauncherOrder) {
  return payFlag === 1;
}

/** A colleague may have given back another coupon meanwhile: the remark names it. */
function tellsOfAnother(refundType: RefundType, { refundName }: LauncherOrder) {
  const given = ['洗衣液', '除菌液'].map(liquid => !!refundName?.includes(liquid));
  const asked = [refundType !== 3, refundType !== 2];
  return given.includes(true) && given.join() !== asked.join();
}

const isKnown = (value?: number | null): value is number => typeof value === 'number';
const inYuan = (amount?: Fen | null) => (isKnown(amount) ? `${(amount / 100).toFixed(2)}元` : '');
const inMillilitres = (amount?: number | null) => (isKnown(amount) ? `${amount}ml` : '');
