import { DestroyRef, inject } from '@angular/core';
import { LoadingController } from '@ionic/angular';

/**
 * A loading indicator for work that takes several calls. The app's common one ends with any reply; this one ends when
 * its screen says so, or goes.
 */
export function ownLoading() {
  const loadings = inject(LoadingController);
  let current: Promise<HTMLIonLoadingElement> | undefined;

  const hide = () => {
    current?.then(element => element.dismiss());
    current = undefined;
  };
  const show = (message = 'loading...') => {
    hide();
    current = loadings.create({ message }).then(async element => {
      await element.present();
      return element;
    });
  };
  inject(DestroyRef).onDestroy(hide);
  return { show, hide };
}
