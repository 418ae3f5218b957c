import { EnvironmentInjector, inject, Injector, runInInjectionContext } from '@angular/core';

/**
 * Makes a part of a screen that lives on when the screen has gone: `outliving(() => pollUntil(…))`. What it would end
 * with is an injector of its own, so that it is forgotten as soon as nothing needs it: the app's own would keep it, and
 * with it the whole screen.
 */
export function outliving<Part>(make: () => Part) {
  return runInInjectionContext(Injector.create({ providers: [], parent: inject(EnvironmentInjector) }), make);
}
