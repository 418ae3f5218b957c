import type { ListedShower } from '@api/shower.records';
import { isFree, OFFLINE, ONLINE } from './free-water-batch';

const shower = (fields: Partial<ListedShower>) => ({ deviceTypeId: 4, ...fields }) as ListedShower;

describe('free water in the list', () => {
  it.each([
    [0, [1, 3]],
    [2, [1, 3]],
    [3, [1, 2, 3]],
    [undefined, [1, 2, 3]],
  ])('type %s is free at the codes %j', (subTypeId, codes) => {
    expect([0, 1, 2, 3].filter(code => isFree(shower({ subTypeId, isFree: code })))).toEqual(codes);
  });

  it.each([
    ['ticked by a tap', 'canChoose', [1, 2, 3, 4, 6], [1, 3, 4, 6]],
    ['set with its store', 'knows', [2, 3, 4, 6], [3, 4, 6]],
  ] as const)('which types can be %s', (_, rule, online, offline) => {
    const types = [1, 2, 3, 4, 6];
    const pass = (way: typeof ONLINE) => types.filter(subTypeId => way[rule](shower({ subTypeId })));
    expect([pass(ONLINE), pass(OFFLINE)]).toEqual([online, offline]);
    if (rule === 'canChoose')
      expect([ONLINE, OFFLINE].map(way => way[rule](shower({ deviceTypeId: 1, subTypeId: 4 })))).toEqual([
        false,
        false,
      ]);
  });
});
