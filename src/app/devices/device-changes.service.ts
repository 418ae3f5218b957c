import { Injectable, signal } from '@angular/core';

/** Tells the lists underneath that a device is no longer as they show it, because the operator has done something to it. */
@Injectable({ providedIn: 'root' })
export class DeviceChangesService {
  private readonly changes = signal(0);
  /** Counts up with each change. */
  readonly count = this.changes.asReadonly();

  note() {
    this.changes.update(count => count + 1);
  }
}
