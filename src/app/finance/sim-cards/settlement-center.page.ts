import { Component, computed, effect, inject, linkedSignal, signal } from '@angular/core';
import type { SimRenewalOrder } from '@api/tariff-card.records';
import { TariffCardService } from '@api/tariff-card.service';
import { EventsBusService } from '@core/events-bus.service';
import { ToastService } from '@core/toast.service';
import { AlertController, IonContent } from '@ionic/angular';
import { onPayResult, pay as alipay, type PayResult } from '@native/pay';
import { succeeded } from '@native/plugin';
import { NorvubuttonComponent } from '@ui/buttons/norvubutton.component';
import { StepperComponent } from '@ui/buttons/stepper.component';
import { CheckPermissionDirective } from '@ui/directives/check-permission.directive';
import { LoadStateComponent } from '@ui/empty/load-state.component';
import { command } from '@ui/flow/command';
import { latest } from '@ui/flow/latest';
import { leavePage } from '@ui/flow/leave-page';
import { ownLoading } from '@ui/flow/own-loading';
import { NavHeaderComponent } from '@ui/nav-header/nav-header.component';
import { AlertService } from '@ui/popups/alert.service';
import { countDown } from '@ui/sms-code/count-down';
import { Subscription, tap } from 'rxjs';
import { SimOrderComponent } from './sim-order.component';
import { TariffTabNavComponent } from './tariff-tab-nav.component';

/** Alipay's word for paid. */
const PAID = 9000;

/** Where the one unpaid order for SIM cards is paid through Alipay, or cancelled. */
@Component({
  selector: 'app-settlement-center',
  imports: [
    CheckPermissionDirective,
    IonContent,
    LoadStateComponent,
    NavHeaderComponent,
    NorvubuttonComponent,
    SimOrderComponent,
    StepperComponent,
    TariffTabNavComponent,
  ],
  templateUrl: './settlement-center.page.html',
})
export class SettlementCenterPage {
  private readonly client = inject(TariffCardService);
  private readonly events = inject(EventsBusService);
  private readonly toast = inject(ToastService);
  private readonly alerts = inject(AlertService);
  private readonly openAlerts = inject(AlertController);
  private readonly leave = leavePage();
  private readonly loading = ownLoading();

  protected readonly unpaid = latest<void, SimRenewalOrder>(() =>
    this.client.getUnpaid().pipe(tap(({ code, data }) => code === 0 && this.startCount(data))),
  );
  /** With the months as the operator sets them: they go out with the payment. */
  protected readonly order = linkedSignal(() => (this.unpaid.value()?.id ? this.unpaid.value() : undefined));

  /** Seconds left to pay. */
  private readonly left = signal<number | undefined>(undefined);
  protected readonly payText = computed(() => {
    const left = this.left();
    return left ? `支付宝付款(剩${Math.floor(left / 60)}分${left % 60}秒)` : '支付宝付款';
  });
  private readonly isOver = signal(false);
  /** Alipay has the order, and has not said what became of it. */
  private readonly isOut = signal(false);
  /** What goes on only while the page is shown: the seconds, and hearing of payments. */
  private visit = Subscription.EMPTY;
  /** The seconds alone: a newer answer begins them anew. */
  private count = Subscription.EMPTY;

  protected readonly pay = command((order: SimRenewalOrder) => {
    const { id, ChargeItem } = order;
    const payRules = ChargeItem.map(({ renewLength, priceRuleId }) => ({ renewLength, priceRuleId }));
    return {
      busy: '支付中',
      send: () => this.client.genPays({ orderId: id, payRules }),
      done: reply => this.openAlipay(reply?.data.payInfo ?? ''),
      // It may have been paid elsewhere. One that is still to be paid keeps the months as they were set.
      failed: async refusal => {
        if (!refusal) return;
        const unpaid = await this.unpaid.reload();
        if (unpaid?.id === id) this.order.set(order);
        else this.refreshLists();
      },
    };
  });

  protected readonly cancel = command((isAsked: boolean) => {
    const order = this.order();
    if (!order) return undefined;
    const question = {
      header: '温馨提示',
      message: '确认取消订单吗？取消后，您需要重新选择相关的设备',
      confirm: '取消订单',
      cancel: '再想想',
    };
    return {
      ask: isAsked ? question : undefined,
      send: () => this.client.cancelOrder({ orderId: order.id }),
      changed: () => this.events.$emit('PayRecordRefresh'),
      said: () => '取消成功',
      done: () => this.leave(),
    };
  });

  constructor() {
    // An order that is being paid must not be cancelled for its time.
    const isTimedOut = computed(() => this.isOver() && !this.isOut() && !this.pay.running());
    effect(() => {
      if (isTimedOut()) void this.tellTimedOut();
    });
  }

  ionViewWillEnter() {
    this.visit = new Subscription(onPayResult(result => this.hear(result)));
    this.isOver.set(false);
    this.isOut.set(false);
    this.unpaid.load();
  }

  ionViewWillLeave() {
    this.visit.unsubscribe();
  }

  protected adjust(row: number, step: number) {
    const order = this.order();
    if (!order) return;
    const renewLength = order.ChargeItem[row].renewLength + step;
    if (renewLength <= 0) return void this.toast.showToast('续费月份不能低于1');
    const ChargeItem = order.ChargeItem.map((item, at) => (at === row ? { ...item, renewLength } : item));
    this.order.set({ ...order, ChargeItem });
  }

  /** Counts down in the button; an order without time is over at once. */
  private startCount(order?: SimRenewalOrder) {
    this.count.unsubscribe();
    if (!order?.id) return;
    const { remainingTime = 0 } = order;
    if (remainingTime <= 0) return this.isOver.set(true);
    this.count = countDown(remainingTime).subscribe({
      next: second => this.left.set(remainingTime - second),
      complete: () => this.isOver.set(true),
    });
    this.visit.add(this.count);
  }

  private async tellTimedOut() {
    // A question that still stands there is about an order that is over.
    await (await this.openAlerts.getTop())?.dismiss();
    const cancel = () => this.cancel(false);
    void this.alerts.commonAlert('提示', '订单已超时，请重新下单！', true, '知道了', '', cancel);
  }

  private async openAlipay(orderInfo: string) {
    this.isOut.set(true);
    this.loading.show('支付中');
    const answer = await alipay.aliPay({ orderInfo }).catch(() => undefined);
    this.loading.hide();
    if (succeeded(answer)) return;
    this.isOut.set(false);
    this.toast.showToast(answer?.errorMessage || '支付宝打开失败，请重试');
  }

  /** For the lists of payments and cards: there a paid order would go on reading "待支付", and its cards "已欠费". */
  private refreshLists() {
    this.events.$emit('TariffCardListRefresh');
    this.events.$emit('PayRecordRefresh');
  }

  /** How the payment ended. */
  private async hear({ errorCode, errorMessage }: PayResult) {
    if (Number(errorCode) === PAID) {
      this.toast.showToast('支付成功');
      void this.leave();
      this.refreshLists();
      // A question that still stands there is about an order to be paid.
      await (await this.openAlerts.getTop())?.dismiss();
      return;
    }
    this.isOut.set(false);
    if (errorMessage) this.toast.showToast(errorMessage);
  }
}
