import { Routes } from '@angular/router';
import { comingSoon } from '@ui/coming-soon.route';

export const shellRoutes: Routes = [
  comingSoon('splash', ''),
  comingSoon('popuppage', ''),
];
