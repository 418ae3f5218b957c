import { stateAtOpening } from './drain-state';

it.each([
  ['0', '64', 'ready'],
  ['0', '65', 'hot'],
  ['1', '90', 'draining'],
  ['true', '20', 'draining'],
  ['false', '90', 'hot'],
  ['', '', 'ready'],
  ['undefined', '{', 'ready'],
])('draining %s at %s℃ is %s', (isDraining, temperature, state) => {
  expect(stateAtOpening(isDraining, temperature)).toBe(state);
});
