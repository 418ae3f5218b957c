import type { FilterStatus } from '../../src/app/api/water.records';
import type { Cartridge, Machine } from '../water/waters';

const CATEGORIES = ['PP', 'UDF', 'CTO', 'RO', 'T33'];
/** Days that a cartridge lasts. */
export const lifeOf = (category: string) => (category === 'RO' ? 720 : 180);

interface Build {
  /** "01" a dispenser, "02" a boiler. */
  kind?: string;
  taps?: string;
  /** "00" none. */
  filters?: string;
  /** "02" by another system. */
  control?: string;
  /** Of its cartridges in their order; the rest are in use. */
  statuses?: FilterStatus[];
  waterTemperature?: number;
}

/** A water machine as it leaves the works, or as it has run for a while. */
export function newMachine({
  kind = '01',
  taps = '2',
  filters = '01',
  control = '01',
  statuses = [],
  waterTemperature = 58,
}: Build): Machine {
  const cartridges = CATEGORIES.map((category, index): Cartridge => {
    const status = statuses[index] ?? 'inuse';
    const expectTime = lifeOf(category);
    const left = { inuse: 0.4 + index / 10, expiring: 0.05, expired: -0.05 }[status as string];
    return {
      filterCartridgeId: index + 1,
      filterCartridgeShortName: category,
      status,
      expectTime,
      remainTime: left && Math.round(left * expectTime),
      log: [],
    };
  });
  return {
    configuration: [kind, taps, filters, '00', '00', '00', '00', control, '00', '8000'],
    cartridges: filters === '00' ? [] : cartridges,
    waterTemperature,
    isEco: false,
    calibrations: [],
  };
}
