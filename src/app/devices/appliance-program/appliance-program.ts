import type { Yuan } from '@api/values';

/** One program of an appliance that a power controller starts, as prices and promotions both name it. */
export interface ApplianceProgram {
  workModel: string;
  /** Minutes. */
  time?: number | string;
  price?: Yuan | string;
}

/** What has to be filled in or corrected before anybody looks at the prices. */
export function wrongProgram({ workModel, time = '', price = '' }: ApplianceProgram) {
  if (!workModel) return '请填写程序名称！';
  if (time === '') return '请填写程序时长！';
  if (Number(time) > 600 || Number(time) < 1) return '程序时长应在1分钟至600分钟之间';
  if (!/^\+?[1-9]\d*$/.test(String(time))) return '程序时长请填写整数';
  return price === '' ? '请填写价格！' : '';
}
