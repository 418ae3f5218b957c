import { Component, input } from '@angular/core';
import { InfoRowComponent } from '@ui/rows/info-row.component';

/** Whether the platform reaches a device. */
@Component({
  selector: 'app-online-row',
  imports: [InfoRowComponent],
  host: { class: 'rows' },
  template: `
    <app-info-row label="通信状态">
      <span [class.alarm]="!online()">{{ online() ? '在线' : '离线' }}</span>
    </app-info-row>
  `,
})
export class OnlineRowComponent {
  readonly online = input.required<boolean | undefined>();
}
