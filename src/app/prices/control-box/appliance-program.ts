import type { ControlBoxPriceItem } from '@api/price.records';
import { wrongProgram } from '@devices/appliance-program/appliance-program';
import { isNumber, isTooHigh } from '../amounts';

/** Where a program can be had, by its `applicableIndex`. */
export const PORTS = ['左右机', '左机', '右机'];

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

/** What has to be corrected in a program and its price. */
export function wrongPrice(program: ControlBoxPriceItem) {
  const isRight = isNumber(program.price) && !isTooHigh(program.price);
  return wrongProgram(program) || (isRight ? '' : '价格应在0元至99元之间');
}
