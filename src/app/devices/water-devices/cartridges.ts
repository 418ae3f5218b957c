import type { FilterCartridge, FilterStatus } from '@api/water.records';

/** The life that a cartridge has left, in whole percent; undefined when nobody knows how long it lasts. */
export function lifeLeft({ remainTime = 0, expectTime }: Pick<FilterCartridge, 'remainTime' | 'expectTime'>) {
  return expectTime ? Math.min(100, Math.floor((Math.max(0, remainTime) / expectTime) * 100)) : undefined;
}

/** Letters about a cartridge in this status. */
export const CARTRIDGE_COLORS: Partial<Record<FilterStatus, string>> = {
  inuse: 'var(--good)',
  expiring: 'var(--warn)',
  expired: 'var(--danger)',
  invalid: 'color-mix(in srgb, var(--danger) 70%, black)',
  disabled: 'color-mix(in srgb, var(--danger) 70%, black)',
};

/** It has to be activated before the machine can rely on it. */
export const isOutOfService = ({ status }: Pick<FilterCartridge, 'status'>) =>
  status === 'inactive' || status === 'invalid' || status === 'disabled';
