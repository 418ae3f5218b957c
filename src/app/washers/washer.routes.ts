import { Routes } from '@angular/router';
import { comingSoon } from '@ui/coming-soon.route';

export const washerRoutes: Routes = [
  comingSoon('washer-home', '洗烘'),
];
