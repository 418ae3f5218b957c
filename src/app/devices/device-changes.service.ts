import { inject, Injectable, signal } from '@angular/core';
import { onChange } from '@ui/flow/on-change';

/** The platform takes a command at once; the device obeys a little later. */
export const OBEYS_WITHIN_MS = 5_000;

/** Tells the lists underneath that a device is no longer as they show it, because the operator has done something to it. */
@Injectable({ providedIn: 'root' })
export class DeviceChangesService {
  private readonly changes = signal(0);
  /** Counts up with each change. */
  readonly count = this.changes.asReadonly();

  note() {
    this.changes.update(count => count + 1);
  }

  /**
   * After a command, whatever became of it: the lists ask at once, and again when the device has had the time to obey. Of
   * several `devices` the platform tells one after the other, and the lists ask at ever longer intervals.
   */
  noteCommand(devices = 1) {
    this.note();
    for (let after = OBEYS_WITHIN_MS; after <= devices * OBEYS_WITHIN_MS; after *= 2)
      setTimeout(() => this.note(), after);
  }
}

/** Runs after the operator has done something to a device. While another page lies over this one, it waits. */
export function onDeviceChanges(renew: () => void) {
  onChange(inject(DeviceChangesService).count, renew);
}
