import { Component, inject, input } from '@angular/core';
import type { DeviceKey, DeviceKind } from '@api/device-kind.records';
import { SimInfoService } from '@api/sim-info.service';
import { ModuleInfoComponent } from '@devices/detail/module-info.component';

/** The kind becomes a piece of the path that is asked, so an address may name no other word. */
const KINDS: Record<DeviceKind, true> = {
  washer: true,
  water: true,
  shower: true,
  power_controller: true,
  washing_partner: true,
};

@Component({
  selector: 'app-sim-communication',
  imports: [ModuleInfoComponent],
  template: `<app-module-info [ask]="ask" [virtualId]="kind() ? virtualId() : ''" />`,
})
export class SimCommunicationPage {
  private readonly simInfo = inject(SimInfoService);

  readonly virtualId = input('');
  readonly type = input('');

  protected readonly kind = () =>
    Object.hasOwn(KINDS, this.type()) ? (this.type() as DeviceKind) : undefined;
  protected readonly ask = ({ virtualId }: DeviceKey) => this.simInfo.getSimInfo(virtualId, this.kind()!);
}
