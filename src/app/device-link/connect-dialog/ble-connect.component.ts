import { Component, DestroyRef, ElementRef, inject, input, OnInit, signal } from '@angular/core';
import { ToastService } from '@core/toast.service';
import { IonContent, NavController } from '@ionic/angular';
import { onBackButton } from '@native/app';
import { FixConfirmFooterComponent } from '@ui/buttons/fix-confirm-footer.component';
import { NavHeaderComponent } from '@ui/nav-header/nav-header.component';
import { firstValueFrom, of } from 'rxjs';
import { BLE_ERROR_TEXT } from '../ble-constants';
import { BleIndexService, isPermissionMissing } from '../ble-index.service';
import type { BleConnectOptions, BleConnectResult } from '../ble-operation';
import { BleConnectFailedComponent } from './ble-connect-failed.component';
import { BleConnectingComponent } from './ble-connecting.component';

/** Above Ionic's own handlers, which would close the page under the dialog. */
const OVER_PAGES = 101;

/** Nothing went to the device, and the operator has heard why. */
const NOT_SENT: BleConnectResult = { errorCode: -1 };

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
          <app-ble-connect-failed [optionType]="options()?.optionType" [reason]="reason()" />
        }
      </div>
    </ion-content>
    @if (view() === 'failed' && options()) {
      <app-fix-confirm-footer title="重新再试" (confirmFun)="connect()" />
    }
  `,
})
export class BleConnectComponent implements OnInit {
  private readonly ble = inject(BleIndexService);
  private readonly toast = inject(ToastService);
  private readonly element = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
  private readonly nav = inject(NavController);

  /** Missing only where somebody opened the dialog as a page of its own: then there is nothing to run. */
  readonly options = input<BleConnectOptions>();

  protected readonly connectSecond = signal(1);
  protected readonly view = signal<'connecting' | 'failed' | undefined>(undefined);
  protected readonly reason = signal('');
  private connectRes?: BleConnectResult;
  /** Any of his tries came as far as the device. */
  private hasReached = false;
  private counter?: ReturnType<typeof setInterval>;

  constructor() {
    const stopHearing = onBackButton(OVER_PAGES, () => {
      if (this.view() === 'failed') this.close();
    });
    inject(DestroyRef).onDestroy(() => {
      stopHearing();
      if (this.view() !== 'connecting') return;
      // Whatever took the dialog away: nothing runs on unseen.
      this.show(undefined);
      void this.ble.bleDisConnect();
    });
  }

  ngOnInit() {
    if (this.options()) void this.connect();
    else this.view.set('failed');
  }

  protected async connect() {
    const options = this.options();
    if (!options || this.view() === 'connecting') return;
    this.show('connecting');
    try {
      this.connectRes = await this.run(options);
      if (!this.isGone()) this.close();
    } catch (failure) {
      if (!this.isGone()) this.tell(failure as BleConnectResult);
    }
  }

  protected close() {
    if (!this.isGone()) this.show(undefined);
    // Found by itself: on its way to the screen it is not yet the toolkit's topmost one.
    if (this.options()) void this.element.closest('ion-modal')?.dismiss(this.connectRes);
    else void this.nav.navigateRoot('/index/home');
  }

  private tell(failure: BleConnectResult) {
    if (failure === NOT_SENT && this.connectRes) return this.show('failed');
    this.connectRes = failure;
    if (failure === NOT_SENT) return this.close();
    const { errorCode, message, errorMessage } = failure;
    const text = BLE_ERROR_TEXT[Number(errorCode)];
    // The toast covers the platform's own, which alone says what the operator can do about it.
    this.reason.set(text ?? (errorMessage || message || '连接失败'));
    this.show('failed');
    this.toast.showToast(text ?? (message || '连接失败'));
  }

  private async run(options: BleConnectOptions) {
    // When nobody can tell, he reads of the failure itself.
    const isDone = async () => options.isDone?.(this.hasReached).catch(() => false);
    // After a failure that has stood on the screen for long, it may be done by now.
    if (this.connectRes && (await isDone())) return { errorCode: 0 };
    if (!(await makesSense(options)) || this.isGone()) throw NOT_SENT;
    try {
      return await this.ble.bleConnect(options);
    } catch (failure) {
      this.hasReached ||= this.ble.hasReached;
      // Who has only to switch something on hears it at once, however slow the line.
      const isRefusedByPhone = !this.ble.hasReached && isPermissionMissing(failure as BleConnectResult);
      if (!isRefusedByPhone && !this.isGone() && (await isDone())) return { errorCode: 0 };
      throw failure;
    }
  }

  private isGone() {
    return this.view() !== 'connecting';
  }

  private show(view: 'connecting' | 'failed' | undefined) {
    this.view.set(view);
    clearInterval(this.counter);
    if (view !== 'connecting') return;
    this.connectSecond.set(1);
    this.counter = setInterval(() => this.connectSecond.update(second => second + 1), 1000);
  }
}

async function makesSense({ onlyIf }: BleConnectOptions) {
  if (!onlyIf) return true;
  const look = onlyIf(() => of({ code: 0 }));
  const reply = await firstValueFrom(look()).catch(() => undefined);
  return reply?.code === 0;
}
