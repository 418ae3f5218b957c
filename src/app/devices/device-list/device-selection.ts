import { computed, signal } from '@angular/core';
import type { DeviceKey } from '@api/device-kind.records';

/** The devices that an operator ticks in a list, to do one thing with all of them. */
export class DeviceSelection<Device extends DeviceKey> {
  private readonly ticked = signal<Device[]>([]);
  /** Ticked with their store, but left out of what is done: the ids. */
  private readonly aside = signal<ReadonlySet<string>>(new Set());
  private readonly clearings = signal(0);

  /** In the order in which they were ticked, each once. */
  readonly devices = computed(() => this.ticked().filter(({ virtualId }) => !this.aside().has(virtualId)));
  /** While set, a tap on a device ticks it and opens nothing. */
  readonly active = signal(false);
  /** Counts up with each clearing, for marks that go with the choice. */
  readonly cleared = this.clearings.asReadonly();

  constructor(
    /** Whether a device can take part at all. */
    readonly allows: (device: Device) => boolean = () => true,
    /** Whether it takes part when its store is ticked as a whole; ticked by itself, each does. */
    private readonly joins: (device: Device) => boolean = () => true,
  ) {}

  has({ virtualId }: Device) {
    return this.ticked().some(device => device.virtualId === virtualId);
  }

  toggle(device: Device) {
    if (this.has(device)) this.drop([device]);
    else this.tick([device], () => true);
  }

  /** Ticks the devices of a store. */
  add(devices: Device[]) {
    this.tick(devices, this.joins);
  }

  private tick(devices: Device[], joins: (device: Device) => boolean) {
    const added = devices.filter(device => !this.has(device) && this.allows(device));
    const aside = new Set(this.aside());
    for (const device of added) {
      if (joins(device)) aside.delete(device.virtualId);
      else aside.add(device.virtualId);
    }
    this.aside.set(aside);
    this.ticked.update(ticked => [...ticked, ...added]);
  }

  drop(devices: Device[]) {
    const ids = new Set(devices.map(({ virtualId }) => virtualId));
    this.ticked.update(ticked => ticked.filter(({ virtualId }) => !ids.has(virtualId)));
  }

  clear() {
    this.ticked.set([]);
    this.clearings.update(count => count + 1);
  }
}
