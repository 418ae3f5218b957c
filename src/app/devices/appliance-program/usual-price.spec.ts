import { termsAmong } from './usual-price';

it('names the usual price of a program only where stores sell it at different ones', () => {
  const program = (time: number, price: number) => ({ workModel: '快速', time, price });
  const programs = [program(3, 0.5), program(3, 0.3), program(5, 0.8)];
  expect(programs.map(one => termsAmong(one, programs))).toEqual([
    '3分钟 原价0.5元',
    '3分钟 原价0.3元',
    '5分钟',
  ]);
});
