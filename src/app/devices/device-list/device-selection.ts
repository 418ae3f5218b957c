import { signal } from '@angular/core';
import type { DeviceKey } from '@api/device-kind.records';

/** The devices that an operator ticks in a list, to do one thing with all of them. */
export class DeviceSelection<Device extends DeviceKey> {
  private readonly chosen = signal<Device[]>([]);
  private readonly clearings = signal(0);

  /** In the order in which they were ticked, each once. */
  readonly devices = this.chosen.asReadonly();
  /** While set, a tap on a device ticks it and opens nothing. */
  readonly active = signal(false);
  /** Counts up with each clearing, for marks that go with the choice. */
  readonly cleared = this.clearings.asReadonly();

  constructor(
    /** Whether a device can take part at all. */
    readonly allows: (device: Device) => boolean = () => true,
  ) {}

  has({ virtualId }: Device) {
    return this.chosen().some(device => device.virtualId === virtualId);
  }

  toggle(device: Device) {
    if (this.has(device)) this.drop([device]);
    else this.add([device]);
  }

  add(devices: Device[]) {
    const added = devices.filter(device => !this.has(device) && this.allows(device));
    this.chosen.update(chosen => [...chosen, ...added]);
  }

  drop(devices: Device[]) {
    const ids = new Set(devices.map(({ virtualId }) => virtualId));
    this.chosen.update(chosen => chosen.filter(({ virtualId }) => !ids.has(virtualId)));
  }

  /** What was ticked among `before` is ticked as it is `now`; what is no longer there cannot be seen, and goes. */
  renew(before: Device[], now: Device[]) {
    const ids = new Set(before.map(({ virtualId }) => virtualId));
    const renewed = new Map(now.map(device => [device.virtualId, device]));
    this.chosen.update(chosen =>
      chosen.flatMap(device => renewed.get(device.virtualId) ?? (ids.has(device.virtualId) ? [] : device)),
    );
  }

  clear() {
    this.chosen.set([]);
    this.clearings.update(count => count + 1);
  }
}
