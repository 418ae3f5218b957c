import { Component, inject } from '@angular/core';
import { Router } from '@angular/router';
import { AdInfoService } from '@api/ad-info.service';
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
  private readonly events = inject(EventsBusService);
  private readonly adInfo = inject(AdInfoService);

  constructor() {
    const router = inject(Router);
    const nav = inject(NavController);
    const splash = inject(SplashService);
    // The advertisement may end after this page has gone; the native splash screen must go all the same.
    const remove = this.events.$on('splashAdFinish', () => {
      remove();
      splash.hideSplash().catch(() => undefined);
      if (router.url.startsWith('/splash')) nav.navigateRoot('/index/home');
    });
    void this.decide();
  }

  /** Most days the place is empty, and then nothing holds up the start. */
  private async decide() {
    const place = await this.adInfo.getAdPlacementInfo('home', 1, 1);
    this.events.$emit(place?.id ? 'getSplashAdInfo' : 'splashAdFinish');
  }
}
