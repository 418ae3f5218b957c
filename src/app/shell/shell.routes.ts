import { Routes } from '@angular/router';
import { comingSoon } from '@ui/coming-soon.route';

export const shellRoutes: Routes = [
  { path: 'splash', loadComponent: () => import('./splash.page').then(m => m.SplashPage) },
  comingSoon('popuppage', ''),
];
