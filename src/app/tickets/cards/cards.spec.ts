/*
 * Pins down how card numbers are written, which scanned codes are taken for cards, and which
 * recharge amounts are refused with which words.
 */
import { CardNoPipe, scannedCard } from './card-number';
import { wrongBatch, wrongRecharge } from './recharge-rules';

describe('A cloud card', () => {
  // A space follows every full pair, even the last one, so eight characters end in a space and
  // three do not. Text behind the eighth character is left unspaced.
  it.each([
    ['A1B2C3D4', 'A1 B2 C3 D4 '],
    ['A1B2C3D4（云卡）', 'A1 B2 C3 D4 （云卡）'],
    ['A1B', 'A1 B'],
    [undefined, ''],
  ])('%s is written %s', (uid, written) => {
    expect(new CardNoPipe().transform(uid)).toBe(written);
  });

  it('is known by either code on its back, and by no other', () => {
    const { host } = new URL(document.baseURI);
    expect(scannedCard(`https://${host}/ed/index.html?ka=A1B2C3D4&v=2`)).toBe('A1B2C3D4');
    // Percent encoding is undone on the way: %42 is the letter B.
    expect(scannedCard(`http://${host}/card?v=2&cd=A1%42`)).toBe('A1B');
    expect(scannedCard(`http://${host}/ed/index.html?ka=`)).toBe('');
    // The address begins like that of a card but has no parameter named ka, hence null and not
    // undefined.
    expect(scannedCard(`http://${host}/ed/index.html?kab=1`)).toBeNull();
    expect(scannedCard('https://elsewhere.example/ed/index.html?ka=A1B2C3D4')).toBeUndefined();
    expect(scannedCard('A1B2C3D4')).toBeUndefined();
  });

  // The columns are the amount in yuan, the message for a single card and the message for a batch.
  // The two rules differ at 0 and in their wording for -5.
  it.each([
    ['', '充值金额不能为空', '请输入充值金额'],
    ['-', '充值金额不能为空', '请输入充值金额'],
    ['0', '充值金额不能为空', ''],
    ['0.01', '', ''],
    ['999.99', '', ''],
    ['-5', '充值金额不得小于0.01元', '充值金额不得小于0元'],
    ['1000', '充值金额不得超过999.99元', '充值金额不得超过999.99元'],
  ])('can be charged with %s: alone "%s", with others "%s"', (yuan, alone, withOthers) => {
    expect(wrongRecharge(yuan)).toBe(alone);
    expect(wrongBatch(yuan, 101)).toBe(withOthers);
  });

  it('is charged for a service subject', () => {
    expect(wrongBatch('5', undefined)).toBe('请选择服务主体');
  });
});
