import { Location } from '@angular/common';
import { inject, Injectable } from '@angular/core';
import { NavigationSkipped, NavigationStart, Router, UrlSerializer } from '@angular/router';
import { NavController, Platform } from '@ionic/angular';

/**
 * Ionic's controller forgets "root" and "back" when a navigation takes the place of one that is still loading, and then
 * piles the new page on the old ones. This one keeps to what it was told.
 */
@Injectable()
export class SteadyNavController extends NavController {
  private told?: Parameters<NavController['setDirection']>;

  constructor() {
    const router = inject(Router);
    super(inject(Platform), inject(Location), inject(UrlSerializer), router);
    // The one that gives way has ended by the time the new one starts.
    router.events.subscribe(event => {
      if (event instanceof NavigationStart && this.told) super.setDirection(...this.told);
      if (event instanceof NavigationStart || event instanceof NavigationSkipped) this.told = undefined;
    });
  }

  override setDirection(...told: Parameters<NavController['setDirection']>) {
    this.told = told;
    super.setDirection(...told);
  }
}
