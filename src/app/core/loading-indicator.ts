import type { LoadingController } from '@ionic/angular';

/** An indicator over the whole screen. Several may stand there at once; each ends by itself. */
export class LoadingIndicator {
  private current?: Promise<HTMLIonLoadingElement>;

  constructor(private readonly loadings: LoadingController) {}

  /** Replaces the words on screen; settles when the new ones are gone. */
  async show(message = 'loading...') {
    this.take()?.then(element => element.dismiss());
    const loading = this.loadings.create({ message, cssClass: 'my-custom-class' });
    this.current = loading;
    const element = await loading;
    // Only a dismissal takes an indicator off the page, and this one was never on the screen.
    if (this.current !== loading) return element.remove();
    await element.present();
    if (this.current !== loading) await element.dismiss();
    await element.onDidDismiss();
  }

  /** Also ends one that is still on its way to the screen. */
  readonly hide = () => {
    this.take()?.then(element => {
      // Out of sight at once, even while it is fading in: the words that often follow stand in the same place.
      element.style.display = 'none';
      return element.dismiss();
    });
  };

  private take() {
    const loading = this.current;
    this.current = undefined;
    return loading;
  }
}
