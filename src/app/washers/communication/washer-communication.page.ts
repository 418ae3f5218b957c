/*
 * Connects the shared module view to the SIM information of one washer.
 */
import { Component, inject, input } from '@angular/core';
import type { DeviceKey } from '@api/device-kind.records';
import { SimInfoService } from '@api/sim-info.service';
import { ModuleInfoComponent } from '@devices/detail/module-info.component';

@Component({
  selector: 'app-washer-communication',
  imports: [ModuleInfoComponent],
  template: `<app-module-info [ask]="ask" [virtualId]="virtualId()" />`,
})
export class WasherCommunicationPage {
  private readonly simInfo = inject(SimInfoService);

  readonly virtualId = input('');
  /**
   * An arrow function, so `this` is still the page when the child component calls it.
   */
  protected readonly ask = ({ virtualId }: DeviceKey) => this.simInfo.getSimInfo(virtualId, 'washer');
}
