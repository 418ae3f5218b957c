import type { LauncherPriceItem } from '@api/price.records';
import { displayOf, dosesOf, firstDoses, millilitres, washModes, wrongDoses } from './doses';

describe('the doses of a launcher', () => {
  it('follow the seconds of the pump', () => {
    expect([6, 9, 12, 15, 18, 24].map(millilitres)).toEqual([4, 6, 8, 10, 12, 16]);
  });

  it('are always six, in their order; those that a group lacks are not offered', () => {
    const [one, two, three] = firstDoses();
    const kept = [{ ...three, price: 5 }, { ...one, daTime: 15 }, two];
    const doses = dosesOf({ groupId: '1', priceType: 2, priceInfo: kept }, 0);
    expect(doses.map(({ workModel }) => workModel).join()).toBe('1,2,3,6,5,7');
    expect(doses.map(({ isOpen }) => isOpen)).toEqual([1, 1, 1, 0, 0, 0]);
    expect(doses[0]).toMatchObject({ waveWheelMl: 10, workModelName: '标准量' });
    expect(doses[2]).toMatchObject({ price: 5, workModelName: '大量' });
  });

  it('get nothing of a new price where a group says nothing: neither an offer, nor a price, nor a guide word', () => {
    const { isOpen: _, price: _price, tips: _tips, ...old } = firstDoses()[0];
    const group = { groupId: '1', priceType: 2, priceInfo: [old as LauncherPriceItem] };
    expect(dosesOf(group, 0)[0]).toMatchObject({ isOpen: 0, price: '', tips: '' });
  });

  it('keep the names that a group gives them, also when it does not say of which kind they are', () => {
    const namedBy = (display: 0 | 1) => ({
      groupId: '1',
      priceType: 2,
      priceInfo: dosesOf({ groupId: '1', priceType: 2, priceInfo: firstDoses() }, display),
    });
    expect([namedBy(0), namedBy(1), { ...namedBy(0), displayConfig: 1 as const }].map(displayOf)).toEqual([
      0, 1, 1,
    ]);
  });

  it.each([
    [['', '', '1', '1', '1', '1'], '洗衣液价格不得为空'],
    [['1', '.', '1', '1', '1', '1'], '除菌液价格不得为空'],
    [['99', '99.01', '1', '1', '1', '1'], '价格应小于99元'],
    [['99', '0', '1', '1', '1', '1'], ''],
  ])('with the prices %s', (prices, wrong) => {
    expect(wrongDoses(firstDoses().map((dose, place) => ({ ...dose, price: prices[place] })))).toBe(wrong);
  });
});

it('keeps what a group preselects, and fills up what it lacks', () => {
  const modes = washModes([{ name: 'others', category: 2, workModel: '0' }]);
  expect(modes).toHaveLength(8);
  expect(modes[0].workModel).toBe('0');
  expect(modes.filter(({ category }) => category === 1).every(({ workModel }) => workModel === '1')).toBe(
    true,
  );
});
