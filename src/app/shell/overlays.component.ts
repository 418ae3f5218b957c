import { Component, ElementRef, inject } from '@angular/core';
import { onBackButton } from '@native/app';
import { AdBannerCreativeViewComponent } from './ad-banner-creative-view/ad-banner-creative-view.component';
import { AdPluginComponent } from './ad-plugin/ad-plugin.component';
import { AdSplashComponent } from './ad-splash/ad-splash.component';
import { AppUpdatesComponent } from './app-updates/app-updates.component';
import { LackFluidComponent } from './lack-fluid/lack-fluid.component';
import { QualificationCertAlertComponent } from './qualification-cert-alert/qualification-cert-alert.component';
import { SimCardTipComponent } from './sim-card-tip/sim-card-tip.component';

/** Above the handlers of everything that opens on a page, or over it. */
const OVER_ALL = 200;

/** What may come over any page, the lowest first. Each is always there, and shows itself when its event comes. */
@Component({
  selector: 'app-overlays',
  imports: [
    AdBannerCreativeViewComponent,
    AdPluginComponent,
    AdSplashComponent,
    AppUpdatesComponent,
    LackFluidComponent,
    QualificationCertAlertComponent,
    SimCardTipComponent,
  ],
  template: `
    <app-lack-fluid />
    <app-sim-card-tip />
    <app-qualification-cert-alert />
    <app-updates />
    <app-ad-plugin />
    <app-ad-banner-creative-view />
    <app-ad-splash />
  `,
  styles: `
    /* Above the pages and what they open; below toasts and the loading indicator. */
    :host {
      position: relative;
      z-index: 60000;
    }
  `,
})
export class OverlaysComponent {
  private readonly element = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;

  constructor() {
    onBackButton(OVER_ALL, next => this.pressBack(next));
  }

  /** The phone's back button taps the button that puts the topmost one off; where there is none, it stays. */
  private pressBack(next: () => void) {
    const top = [...this.element.querySelectorAll('[aria-modal]')].at(-1);
    if (top) top.querySelector<HTMLElement>('[data-back]')?.click();
    else next();
  }
}
