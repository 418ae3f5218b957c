import { Component, input } from '@angular/core';
import { InfoRowComponent } from '@ui/rows/info-row.component';

/** Who created an activity and who ended it early, and when; all as texts. What is empty has not happened. */
export interface Origin {
  by: string;
  at: string;
  voidedBy?: string;
  voidedAt?: string;
}

/** The rows that tell where an activity comes from. */
@Component({
  selector: 'app-activity-origin',
  imports: [InfoRowComponent],
  host: { class: 'rows' },
  template: `
    <app-info-row label="创建人员" [value]="of().by" />
    <app-info-row label="创建时间" [value]="of().at" />
    @if (of().voidedBy) {
      <app-info-row label="作废人员" [value]="of().voidedBy" />
    }
    @if (of().voidedAt) {
      <app-info-row label="作废时间" [value]="of().voidedAt" />
    }
  `,
})
export class ActivityOriginComponent {
  readonly of = input.required<Origin>();
}
