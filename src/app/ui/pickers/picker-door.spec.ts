/*
 * Checks that each answer of a `PickerDoor` reaches the one who asked, and that a question also
 * ends when no answer comes. A test asks first and then lets `screen` enter, the order the door
 * needs, since `enter` takes whatever the last `ask` left.
 */
import { createEnvironmentInjector, EnvironmentInjector, runInInjectionContext } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { PickerDoor } from './picker-door';

describe('PickerDoor', () => {
  const door = () => new PickerDoor<number[], string>();
  const opened = async () => true;
  /** A picker screen that takes the next opening. */
  const screen = (from: PickerDoor<number[], string>) => {
    // An injector of its own gives `enter` a `DestroyRef`, so destroying it plays the picker
    // screen's end without building a component.
    const injector = createEnvironmentInjector([], TestBed.inject(EnvironmentInjector));
    return { opening: runInInjectionContext(injector, () => from.enter()), leave: () => injector.destroy() };
  };

  it('gives each answer to the one who asked, with a picker above a picker', async () => {
    const stores = door();
    const first = stores.ask([1], opened);
    const lower = screen(stores);
    const second = stores.ask([2], opened);
    const upper = screen(stores);
    expect([lower.opening.preset, upper.opening.preset]).toEqual([[1], [2]]);
    // Both openings are taken by now, so the answers may come in reverse order without being
    // swapped.
    upper.opening.answer('from above');
    lower.opening.answer('from below');
    expect([await first, await second]).toEqual(['from below', 'from above']);
  });

  it.each([
    ['the operator goes back', async (stores: PickerDoor<number[], string>) => screen(stores).leave()],
    [
      'a second tap opens the picker anew',
      async (stores: PickerDoor<number[], string>) => void stores.ask([], opened),
    ],
  ])('ends without an answer when %s', async (_, end) => {
    const stores = door();
    const answer = stores.ask([], opened);
    await end(stores);
    expect(await answer).toBeUndefined();
  });

  it('ends without an answer when the picker cannot be opened, and leaves nothing for the next one', async () => {
    const stores = door();
    expect(await stores.ask([], async () => false)).toBeUndefined();
    // The refused opening was cleared, so its empty list must not turn up as this screen's preset.
    expect(screen(stores).opening.preset).toBeUndefined();
  });
});
