import { Component, input } from '@angular/core';
import { InfoRowComponent } from '@ui/rows/info-row.component';

/** Who created an activity and who ended it early, and when; all as texts. What is empty has not happened. */
@Component({
  selector: 'app-activity-origin',
  imports: [InfoRowComponent],
  host: { class: 'rows' },
  template: `
    <app-info-row label="创建人员" [value]="by()" />
    <app-info-row label="创建时间" [value]="at()" />
    @if (voidedBy()) {
      <app-info-row label="作废人员" [value]="voidedBy()" />
    }
    @if (voidedAt()) {
      <app-info-row label="作废时间" [value]="voidedAt()" />
    }
  `,
})
export class ActivityOriginComponent {
  readonly by = input('');
  readonly at = input('');
  readonly voidedBy = input('');
  readonly voidedAt = input('');
}
