/*
 * Maps the price URLs to their pages, each loaded by a dynamic import when the router first needs
 * it, so that no page is bundled with the route table. The pages for washers, water, showers,
 * control boxes and launchers are children of price-home, while manger-price stands beside it.
 * URLs have to match the path strings letter for letter, so a new spelling here breaks the links
 * that use the old one.
 */
import { Routes } from '@angular/router';

/**
 * The price-home entry has no component of its own, so its children render in the outlet that
 * these routes belong to.
 */
export const priceRoutes: Routes = [
  {
    path: 'price-home',
    children: [
      {
        path: '',
        pathMatch: 'full',
        // With the full match this page answers just for price-home with nothing after it;
        // price-home/shower-set-price goes on to the sibling of that path.
        loadComponent: () => import('./home/price-home.page').then(m => m.PriceHomePage),
      },

      // Washers and dryers
      {
        path: 'wahser-device-kind',
        loadComponent: () => import('./kinds/washer-device-kind.page').then(m => m.WasherDeviceKindPage),
      },
      {
        path: 'washer-price-details',
        loadComponent: () => import('./washer/washer-price-details.page').then(m => m.WasherPriceDetailsPage),
      },
      {
        path: 'washer-set-price',
        loadComponent: () => import('./washer/washer-set-price.page').then(m => m.WasherSetPricePage),
      },

      // Drinking water
      {
        path: 'clearwater-price-detail',
        loadComponent: () =>
          import('./water/clearwater-price-detail.page').then(m => m.ClearwaterPriceDetailPage),
      },
      {
        path: 'water-special-price',
        loadComponent: () => import('./water/water-special-price.page').then(m => m.WaterSpecialPricePage),
      },

      // Showers
      {
        path: 'shower-price-detail',
        loadComponent: () => import('./shower/shower-price-detail.page').then(m => m.ShowerPriceDetailPage),
      },
      {
        path: 'shower-set-price',
        // The shower detail page passes this same path as its editor, so the two strings have to
        // change together.
        loadComponent: () => import('./shower/shower-set-price.page').then(m => m.ShowerSetPricePage),
      },

      // Power controllers
      {
        path: 'control-box-device-kind',
        loadComponent: () =>
          import('./kinds/control-box-device-kind.page').then(m => m.ControlBoxDeviceKindPage),
      },
      {
        path: 'control-box-price-details',
        loadComponent: () =>
          import('./control-box/control-box-price-details.page').then(m => m.ControlBoxPriceDetailsPage),
      },
      {
        path: 'control-box-set-price',
        loadComponent: () =>
          import('./control-box/control-box-set-price.page').then(m => m.ControlBoxSetPricePage),
      },

      // Launchers
      {
        path: 'launcher-price-detail',
        loadComponent: () =>
          import('./launcher/launcher-price-detail.page').then(m => m.LauncherPriceDetailPage),
      },
      {
        path: 'launcher-set-price',
        loadComponent: () => import('./launcher/launcher-set-price.page').then(m => m.LauncherSetPricePage),
      },
    ],
  },
  {
    path: 'manger-price',
    loadComponent: () => import('./overview/manager-price.page').then(m => m.ManagerPricePage),
  },
];
