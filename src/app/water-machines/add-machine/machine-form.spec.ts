import { codeRowsOf, tapsOf } from './machine-form';

const machine = (kind: string, taps: string, ...qrCodes: string[]) => ({
  sn: 'SN1',
  version: 'RO-800',
  configuration: [{ value: kind }, { value: taps }],
  qrCodes,
});

it.each([
  [
    'a dispenser with two outlets shares one code',
    machine('01', '2', 'A'),
    ['取水二维码'],
    ['A 热水（净化）', 'A 常温水（净化）'],
  ],
  [
    'the middle and the right outlet of a dispenser share one',
    machine('01', '3', 'A', 'B'),
    ['取水二维码 - 左', '取水二维码 - 右'],
    ['A 热水（净化）', 'B 热水（净化）', 'B 常温水（净化）'],
  ],
  [
    'every outlet of a boiler has its own',
    machine('02', '3', 'A', 'B', 'C'),
    ['取水二维码 - 左', '取水二维码 - 中', '取水二维码 - 右'],
    ['A 生活热水', 'B 生活热水', 'C 生活热水'],
  ],
  [
    'a missing code is that of the outlet to the left',
    machine('02', '2', 'A'),
    ['取水二维码 - 左', '取水二维码 - 右'],
    ['A 生活热水', 'A 生活热水'],
  ],
])('%s', (_, info, rows, taps) => {
  expect(codeRowsOf(info).map(({ label, isKnown }) => isKnown && label)).toEqual(rows);
  expect(tapsOf(info).map(({ qrcode, mode }) => `${qrcode} ${mode?.name}`)).toEqual(taps);
});
