import { Component, computed, DestroyRef, inject, signal } from '@angular/core';
import type { ChargeItem, SimRenewalOrder } from '@api/tariff-card.records';
import { TariffCardService } from '@api/tariff-card.service';
import type { Id } from '@api/values';
import { EventsBusService } from '@core/events-bus.service';
import type { RequestOptions } from '@core/request.service';
import { ToastService } from '@core/toast.service';
import { IonContent } from '@ionic/angular';
import { onPayResult, pay, type PayResult } from '@native/pay';
import { succeeded } from '@native/plugin';
import { NorvubuttonComponent } from '@ui/buttons/norvubutton.component';
import { StepperComponent } from '@ui/buttons/stepper.component';
import { CheckPermissionDirective } from '@ui/directives/check-permission.directive';
import { EmptyDataComponent } from '@ui/empty/empty-data.component';
import { LoadStateComponent } from '@ui/empty/load-state.component';
import { QUIETLY } from '@ui/flow/certainly';
import { command } from '@ui/flow/command';
import { latest } from '@ui/flow/latest';
import { leavePage } from '@ui/flow/leave-page';
import { onReturn } from '@ui/flow/on-return';
import { ownLoading } from '@ui/flow/own-loading';
import { NavHeaderComponent } from '@ui/nav-header/nav-header.component';
import { AlertCustomedComponent } from '@ui/popups/alert-customed.component';
import { countDown } from '@ui/sms-code/count-down';
import type { Subscription } from 'rxjs';
import { SimOrderComponent } from './sim-order.component';
import { TariffTabNavComponent } from './tariff-tab-nav.component';

/** Alipay's word for paid. */
const PAID = 9000;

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
  private readonly toast = inject(ToastService);
  private readonly leave = leavePage();
  private readonly loading = ownLoading();

  protected readonly unpaid = latest<void, SimRenewalOrder>((_, how) => this.client.getUnpaid(how));
  protected readonly order = computed(() => (this.unpaid.value()?.id ? this.unpaid.value() : undefined));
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
  protected readonly isTimedOut = computed(
    () => !!this.order() && this.isOver() && !this.isOut() && this.told() !== this.order()?.id,
  );
  private count?: Subscription;
  private stopListening: () => void = () => undefined;

  protected readonly pay = command<void, { data: { payInfo: string } }>(async () => {
    const order = await this.current();
    if (!order) return undefined;
    if (this.isOver()) return void this.told.set(undefined);
    const payRules = order.ChargeItem.map(({ renewLength, priceRuleId }) => ({
      renewLength: Number(renewLength),
      priceRuleId,
    }));
    return {
      busy: '支付中',
      send: () => this.client.genPays({ orderId: order.id, payRules }),
      done: reply => this.openAlipay(reply?.data.payInfo ?? ''),
      failed: () => this.load(QUIETLY),
    };
  });

  protected readonly cancel = command((isAsked: boolean) => {
    const orderId = this.order()?.id;
    if (!orderId) return undefined;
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
      done: () => this.leave('取消成功'),
      away: () => this.toast.showToast('取消成功'),
      failed: () => this.load(QUIETLY),
    };
  });

  constructor() {
    inject(DestroyRef).onDestroy(() => this.rest());
    onReturn(() => void this.load());
  }

  ionViewWillEnter() {
    this.stopListening();
    this.stopListening = onPayResult(result => this.hear(result));
    this.told.set(undefined);
    void this.load(undefined, { keepMonths: false });
  }

  ionViewWillLeave() {
    this.rest();
    // Alipay's answer would come to nobody: the lists ask the platform.
    if (this.isOut()) this.refreshLists();
  }

  protected adjust(item: ChargeItem, step: number) {
    const renewLength = Number(item.renewLength) + step;
    if (renewLength <= 0) return void this.toast.showToast('续费月份不能低于1');
    return this.unpaid.update(order => ({
      ...order,
      ChargeItem: order.ChargeItem.map(one => (one === item ? { ...one, renewLength } : one)),
    }));
  }

  protected cancelTimedOut() {
    this.told.set(this.order()?.id);
    this.cancel(false);
  }

  protected cancelByHand() {
    // Alipay may have been paid meanwhile: what can be cancelled is asked first.
    void this.current().then(order => order && this.cancel(true));
  }

  /** The order as the platform has it now, when this page cannot be sure of it. */
  private async current() {
    if (this.isOut() || this.unpaid.state() !== 'ready') await this.load();
    return this.unpaid.state() === 'ready' ? this.order() : undefined;
  }

  /** The months that he has set are known here alone until he pays: asking again must not change what he pays for. */
  private async load(how?: RequestOptions, { keepMonths } = { keepMonths: true }) {
    const { id: before, ChargeItem: items = [] } = this.order() ?? {};
    const order = await this.unpaid.load(undefined, how);
    if (this.unpaid.state() !== 'ready') return;
    if (keepMonths && before && before === order?.id) this.setMonths(items);
    this.isOut.set(false);
    this.startCount(order?.id ? Number(order.remainingTime ?? 0) : undefined);
    // It was paid or cancelled without a word to this page.
    if (before && before !== order?.id) this.refreshLists();
  }

  private refreshLists() {
    this.events.$emit('TariffCardListRefresh');
    this.events.$emit('PayRecordRefresh');
  }

  private setMonths(items: ChargeItem[]) {
    this.unpaid.update(order => ({
      ...order,
      // Several rows can have the same price rule: a row is known by its place.
      ChargeItem: order.ChargeItem.map((item, place) => ({
        ...item,
        renewLength: items[place]?.renewLength ?? item.renewLength,
      })),
    }));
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

  private async openAlipay(orderInfo: string) {
    this.loading.show('支付中');
    this.isOut.set(true);
    const answer = await pay.aliPay({ orderInfo }).catch(() => undefined);
    this.loading.hide();
    if (succeeded(answer)) return;
    this.isOut.set(false);
    this.toast.showToast(answer?.errorMessage || '支付宝打开失败，请重试');
  }

  private async hear({ errorCode, errorMessage }: PayResult) {
    if (Number(errorCode) === PAID) {
      this.unpaid.update(order => ({ ...order, id: '' }));
      this.isOut.set(false);
      this.count?.unsubscribe();
      this.refreshLists();
      return this.leave('支付成功');
    }
    if (errorMessage) this.toast.showToast(errorMessage);
    return this.load();
  }

  private rest() {
    this.count?.unsubscribe();
    this.stopListening();
  }
}
