import { names } from './names';
import type { PriceKind } from './price.records';
import { washerTypes } from './washer-types';

/** Groups of prices by `priceType`. */
export const PriceType = { default: 2, special: 3, promotion: 4 } as const;

/** The five kinds of prices that service subjects are listed by. */
export type PriceCategory = Extract<
  PriceKind,
  'washer' | 'water' | 'shower' | 'power_controller' | 'washingPartner'
>;

/** Water devices have this device type in every request about prices. */
export const WATER_TYPE_ID = 5;

const WASHER_TYPE_IDS = ['7', ...washerTypes.map(({ id }) => String(id))];
/** Programs that a washer sells beside washing have price paths of their own. */
type WasherPriceKind = 'washer' | 'selfClean' | 'washtemp' | 'UVDisinfect' | 'auto_launch';

/** Whose price paths a device type uses. It comes from the page's address: what is no plain word must not become a path. */
export function washerPriceKind(deviceTypeId: string): WasherPriceKind | undefined {
  if (WASHER_TYPE_IDS.includes(deviceTypeId)) return 'washer';
  return /^\w+$/.test(deviceTypeId) ? (deviceTypeId as WasherPriceKind) : undefined;
}

/** What drinking water is billed by. Steps are always steps of volume. */
export const waterBillingName = names({ 0: '按流量计费', 2: '按流量计费' }, '按时长计费');

/** What a shower is billed by. */
export const showerBillingName = names({ 1: '按流量计费', 2: '按占用时长计费' }, '按开阀时长计费');

/** The volume that a price of water buys. */
export const volumeName = names({ 0: '1L' }, '10L');
