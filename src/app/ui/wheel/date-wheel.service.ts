import { computed, inject, Injectable, signal } from '@angular/core';
import dayjs from 'dayjs';
import { WheelColumn } from './wheel.component';
import { type WheelEnd, WheelService } from './wheel.service';

const YEARS_AROUND = 50;

export interface DateWheel {
  /** "YYYY-MM-DD", or "YYYY-MM" for a wheel of months; today when empty. */
  value?: string;
  unit?: 'day' | 'month';
  /** The first and the last date on offer, "YYYY-MM-DD"; fifty years around the value when absent. */
  from?: string;
  to?: string;
  /** Whether this date may be chosen; the wheel stays open when not. */
  accept?: (date: string) => boolean;
}

export type Picked = { role: 'confirm'; value: string } | Exclude<WheelEnd, { role: 'confirm' }>;

const twoDigits = (number: number) => String(number).padStart(2, '0');
const column = (from: number, to: number, value: string, unit: string): WheelColumn => ({
  options: Array.from({ length: to - from + 1 }, (_, index) => {
    const text = twoDigits(from + index);
    return { value: text, text: text + unit };
  }),
  value,
});

/** Dates and times of day on the wheel. */
@Injectable({ providedIn: 'root' })
export class DateWheelService {
  private readonly wheels = inject(WheelService);

  async pickDate({ value, unit = 'day', from, to, accept }: DateWheel): Promise<Picked> {
    const start = dayjs(value || undefined);
    const first = from || `${start.year() - YEARS_AROUND}-01-01`;
    const last = to || `${start.year() + YEARS_AROUND}-12-31`;
    /** The 31st of a month that has none is its last day, and what is not on offer the day next to it that is. */
    const existing = ([year, month, day = '01']: string[]) => {
      const days = dayjs(`${year}-${month}`).daysInMonth();
      const date = [year, month, twoDigits(Math.min(Number(day), days))].join('-');
      return (date < first ? first : date > last ? last : date).split('-');
    };
    const parts = signal(existing(start.format('YYYY-MM-DD').split('-')));
    const columns = computed(() => {
      const [year, month, day] = parts();
      const [firstYear, firstMonth, firstDay] = first.split('-').map(Number);
      const [lastYear, lastMonth, lastDay] = last.split('-').map(Number);
      const [isFirstYear, isLastYear] = [Number(year) === firstYear, Number(year) === lastYear];
      const isFirstMonth = isFirstYear && Number(month) === firstMonth;
      const isLastMonth = isLastYear && Number(month) === lastMonth;
      const days = isLastMonth ? lastDay : dayjs(`${year}-${month}`).daysInMonth();
      return [
        column(firstYear, lastYear, year, '年'),
        column(isFirstYear ? firstMonth : 1, isLastYear ? lastMonth : 12, month, '月'),
        ...(unit === 'day' ? [column(isFirstMonth ? firstDay : 1, days, day, '日')] : []),
      ];
    });
    const textOf = (values: string[]) => existing(values).slice(0, values.length).join('-');

    const end = await this.wheels.open({
      columns,
      turned: values => parts.set(existing(values)),
      accept: values => !accept || accept(textOf(values)),
    });
    return end.role === 'confirm' ? { role: 'confirm', value: textOf(end.values) } : end;
  }

  /** Takes and gives "HH:mm". */
  async pickTime(value: string): Promise<Picked> {
    const [hour = '00', minute = '00'] = value ? value.split(':') : dayjs().format('HH:mm').split(':');
    const columns = signal([column(0, 23, hour, '时'), column(0, 59, minute, '分')]);
    const end = await this.wheels.open({ columns });
    return end.role === 'confirm' ? { role: 'confirm', value: end.values.join(':') } : end;
  }
}
