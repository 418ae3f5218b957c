/*
 * Draws one chosen washer in two lines, all from the `item` input, with pipes that turn its codes
 * into text. The raw status also becomes a class, so `idle` gives `is-idle`, and a new status
 * needs a style of that name to stand out.
 */
import { Component, input } from '@angular/core';
import type { ListedWasher } from '@api/washer.records';
import type { InStore } from '@devices/device-list/device-list';
import { ModuleTypePipe, OnlineStatusPipe, Status2NamePipe } from '@ui/pipes/device.pipes';

/** A washer that is about to be started with others. */
@Component({
  selector: 'app-device-item',
  imports: [ModuleTypePipe, OnlineStatusPipe, Status2NamePipe],
  host: { class: 'entry' },
  template: `
    <p>
      <b>{{ item().no }}</b>({{ item().storeName }})
      <span class="status end" [class]="'is-' + item().status">{{ item().status | status2Name }}</span>
    </p>
    <p>
      {{ item().name }}
      <span class="end">{{ item().moduleType | moduleType }}</span>
      <span [class.alarm]="[2, 3].includes(item().onlineStatus)">{{
        item().onlineStatus | onlineStatus
      }}</span>
    </p>
  `,
  styles: `
    b {
      color: var(--ink);
      font-size: var(--title);
    }
  `,
})
export class BatchDeviceItemComponent {
  /**
   * `onlineStatus` has to be a number: `includes` compares strictly, so '2' would not be marked as
   * an alarm.
   */
  readonly item = input.required<InStore<ListedWasher>>();
}
