/** One metering value of the taps, as its page asks for it. */
export interface TapValue {
  field: 'timeRatio' | 'pulse' | 'outRatio';
  title: string;
  section: string;
  tips: string[];
  label: string;
  unit?: string;
  initial: string;
  maxlength: number;
  /** Where "-" stops; without it there are no steps. */
  lowest?: number;
  missing?: string;
  format: RegExp;
  most: number;
  range: string;
  /** How long the page stands under the result before it closes. */
  staysMs?: number;
}

const POSITIVE = /^\+?[1-9]\d*$/;

export const TAP_VALUES: Record<TapValue['field'], TapValue> = {
  timeRatio: {
    field: 'timeRatio',
    title: '批量修改转换系数',
    section: '设置出水系数（仅适用于时长计费）',
    tips: [
      '可以按出水口来调节出水系数，来提高结算准确率',
      '可用量杯分别计量5秒/10秒/20秒出水量，取出水系数平均值。',
      '出水系数=出水量(单位:mL) / 出水时长(单位:秒)',
    ],
    label: '出水系数（mL/s）',
    initial: '50',
    maxlength: 4,
    lowest: 0,
    format: POSITIVE,
    most: 2000,
    range: '转换系数范围1-2000！',
    staysMs: 0,
  },
  pulse: {
    field: 'pulse',
    title: '批量修改脉冲当量',
    section: '设置脉冲当量',
    tips: ['根据电子流量计厂家提供的参数进行填写，填错则计量误差较大'],
    label: '脉冲当量',
    unit: '个脉冲/1L',
    initial: '',
    maxlength: 4,
    missing: '请输入脉冲当量！',
    format: POSITIVE,
    most: 3000,
    range: '脉冲当量限制输入 1-3000个！',
  },
  outRatio: {
    field: 'outRatio',
    title: '批量修改出水比率',
    section: '设置出水比率',
    tips: ['可以通过调整出水流量比率来提高结算准确度', '出水比率=量杯实测水量 / 流量计水量'],
    label: '出水比率（%）',
    initial: '100',
    maxlength: 3,
    lowest: 1,
    format: /^\+?\d+$/,
    most: 255,
    range: '出水比率范围1-255！',
  },
};

/** What has to be corrected in a typed value; '' when it can be sent. */
export function wrong({ missing, format, most, range }: TapValue, typed: string): string {
  if (!typed && missing) return missing;
  if (!format.test(typed)) return '请输入正整数！';
  const value = Number(typed);
  return value >= 1 && value <= most ? '' : range;
}

export function stepped({ lowest = 0 }: TapValue, typed: string, step: 1 | -1): string {
  const value = Number(typed) || 0;
  return String(step < 0 && value <= lowest ? value : value + step);
}
