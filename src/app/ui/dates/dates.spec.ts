/*
 * Checks which spans three date pickers report, with the date wheel and the toasts replaced by
 * fakes. A test queues dates, taps a button by its name, and the fake wheel answers from the
 * queue. Spans are collected as text from the moment the component is created, so the report on
 * first showing counts too. The clock stands at 20 March 2026, on which the expected "today" and
 * "yesterday" rest.
 */
import { Type } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { ToastService } from '@core/toast.service';
import dayjs from 'dayjs';
import { DateWheelService, type DateWheel, type Picked } from '../wheel/date-wheel.service';
import { DatetimeComponent } from './datetime.component';
import { endOfDay, startOfDay, TimeSpan } from './day-bounds';
import { SelectTimeComponent } from './select-time.component';
import { SelectTimesectionComponent } from './select-timesection.component';

/** What the operator does at the wheel next: a date to confirm, or "取消". */
const picks: string[] = [];
/**
 * One array for all tests; `show` empties it in place, because the fake toast service keeps adding
 * to this same one.
 */
const toasts: string[] = [];
const wheel = {
  pickDate: async ({ accept }: DateWheel): Promise<Picked> => {
    // Takes the whole queue at once, so dates left over after a confirmed one can't reach a later
    // tap.
    for (const value of picks.splice(0)) {
      if (value === '取消') return { role: 'cancel' };
      // A date that `accept` refuses leads on to the next, like an operator who turns the wheel
      // again while it stays open.
      if (!accept || accept(value)) return { role: 'confirm', value };
    }
    // Reached with an empty queue or when every date was refused.
    return { role: 'left' };
  },
};

async function show<Picker>(component: Type<Picker>, output: keyof Picker, inputs: Record<string, unknown>) {
  toasts.length = 0;
  TestBed.configureTestingModule({
    providers: [
      { provide: DateWheelService, useValue: wheel },
      { provide: ToastService, useValue: { showToast: (text: string) => toasts.push(text) } },
    ],
  });
  const fixture = TestBed.createComponent(component);
  // Set before the first rendering, so that the first report already rests on them.
  for (const [name, value] of Object.entries(inputs)) fixture.componentRef.setInput(name, value);
  const spans: string[] = [];
  const reports = fixture.componentInstance[output] as { subscribe(report: (span: TimeSpan) => void): void };
  reports.subscribe(({ startTime, endTime }) =>
    spans.push([startTime, endTime].map(time => dayjs(time).format('YYYY-MM-DD HH:mm:ss')).join(' – ')),
  );
  await fixture.whenStable();
  const tap = async (name: string, ...dates: string[]) => {
    // Queued before the click, because the click is what opens the wheel.
    picks.push(...dates);
    const buttons = [...(fixture.nativeElement as HTMLElement).querySelectorAll('button')];
    // Matched by its beginning, since a date field's label goes on with the day it shows. A button
    // that isn't found is passed over, and the expectations have to notice.
    buttons.find(button => (button.ariaLabel ?? button.textContent)?.trim().startsWith(name))?.click();
    await fixture.whenStable();
  };
  return { fixture, spans, tap };
}

/**
 * Whole days: from the first second of the start to the last second of the end.
 */
const days = (start: string, end: string) => `${start} 00:00:00 – ${end} 23:59:59`;

// Only `Date` is faked. Real timers go on running, so waiting for a stable fixture still ends.
beforeEach(() => vi.useFakeTimers({ toFake: ['Date'], now: new Date('2026-03-20T15:30:00') }));
afterEach(() => vi.useRealTimers());

describe('SelectTimesectionComponent', () => {
  const periods = (inputs: Record<string, unknown>) =>
    show(SelectTimesectionComponent, 'chooseTimeEndClick', inputs);

  // Each row gives the inputs, the button with the dates for the wheel, and the last span
  // expected. With `timeCount` 0 the current month ends today, the 20th, while with 1 the year
  // ends with the current month, on the 31st.
  it.each([
    ['a month up to today', { timeCount: 0 }, [], days('2026-03-01', '2026-03-20')],
    ['a year up to this month', { timeCount: 1 }, [], days('2026-01-01', '2026-03-31')],
    [
      'an end that the screen gives',
      { timeCount: 0, initTime: { endTimeText: '2026-03-31' } },
      [],
      days('2026-03-01', '2026-03-31'),
    ],
    ['the whole month before', { timeCount: 0 }, ['上一段'], days('2026-02-01', '2026-02-28')],
    ['the whole next year', { timeCount: 1 }, ['下一段'], days('2027-01-01', '2027-12-31')],
    [
      'a start in another month',
      { timeCount: 0 },
      ['开始时间', '2025-03-10'],
      days('2025-03-10', '2025-03-31'),
    ],
    ['a start in this month', { timeCount: 0 }, ['开始时间', '2026-03-10'], days('2026-03-10', '2026-03-20')],
    ['a start in another year', { timeCount: 1 }, ['开始时间', '2024-05'], days('2024-05-01', '2024-12-31')],
    ['an end by month', { timeCount: 1 }, ['结束时间', '2026-02'], days('2026-01-01', '2026-02-28')],
    ['back to now', { timeCount: 0 }, ['开始时间', '取消'], days('2026-03-01', '2026-03-20')],
  ])('reports %s', async (_, inputs, [button, ...dates], span) => {
    const { spans, tap } = await periods(inputs);
    if (button) await tap(button, ...dates);
    // One report comes on showing and exactly one more after a tap; a doubled report would fail
    // here.
    expect(spans).toHaveLength(button ? 2 : 1);
    expect(spans.at(-1)).toBe(span);
  });

  it('keeps the wheel open for an end outside the month', async () => {
    const { spans, tap } = await periods({ timeCount: 0 });
    // The first date is refused with a toast and the second taken, in one opening of the wheel.
    await tap('结束时间', '2026-04-02', '2026-03-12');
    expect([toasts, spans.at(-1)]).toEqual([['请选择本月的时间范围'], days('2026-03-01', '2026-03-12')]);
  });

  it('says when an end lies before the start, and reports it all the same', async () => {
    // With `isCrossTime` the wheel accepts a day outside the month, so an end before the start can
    // get through.
    const { spans, tap } = await periods({ timeCount: 0, isCrossTime: true });
    await tap('结束时间', '2026-02-12');
    expect(spans.at(-1)).toBe('2026-03-01 00:00:00 – 2026-02-12 23:59:59');
    expect(toasts).toEqual(['开始时间不能大于结束时间']);
  });
});

describe('DatetimeComponent', () => {
  // The limits differ at their edge: 1 March to 1 April still counts as a month, but 1 January to
  // the next 1 January is more than a year.
  it.each([
    ['months', '2026-03-01', '2026-04-01', undefined],
    ['months', '2026-03-01', '2026-04-02', '请选择一个月之内的时间范围！'],
    ['months', '2026-03-02', '2026-03-01', '开始时间不能大于结束时间！'],
    ['years', '2025-01-01', '2025-12-31', undefined],
    ['years', '2025-01-01', '2026-01-01', '请选择一年之内的时间范围！'],
  ])('at most %s: from %s to %s', async (rangeType, start, end, refusal) => {
    const timeRange = { startTime: startOfDay('2026-03-05'), endTime: endOfDay('2026-03-06') };
    const { fixture, spans, tap } = await show(DatetimeComponent, 'handleTimeClick', {
      timeRange,
      rangeType,
    });
    expect(spans).toEqual([days('2026-03-05', '2026-03-06')]);
    await tap('开始时间', start);
    await tap('结束时间', end);
    await tap('确定');
    expect(toasts).toEqual(refusal ? [refusal] : []);
    // A refused range must not be reported, so only the span from the first showing is there.
    if (refusal) return expect(spans).toHaveLength(1);
    expect(spans.at(-1)).toBe(days(start, end));
    // A screen that binds its own record must not lose the last day.
    expect(fixture.componentInstance.timeRange()).toEqual({
      startTime: startOfDay(start),
      endTime: endOfDay(end),
    });
  });
});

it('a screen may bind the range that it hears', async () => {
  const timeRange = { startTime: startOfDay('2026-03-05'), endTime: endOfDay('2026-03-06') };
  const { fixture, spans, tap } = await show(DatetimeComponent, 'handleTimeClick', { timeRange });
  // Binds each heard span back, as a screen would. The limit of 9 ends an endless echo, so that a
  // failure shows as a wrong count and not as a hanging test.
  fixture.componentInstance.handleTimeClick.subscribe(
    span => spans.length < 9 && fixture.componentRef.setInput('timeRange', span),
  );
  // Equal times in a new object count as a new input and bring the second report; binding that one
  // back must not bring a third.
  fixture.componentRef.setInput('timeRange', { ...timeRange });
  await fixture.whenStable();
  expect(spans).toHaveLength(2);
  await tap('开始时间', '2026-03-04');
  await tap('确定');
  expect(spans).toHaveLength(3);
});

describe('SelectTimeComponent', () => {
  const timeList = [
    { id: 1, name: '昨日', day: 1 },
    { id: 2, name: '近7日', day: 7 },
    { id: 4, name: '近1年', day: 365 },
  ];

  // The list's days end yesterday: 365 of them run from 2025-03-20 to 2026-03-19. The starts 3 and
  // 2 give thirty days up to yesterday and today alone, neither of which stands in `timeList`.
  it.each([
    [3, undefined, days('2026-02-18', '2026-03-19')],
    [2, undefined, days('2026-03-20', '2026-03-20')],
    [0, '昨日', days('2026-03-19', '2026-03-19')],
    [0, '近1年', days('2025-03-20', '2026-03-19')],
  ])('starts with %s, then %s', async (defaultIndexProps, name, span) => {
    const { spans, tap } = await show(SelectTimeComponent, 'tabTime', {
      timeList,
      defaultIndexProps,
      days: () => undefined,
    });
    if (name) await tap(name);
    expect(spans.at(-1)).toBe(span);
  });
});
