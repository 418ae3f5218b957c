import { computed, inject, Injectable, signal } from '@angular/core';
import type { WheelColumn } from '@ui/wheel/wheel.component';
import { WheelService } from '@ui/wheel/wheel.service';

/** How the wheel was left; a range is two times "HH:mm". */
export type PickedRange = { role: 'confirm'; range: string[] } | { role: 'extra' | 'cancel' | 'left' };

const LAST_MINUTE = 24 * 60 - 1;

const twoDigits = (number: number) => String(number).padStart(2, '0');
const column = (count: number, unit: string, value: string): WheelColumn => ({
  options: Array.from({ length: count }, (_, number) => ({
    value: twoDigits(number),
    text: twoDigits(number) + unit,
  })),
  value,
});
const between: WheelColumn = { options: [{ value: '', text: '至' }], value: '' };

/** Keeps the end after the start: hours and minutes of both, as they stand under the line. */
export function inOrder(times: string[]) {
  const [startHour, startMinute, endHour, endMinute] = times.map(Number);
  const start = startHour * 60 + startMinute;
  const end = endHour * 60 + endMinute;
  const kept = start === LAST_MINUTE ? [start - 1, start] : [start, Math.max(end, start + 1)];
  return kept.flatMap(minutes => [Math.floor(minutes / 60), minutes % 60]).map(twoDigits);
}

/** A range of the day, picked on five wheels. */
@Injectable({ providedIn: 'root' })
export class TimeRangePickerService {
  private readonly wheels = inject(WheelService);

  /** Begins at a range "HH:mm,HH:mm", or at 0 without one. `extra` names one more way out. */
  async timeRangeSelect(title: string, range = '', extra?: string): Promise<PickedRange> {
    const given = range.split(/[:,]/).filter(Boolean);
    const times = signal([0, 1, 2, 3].map(index => twoDigits(Number(given[index] ?? 0))));
    const columns = computed(() => {
      const [startHour, startMinute, endHour, endMinute] = times();
      return [
        column(24, '时', startHour),
        column(60, '分', startMinute),
        between,
        column(24, '时', endHour),
        column(60, '分', endMinute),
      ];
    });
    const timesOf = (values: string[]) => values.filter((_, index) => index !== 2);

    const end = await this.wheels.open({
      title,
      extra,
      columns,
      turned: values => times.set(inOrder(timesOf(values))),
    });
    if (end.role !== 'confirm') return end;
    const chosen = timesOf(end.values);
    // A quick hand confirms before the wheels have come to rest. What nobody has touched stays as it is, also a night.
    const isAtRest = chosen.join() === times().join();
    const [startHour, startMinute, endHour, endMinute] = isAtRest ? chosen : inOrder(chosen);
    return { role: 'confirm', range: [`${startHour}:${startMinute}`, `${endHour}:${endMinute}`] };
  }
}
