import { Component, input } from '@angular/core';
import type { DeviceDetail } from '@api/device-kind.records';
import { InfoRowComponent } from '@ui/rows/info-row.component';

/** Where a device stands. What its kind adds to that stands inside. */
@Component({
  selector: 'app-store-card',
  imports: [InfoRowComponent],
  host: { class: 'card' },
  template: `
    <header class="section-title"><h2>营业点</h2></header>
    <app-info-row [label]="subjectLabel()" [value]="store()?.serviceObjectName" />
    <app-info-row label="营业点" [value]="store()?.name" />
    <ng-content />
  `,
})
export class StoreCardComponent {
  readonly store = input.required<DeviceDetail<unknown>['store'] | undefined>();
  readonly subjectLabel = input('学校/酒店/公寓');
}
