import { dateText, endOfDay, startOfDay } from '@ui/dates/day-bounds';
import { codesOf, type FilterResult } from '@ui/filter-box/filter-box.records';
import dayjs from 'dayjs';

/** Subjects, stores and days as the filter box has them; without days, those from `since` up to today. */
export function feedbackQuery(marks: Partial<FilterResult>, since: dayjs.Dayjs) {
  const [first, last] = marks.TimeRange ?? [];
  return {
    serviceSubjectId: codesOf(marks, 'Subject'),
    storeId: codesOf(marks, 'SalesPoint'),
    timeStart: first ? startOfDay(first) : since.valueOf(),
    timeEnd: endOfDay(last ?? dateText(dayjs())),
  };
}

/** What the filter box says of the kind of complaint. */
export const complaintKind = (marks: Partial<FilterResult>) => ({
  orderType: Number(codesOf(marks, 'category')[0] ?? 0),
  questionTypeId: codesOf(marks, 'questionTypeId').map(Number),
});

/** Midnight of this day three months ago. */
export const threeMonthsAgo = () => dayjs().subtract(3, 'month').startOf('day');
