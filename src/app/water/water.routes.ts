import { Routes } from '@angular/router';
import { comingSoon } from '@ui/coming-soon.route';

export const waterRoutes: Routes = [comingSoon('clearwater-home', '饮水')];
