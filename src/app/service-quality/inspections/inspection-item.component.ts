/*
 * Draws one inspection plan as a card of three lines: name and device progress, scope and state,
 * period and day of creation. It keeps no state of its own and handles no tap: the host is marked
 * as a button that can take focus, and whoever places the card binds the click. The state's number
 * also picks its colour through the classes `is-0` to `is-3`, so a further state would need a rule
 * of its own. The span of days is shown for a period above 0.
 */
import { Component, input } from '@angular/core';
import type { ListedInspectionPlan } from '@api/inspection.records';
import { DateFormatPipe } from '@ui/pipes/time.pipes';
import { InspectionPeriodPipe, InspectionStatusPipe } from './inspection.pipes';

/** A plan among others. */
@Component({
  selector: 'app-inspection-item',
  imports: [DateFormatPipe, InspectionPeriodPipe, InspectionStatusPipe],
  host: { class: 'card', role: 'button', tabindex: '0' },
  template: `
    @let plan = inspection();
    <p>
      <b>{{ plan.name }}</b>
      <span class="end">
        已巡检<span [class.done]="plan.doneDeviceCount > 0">{{ plan.doneDeviceCount }}</span
        >/{{ plan.totalDeviceCount }}
      </span>
    </p>
    <p>
      <span class="scope">{{ plan.deviceScope }}</span>
      <b class="end is-{{ plan.status }}">{{ plan.status | inspectionStatus }}</b>
    </p>
    <p>
      <span>
        {{ plan.period | inspectionPeriod }}
        @if (plan.period > 0) {
          ({{ plan.startTime * 1000 | dateFormat: 'yyyy.MM.DD' }}-{{
            plan.endTime * 1000 | dateFormat: 'yyyy.MM.DD'
          }})
        }
      </span>
      <small class="end">{{ plan.createTime * 1000 | dateFormat: 'yyyy.MM.DD' }}</small>
    </p>
  `,
  styles: `
    :host {
      display: grid;
      grid-template-columns: minmax(0, 1fr);
      gap: var(--s4);
      padding-block: var(--s12);
      color: var(--ink-2);
      font-size: var(--note);
    }
    p {
      display: flex;
      align-items: baseline;
      gap: var(--s8);
    }
    .end {
      flex: none;
    }
    /* Plans of one day bear the same name unless somebody gives them another, and how many stores it is stands last. */
    p:first-child > b,
    .scope {
      flex: 1;
      min-inline-size: 0;
      overflow-wrap: anywhere;
    }
    p:first-child > b {
      color: var(--ink);
      font-size: var(--title);
    }
    .done,
    .is-0 {
      color: var(--accent);
    }
    .is-1 {
      color: var(--good);
    }
    .is-2 {
      color: var(--ink);
    }
    .is-3 {
      color: var(--danger);
    }
  `,
})
export class InspectionItemComponent {
  /**
   * Its times are in seconds, and the template multiplies them for the date pipe: 1700000000 goes
   * in as 1700000000000. A changed plan has to come as a new object, since the same one altered
   * inside does not redraw the card.
   */
  readonly inspection = input.required<ListedInspectionPlan>();
}
