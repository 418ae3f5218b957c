import type { ControlBoxPriceItem } from '@api/price.records';
import { isNumber, isTooHigh } from '../amounts';

const program = (workModel: string, time: string, price: string): ControlBoxPriceItem => ({
  workModel,
  time,
  price,
  isOpen: 1,
  applicableIndex: 0,
});

/** What a new price begins with. */
export const firstPrograms = () => [
  program('快速', '1', '1'),
  program('普通', '2', '2'),
  program('超长', '3', '3'),
];

export const newProgram = () => program('', '', '');

/** What has to be corrected in a program. */
export function wrongProgram({ workModel, time, price }: ControlBoxPriceItem) {
  if (!workModel) return '请填写程序名称！';
  if (time === '') return '请填写程序时长！';
  if (Number(time) > 600 || Number(time) < 1) return '程序时长应在1分钟至600分钟之间';
  if (!/^\+?[1-9]\d*$/.test(String(time))) return '程序时长请填写整数';
  if (price === '') return '请填写价格！';
  return isNumber(price) && !isTooHigh(price) ? '' : '价格应在0元至99元之间';
}
