/*
 * Draws one card as three lines of text from a single input. What depends on time is a computed
 * over that input and goes through the helpers of sim-time, so the row keeps no state of its own
 * and follows whatever card it is given.
 */
import { Component, computed, input } from '@angular/core';
import type { SimCardRecord } from '@api/tariff-card.records';
import { computeDay, runsOutSoon, written } from './sim-time';

/** A SIM card in its store. Beside its number stands what is put inside; a mark before it is put inside with `mark`. */
@Component({
  selector: 'app-sim-card-row',
  host: { class: 'entry device' },
  template: `
    <ng-content select="[mark]" />
    <p>
      <b>{{ card().no }}</b><span class="end"><ng-content /></span>
    </p>
    <p>
      {{ card().deviceTypeName }} <span>{{ card().moduleTypeName }}</span><b
        class="end"
        [class.alarm]="soon()"
        >{{ left() }}</b
      >
    </p>
    <p>
      {{ first() }}首次激活<span class="end">{{ last() }}后停机</span>
    </p>
  `,
  styles: `
    p:first-of-type > b {
      color: var(--accent);
      overflow-wrap: anywhere;
    }
    .end {
      flex-shrink: 0;
    }
    span:not(.end) {
      color: var(--ink-2);
    }
  `,
})
export class SimCardRowComponent {
  readonly card = input.required<SimCardRecord>();

  protected readonly soon = computed(() => runsOutSoon(this.card()));
  /**
   * 75 days read 剩2月15天. Zero and anything below it both read 剩0天, so the row does not show how
   * long a card is overdue.
   */
  protected readonly left = computed(() => computeDay(this.card().untilDeadline));
  /**
   * A missing or invalid time gives an empty string, and 首次激活 then stands without a date.
   */
  protected readonly first = computed(() => written(this.card().firstBindTime, 'YYYY.MM'));
  protected readonly last = computed(() => written(this.card().deadline, 'YYYY.MM.DD'));
}
