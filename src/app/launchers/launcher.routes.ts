import { Routes } from '@angular/router';
import { comingSoon } from '@ui/coming-soon.page';

export const launcherRoutes: Routes = [
  comingSoon('launcher-home', '投放器'),
];
