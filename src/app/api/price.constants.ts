import { names } from './names';
import type { PriceKind } from './price.records';
import type { Id } from './values';

/** Groups of prices by `priceType`. */
export const PriceType = { default: 2, special: 3, promotion: 4 } as const;

/** The five kinds of prices that service subjects are listed by. */
export type PriceCategory = Extract<
  PriceKind,
  'washer' | 'water' | 'shower' | 'power_controller' | 'washingPartner'
>;

/** Water devices have this device type in every request about prices. */
export const WATER_TYPE_ID = 5;

/** The device type by which the groups of launchers are listed, though nothing else about them names one. */
export const groupsTypeId = (kind: PriceKind) => (kind === 'washingPartner' ? 1 : undefined);

const WASHER_TYPE_IDS = ['1', '2', '3', '4', '6', '7', '8', '9', '10'];
const PROGRAM_KINDS = ['selfClean', 'washtemp', 'UVDisinfect', 'auto_launch'] as const;

/** Whose price paths a washer's device type uses; nothing for a type that nobody knows, which must not become a path. */
export function washerPriceKind(deviceTypeId: Id | undefined) {
  if (WASHER_TYPE_IDS.includes(String(deviceTypeId))) return 'washer';
  return PROGRAM_KINDS.find(kind => kind === deviceTypeId);
}

/**
 * A program of such a type as promotions name it, with what its price buys. A dryer may sell the same one for several
 * times, each with its own price; one without minutes is sold by ten of them.
 */
export function promotedName(program: { workModelName?: string; workTime?: unknown }, typeName = '') {
  const { workModelName: name = '', workTime } = program;
  if (name.includes('分钟')) return name;
  if (Number(workTime) > 0) return `${name} ${workTime}分钟`;
  return typeName.includes('烘干') ? `${name} 每10分钟` : name;
}

/** What drinking water is billed by. Steps are always steps of volume. */
export const waterBillingName = names({ 0: '按流量计费', 2: '按流量计费' }, '按时长计费');

/** What a shower is billed by. */
export const showerBillingName = names({ 1: '按流量计费', 2: '按占用时长计费' }, '按开阀时长计费');

/** The volume that a price of water buys. */
export const volumeName = names({ 0: '1L' }, '10L');
