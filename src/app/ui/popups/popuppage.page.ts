/*
 * Shows a title, an optional picture and an optional text as the content of a modal, with one
 * footer button that closes it. The three texts are signal inputs, so whoever creates the modal
 * passes them as component props; an empty picture or text leaves its element out.
 */
import { Component, inject, input } from '@angular/core';
import { IonContent, IonFooter, ModalController } from '@ionic/angular';

/** A help page with one picture, shown in a modal by a tap on a question mark. */
@Component({
  selector: 'app-popuppage',
  imports: [IonContent, IonFooter],
  template: `
    <ion-content class="is-headless" style="--background: var(--surface)">
      <main>
        <h1>{{ title() }}</h1>
        @if (modalImg()) {
          <img [src]="modalImg()" [alt]="title()" />
        }
        @if (desc()) {
          <p>{{ desc() }}</p>
        }
      </main>
    </ion-content>
    <ion-footer class="ion-no-border">
      <div class="bar"><button type="button" class="btn" (click)="close()">我知道了</button></div>
    </ion-footer>
  `,
  styles: `
    main {
      display: grid;
      gap: var(--s16);
      padding: calc(var(--s24) + var(--ion-safe-area-top, 0px)) var(--s16) var(--s24);
    }
    h1 {
      font-size: var(--figure);
    }
    img {
      inline-size: 100%;
    }
    p {
      color: var(--ink-2);
      white-space: pre-line;
    }
    .bar {
      border: 0;
    }
  `,
})
export class PopuppagePage {
  private readonly modals = inject(ModalController);

  readonly title = input('');
  readonly modalImg = input('');
  readonly desc = input('');

  protected async close() {
    // The page holds no reference to its own modal, so it asks the controller for the topmost one;
    // if there is none, nothing is dismissed.
    await (await this.modals.getTop())?.dismiss();
  }
}
