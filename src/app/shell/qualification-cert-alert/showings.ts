import type { StorageService } from '@core/storage.service';
import type { OperatorRecord } from '@core/user-info.service';

const DAY_MS = 24 * 60 * 60_000;

/** How often a notice was shown in the current period. */
interface Showings {
  firstShowTime: number;
  showTimes: number;
}

/** Counts a showing of the qualification notice at this place, unless the operator has seen it often enough. */
export function countShowing(storage: StorageService, placement: string, operator: OperatorRecord): boolean {
  const frequency = operator.registerNotifyFrequency;
  if (!frequency) return false;
  const { day = 0, week, month } = frequency;
  const [days, limit] = week ? [7, week] : month ? [30, month] : [1, day];

  const key = `qualificationCert:${placement}:${operator.id}`;
  const { firstShowTime, showTimes = 0 } = storage.readJson<Partial<Showings>>(key) ?? {};
  const now = Date.now();
  const isOver = !firstShowTime || now - firstShowTime > days * DAY_MS;
  if (!isOver && showTimes >= limit) return false;

  const showings: Showings = isOver
    ? { firstShowTime: now, showTimes: 1 }
    : { firstShowTime, showTimes: showTimes + 1 };
  storage.setItem(key, JSON.stringify(showings));
  return true;
}
