import type { LoadingController } from '@ionic/angular';

/** An indicator over the whole screen. Several may stand there at once; each ends by itself. */
export class LoadingIndicator {
  private current?: Promise<HTMLIonLoadingElement>;

  constructor(private readonly loadings: LoadingController) {}

  /** Replaces the words on screen; settles when the new ones are gone. */
  async show(message = 'loading...') {
    this.hide();
    // Unanimated it is gone at once: the words that often follow stand in the same place.
    const loading = this.loadings.create({ message, cssClass: 'my-custom-class', animated: false });
    this.current = loading;
    const element = await loading;
    // Only a dismissal takes an indicator off the page, and this one was never on the screen.
    if (this.current !== loading) return element.remove();
    await element.present();
    if (this.current !== loading) await element.dismiss();
    await element.onDidDismiss();
  }

  /** Also ends one that is still on its way to the screen. */
  hide() {
    void this.current?.then(element => element.dismiss());
    this.current = undefined;
  }
}
