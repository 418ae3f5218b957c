import { Directive, inject, input, TemplateRef } from '@angular/core';
import type { DeviceKey } from '@api/device-kind.records';
import type { DeviceList, InStore } from './device-list';

interface Row<Device> {
  $implicit: InStore<Device>;
}

/** How a list draws each of its devices: `<app-device-item *appDevice="let washer in: devices" [info]="washer" />`. */
@Directive({ selector: '[appDevice]' })
export class DeviceRowDirective<Device extends DeviceKey> {
  readonly template = inject<TemplateRef<Row<Device>>>(TemplateRef);
  /** The list itself; it tells the template what its devices are. */
  readonly appDeviceIn = input.required<DeviceList<Device>>();

  static ngTemplateContextGuard<Device extends DeviceKey>(
    _: DeviceRowDirective<Device>,
    context: unknown,
  ): context is Row<Device> {
    return !!context;
  }
}
