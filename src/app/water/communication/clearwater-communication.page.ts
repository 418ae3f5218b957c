/*
 * Shows the module details of one water device: the child component gets the virtual id and a
 * lookup fixed to the 'water' kind, which it calls when it needs the data.
 */
import { Component, inject, input } from '@angular/core';
import type { DeviceKey } from '@api/device-kind.records';
import { AnyDeviceService } from '@api/device-kind.service';
import { ModuleInfoComponent } from '@devices/detail/module-info.component';

@Component({
  selector: 'app-clearwater-communication',
  imports: [ModuleInfoComponent],
  template: `<app-module-info [ask]="ask" [virtualId]="virtualId()" />`,
})
export class ClearwaterCommunicationPage {
  private readonly client = inject(AnyDeviceService);
  readonly virtualId = input('');
  protected readonly ask = (device: DeviceKey) => this.client.getModuleInfo('water', device);
}
