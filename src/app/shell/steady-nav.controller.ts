import { Location } from '@angular/common';
import { inject, Injectable } from '@angular/core';
import {
  type NavigationExtras,
  NavigationSkipped,
  NavigationStart,
  Router,
  UrlSerializer,
} from '@angular/router';
import { NavController, Platform } from '@ionic/angular';

/**
 * Ionic's controller forgets "root" and "back" when a navigation takes the place of one that is still loading, and then
 * piles the new page on the old ones. This one keeps to what it was told. Nor does Ionic's make texts of query parameters,
 * and "undefined" of those without a value.
 */
@Injectable()
export class SteadyNavController extends NavController {
  private told?: Parameters<NavController['setDirection']>;

  constructor() {
    const router = inject(Router);
    super(inject(Platform), inject(Location), inject(UrlSerializer), router);
    // Angular's own leaves out parameters without a value and makes texts of the others, as an address has them.
    this['navigate'] = (url: string | unknown[], options: NavigationExtras) =>
      router.navigate([url].flat(), options);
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
