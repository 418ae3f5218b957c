import { Routes } from '@angular/router';
import { comingSoon } from '@ui/coming-soon.route';

export const shellRoutes: Routes = [
  comingSoon('splash', ''),
  { path: 'popuppage', loadComponent: () => import('@ui/popups/popuppage.page').then(m => m.PopuppagePage) },
];
