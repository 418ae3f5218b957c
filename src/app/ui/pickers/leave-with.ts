import { inject } from '@angular/core';
import { NavController } from '@ionic/angular';
import type { PickerOpening } from './picker-door';

/**
 * For a picker screen: goes back and gives the answer when the asker is on top again and can act on it at once.
 * A second tap on the way out does nothing.
 */
export function leaveWith<Answer>(opening: Pick<PickerOpening<unknown, Answer>, 'answer'>) {
  const nav = inject(NavController);
  let leaving = false;
  return async (answer: Answer) => {
    if (leaving) return;
    leaving = true;
    await nav.pop();
    opening.answer(answer);
  };
}
