/**
 * Weekly timers of the devices: "0 30 5 * * mon,tue" is 5:30 on Mondays and Tuesdays.
 * The timer pages write a time as "05:30" (clock) or "5 30" (spaced).
 */

/** "05:30" gives "5 30". */
export function timeToSpaced(time: string): string {
  return time.split(':').map(Number).join(' ');
}

/** "5 30" gives "05:30". */
export function spacedToTime(spaced: string): string {
  const [hour, minute] = spaced.split(' ').map(part => (Number(part) < 10 ? `0${part}` : part));
  return `${hour}:${minute}`;
}

/** The timer for a spaced time on the given days ("mon" to "sun"). */
export function buildWeeklyCron(spaced: string, days: readonly string[]): string {
  const [hour, minute] = spaced.split(' ');
  return `0 ${minute} ${hour} * * ${days.join(',')}`;
}

/** The spaced time and the days of a weekly timer. */
export function parseWeeklyCron(cron: string): { time: string; weeks: string[] } {
  const [, minute, hour, , , days] = cron.split(' ');
  return { time: `${hour} ${minute}`, weeks: days.split(',') };
}
