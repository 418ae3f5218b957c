import { waterMachineKind, type WaterMachineKind } from '@api/water.constants';
import type { FilterCartridge, MachineConfiguration } from '@api/water.records';
import { hexBit15Set } from '@core/common-utils';
import { isOutOfService } from './cartridges';

/** What a water machine is and can do. */
export interface MachineTraits {
  kind: WaterMachineKind;
  taps: number;
  hasFilters: boolean;
  /** It lost part of its connected functions until they are activated. */
  hasInvalidFilters: boolean;
  /** Another system runs it. */
  isControlledOutside: boolean;
  drainsRemotely: boolean;
}

/**
 * Reads the configuration of a water machine, as JSON text or as the list itself. One that is missing or broken counts
 * as that of a dispenser with filters.
 */
export function machineTraits(
  configuration: string | MachineConfiguration | null | undefined,
  cartridges: FilterCartridge[] | null = [],
): MachineTraits {
  const values = valuesOf(configuration);
  const kind = waterMachineKind(values[0]);
  const hasFilters = values[2] !== '00';
  return {
    kind,
    taps: Number(values[1]) || 0,
    hasFilters,
    hasInvalidFilters: kind !== 'waterBoiler' && hasFilters && (cartridges ?? []).some(isOutOfService),
    isControlledOutside: values[7] === '02',
    drainsRemotely: hexBit15Set(values[9]),
  };
}

function valuesOf(configuration: string | MachineConfiguration | null | undefined): (string | undefined)[] {
  try {
    const list: unknown = typeof configuration === 'string' ? JSON.parse(configuration) : configuration;
    return Array.isArray(list) ? list.map(item => item?.value) : [];
  } catch {
    return [];
  }
}
