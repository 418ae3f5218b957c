/*
 * Checks that `has` and `devices` may differ: a device ticked with its store can show as ticked
 * yet be left out of what is done.
 */
import { DeviceSelection } from './device-selection';

describe('the devices ticked in a list', () => {
  it('leaves out what does not join when its store is ticked, until it is ticked by itself', () => {
    const [old, recent, free] = ['old', 'recent', 'free'].map(virtualId => ({ virtualId }));
    const selection = new DeviceSelection(
      device => device !== free,
      device => device !== old,
    );
    const state = () => [
      [old, recent, free].filter(device => selection.has(device)).map(({ virtualId }) => virtualId),
      selection.devices().map(({ virtualId }) => virtualId),
    ];

    selection.add([old, recent, free]);
    // `free` is not allowed at all, while `old` is ticked but set aside.
    expect(state()).toEqual([['old', 'recent'], ['recent']]);
    selection.toggle(old);
    expect(state()).toEqual([['recent'], ['recent']]);
    // Ticked by itself, `old` is no longer set aside, and it now stands last.
    selection.toggle(old);
    expect(state()).toEqual([
      ['old', 'recent'],
      ['recent', 'old'],
    ]);
  });
});
