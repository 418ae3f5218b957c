import { Component } from '@angular/core';
import { AdBannerCreativeViewComponent } from './ad-banner-creative-view/ad-banner-creative-view.component';
import { AdPluginComponent } from './ad-plugin/ad-plugin.component';
import { AdSplashComponent } from './ad-splash/ad-splash.component';
import { AppUpdatesComponent } from './app-updates/app-updates.component';
import { LackFluidComponent } from './lack-fluid/lack-fluid.component';
import { QualificationCertAlertComponent } from './qualification-cert-alert/qualification-cert-alert.component';
import { SimCardTipComponent } from './sim-card-tip/sim-card-tip.component';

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
    /* Ionic puts dialogs at 20000, the loading indicator at 40000 and messages at 60000. */
    :host {
      position: relative;
      z-index: 30000;
    }
  `,
})
export class OverlaysComponent {}
