import { Component, inject } from '@angular/core';
import { Router } from '@angular/router';
import { EventsBusService } from '@core/events-bus.service';
import { SplashService } from '@core/splash.service';
import { IonContent, NavController } from '@ionic/angular';

/** The white page between the native splash screen and home, while the splash advertisement is decided. */
@Component({
  selector: 'app-splash',
  imports: [IonContent],
  template: `<ion-content><img src="assets/images/splash.png" alt="" /></ion-content>`,
  styles: `
    ion-content {
      --background: var(--surface);
    }
    img {
      position: absolute;
      inset: auto 0 0;
      inline-size: 100%;
    }
  `,
})
export class SplashPage {
  constructor() {
    const router = inject(Router);
    const nav = inject(NavController);
    const splash = inject(SplashService);
    const events = inject(EventsBusService);
    // The advertisement may end after this page has gone; the native splash screen must go all the same.
    const remove = events.$on('splashAdFinish', () => {
      remove();
      splash.hideSplash().catch(() => undefined);
      if (router.url.startsWith('/splash')) nav.navigateRoot('/index/home');
    });
    events.$emit('getSplashAdInfo');
  }
}
