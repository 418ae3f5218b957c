/*
 * Checks the distance against values that can be worked out by hand from a radius of 6371 km.
 */
import { polylineDistanceKm } from './map';

it.each([
  ['the same point', [117, 31], [117, 31], 0],
  ['a degree to the north', [117, 31], [117, 32], 111.2],
  ['a degree to the east, shorter far from the equator', [117, 60], [118, 60], 55.6],
  ['the other side of the earth', [0, 0], [180, 0], 20015.1],
] as const)('knows the distance to %s', (_, from, to, expected) => {
  // The rows are read-only tuples, hence the copies; one decimal place tolerates 0.05 km.
  expect(polylineDistanceKm([...from], [...to])).toBeCloseTo(expected, 1);
});
