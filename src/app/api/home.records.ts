import type { DeviceKind } from './device-kind.records';
import type { Fen } from './values';

export interface HomeIncome {
  tags: { tag: string; value: Fen }[];
  deviceCount: Partial<Record<DeviceKind | 'charger_pile', number>>;
  /** Above 0 for the kinds that the operator has. */
  hasDevice: Record<string, number>;
}

/** What waits for the operator; a part is absent when nothing does. */
export interface HomeNotifications {
  wpLiquid?: LiquidNotice;
  waterFilter?: { count: number };
  simcard?: { count: number; content: string };
}

/** Launchers that need a new bottle. */
export interface LiquidNotice {
  count: number;
  /** Launchers short of liquid, and of them those short of detergent and of disinfectant. */
  total: number;
  lauLowCount?: number;
  disLowCount?: number;
  /** Bottles that lapse soon or have lapsed because too much was taken from them. */
  expectedOveruse?: number;
  overuse?: number;
}

/** The group's sibling service. */
export interface SiblingServiceLink {
  showHalviFul: boolean;
  url?: string;
}

export interface Questionnaire {
  /** Absent when there is nothing to ask. */
  version?: string;
  title?: string;
  list?: Question[];
}

export interface Question {
  name: string;
  options: { name: string; value: string | number }[];
  isMultiple?: boolean;
  /** Offers a free text, with this as its placeholder. */
  remark?: string;
}
