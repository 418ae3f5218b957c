/*
 * Checks how a picked range is put in order, and that the picker service returns an untouched
 * range unchanged although its end lies before its start.
 */
import { TestBed } from '@angular/core/testing';
import type { Wheel } from '@ui/wheel/wheel.component';
import { WheelService } from '@ui/wheel/wheel.service';
import { inOrder, TimeRangePickerService } from './time-range-picker.service';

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

it('leaves a night as it is when nobody has touched the wheels', async () => {
  // This wheel confirms at once and never calls `turned`. Put in order, 22:00 to 06:00 would
  // become 22:00 to 22:01.
  const open = async ({ columns }: Wheel) => ({
    role: 'confirm',
    values: columns().map(({ value }) => value),
  });
  TestBed.configureTestingModule({ providers: [{ provide: WheelService, useValue: { open } }] });
  const picked = await TestBed.inject(TimeRangePickerService).timeRangeSelect('请选择', '22:00,06:00');
  expect(picked).toEqual({ role: 'confirm', range: ['22:00', '06:00'] });
});
