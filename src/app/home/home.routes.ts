import { Routes } from '@angular/router';
import { comingSoon } from '@ui/coming-soon.route';

/** The pages of the tabs; each also opens without the tab bar. */
const tabs: Routes = [
  { path: 'home', loadComponent: () => import('./dashboard/home.page').then(m => m.HomePage) },
  comingSoon('message', '消息'),
  comingSoon('my', '我的'),
  comingSoon('function-center', '工作台'),
];

export const homeRoutes: Routes = [
  {
    path: 'index',
    loadComponent: () => import('./tabs/home-tabs.page').then(m => m.HomeTabsPage),
    children: [...tabs, { path: '', pathMatch: 'full', redirectTo: '/index/home' }],
  },
  ...tabs,
];
