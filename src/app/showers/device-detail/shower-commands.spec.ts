import type { Shower } from '@api/shower.records';
import { moduleAddress } from './rejoin-network.component';
import { signalOf } from './shower-commands';

const shower = (fields: Partial<Shower>) => fields as Shower;

describe('what a shower tells of its module', () => {
  it.each([
    [
      '4G',
      7,
      '{"signalCellID":9,"signalStrength":200,"layer":2}',
      [
        ['小区号：', 9],
        ['信号强度：', -50],
      ],
    ],
    [
      'mesh',
      6,
      '{"layer":2,"signalStrengthRouter":190,"signalStrength":200}',
      [
        ['所处层级：', 2],
        ['路由器间信号强度：', -60],
      ],
    ],
    ['no reading', 7, {}, []],
  ])('%s', (_, moduleType, text, rows) => {
    expect(signalOf(shower({ moduleType }), text).map(({ label, value }) => [label, value])).toEqual(rows);
  });

  it('the address of its module', () => {
    const known = { sn: '13807002C8F070010003', macAddr: 'C8F070020001' };
    expect([1, 2].map(deviceTypeId => moduleAddress(shower({ ...known, deviceTypeId })))).toEqual([
      'C8F070010003',
      'C8F070020001',
    ]);
  });
});
