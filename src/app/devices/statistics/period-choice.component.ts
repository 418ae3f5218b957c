import { booleanAttribute, Component, computed, input } from '@angular/core';
import { dateText } from '@ui/dates/day-bounds';
import { DataBuriedPointDirective } from '@ui/directives/data-buried-point.directive';
import { SelectTimesectionComponent } from '@ui/dates/select-timesection.component';
import dayjs from 'dayjs';
import type { TapName } from '../tap-names';
import { ByDay, ByMonth, type Period } from './period';

/** By day or by month, and from when to when. What the page puts inside stands beside the first choice. */
@Component({
  selector: 'app-period-choice',
  imports: [DataBuriedPointDirective, SelectTimesectionComponent],
  template: `
    <div class="line">
      <div class="segment">
        @for (mode of modes; track mode.id) {
          <button
            type="button"
            [attr.aria-pressed]="mode.id === period().mode()"
            [appDataBuriedPoint]="reported()(mode.name)"
            (click)="period().choose(mode.id)"
          >
            {{ mode.name }}
          </button>
        }
      </div>
      <ng-content />
    </div>
    <ng-content select="[below]" />
    <app-select-timesection
      [timeCount]="period().mode()"
      [anew]="period().returning()"
      [initTime]="initTime()"
      [isCrossTime]="acrossPeriods()"
      [appDataBuriedPoint]="reported()('时间筛选')"
      (chooseTimeEndClick)="period().cover($event)"
    />
  `,
  styles: `
    /* Filters that don't fit beside the first choice stand under it. */
    .line {
      flex-wrap: wrap;
      justify-content: space-between;
    }
  `,
})
export class PeriodChoiceComponent {
  readonly period = input.required<Period>();
  readonly reported = input.required<TapName>();
  /** Begins with all days of this month, also those to come. */
  readonly wholeMonth = input(false, { transform: booleanAttribute });
  /** The end may lie in another month or year than the beginning. */
  readonly acrossPeriods = input(false, { transform: booleanAttribute });

  protected readonly modes = [
    { id: ByDay, name: '按日' },
    { id: ByMonth, name: '按月' },
  ];
  /** With each new choice, for the page may still be open in the next month. */
  protected readonly initTime = computed(() => {
    this.period().mode();
    this.period().returning();
    return this.wholeMonth() ? { endTimeText: dateText(dayjs().endOf('month')) } : undefined;
  });
}
