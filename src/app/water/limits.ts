/** Between which numbers something can be set, and how the operator is told so. */
export interface Limits {
  name: string;
  min: number;
  max: number;
  /** Stands behind the number. */
  unit?: string;
}

/** What is wrong with a number, also with a text that is none; nothing when it is within its limits. */
export function wrongNumber(value: string | number, { name, min, max, unit = '' }: Limits): string {
  // An emptied field would count as 0.
  if (!String(value).trim() || !(Number(value) >= min)) return `${name}不能小于${min}${unit}`;
  return Number(value) > max ? `${name}不能大于${max}${unit}` : '';
}

/** One step up or down. At the limit on that side it stays there, and `say` hears why. */
export function step(value: string | number, by: 1 | -1, limits: Limits, say: (text: string) => void) {
  const wanted = (Number(value) || 0) + by;
  const isBeyond = by > 0 ? wanted > limits.max : wanted < limits.min;
  if (!isBeyond) return wanted;
  say(wrongNumber(wanted, limits));
  return by > 0 ? limits.max : limits.min;
}

const degrees = (name: string, min: number): Limits => ({ name, min, max: 100, unit: '摄氏度！' });

export const HEATING = degrees('加热温度', 20);
export const HOLDING = degrees('保温温度', 0);
export const BATCH_HEATING = degrees('温度', 20);
