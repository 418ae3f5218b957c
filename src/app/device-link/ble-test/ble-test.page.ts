/*
 * Shows two fixed sets of options for one sample shower, one to bind and one to delete it, and
 * runs the chosen one through the connect dialog. Both are completed by `bleOptions` when the
 * module loads, and the outcome lands in a signal that the template prints as JSON.
 */
import { JsonPipe } from '@angular/common';
import { Component, inject, signal } from '@angular/core';
import { IonContent } from '@ionic/angular';
import { FixConfirmFooterComponent } from '@ui/buttons/fix-confirm-footer.component';
import { NavHeaderComponent } from '@ui/nav-header/nav-header.component';
import { BleConnectService } from '../ble-connect.service';
import { type BleConnectOptions, type BleConnectResult, bleOptions } from '../ble-operation';

const deviceId = '5f0c1d7a9b3e42688a1d0c9e70010001';
/**
 * A bind carries no address: the shower is found by its sign value, the last 8 digits of the
 * address that `DELETE` uses.
 */
const BIND = bleOptions({
  bleType: 'shower',
  optionType: 'bind',
  signValue: '70010001',
  deviceId,
  params: {
    qrCode: '138070070010001',
    valveType: 1,
    no: '101',
    roomId: 20001,
    storeId: '1003',
    serviceSubjectId: 101,
  },
});
const DELETE = bleOptions({ bleType: 'shower', optionType: 'delete', macAddress: 'C8F070010001', deviceId });

/** Binds and deletes a sample shower by hand, to try the Bluetooth of a phone. */
@Component({
  selector: 'app-ble-test',
  imports: [FixConfirmFooterComponent, IonContent, JsonPipe, NavHeaderComponent],
  template: `
    <app-nav-header title="蓝牙连接测试" />
    <ion-content>
      <div class="page">
        <h2>绑定参数 SHOWER</h2>
        <pre class="card">{{ bindOptions | json }}</pre>
        <h2>解绑参数 SHOWER</h2>
        <pre class="card">{{ deleteOptions | json }}</pre>
        <h2>结果</h2>
        <pre class="card" role="status">{{ connectResult() && (connectResult() | json) }}</pre>
      </div>
    </ion-content>
    <app-fix-confirm-footer title="绑定淋浴蓝牙" (confirmFun)="connect(bindOptions)" />
    <app-fix-confirm-footer title="解绑淋浴蓝牙" (confirmFun)="connect(deleteOptions)" />
  `,
  styles: `
    pre {
      margin: 0;
      padding: var(--s12) var(--s16);
      min-block-size: var(--touch);
      font-size: var(--note);
      white-space: pre-wrap;
      overflow-wrap: anywhere;
    }
  `,
})
export class BleTestPage {
  private readonly bluetooth = inject(BleConnectService);

  protected readonly bindOptions = BIND;
  protected readonly deleteOptions = DELETE;
  protected readonly connectResult = signal<BleConnectResult | undefined>(undefined);

  /**
   * Calls `asyncConnect` directly, so the page shows the raw result with its message, not the bare
   * code that `perform` gives. Without a result, as when another operation is running, the earlier
   * one is cleared from the page.
   */
  protected async connect(options: BleConnectOptions) {
    this.connectResult.set(await this.bluetooth.asyncConnect(options));
  }
}
