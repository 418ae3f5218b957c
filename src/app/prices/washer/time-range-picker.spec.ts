import { inOrder } from './time-range-picker.service';

it.each([
  ['10:30 10:30', '10:30 10:31'],
  ['23:30 23:10', '23:30 23:31'],
  ['23:59 05:00', '23:58 23:59'],
  ['23:58 23:58', '23:58 23:59'],
  ['00:00 00:00', '00:00 00:01'],
  ['08:00 17:30', '08:00 17:30'],
])('%s becomes %s', (turned, shown) => {
  expect(inOrder(turned.split(/[: ]/))).toEqual(shown.split(/[: ]/));
});
