import type { PriceGroup, PriceKind, SavePricesRequest } from '@api/price.records';
import { isAsAsked } from './as-asked';

const about = { serviceSubjectId: '101', tag: '特殊', storeIds: [2, 1], isNewVersion: 1 as const };
const held = { groupId: '7', priceType: 3, tag: '特殊', storeInfo: [1, 2].map(id => ({ id, name: '' })) };
const washer = { workModel: '2', price: '3.20', isOpen: '1', disableTime: undefined };
const dose = { workModel: '1', price: '0.99', isOpen: 1 };
const steps = '[{"start":0,"end":9999999,"price":50}]';

describe('a price group is known to be as asked', () => {
  it.each<[string, PriceKind, Partial<SavePricesRequest<unknown>>, Partial<PriceGroup<unknown>>, boolean]>([
    ['by its numbers', 'washer', { priceInfo: [washer] }, { priceInfo: [{ ...washer, price: 3.2 }] }, true],
    [
      'not by another price',
      'washer',
      { priceInfo: [washer] },
      { priceInfo: [{ ...washer, price: 3 }] },
      false,
    ],
    [
      'not while it still rests',
      'washer',
      { priceInfo: [washer] },
      { priceInfo: [{ ...washer, disableTime: '10:00,11:00' }] },
      false,
    ],
    [
      'not while it does not rest yet',
      'washer',
      { priceInfo: [{ ...washer, disableTime: '10:00,11:00' }] },
      { priceInfo: [{ workModel: '2', price: '3.20', isOpen: '1' }] },
      false,
    ],
    [
      'not while it still buys other minutes',
      'washer',
      { priceInfo: [washer] },
      { priceInfo: [{ ...washer, workTime: 30 }] },
      false,
    ],
    [
      'not by its prices alone',
      'washingPartner',
      { priceInfo: [dose], displayConfig: 1 },
      { priceInfo: [dose], displayConfig: 0 },
      false,
    ],
    [
      'by the steps of a shower',
      'shower',
      { priceInfo: [{ workModel: 2, price: steps }], showerMode: 1 },
      { priceInfo: [{ useType: '2', showerMode: '1', price: 50, stepPrice: steps }] },
      true,
    ],
    [
      'by the one price of a shower',
      'shower',
      { priceInfo: [{ workModel: 1, price: '150.00' }], showerMode: 0, waterPriceUnit: 1 },
      { priceInfo: [{ useType: '1', showerMode: '0', price: 150, waterPriceUnit: 0 }] },
      false,
    ],
    [
      'not for other stores',
      'washer',
      { priceInfo: [washer], storeIds: [1] },
      { priceInfo: [washer] },
      false,
    ],
  ])('%s', (_, kind, request, group, isIt) => {
    const [asked, now] = [
      { priceInfo: [], ...about, ...request },
      { priceInfo: [], ...held, ...group },
    ];
    expect(isAsAsked(kind, now, asked, true)).toBe(isIt);
  });
});
