import { EnvironmentInjector, inject, runInInjectionContext } from '@angular/core';

/** Makes a part of a screen that lives on when the screen has gone: `outliving(() => pollUntil(…))`. */
export function outliving<Part>(make: () => Part) {
  return runInInjectionContext(inject(EnvironmentInjector), make);
}
