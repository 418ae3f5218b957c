import { Routes } from '@angular/router';
import { comingSoon } from '@ui/coming-soon.route';

export const boxRoutes: Routes = [comingSoon('norvubox-home', '洗衣柜')];
