/*
 * Checks the pure functions that build, check and send the programs of a washer type. The cases
 * follow a price's way: known programs are joined with the prices of a group, then looked over for
 * missing, too high, free or repeated entries, and at last put into the form that is sent.
 */
import type { WasherPriceItem } from '@api/price.records';
import { isFree, newPrograms, pricedPrograms, sentPrograms, wrongPrices, wrongRows } from './washer-programs';

/**
 * Offered and without a price unless told otherwise, so a case names only what matters to it.
 */
const program = (workModel: string, price: string | number = '', isOpen = '1'): WasherPriceItem => ({
  workModel,
  price,
  isOpen,
});
const pricesOf = (items: WasherPriceItem[]) => items.map(({ workModel, price }) => [workModel, price]);

describe('the programs of a washer type', () => {
  it('keep their prices when the platform adds one in their middle', () => {
    const known = ['1', '9', '2'].map(id => program(id));
    // Ids are unique on both sides, so they decide. By place, '9' would take the 2.5 of '2';
    // instead it finds no price and is not offered.
    const shown = pricedPrograms('1', known, [program('1', 3.5), program('2', 2.5, '0')]);
    expect(pricesOf(shown)).toEqual([
      ['1', 3.5],
      ['9', ''],
      ['2', 2.5],
    ]);
    expect(shown.map(({ isOpen }) => isOpen)).toEqual(['1', '0', '0']);
  });

  it('show nothing where the platform has no price', () => {
    // The cast lets a null through that the type does not allow; it has to come out as an empty
    // text.
    const hidden = { ...program('1', '', '0'), price: null as unknown as string };
    expect(pricesOf(pricedPrograms('1', [program('1')], [hidden]))).toEqual([['1', '']]);
  });

  it('are matched by index where an id stands twice', () => {
    // Looked up by id, both programs would find the first row and cost 1.
    const shown = pricedPrograms(
      'selfClean',
      [program('0'), program('0')],
      [program('0', 1), program('0', 2)],
    );
    expect(pricesOf(shown)).toEqual([
      ['0', 1],
      ['0', 2],
    ]);
  });

  it('have the names and the number that the type wants', () => {
    const known = ['1', '2', '3', '4'].map(id => program(id));
    // Four programs are known but the type has two names, so the list is cut to two.
    expect(newPrograms('UVDisinfect', known).map(({ name }) => name)).toEqual([
      'UV杀菌（20分钟）',
      'UV杀菌（30分钟）',
    ]);
    expect(newPrograms('washtemp', known)[0]).toMatchObject({ price: 0, show: false });
    // Type '8' starts with a fixed set of offered programs: '21' is among them, '25' is not.
    const pulsator = newPrograms('8', [program('21'), program('25')]);
    expect(pulsator.map(({ isOpen }) => isOpen)).toEqual(['1', '0']);
  });
});

it.each([
  ['nothing at all', [], '请完整填写价格'],
  ['an offered program without a price', [program('1', '1'), program('2')], '请完整填写价格'],
  ['something that is no number', [program('1', '1,5')], '请完整填写价格'],
  ['a program that is not offered', [program('1', '1'), program('2', '', '0')], ''],
  ['the highest price', [program('1', '99')], ''],
  ['more than that', [program('1', '99.01')], '价格应小于99元'],
])('prices with %s', (_, items, wrong) => {
  expect(wrongPrices(items)).toBe(wrong);
});

it('asks about offered programs that cost nothing, but not about the one that is never shown', () => {
  // The price is compared as a number, so '0.00' counts as nothing too.
  expect(isFree([program('1', '0.00')])).toBe(true);
  expect(isFree([program('1', '0', '0'), { ...program('2', 0), show: false }])).toBe(false);
});

it('sends minutes only for dryers that are priced by them', () => {
  // The price '2.' is a number left half typed, and is sent as '2'.
  const rows = [{ ...program('16', '2.'), workTime: 30 }];
  expect(sentPrograms(rows, true)).toEqual([{ workModel: '16', isOpen: '1', price: '2', workTime: 30 }]);
  expect(sentPrograms(rows, false)).toEqual([{ workModel: '16', isOpen: '1', price: '2' }]);
});

it('finds rows of a dryer that say the same, wherever they stand', () => {
  // Program and minutes together make a row unique: '16' may stand twice with 30 and 40 minutes,
  // but not twice with 30.
  const row = (workModel: string, workTime: number) => ({ ...program(workModel), workTime });
  expect(wrongRows([row('16', 30), row('17', 30), row('16', 30)])).toBe('烘干程序和时间存在相同选项');
  expect(wrongRows([row('16', 30), row('-1', 30)])).toBe('请选择烘干程序');
  expect(wrongRows([row('16', 30), row('16', 40)])).toBe('');
});
