import { Component, computed, inject, input } from '@angular/core';
import { ControlBoxService } from '@api/control-box.service';
import type { DeviceKey } from '@api/device-kind.records';
import { LauncherService } from '@api/launcher.service';
import { ModuleInfoComponent } from '@devices/detail/module-info.component';

/** The communication module of a launcher, or of a power controller. */
@Component({
  selector: 'app-launcher-communication',
  imports: [ModuleInfoComponent],
  template: `<app-module-info [ask]="ask()" [virtualId]="virtualId()" />`,
})
export class LauncherCommunicationPage {
  private readonly launchers = inject(LauncherService);
  private readonly controlBoxes = inject(ControlBoxService);

  readonly virtualId = input('');
  /** "power_controller"; anything else means a launcher. */
  readonly type = input('');

  protected readonly ask = computed(() => {
    const client = this.type() === 'power_controller' ? this.controlBoxes : this.launchers;
    return (device: DeviceKey) => client.getModuleInfo(device);
  });
}
