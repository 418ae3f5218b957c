import { names } from './names';

export const inspectionStates: Record<number, string> = {
  0: '未开始',
  1: '进行中',
  2: '已结束',
  3: '已作废',
};

/** Asks a list for the plans of every state. */
export const ANY_STATE = 4;

export const inspectionPeriods: Record<number, string> = {
  0: '单次',
  1: '每周一次',
  2: '每月一次',
  3: '每季一次',
  4: '每年一次',
};

export const inspectionStatusName = names(inspectionStates, '');
export const inspectionPeriodName = names(inspectionPeriods, '');

/** How a check item is answered on site. */
export const CheckItemType = { Option: 0, Input: 1, Location: 2, Picture: 3, DynamicCode: 4 } as const;
export type CheckItemType = (typeof CheckItemType)[keyof typeof CheckItemType];
