import { Component } from '@angular/core';

/** Holds the place of a device row while it loads. The texts only give the blocks their widths. */
@Component({
  selector: 'app-skeleton-device-item',
  host: { 'aria-hidden': 'true' },
  template: `
    <p><b>2222</b></p>
    <p><span>11111111</span><span class="end">长时离线</span></p>
    <p><span>持续1小时</span></p>
    <p><span>1111111111111</span></p>
  `,
  styleUrl: './skeleton-device-item.component.css',
})
export class SkeletonDeviceItemComponent {}
