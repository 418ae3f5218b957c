/*
 * Draws a card from the one `washer` input: the type, the status and how many minutes it has
 * lasted. The raw `deviceStatus` is used twice, as the end of a CSS class (2 gives `is-2`) and,
 * through a pipe, as the words shown.
 */
import { Component, input } from '@angular/core';
import type { Washer } from '@api/washer.records';
import { Status2NamePipe } from '@ui/pipes/device.pipes';
import { MsFormatPipe } from '@ui/pipes/time.pipes';
import { DeviceTypePipe } from '@ui/pipes/washer.pipes';

/** What a washer or a box does at the moment, and since when. */
@Component({
  selector: 'app-washer-summary',
  imports: [DeviceTypePipe, MsFormatPipe, Status2NamePipe],
  host: { class: 'card summary' },
  template: `
    <h2>{{ washer().deviceTypeId | deviceType }}</h2>
    <span class="status" [class]="'is-' + washer().deviceStatus">
      {{ washer().deviceStatus | status2Name }}
    </span>
    <span class="end">
      持续<b>{{ washer().duration | msFormat: 'm' }}</b
      >分钟
    </span>
  `,
})
export class WasherSummaryComponent {
  readonly washer = input.required<Washer>();
}
