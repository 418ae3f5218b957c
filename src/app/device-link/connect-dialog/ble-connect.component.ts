import { Component, DestroyRef, ElementRef, inject, input, OnInit, signal } from '@angular/core';
import { ToastService } from '@core/toast.service';
import { IonContent, NavController } from '@ionic/angular';
import { onBackButton } from '@native/app';
import { FixConfirmFooterComponent } from '@ui/buttons/fix-confirm-footer.component';
import { NavHeaderComponent } from '@ui/nav-header/nav-header.component';
import { BLE_ERROR_TEXT } from '../ble-constants';
import { BleIndexService } from '../ble-index.service';
import type { BleConnectOptions, BleConnectResult } from '../ble-operation';
import { BleConnectFailedComponent } from './ble-connect-failed.component';
import { BleConnectingComponent } from './ble-connecting.component';

/** Above Ionic's own handlers, which would close the page under the dialog. */
const OVER_PAGES = 101;

/**
 * Runs an operation and shows how it goes. It closes by itself after a success; while it connects nothing closes it,
 * and after a failure the operator tries again or closes it. It closes with the latest result.
 */
@Component({
  selector: 'app-ble-connect',
  imports: [
    BleConnectFailedComponent,
    BleConnectingComponent,
    FixConfirmFooterComponent,
    IonContent,
    NavHeaderComponent,
  ],
  template: `
    <app-nav-header
      title="蓝牙连接"
      [showBack]="false"
      [showRightBtn]="view() === 'failed'"
      rightBtnText="关闭"
      (handleRightBtn)="close()"
    />
    <ion-content>
      <div class="page">
        @if (view() === 'connecting') {
          <app-ble-connecting [second]="connectSecond()" />
        }
        @if (view() === 'failed') {
          <app-ble-connect-failed [optionType]="options()?.optionType" [failure]="connectRes()" />
        }
      </div>
    </ion-content>
    @if (view() === 'failed' && options(); as options) {
      <app-fix-confirm-footer title="重新再试" (confirmFun)="connect(options)" />
    }
  `,
})
export class BleConnectComponent implements OnInit {
  private readonly ble = inject(BleIndexService);
  private readonly toast = inject(ToastService);
  private readonly element = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
  private readonly nav = inject(NavController);
  private readonly destroyRef = inject(DestroyRef);

  /** Missing only where somebody opened the dialog as a page of its own: then there is nothing to run. */
  readonly options = input<BleConnectOptions>();

  protected readonly connectSecond = signal(1);
  protected readonly view = signal<'connecting' | 'failed' | undefined>(undefined);
  protected readonly connectRes = signal<BleConnectResult | undefined>(undefined);

  constructor() {
    const stopHearing = onBackButton(OVER_PAGES, () => {
      if (this.view() === 'failed') this.close();
    });
    this.destroyRef.onDestroy(() => {
      stopHearing();
      // Whatever took the dialog away: nothing runs on unseen.
      if (this.view() === 'connecting') void this.ble.bleDisConnect();
    });
  }

  ngOnInit() {
    const options = this.options();
    if (options) void this.connect(options);
    else this.view.set('failed');
  }

  protected async connect(options: BleConnectOptions) {
    this.view.set('connecting');
    this.connectSecond.set(1);
    const counter = setInterval(() => this.connectSecond.update(second => second + 1), 1000);
    try {
      this.connectRes.set(await this.ble.bleConnect(options));
      this.view.set(undefined);
      this.close();
    } catch (failure) {
      if (!this.destroyRef.destroyed) this.tell(failure as BleConnectResult);
    } finally {
      clearInterval(counter);
    }
  }

  protected close() {
    // Found by itself: on its way to the screen it is not yet Ionic's topmost one.
    if (this.options()) void this.element.closest('ion-modal')?.dismiss(this.connectRes());
    else void this.nav.navigateRoot('/index/home');
  }

  private tell(failure: BleConnectResult) {
    const { errorCode, message, isUnanswered } = failure;
    // After a lost answer a refusal may only say that it was done before.
    this.connectRes.update(before => ({ ...failure, isUnanswered: isUnanswered ?? before?.isUnanswered }));
    this.view.set('failed');
    const text = BLE_ERROR_TEXT[Number(errorCode)] ?? (message || '连接失败');
    this.toast.showToast(isUnanswered ? '没有收到结果' : text);
  }
}
