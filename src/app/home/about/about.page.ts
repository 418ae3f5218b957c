/*
 * Shows the paragraphs about the company in a single card, with the texts taken from the settings.
 */
import { Component } from '@angular/core';
import { IonContent } from '@ionic/angular';
import { settings } from '@settings';
import { NavHeaderComponent } from '@ui/nav-header/nav-header.component';

/** Who stands behind the app. */
@Component({
  selector: 'app-about',
  imports: [IonContent, NavHeaderComponent],
  template: `
    <app-nav-header title="关于我们" />
    <ion-content>
      <main class="page">
        <section class="card">
          @for (text of aboutTextList; track text) {
            <p>{{ text }}</p>
          }
        </section>
      </main>
    </ion-content>
  `,
  styles: `
    .card {
      display: grid;
      gap: var(--s12);
    }
    p {
      line-height: 1.7;
    }
  `,
})
export class AboutPage {
  /**
   * Read once when the page is built. The texts serve as track keys in the template, so no two
   * should be equal.
   */
  protected readonly aboutTextList = settings.aboutTexts;
}
