import { Component, input } from '@angular/core';
import { IonHeader } from '@ionic/angular';

@Component({
  selector: 'app-nav-header',
  imports: [IonHeader],
  template: `<ion-header class="ion-no-border"><div class="topbar"><span></span><h1>{{ title() }}</h1></div></ion-header>`,
  styles: `:host { display: contents; }`,
})
export class NavHeaderComponent {
  readonly title = input('');
}
