/*
 * Checks which codes are listed, and under which side, by type of machine and number of outlets.
 */
import { tapCodes } from './tap-codes';

/**
 * Puts every code into both lists, so their lengths agree. Three outlets on type 0 give 3 - 1 = 2
 * codes.
 */
const device = (machineTypeId: number, codes: string[]) => ({
  machineTypeId,
  tapModes: codes.map(qrcode => ({ qrcode })),
  tapInfos: codes.map((tapQrCode, tapNo) => ({ tapNo, tapQrCode })),
});

it.each([
  ['a dispenser with two outlets', device(0, ['A', 'A']), ['取水二维码 A']],
  ['a dispenser with three', device(0, ['A', 'B', 'B']), ['取水二维码-左 A', '取水二维码-右 B']],
  ['a boiler with two', device(1, ['A', 'B']), ['取水二维码-左 A', '取水二维码-右 B']],
  [
    'a boiler with three',
    device(1, ['A', 'B', 'C']),
    ['取水二维码-左 A', '取水二维码-中 B', '取水二维码-右 C'],
  ],
  ['a record without outlets', { machineTypeId: 0 }, []],
])('the codes of %s', (_, machine, expected) => {
  expect(tapCodes(machine).map(({ label, code }) => `${label} ${code}`)).toEqual(expected);
});
