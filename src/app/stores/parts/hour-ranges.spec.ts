/*
 * Checks the rules for business hours on short texts: when ranges overlap, when they end in time,
 * how they are read and joined, and how they are summed up.
 */
import { endsInTime, joinRanges, overlap, readRanges, summary } from './hour-ranges';

/**
 * Turns "08:00-11:59" into a range for all seven days, as 127 has the lowest seven bits set.
 */
const ranges = (...times: string[]) =>
  times.map(time => {
    const [start, end] = time.split('-');
    return { start, end, days: 127 };
  });

describe('business hours', () => {
  // A shared minute is already an overlap, and the order of entry does not matter.
  it.each([
    ['apart by a minute', ['08:00-11:59', '12:00-18:00'], false],
    ['touching', ['08:00-12:00', '12:00-18:00'], true],
    ['apart, entered in another order', ['12:00-18:00', '08:00-11:59'], false],
    ['one inside another', ['08:00-20:00', '10:00-11:00'], true],
    ['alone', ['00:00-23:59'], false],
  ])('know whether ranges overlap: %s', (_, times, expected) => {
    expect(overlap(ranges(...times))).toBe(expected);
  });

  // Equal times are refused, and so are hours that run past midnight.
  it.each([
    ['08:00-08:01', true],
    ['08:00-08:00', false],
    ['22:00-02:00', false],
  ])('must begin before they end: %s', (time, expected) => {
    expect(endsInTime(ranges(time))).toBe(expected);
  });

  it('come and go as the platform joins them', () => {
    // Values belong together by position: 08:00 goes with 20:00 and 31, and 09:30 with 12:00 and
    // 96.
    const sent = { businessStartTime: '08:00,09:30', businessEndTime: '20:00,12:00', businessDay: '31,96' };
    expect(joinRanges(readRanges(sent))).toEqual(sent);
    expect(readRanges({ ...sent, businessDay: '' }).map(range => range.days)).toEqual([127, 127]);
    expect(readRanges({ businessStartTime: '' })).toEqual([]);
  });

  it.each([
    ['', '', ''],
    ['08:00,12:00', '10:00,14:00', '08:00-10:00 / 12:00-14:00'],
    ['08:00,12:00,18:00', '10:00,14:00,20:00', '08:00-10:00 / 12:00-14:00等'],
  ])('are summed up in two ranges: %s', (businessStartTime, businessEndTime, expected) => {
    expect(summary({ businessStartTime, businessEndTime })).toBe(expected);
  });
});
