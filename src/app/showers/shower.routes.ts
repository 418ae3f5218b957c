import { Routes } from '@angular/router';
import { comingSoon } from '@ui/coming-soon.route';

export const showerRoutes: Routes = [
  comingSoon('shower-home', '淋浴'),
  comingSoon('sim-communication', '通信信息'),
];
