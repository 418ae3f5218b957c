import {
  bd09ToGcj02,
  createTraceInfo,
  createUuid,
  formatDate,
  formatMoneyInput,
  formatTimestamp,
  getUrlParam,
  hexBit15Set,
  isBlank,
  isEmptyObject,
  lastDaysLabels,
  PHONE_REG,
  spaceEveryTwoChars,
  toFen,
  versionPrefix,
} from './common-utils';

const noon = new Date(2024, 2, 1, 12, 5, 9);

it.each([
  ['12.345', '12.34'],
  ['00.5', '0.5'],
  ['005', '5'],
  ['001.5', '1.5'],
  ['1..2', '1.2'],
  ['1.2.3', '1.2'],
  ['.5', '0.5'],
  ['.', ''],
  ['0.', '0.'],
  ['10', '10'],
  ['¥8元', '8'],
  ['abc', ''],
  [null, ''],
])('cleans the typed amount %j to %j', (typed, amount) => expect(formatMoneyInput(typed)).toBe(amount));

it.each([
  ['0.29', 29],
  ['-0.29', -29],
  ['--20', NaN],
  ['19.99', 1999],
  ['5.', 500],
  [1.15, 115],
  ['', NaN],
  ['.', NaN],
  ['1e3', NaN],
  [undefined, NaN],
])('reads %j yuan as %j fen', (typed, fen) => expect(toFen(typed)).toBe(fen));

it.each([
  ['a=1&ab=2', 'ab', null],
  ['https://x.cn/?a=1&ab=2', 'b', null],
  ['https://x.cn/?a=1&ab=2', 'ab', '2'],
  ['<p>https://x.cn/\n?name=%E6%B0%B4 &id=7</p>', 'name', '水'],
  ['https://x.cn/?next=/a?b=1', 'next', '/a'],
  ['https://x.cn/?off=50%', 'off', null],
  ['https://x.cn/?=1', '', null],
])('reads from %j the parameter %j: %j', (text, key, value) => expect(getUrlParam(text, key)).toBe(value));

it.each<[string, unknown, unknown]>([
  ['date and time', formatDate(noon), '2024-03-01 12:05:09'],
  ['date alone', formatDate(noon, '/', 'd'), '2024/03/01'],
  ['seconds', formatTimestamp(noon.getTime() / 1000), '2024-03-01 12:05:09'],
  ['milliseconds', formatTimestamp(noon.getTime(), 'ms'), '2024-03-01 12:05:09'],
  ['a moment in words', formatTimestamp('2024-03-01 12:05:09', 'ms'), '2024-03-01 12:05:09'],
  ['no time', [0, undefined, null, '', '-'].map(time => formatTimestamp(time)), ['', '', '', '', '']],
  ['days over a leap day', lastDaysLabels(3, noon), ['02-27', '02-28', '02-29']],
  [
    'empty record',
    [isEmptyObject({}), isEmptyObject({ '': 1 }), isEmptyObject({ a: 0 })],
    [true, true, false],
  ],
  [
    'blank',
    [null, undefined, ' \n', '', 0, false, 'a'].map(isBlank),
    [true, true, true, true, false, false, false],
  ],
  ['card number', [spaceEveryTwoChars('A1B2C'), spaceEveryTwoChars('A1B2')], ['A1 B2 C', 'A1 B2 ']],
  ['bit 15', ['8000', '18000', '7fff', '', 'xyz'].map(hexBit15Set), [true, true, false, false, false]],
  ['version', ['2.0.34-beta', 'v2.0.34', '2.0'].map(versionPrefix), ['2.0.34', 'v2.0.34', '2.0']],
  [
    'mobile',
    ['13800000001', '1380000000', '138000000011', '23800000001'].map(t => PHONE_REG.test(t)),
    [true, false, false, false],
  ],
])('%s', (_name, result, expected) => expect(result).toEqual(expected));

it('moves a map position by the few hundred metres between the two maps', () => {
  const { lng, lat } = bd09ToGcj02(116.404, 39.915);
  expect(lng).toBeCloseTo(116.39762729, 6);
  expect(lat).toBeCloseTo(39.90865673, 6);
});

it('makes ids of the agreed form, never the same twice', () => {
  const ids = Array.from({ length: 200 }, createUuid);
  expect(new Set(ids).size).toBe(200);
  for (const id of ids) {
    expect(id).toMatch(/^[0-9a-f]{14}4[0-9a-f]{4}[89ab][0-9a-f]{12}$/);
    expect(new Set([id[8], id[13], id[18], id[23]]).size).toBe(1);
  }
  expect(createTraceInfo().traceId).not.toBe(createTraceInfo().traceId);
});
