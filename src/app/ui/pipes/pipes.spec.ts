/*
 * Holds the texts that the display pipes give, one row for each case: a pipe, the arguments of its
 * `transform`, and the expected text. The pipes are built with `new` and called directly, which
 * works because they inject nothing. The last row wraps a bare function as a pipe, so the short
 * filter names go through the same check.
 */
import { filterStatusShortName } from '@api/water-filter.constants';
import { DeviceTypeNamePipe, DeviceTypePipe } from './washer.pipes';
import {
  OperationPayPipe,
  ServiceType2StrPipe,
  ShowerOrderStatusPipe,
  WasherOrderStatusPipe,
} from './order.pipes';
import { MobilePipe } from './text.pipes';
import { DateFormatPipe, DurationPipe, MsFormatPipe, TimeFormatPipe } from './time.pipes';
import { FilterCategory2NamePipe, FilterStatus2NamePipe } from './water.pipes';

const MINUTE = 60_000;
const HOUR = 60 * MINUTE;
const DAY = 24 * HOUR;
/**
 * Months count from 0, so 2 is March. The date is built in local time, and the single digits show
 * whether the texts are padded with zeros.
 */
const moment = new Date(2024, 2, 5, 8, 7, 9).getTime();

describe('the display pipes', () => {
  // "m" and "day" round, so 2.5 minutes give 3, while "dhm" and "custom" cut off what is left: 59
  // minutes and 59,999 ms stay 59 minutes. "dhm" leaves out the days below one day, and "custom"
  // has none, so a whole day reads as 24 hours.
  it.each([
    [new MsFormatPipe(), [2.5 * MINUTE, 'm'], '3'],
    [new MsFormatPipe(), [undefined, 'm'], '0'],
    [new MsFormatPipe(), [1.5 * HOUR, 'h'], '1.50'],
    [new MsFormatPipe(), [2.5 * DAY, 'day'], '3天'],
    [new MsFormatPipe(), ['无限', 'm'], '无限天'],
    [new MsFormatPipe(), [DAY + HOUR + MINUTE + 1000, 'dhm'], '1天1小时1分钟'],
    [new MsFormatPipe(), [DAY, 'dhm'], '1天0小时0分钟'],
    [new MsFormatPipe(), [1.5 * HOUR, 'dhm'], '1小时30分钟'],
    [new MsFormatPipe(), [DAY, 'custom'], '24小时0分钟'],
    [new MsFormatPipe(), [59 * MINUTE + 59_999, 'custom'], '59分钟'],

    [new TimeFormatPipe(), [moment / 1000], '2024-03-05 08:07:09'],
    [new TimeFormatPipe(), [moment, 'ms'], '2024-03-05 08:07:09'],
    [new DateFormatPipe(), [moment, 'yyyy.MM.DD'], '2024.03.05'],
    [new DurationPipe(), [3725], '1小时2分钟5秒'],
    [new DurationPipe(), [0], '0秒'],

    [new MobilePipe(), ['13812345678'], '138****5678'],
    [new MobilePipe(), ['138'], '138****'],
    [new MobilePipe(), [undefined], '****'],

    // What a code outside the table gives
    [new DeviceTypePipe(), [11], ''],
    [new DeviceTypeNamePipe(), ['8'], 'KZQ波轮机'],
    [new DeviceTypeNamePipe(), ['hub7'], 'Norvu盒子'],
    [new WasherOrderStatusPipe(), [99], ''],
    [new ShowerOrderStatusPipe(), ['constructor'], '未知'],
    [new OperationPayPipe(), [2], '支出失败回退'],
    [new ServiceType2StrPipe(), [[1, 9, 4]], '洗烘、、淋浴'],

    [new FilterCategory2NamePipe(), ['ro'], '反渗透膜'],
    [new FilterCategory2NamePipe(), [undefined], '未知'],
    [new FilterStatus2NamePipe(), ['expired'], '已到期'],
    [{ transform: filterStatusShortName }, ['expired'], '到期'],
  ])('%o of %j is "%s"', (pipe, args, text) => {
    // The rows' `transform` methods take different parameters, so the cast gives them one common
    // signature.
    expect((pipe.transform as (...args: unknown[]) => string)(...args)).toBe(text);
  });
});
