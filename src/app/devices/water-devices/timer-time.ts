import type { DeviceTimer } from '@api/water.records';
import { parseWeeklyCron, spacedToTime } from '@core/cron-utils';

/** "HH:mm" and the days of a timer that runs at a time of day; undefined for any other. */
export function timeOf({ spec }: Pick<DeviceTimer, 'spec'>): { time: string; days: string[] } | undefined {
  if (!/^0 \d+ \d+ \* \* \S+$/.test(String(spec))) return undefined;
  const { time, weeks } = parseWeeklyCron(spec);
  return { time: spacedToTime(time), days: weeks };
}
