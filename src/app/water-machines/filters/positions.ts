import type { Id } from '@api/values';
import type { FilterCartridge, FilterStatus } from '@api/water.records';

/** A numbered place on a water machine, and the cartridge in it. The filter pages hand it to each other as JSON text. */
export interface FilterPosition {
  filterNo?: Id;
  category: string;
  filterName?: string;
  status: FilterStatus;
  /** Without one the place is empty. */
  filterId?: Id | null;
  qrCode?: string | null;
  /** Days; below 0 once it is overdue. */
  remainTime?: number;
}

/** What another page handed over; undefined when it can't be read. */
export function readPosition(text: string): FilterPosition | undefined {
  try {
    const position: unknown = JSON.parse(text);
    if (typeof position === 'object' && position) return { category: '', status: 'inactive', ...position };
  } catch {
    // Somebody has typed the address.
  }
  return undefined;
}

/** The places of a machine. One whose cartridge was never activated counts as empty. */
export function positionsOf(cartridges: FilterCartridge[] | null | undefined): FilterPosition[] {
  return (cartridges ?? []).map(cartridge => {
    const category = cartridge.filterCartridgeShortName.toUpperCase();
    const { status, qrCode, remainTime } = cartridge;
    return {
      filterNo: cartridge.filterCartridgeId,
      category,
      filterName: cartridge.filterCartridgeName,
      status,
      filterId: status === 'inactive' ? undefined : (cartridge.filterId ?? Date.now()),
      qrCode,
      remainTime,
    };
  });
}
