import { Component } from '@angular/core';
import { IonApp, IonRouterOutlet, mdTransitionAnimation } from '@ionic/angular';

@Component({
  selector: 'app-root',
  imports: [IonApp, IonRouterOutlet],
  template: `
    <ion-app>
      <ion-router-outlet [animation]="md" [swipeGesture]="false" />
    </ion-app>
  `,
})
export class AppComponent {
  readonly md = mdTransitionAnimation;
}
