import { Component, inject, input, model } from '@angular/core';
import { ToastService } from '@core/toast.service';
import { TimePickerComponent } from '@ui/dates/time-picker.component';
import { IconComponent } from '@ui/icons/icon.component';
import { DAYS, type HourRange, WHOLE_DAY } from './hour-ranges';

/** Edits the ranges of a business's hours. Whether they make sense is the screen's to check when it saves. */
@Component({
  selector: 'app-hour-ranges',
  imports: [IconComponent, TimePickerComponent],
  templateUrl: './hour-ranges.component.html',
  styleUrl: './hour-ranges.component.css',
})
export class HourRangesComponent {
  private readonly toast = inject(ToastService);

  readonly ranges = model.required<HourRange[]>();
  /** Washers have days for each range. */
  readonly withDays = input(false);
  /** Whether times can be changed. The days can be in any case. */
  readonly disabled = input(false);
  readonly limit = input(10);
  /** What a new range begins with. */
  readonly added = input(WHOLE_DAY);
  readonly addText = input('+营业时间');
  /** Names both times, in place of the word between them. */
  readonly labelled = input(false);

  protected readonly days = DAYS;

  protected change(range: HourRange, change: Partial<HourRange>) {
    this.ranges.update(ranges => ranges.map(one => (one === range ? { ...one, ...change } : one)));
  }

  protected isOn(range: HourRange, day: number) {
    return (range.days & (1 << day)) !== 0;
  }

  protected toggleDay(range: HourRange, day: number) {
    const days = range.days ^ (1 << day);
    if (days) this.change(range, { days });
    else this.toast.showToast('请至少选择一天');
  }

  protected add() {
    this.ranges.update(ranges => [...ranges, { ...this.added() }]);
  }

  protected remove(range: HourRange) {
    this.ranges.update(ranges => ranges.filter(one => one !== range));
  }
}
