import { Component, inject, input } from '@angular/core';
import { hasBluetoothOnly } from '@api/washer.constants';
import type { ListedWasher } from '@api/washer.records';
import { NavController } from '@ionic/angular';
import { OnlineStatusComponent } from '@devices/device-list/online-status.component';
import { IconComponent } from '@ui/icons/icon.component';
import { ModuleTypePipe, Status2NamePipe } from '@ui/pipes/device.pipes';
import { MsFormatPipe } from '@ui/pipes/time.pipes';

/** A washing box among the others of its store. */
@Component({
  selector: 'app-device-item',
  imports: [IconComponent, ModuleTypePipe, MsFormatPipe, OnlineStatusComponent, Status2NamePipe],
  host: {
    class: 'entry device',
    role: 'link',
    tabindex: '0',
    '(click)': 'open()',
  },
  template: `
    <p>
      <b>{{ info().no }}</b>
      <span class="end">{{ info().moduleType | moduleType }}</span>
      @if (!hasBluetoothOnly(info().moduleType)) {
        <app-online-status [status]="info().onlineStatus" />
      }
    </p>
    <p>
      Norvu盒子
      <span class="status end" [class]="'is-' + info().status">
        {{ info().status === 'fault' ? (info().errorCode ?? '') + '故障' : (info().status | status2Name) }}
      </span>
      <app-icon class="icon is-minor" name="chevronForward" />
    </p>
    <p>
      @if ((info().duration ?? 0) > 0) {
        持续{{ info().duration | msFormat: 'custom' }}
      }
      <span class="end">
        本月收<b class="money">{{ (info().incomeMonth ?? 0) / 100 }}</b
        >元
      </span>
    </p>
  `,
})
export class NorvuBoxDeviceItemComponent {
  private readonly nav = inject(NavController);

  readonly info = input.required<ListedWasher>();
  /** Nobody can tell whether a box that speaks Bluetooth only is online. */
  protected readonly hasBluetoothOnly = hasBluetoothOnly;

  protected open() {
    this.nav.navigateForward(['/norvubox-home/device-detail', this.info().virtualId]);
  }
}
