import { Component, inject, input, linkedSignal, output } from '@angular/core';
import { ToastService } from '@core/toast.service';
import { DateFieldComponent } from '@ui/dates/date-field.component';
import { dateText, endOfDay, startOfDay, type TimeSpan } from '@ui/dates/day-bounds';
import { IconComponent } from '@ui/icons/icon.component';
import dayjs from 'dayjs';

/** The days that a section of the statistics covers. It reports every pick, and begins with what it is given. */
@Component({
  selector: 'app-select-time-marketing',
  imports: [DateFieldComponent, IconComponent],
  template: `
    <app-date-field
      label="开始时间"
      [value]="text(days().startTime)"
      [text]="words(days().startTime)"
      [from]="text(initTime().startTime)"
      (choseDate)="pick({ startTime: startOfDay($event) })"
    >
      <app-icon class="icon" name="caretDown" />
    </app-date-field>
    <span>—</span>
    <app-date-field
      label="结束时间"
      [value]="text(days().endTime)"
      [text]="words(days().endTime)"
      (choseDate)="pick({ endTime: endOfDay($event) })"
    >
      <app-icon class="icon" name="caretDown" />
    </app-date-field>
  `,
  styles: `
    :host {
      display: flex;
      flex-wrap: wrap;
      align-items: center;
      justify-content: space-between;
      gap: var(--s8);
      padding-block-end: var(--s12);
    }
    .icon {
      inline-size: 0.7em;
      block-size: 0.7em;
      margin-inline-start: var(--s4);
      vertical-align: baseline;
    }
  `,
})
export class SelectTimeMarketingComponent {
  private readonly toast = inject(ToastService);

  readonly initTime = input.required<TimeSpan>();
  readonly chooseTimeEndClick = output<TimeSpan>();

  protected readonly days = linkedSignal(() => this.initTime());
  protected readonly text = dateText;
  protected readonly words = (at: number) => dayjs(at).format('YYYY年MM月DD日');
  protected readonly startOfDay = startOfDay;
  protected readonly endOfDay = endOfDay;

  protected pick(change: Partial<TimeSpan>) {
    this.days.update(days => ({ ...days, ...change }));
    const { startTime, endTime } = this.days();
    this.chooseTimeEndClick.emit({ startTime, endTime });
    if (change.endTime && endTime < startTime) this.toast.showToast('开始时间不能大于结束时间');
  }
}
