import { DestroyRef, inject } from '@angular/core';

/** One opening of a picker screen: what it starts with, and where its answer goes. */
export interface PickerOpening<Preset, Answer> {
  readonly preset?: Preset;
  answer(answer: Answer): void;
}

/**
 * The door between a screen that asks and the picker screen that answers. Each opening has a preset of its own, and its
 * answer reaches only the asker, also while pickers lie above pickers.
 */
export class PickerDoor<Preset, Answer> {
  private next?: { preset: Preset; settle: (answer?: Answer) => void };

  /** For the asker: opens the picker and gives its answer, or undefined when the operator left without one. */
  ask(preset: Preset, open: () => Promise<unknown>): Promise<Answer | undefined> {
    this.next?.settle();
    return new Promise(settle => {
      const mine = (this.next = { preset, settle });
      const refused = () => {
        if (this.next !== mine) return;
        this.next = undefined;
        settle(undefined);
      };
      open().then(opened => opened || refused(), refused);
    });
  }

  /** For the picker screen, while it is built: takes over the opening. Without an asker nobody hears the answer. */
  enter(): PickerOpening<Preset, Answer> {
    const opening = this.next;
    this.next = undefined;
    if (!opening) return { answer: () => undefined };
    inject(DestroyRef).onDestroy(() => opening.settle());
    return { preset: opening.preset, answer: opening.settle };
  }
}
