import { stepped, TAP_VALUES, wrong } from './tap-value';

const { timeRatio, pulse, outRatio } = TAP_VALUES;

it.each([
  [timeRatio, '0', '请输入正整数！'],
  [timeRatio, '2000', ''],
  [timeRatio, '2001', '转换系数范围1-2000！'],
  [pulse, '', '请输入脉冲当量！'],
  [pulse, '0', '请输入正整数！'],
  [pulse, '3001', '脉冲当量限制输入 1-3000个！'],
  [outRatio, '0', '出水比率范围1-255！'],
  [outRatio, '007', ''],
  [outRatio, '1.5', '请输入正整数！'],
])('%j with %s', (value, typed, text) => expect(wrong(value, typed)).toBe(text));

it('steps down to the lowest value, and up from an empty field', () => {
  expect([stepped(timeRatio, '1', -1), stepped(timeRatio, '0', -1), stepped(outRatio, '1', -1)]).toEqual([
    '0',
    '0',
    '1',
  ]);
  expect(stepped(timeRatio, '', 1)).toBe('1');
});
