/*
 * Checks the four helpers that judge a count of days on one table, with rows on both sides of the
 * limits at 0, 30 and 60.
 */
import { computeDay, computeStatus, hasRunOut, runsOutSoon } from './sim-time';

// Columns: days, status, text, runs out soon, has run out. At 0 a card has run out, while its
// status turns to 已欠费 only below 0.
it.each([
  [-3, '已欠费', '剩0天', true, true],
  [0, '即将欠费', '剩0天', true, true],
  [29, '即将欠费', '29天', true, false],
  [30, '即将欠费', '剩1月0天', true, false],
  [59, '即将欠费', '剩1月29天', true, false],
  [60, '正常运行', '剩2月0天', false, false],
  [75, '正常运行', '剩2月15天', false, false],
])('a SIM card with %i days left', (days, status, left, soon, over) => {
  const card = { id: 1, no: '', untilDeadline: days };
  expect([computeStatus(days), computeDay(days), runsOutSoon(card), hasRunOut(card)]).toEqual([
    status,
    left,
    soon,
    over,
  ]);
});
