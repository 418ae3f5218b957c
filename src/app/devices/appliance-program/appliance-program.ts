import type { Yuan } from '@api/values';

/** One program of an appliance that a power controller starts, as prices and promotions both name it. */
export interface ApplianceProgram {
  workModel: string;
  /** Minutes. */
  time?: number | string;
  price?: Yuan | string;
}

/** Where a program can be had, by its `applicableIndex`. */
export const PORTS = ['左右机', '左机', '右机'];

/** How long a program takes, and on which port when not on both: that may be all that tells it from another. */
export function termsOf({
  time = '',
  applicableIndex,
}: {
  time?: number | string;
  applicableIndex?: unknown;
}) {
  const port = Number(applicableIndex) ? ` ${PORTS[Number(applicableIndex)]}` : '';
  return `${time}分钟${port}`;
}

/** What has to be filled in or corrected before anybody looks at the prices. */
export function wrongProgram({ workModel, time = '', price = '' }: ApplianceProgram) {
  if (!workModel) return '请填写程序名称！';
  if (time === '') return '请填写程序时长！';
  if (Number(time) > 600 || Number(time) < 1) return '程序时长应在1分钟至600分钟之间';
  if (!/^\+?[1-9]\d*$/.test(String(time))) return '程序时长请填写整数';
  return price === '' ? '请填写价格！' : '';
}
