import { firstValueFrom, of } from 'rxjs';
import { withZeros } from './whole-record';

it('takes amounts that rows came without as none, reads those in text, and leaves the rest of an answer as it is', async () => {
  const rows: { name: string; cash?: number | string | null; gift?: number }[] = [
    { name: 'A', cash: 500 },
    { name: 'B' },
    { name: 'C', cash: null },
    { name: 'D', cash: '960' },
  ];
  const read = (data: typeof rows | null) => firstValueFrom(withZeros(of({ code: 0, data }), 'cash', 'gift'));
  expect((await read(rows)).data).toEqual([
    { name: 'A', cash: 500, gift: 0 },
    { name: 'B', cash: 0, gift: 0 },
    { name: 'C', cash: 0, gift: 0 },
    { name: 'D', cash: 960, gift: 0 },
  ]);
  expect(await read(null)).toEqual({ code: 0, data: null });
});
