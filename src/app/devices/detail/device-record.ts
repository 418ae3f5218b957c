import { computed } from '@angular/core';
import type { DeviceDetail, DeviceKey } from '@api/device-kind.records';
import type { Reply } from '@core/request.service';
import { latest } from '@ui/flow/latest';

/** The call behind a device's detail; the client of a device kind has it. */
export interface DetailSource<Device> {
  getDeviceDetail(device: DeviceKey): Reply<DeviceDetail<Device>>;
}

/** The device that a detail page is about, as the platform last told of it. */
export class DeviceRecord<Device extends DeviceKey> {
  readonly detail = latest((device: DeviceKey) => this.source.getDeviceDetail(device));
  readonly device = computed(() => this.detail.value()?.device);
  readonly store = computed(() => this.detail.value()?.store);
  readonly simCard = computed(() => this.detail.value()?.simcard);

  constructor(private readonly source: DetailSource<Device>) {}

  /** Gives the device as it is now, or undefined when the platform did not tell. */
  async load(virtualId: string) {
    return (await this.detail.load({ virtualId }))?.device;
  }

  async reload() {
    return (await this.detail.reload())?.device;
  }

  /** For a tap that goes on with the device: as `latest` has it. */
  async current() {
    return (await this.detail.current())?.device;
  }

  /** Shows what the platform has just confirmed. */
  update(changes: Partial<Device>) {
    this.detail.update(detail => ({ ...detail, device: { ...detail.device, ...changes } }));
  }
}
