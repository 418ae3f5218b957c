import { Injectable } from '@angular/core';
import { Subject } from 'rxjs';
import { PickerDoor, PickerOpening } from '../pickers/picker-door';

/** A place picked on the map: GCJ-02 degrees as texts with five decimals. */
export interface PickedLocation {
  lng: string;
  lat: string;
  /** Absent when the map knows no address there. */
  address?: string;
}

/** Between the screens that need a place and the map screen. Ask through `PickerService`. */
@Injectable({ providedIn: 'root' })
export class AmapLocationService {
  private readonly saved = new Subject<PickedLocation>();
  private readonly door = new PickerDoor<void, PickedLocation>();

  /** Places picked on a map screen that nobody opened through `PickerService`. */
  readonly locationSaved$ = this.saved.asObservable();
  /** The last place picked. */
  location?: PickedLocation;

  save(location: PickedLocation) {
    this.location = location;
    this.saved.next(location);
  }

  askLocation(open: () => Promise<unknown>) {
    return this.door.ask(undefined, open);
  }

  /** For the map screen, while it is built: where its answer goes. */
  enter(): PickerOpening<void, PickedLocation> {
    return this.door.enter() ?? { preset: undefined, answer: location => this.save(location) };
  }
}
