/*
 * Pins down the two questions that `as-asked` answers: whether a stored price group matches a
 * request, and what to send when the group has changed since it was opened. The first table lays
 * small differences over a matching pair, `about` as the request and `held` as the group. The
 * second plays through three states of a group: as opened, as wanted and as it is now.
 */
import type { PriceGroup, PriceKind, SavePricesRequest } from '@api/price.records';
import { isAsAsked, withNewest } from './as-asked';

/**
 * The stores stand in another order than in `held`, so the expected matches also show that order
 * does not count.
 */
const about = { serviceSubjectId: '101', tag: '特殊', storeIds: [2, 1], isNewVersion: 1 as const };
const held = { groupId: '7', priceType: 3, tag: '特殊', storeInfo: [1, 2].map(id => ({ id, name: '' })) };
/**
 * The price is text here and a number in the group: '3.20' and 3.2 are equal as numbers.
 */
const washer = { workModel: '2', price: '3.20', isOpen: '1', disableTime: undefined };
const dose = { workModel: '1', price: '0.99', isOpen: 1 };
const steps = '[{"start":0,"end":9999999,"price":50}]';

describe('a price group is known to be as asked', () => {
  // A row holds its name, the kind, what differs in the request, what differs in the group and the
  // expected answer.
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
    // `true` stands for a special group. As the request has no `groupId`, the group must match by
    // its type, its tag and its stores.
    expect(isAsAsked(kind, now, asked, true)).toBe(isIt);
  });
});

describe('a price group that a colleague has changed meanwhile', () => {
  // `workModel` is the place in the list, so two groups differ at a place just by the price given
  // there.
  const group = (prices: number[], more: Partial<PriceGroup<unknown>> = {}) => ({
    ...held,
    priceInfo: prices.map((price, at) => ({ workModel: String(at), price, isOpen: 1 })),
    ...more,
  });
  const perLitre = { waterPriceUnit: 0 } as const;
  const perTen = { waterPriceUnit: 1 } as const;

  it.each<[string, PriceGroup<unknown>, PriceGroup<unknown>, object, number[] | undefined]>([
    ['keeps what he has not changed', group([5.8, 3]), group([9, 3]), group([5.8, 4]), [9, 4]],
    ['keeps all when he has changed no price', group([5.8, 3]), group([9, 3, 1]), group([5.8, 3]), [9, 3, 1]],
    ['has to be seen when both changed the same', group([5.8, 3]), group([9, 3]), group([6, 3]), undefined],
    [
      'mixes no prices of different units',
      group([5.8, 3], perLitre),
      group([5.8, 3], perTen),
      { ...group([5.8, 4]), ...perLitre },
      undefined,
    ],
  ])('%s', (_, before, now, { priceInfo }: Partial<PriceGroup<unknown>>, prices) => {
    // The request is per litre in all rows, while the first three groups name no unit. That still
    // matches, because a missing value and 0 are equal as numbers.
    const asked = { ...about, ...perLitre, priceInfo: priceInfo! };
    const sent = withNewest('water', asked, before, now)?.priceInfo as { price: number }[] | undefined;
    expect(sent?.map(({ price }) => price)).toEqual(prices);
  });

  it('gets the stores that he has ticked, or those that it has by now', () => {
    const storeInfo = [{ id: 3, name: '' }];
    const stores = (storeIds: number[], now: PriceGroup<unknown>) =>
      withNewest(
        'washer',
        { ...about, groupId: '7', storeIds, priceInfo: group([1]).priceInfo },
        group([1]),
        now,
      )?.storeIds;
    // The stores have not changed meanwhile, so his choice holds.
    expect(stores([1], group([1]))).toEqual([1]);
    // He left the stores 1 and 2 as they were, so the new store 3 is taken over.
    expect(stores([2, 1], group([1], { storeInfo }))).toEqual([3]);
    // Both have changed the stores, and nothing may be sent.
    expect(stores([1], group([1], { storeInfo }))).toBeUndefined();
    // The group with id 7 has no stores left, so there is nothing to save the price for.
    expect(stores([2, 1], group([1], { storeInfo: [] }))).toBeUndefined();
  });
});
