import { TestBed } from '@angular/core/testing';
import { RequestService } from '@core/request.service';
import { firstValueFrom, of } from 'rxjs';
import { CertificationService } from './certification.service';
import type { BatchResult } from './device-kind.records';
import { counted } from './whole-record';
import { withZeros } from './zeros';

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

it.each([
  ['who has submitted nothing', null, { type: 0, authStatus: 0 }],
  ['a person under review', { authStatus: 2 }, { type: 0, authStatus: 2 }],
  ['a certified company', { authStatus: '4', type: 1 }, { type: 1, authStatus: 4 }],
])('knows how far %s has come, also by a record without zeros', async (_, data, known) => {
  TestBed.overrideProvider(RequestService, { useValue: { get: () => of({ code: 0, data }) } });
  const { data: record } = await firstValueFrom(TestBed.inject(CertificationService).fetchRegisterInfo());
  expect(record).toEqual(known);
});

it.each([
  ['all', { success: 5 }, { success: 5, failed: 0 }],
  ['none', { failed: 2 }, { success: 0, failed: 2 }],
  ['nobody knows how many', {}, {}],
])('tells that a setting reached %s of the devices, also without a zero', async (_, data, known) => {
  const reply = await firstValueFrom(counted(of({ code: 0, data: data as BatchResult })));
  expect(reply.data).toEqual(known);
});
