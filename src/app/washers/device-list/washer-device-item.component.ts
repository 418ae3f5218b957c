import { Component, inject, input } from '@angular/core';
import { hasBluetoothOnly } from '@api/washer.constants';
import type { ListedWasher } from '@api/washer.records';
import { NavController } from '@ionic/angular';
import type { DeviceSelection } from '@devices/device-list/device-selection';
import type { InStore } from '@devices/device-list/device-list';
import { OnlineStatusComponent } from '@devices/device-list/online-status.component';
import { CheckPermissionDirective } from '@ui/directives/check-permission.directive';
import { IconComponent } from '@ui/icons/icon.component';
import { ModuleTypePipe, Status2NamePipe } from '@ui/pipes/device.pipes';
import { MsFormatPipe } from '@ui/pipes/time.pipes';

/** A washer among the others of its store: a tap opens it, or ticks it while the operator is choosing. */
@Component({
  selector: 'app-device-item',
  imports: [
    CheckPermissionDirective,
    IconComponent,
    ModuleTypePipe,
    MsFormatPipe,
    OnlineStatusComponent,
    Status2NamePipe,
  ],
  host: {
    class: 'entry device',
    role: 'link',
    tabindex: '0',
    '(click)': 'tap()',
  },
  templateUrl: './washer-device-item.component.html',
})
export class WasherDeviceItemComponent {
  private readonly nav = inject(NavController);

  readonly info = input.required<InStore<ListedWasher>>();
  readonly selection = input.required<DeviceSelection<InStore<ListedWasher>>>();

  /** Nobody can tell whether a washer that speaks Bluetooth only is online. */
  protected isBleDevice() {
    return hasBluetoothOnly(this.info().moduleType);
  }

  protected tap() {
    if (this.selection().active()) this.selection().toggle(this.info());
    else this.nav.navigateForward(['/washer-home/device-detail', this.info().virtualId]);
  }
}
