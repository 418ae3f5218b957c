import { Component, input } from '@angular/core';
import { Route } from '@angular/router';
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

/** A route, with all that lies below it, whose screen is still to come. */
export function comingSoon(path: string, title: string): Route {
  const loadComponent = () => import('./coming-soon.page').then(m => m.ComingSoonPage);
  return { path, children: [{ path: '**', data: { title }, loadComponent }] };
}
