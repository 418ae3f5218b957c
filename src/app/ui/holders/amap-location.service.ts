import { Injectable } from '@angular/core';
import { PickerDoor } from '../pickers/picker-door';

/** A point picked on the map: GCJ-02 degrees as texts with five decimals. */
export interface PickedLocation {
  lng: string;
  lat: string;
  /** Absent when the map knows no address there. */
  address?: string;
}

/** Between the screens that need a location and the map screen. Ask through `PickerService`. */
@Injectable({ providedIn: 'root' })
export class AmapLocationService extends PickerDoor<void, PickedLocation> {}
