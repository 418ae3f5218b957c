/*
 * Maps three addresses to pages whose code is fetched only when the router first needs it.
 */
import { Routes } from '@angular/router';

export const shellRoutes: Routes = [
  { path: 'splash', loadComponent: () => import('./splash.page').then(m => m.SplashPage) },
  { path: 'popuppage', loadComponent: () => import('@ui/popups/popuppage.page').then(m => m.PopuppagePage) },
  { path: 'search', loadComponent: () => import('@ui/search/search.page').then(m => m.SearchPage) },
];
