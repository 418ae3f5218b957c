import { Component } from '@angular/core';

/** Holds the place of a device row while it loads. */
@Component({
  selector: 'app-skeleton-device-item',
  host: { 'aria-hidden': 'true' },
  template: '',
  styleUrl: './skeleton-device-item.component.css',
})
export class SkeletonDeviceItemComponent {}
