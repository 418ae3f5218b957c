import type { FilterCartridge, FilterStatus } from '@api/water.records';
import { UNKNOWN } from '../figures';

/** The life that a cartridge has left, in whole percent; undefined when nobody knows. */
export function lifeLeft({ remainTime, expectTime }: Pick<FilterCartridge, 'remainTime' | 'expectTime'>) {
  if (typeof remainTime !== 'number' || !expectTime) return undefined;
  return Math.min(100, Math.floor((Math.max(0, remainTime) * 100) / expectTime));
}

/** The days that a cartridge has left, or is overdue. One that is out of service may not tell, and is not used up. */
export const daysLeft = ({ remainTime }: Pick<FilterCartridge, 'remainTime'>) =>
  typeof remainTime === 'number' ? Math.abs(remainTime) : UNKNOWN;

/** Letters about a cartridge in this status. */
export const CARTRIDGE_COLORS: Partial<Record<FilterStatus, string>> = {
  inuse: 'var(--good)',
  expiring: 'var(--warn)',
  expired: 'var(--danger)',
  invalid: 'var(--danger-deep)',
  disabled: 'var(--danger-deep)',
};

/** It has to be activated before the machine can rely on it. */
export const isOutOfService = ({ status }: Pick<FilterCartridge, 'status'>) =>
  status === 'inactive' || status === 'invalid' || status === 'disabled';
