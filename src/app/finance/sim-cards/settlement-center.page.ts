import { Component, computed, DestroyRef, inject, signal } from '@angular/core';
import type { ChargeItem, SimRenewalOrder } from '@api/tariff-card.records';
import { TariffCardService } from '@api/tariff-card.service';
import type { Id } from '@api/values';
import { EventsBusService } from '@core/events-bus.service';
import { ToastService } from '@core/toast.service';
import { DeviceChangesService } from '@devices/device-changes.service';
import { AlertController, IonContent } from '@ionic/angular';
import { onPayResult, pay, type PayResult } from '@native/pay';
import { succeeded } from '@native/plugin';
import { NorvubuttonComponent } from '@ui/buttons/norvubutton.component';
import { StepperComponent } from '@ui/buttons/stepper.component';
import { CheckPermissionDirective } from '@ui/directives/check-permission.directive';
import { EmptyDataComponent } from '@ui/empty/empty-data.component';
import { LoadStateComponent } from '@ui/empty/load-state.component';
import { command } from '@ui/flow/command';
import { latest } from '@ui/flow/latest';
import { leavePage } from '@ui/flow/leave-page';
import { NavHeaderComponent } from '@ui/nav-header/nav-header.component';
import { AlertCustomedComponent } from '@ui/popups/alert-customed.component';
import { countDown } from '@ui/sms-code/count-down';
import { defer, type Subscription } from 'rxjs';
import { SimOrderComponent } from './sim-order.component';
import { TariffTabNavComponent } from './tariff-tab-nav.component';

/** Alipay's word for paid. */
const PAID = 9000;
const NOT_OPENED = '支付宝打开失败，请重试';

/**
 * Where the one unpaid order for SIM cards is paid through Alipay, or cancelled. While Alipay has it, nothing here times
 * it out; whoever comes back without an answer has the platform asked first what became of it.
 */
@Component({
  selector: 'app-settlement-center',
  imports: [
    AlertCustomedComponent,
    CheckPermissionDirective,
    EmptyDataComponent,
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
  private readonly devices = inject(DeviceChangesService);
  private readonly toast = inject(ToastService);
  private readonly alerts = inject(AlertController);
  private readonly leave = leavePage();

  protected readonly unpaid = latest<void, SimRenewalOrder>(_ => this.client.getUnpaid());
  /** Asked anew, its time counts anew, too. */
  protected readonly asked = { ...this.unpaid, reload: () => this.load() };
  /** The months that he has set, by order and row: they are known here alone until he pays. */
  private readonly months = signal<Record<string, number>>({});
  protected readonly order = computed(() => {
    const order = this.unpaid.value();
    if (!order?.id) return undefined;
    const monthsOf = (item: ChargeItem, row: number) =>
      this.months()[`${order.id} ${row}`] ?? Number(item.renewLength);
    const items = (order.ChargeItem ?? []).map((item, row) => ({
      ...item,
      renewLength: monthsOf(item, row),
    }));
    return { ...order, ChargeItem: items };
  });
  /** Seconds left to pay; unknown until the first tick. */
  private readonly left = signal<number | undefined>(undefined);
  protected readonly payText = computed(() => {
    const left = this.left();
    return left ? `支付宝付款(剩${Math.floor(left / 60)}分${left % 60}秒)` : '支付宝付款';
  });
  private readonly isOver = signal(false);
  /** Alipay has the order, and has not said what became of it. */
  private readonly isOut = signal(false);
  /** The order of which he has read that its time is up: the platform may refuse to cancel it. */
  private readonly told = signal<Id | undefined>(undefined);
  protected readonly isTimedOut = computed(() => {
    const isBusy = this.isOut() || this.pay.running() || this.cancel.running();
    return !!this.order() && this.isOver() && !isBusy && this.told() !== this.order()?.id;
  });
  private count?: Subscription;
  private stopListening: () => void = () => undefined;

  protected readonly pay = command<void, { data: { payInfo: string } }>(async (_, given) => {
    const order = await given(this.current());
    if (this.isOver()) return void this.told.set(undefined);
    const payRules = order.ChargeItem.map(({ renewLength, priceRuleId }) => ({ renewLength, priceRuleId }));
    return {
      busy: '支付中',
      send: () => this.client.genPays({ orderId: order.id, payRules }),
      done: reply => this.openAlipay(reply?.data?.payInfo),
      failed: () => this.load(),
    };
  });

  private readonly openAlipay = command((orderInfo: string | undefined) => {
    if (!orderInfo) return NOT_OPENED;
    return {
      busy: '支付中',
      send: () =>
        defer(async () => {
          this.isOut.set(true);
          const answer = await pay.aliPay({ orderInfo }).catch(() => undefined);
          return { code: succeeded(answer) ? 0 : -1, message: answer?.errorMessage };
        }),
      failed: answer => {
        this.isOut.set(false);
        this.toast.showToast(answer?.message || NOT_OPENED);
      },
    };
  });

  protected readonly cancel = command(async (isAsked: boolean, given) => {
    // Alipay may have been paid meanwhile: what can be cancelled is asked first.
    const { id: orderId } = await given(this.current());
    return {
      ask: isAsked
        ? {
            header: '温馨提示',
            message: '确认取消订单吗？取消后，您需要重新选择相关的设备',
            confirm: '取消订单',
            cancel: '再想想',
          }
        : undefined,
      send: () => this.client.cancelOrder({ orderId }),
      changed: () => this.events.$emit('PayRecordRefresh'),
      said: () => '取消成功',
      done: () => this.leave(),
      failed: () => this.load(),
    };
  });

  constructor() {
    inject(DestroyRef).onDestroy(() => this.rest());
  }

  ionViewWillEnter() {
    this.stopListening();
    this.stopListening = onPayResult(result => this.hear(result));
    this.told.set(undefined);
    this.months.set({});
    void this.load();
  }

  ionViewWillLeave() {
    this.rest();
    // Alipay's answer would come to nobody: the lists ask the platform.
    if (this.isOut()) this.refreshLists();
  }

  protected adjust(row: number, step: number) {
    // The months may be newer than those drawn: a quick tap comes before that.
    const order = this.order();
    if (!order) return;
    const renewLength = order.ChargeItem[row].renewLength + step;
    if (renewLength <= 0) return void this.toast.showToast('续费月份不能低于1');
    this.months.update(months => ({ ...months, [`${order.id} ${row}`]: renewLength }));
  }

  protected cancelTimedOut() {
    this.told.set(this.order()?.id);
    this.cancel(false);
  }

  /** The order that he sees, if the platform still has it: another one in its place he has to read first. */
  private async current() {
    const seen = this.order();
    if (this.isOut() || this.unpaid.state() !== 'ready') await this.load();
    return this.unpaid.state() === 'ready' && this.order()?.id === seen?.id ? seen : undefined;
  }

  private async load() {
    const before = this.order()?.id;
    const order = await this.unpaid.load(undefined);
    if (this.unpaid.state() !== 'ready') return;
    this.isOut.set(false);
    this.startCount(order?.id ? Number(order.remainingTime ?? 0) : undefined);
    // It was paid or cancelled without a word to this page, or to the records that still lead here.
    if (before && before !== order?.id) this.refreshLists();
    else if (!order?.id) this.events.$emit('PayRecordRefresh');
  }

  private refreshLists() {
    // What lies below may be a device that was in arrears.
    this.devices.note();
    this.events.$emit('TariffCardListRefresh');
    this.events.$emit('PayRecordRefresh');
  }

  private startCount(seconds?: number) {
    this.count?.unsubscribe();
    this.left.set(undefined);
    this.isOver.set(seconds !== undefined && seconds <= 0);
    if (!seconds || seconds < 0) return;
    this.count = countDown(seconds).subscribe({
      next: second => this.left.set(seconds - second),
      complete: () => this.isOver.set(true),
    });
  }

  private async hear({ errorCode, errorMessage }: PayResult) {
    if (Number(errorCode) === PAID) {
      this.isOut.set(false);
      this.count?.unsubscribe();
      this.refreshLists();
      void this.toast.showToast('支付成功');
      return Promise.all([this.leave(), this.dropQuestion()]);
    }
    if (errorMessage) this.toast.showToast(errorMessage);
    return this.load();
  }

  /** What is paid can't be cancelled any more. */
  private async dropQuestion() {
    await (await this.alerts.getTop())?.dismiss(undefined, 'cancel');
  }

  private rest() {
    this.count?.unsubscribe();
    this.stopListening();
  }
}
