import { Routes } from '@angular/router';
import { SplashPage } from './splash.page';

export const shellRoutes: Routes = [
  { path: 'splash', component: SplashPage },
  { path: 'popuppage', loadComponent: () => import('@ui/popups/popuppage.page').then(m => m.PopuppagePage) },
  { path: 'search', loadComponent: () => import('@ui/search/search.page').then(m => m.SearchPage) },
];
