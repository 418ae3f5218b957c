import { Component, inject, input } from '@angular/core';
import type { DeviceKey } from '@api/device-kind.records';
import { AnyDeviceService } from '@api/device-kind.service';
import { ModuleInfoComponent } from '@devices/detail/module-info.component';

/** The communication module of a launcher, or of a power controller. */
@Component({
  selector: 'app-launcher-communication',
  imports: [ModuleInfoComponent],
  template: `<app-module-info [ask]="ask" [virtualId]="virtualId()" />`,
})
export class LauncherCommunicationPage {
  private readonly client = inject(AnyDeviceService);

  readonly virtualId = input('');
  /** "power_controller"; anything else means a launcher. */
  readonly type = input('');

  protected readonly ask = (device: DeviceKey) =>
    this.client.getModuleInfo(
      this.type() === 'power_controller' ? 'power_controller' : 'washing_partner',
      device,
    );
}
