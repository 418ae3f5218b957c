import type { LoadingController } from '@ionic/angular';

/** Nobody needs to read why he waits so briefly. */
const MOMENT_MS = 300;

/** An indicator over the whole screen. Several may stand there at once; each ends by itself. */
export class LoadingIndicator {
  private current?: Promise<HTMLIonLoadingElement>;
  private late?: ReturnType<typeof setTimeout>;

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

  /** Says that something is under way when it takes longer than a moment. */
  during<Result>(work: Promise<Result>, message = '正在获取数据') {
    clearTimeout(this.late);
    this.late = setTimeout(() => this.show(message), MOMENT_MS);
    return work.finally(this.hide);
  }

  /** Also ends one that is still on its way to the screen. */
  readonly hide = () => {
    clearTimeout(this.late);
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
