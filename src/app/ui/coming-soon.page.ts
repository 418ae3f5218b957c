/*
 * Shows a header with the given title over the fixed text "敬请期待", so that a route whose screen is
 * still to come has something to load.
 */
import { Component, input } from '@angular/core';
import { IonContent } from '@ionic/angular';
import { NavHeaderComponent } from './nav-header/nav-header.component';

/** Stands where a screen is still to come. */
@Component({
  selector: 'app-coming-soon',
  imports: [IonContent, NavHeaderComponent],
  template: `
    <app-nav-header [title]="title()" />
    <ion-content>
      <main class="page"><p class="empty">敬请期待</p></main>
    </ion-content>
  `,
})
export class ComingSoonPage {
  readonly title = input('');
}
