import { Component, inject, input } from '@angular/core';
import type { DeviceKey } from '@api/device-kind.records';
import { WaterService } from '@api/water.service';
import { ModuleInfoComponent } from '@devices/detail/module-info.component';

@Component({
  selector: 'app-clearwater-communication',
  imports: [ModuleInfoComponent],
  template: `<app-module-info [ask]="ask" [virtualId]="virtualId()" />`,
})
export class ClearwaterCommunicationPage {
  private readonly client = inject(WaterService);
  readonly virtualId = input('');
  protected readonly ask = (device: DeviceKey) => this.client.getModuleInfo(device);
}
