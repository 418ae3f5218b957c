/*
 * Checks what is read from a water machine's configuration, the percentage of life left in a
 * cartridge, and the text for a signal strength. Each table pairs inputs with the expected result,
 * including broken or absent values.
 */
import type { FilterCartridge, FilterStatus } from '@api/water.records';
import { lifeLeft } from './cartridges';
import { faceScreenSignal } from './face-screen-signal';
import { machineTraits } from './machine-traits';

const cartridge = (status: FilterStatus, more: Partial<FilterCartridge> = {}) => ({
  filterCartridgeId: 1,
  filterCartridgeShortName: 'PP',
  status,
  ...more,
});
/**
 * Builds ten entries and leaves those not named empty, so a case lists only the positions it is
 * about.
 */
const configured = (values: Record<number, string>) =>
  JSON.stringify(Array.from({ length: 10 }, (_, position) => ({ value: values[position] ?? '' })));

describe('what a water machine is', () => {
  // Both cartridges stay the same throughout, so differences between the results come from the
  // configuration alone.
  it.each([
    ['a machine with all its features', configured({ 0: '01', 1: '3', 9: 'C001' }), [3, true, true, true]],
    ['a boiler, which needs no filters', configured({ 0: '02', 9: '4000' }), [0, true, false, false]],
    ['a machine without filters', configured({ 1: '2', 2: '00' }), [2, false, false, false]],
    ['a broken configuration', '{"value":', [0, true, true, false]],
    ['an empty record in place of the list', '{}', [0, true, true, false]],
  ])('%s', (_, configuration, [taps, hasFilters, hasInvalidFilters, drainsRemotely]) =>
    expect(machineTraits(configuration, [cartridge('inuse'), cartridge('inactive')])).toMatchObject({
      taps,
      hasFilters,
      hasInvalidFilters,
      drainsRemotely,
    }),
  );

  // 29 of 100 guards the order of the arithmetic: dividing first gives 28.999…, which rounds down
  // to 28.
  it.each([
    [{ remainTime: 45, expectTime: 180 }, 25],
    [{ remainTime: 29, expectTime: 100 }, 29],
    [{ remainTime: -3, expectTime: 180 }, 0],
    [{ remainTime: 200, expectTime: 180 }, 100],
    [{ remainTime: 10 }, undefined],
    [{ expectTime: 180 }, undefined],
  ])('knows how much life a cartridge has left: %o', (times, percent) =>
    expect(lifeLeft(cartridge('inuse', times))).toBe(percent),
  );

  // Bands end on whole numbers: -98.5 misses -98 but lies above -99, where the next band starts,
  // so the screen's own word remains.
  it.each([
    [-60, '4格(非常好)'],
    [-98, '4格(非常好)'],
    [-99, '3格(较好)'],
    ['-118', '2格(正常)'],
    [-119, '1格(较差)'],
    [-140, '0格(非常差)'],
    [-141, 'LTE'],
    [-98.5, 'LTE'],
    ['', 'LTE'],
  ])('says %s dBm in bars', (dBm, text) =>
    expect(faceScreenSignal({ '4Ginfo': 'LTE', dBm })[0].value).toBe(text),
  );
});
