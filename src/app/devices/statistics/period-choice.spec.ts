/*
 * Runs the period choice with a real `Period` across a change of year. Clicks on the rendered
 * buttons change the mode, the picker hands its span back, and the test reads the result from
 * `period.query()`.
 */
import { signal } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { DateWheelService } from '@ui/wheel/date-wheel.service';
import dayjs from 'dayjs';
import { PeriodChoiceComponent } from './period-choice.component';
import { Period } from './period';

afterEach(() => vi.useRealTimers());

it('a page that is still open in the new year covers the new month', async () => {
  // Only `Date` is faked: real timers keep running, so `whenStable` can still settle.
  vi.useFakeTimers({ toFake: ['Date'], now: new Date('2026-12-31T22:00:00') });
  TestBed.configureTestingModule({ providers: [{ provide: DateWheelService, useValue: {} }] });
  const fixture = TestBed.createComponent(PeriodChoiceComponent);
  const period = TestBed.runInInjectionContext(() => new Period(signal([])));
  fixture.componentRef.setInput('period', period);
  fixture.componentRef.setInput('reported', (tap: string) => tap);
  fixture.componentRef.setInput('wholeMonth', true);
  await fixture.whenStable();
  // The query holds its times as strings of digits, hence `Number`. Without a span this yields NaN
  // and "Invalid Date", which fails the comparison.
  const covered = () =>
    [period.query()?.from, period.query()?.to].map(at => dayjs(Number(at)).format('YYYY-MM-DD'));
  expect(covered()).toEqual(['2026-12-01', '2026-12-31']);

  vi.setSystemTime(new Date('2027-01-01T08:00:00'));
  for (const name of ['按月', '按日']) {
    const buttons = [...(fixture.nativeElement as HTMLElement).querySelectorAll('button')];
    buttons.find(button => button.textContent?.trim() === name)?.click();
    await fixture.whenStable();
    expect(covered(), name).toEqual(['2027-01-01', '2027-01-31']);
  }
});
