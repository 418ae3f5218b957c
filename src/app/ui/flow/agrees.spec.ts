/*
 * Checks agrees row by row: numbers match their texts and empty requests may go unanswered, while
 * list lengths and leading zeros between texts must match.
 */
import { agrees } from './agrees';

it.each([
  [{ id: 7, name: '店长', ids: [1, 2], more: '' }, { name: '店长', ids: ['1', '2'] }, true],
  [{ lng: '117.0423', routerId: 0 }, { lng: 117.0423, routerId: '', mobile: undefined }, true],
  [{ ids: [1, 2, 3] }, { ids: [1, 2] }, false],
  [{ mobile: '5712345' }, { mobile: '05712345' }, false],
  [undefined, { ids: [] }, true],
])('the record %j says what was asked by %j: %s', (record, asked, expected) =>
  expect(agrees(record, asked)).toBe(expected),
);
