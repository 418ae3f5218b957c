/*
 * Runs countShowing against a real StorageService with the clock held still, so that each call is
 * one showing at a chosen moment. The helper sets the time as an offset from a fixed start and
 * asks for operator 42 each time. Within a test the records pile up in localStorage, so the order
 * of calls matters.
 */
import { StorageService } from '@core/storage.service';
import type { OperatorRecord } from '@core/user-info.service';
import { countShowing } from './showings';

const DAY_MS = 24 * 60 * 60_000;

describe('how often the qualification notice is shown', () => {
  const storage = new StorageService();
  const at = (ms: number, frequency: OperatorRecord['registerNotifyFrequency'], placement = 'home') => {
    vi.setSystemTime(1_779_000_000_000 + ms);
    return countShowing(storage, placement, { id: 42, registerNotifyFrequency: frequency } as OperatorRecord);
  };

  beforeEach(() => {
    localStorage.clear();
    vi.useFakeTimers();
  });
  afterEach(() => vi.useRealTimers());

  it('counts the showings of a day, place by place, and begins anew when the day is over', () => {
    const twice = { day: 2 };
    expect([0, 1, 2, DAY_MS].map(time => at(time, twice))).toEqual([true, true, false, false]);
    expect(at(3, twice, 'my')).toBe(true);
    // At exactly one day the old period still holds, which is why DAY_MS gave false above; one
    // millisecond later the count begins at 1 again.
    expect([1, 2, 3].map(time => at(DAY_MS + time, twice))).toEqual([true, true, false]);
    expect(localStorage.getItem('qualificationCert:home:42')).toBe(
      JSON.stringify({ firstShowTime: 1_779_000_000_000 + DAY_MS + 1, showTimes: 2 }),
    );
  });

  it('goes by the week before the month, and never shows without a frequency', () => {
    const both = { week: 1, month: 5 };
    // With a week given, the month's 5 is not looked at: one showing in seven days.
    expect([0, DAY_MS, 7 * DAY_MS, 7 * DAY_MS + 1].map(time => at(time, both))).toEqual([
      true,
      false,
      false,
      true,
    ]);
    expect(at(0, undefined, 'my')).toBe(false);
  });

  it('begins anew when the record is damaged', () => {
    localStorage.setItem('qualificationCert:home:42', '{"firstShow');
    expect(at(0, { day: 1 })).toBe(true);
  });
});
