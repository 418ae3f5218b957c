import { buildWeeklyCron, parseWeeklyCron, spacedToTime, timeToSpaced } from './cron-utils';

it.each([
  ['05:30', '5 30', ['mon', 'tue'], '0 30 5 * * mon,tue'],
  ['23:30', '23 30', ['sun'], '0 30 23 * * sun'],
  ['00:00', '0 0', ['sat'], '0 0 0 * * sat'],
])('%s travels as a timer and back', (time, spaced, weeks, cron) => {
  expect(timeToSpaced(time)).toBe(spaced);
  expect(buildWeeklyCron(spaced, weeks)).toBe(cron);
  expect(parseWeeklyCron(cron)).toEqual({ time: spaced, weeks });
  expect(spacedToTime(spaced)).toBe(time);
});
