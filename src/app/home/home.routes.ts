/*
 * Maps the paths of the home area to pages that are loaded when first visited. The four main pages
 * are constants because each is reachable twice, inside the tab bar under index and on its own.
 */
import { Route, Routes } from '@angular/router';

const home: Route = {
  path: 'home',
  loadComponent: () => import('./dashboard/home.page').then(m => m.HomePage),
};
const message: Route = {
  path: 'message',
  loadComponent: () => import('./message/message.page').then(m => m.MessagePage),
};
const my: Route = { path: 'my', loadComponent: () => import('./my/my.page').then(m => m.MyPage) };
const functionCenter: Route = {
  path: 'function-center',
  loadComponent: () => import('./function-center/function-center.page').then(m => m.FunctionCenterPage),
};

/**
 * The function center is copied for the tab bar, so that isTab marks the tab and leaves the
 * standalone route without it.
 */
export const homeRoutes: Routes = [
  {
    path: 'index',
    loadComponent: () => import('./tabs/home-tabs.page').then(m => m.HomeTabsPage),
    children: [
      home,
      message,
      my,
      { ...functionCenter, data: { isTab: true } },
      { path: '', pathMatch: 'full', redirectTo: '/index/home' },
    ],
  },

  // The same pages without the tab bar.
  home,
  message,
  my,
  functionCenter,

  {
    path: 'my/agreement-list',
    loadComponent: () => import('./agreement-list/agreement-list.page').then(m => m.AgreementListPage),
  },
  { path: 'my/about', loadComponent: () => import('./about/about.page').then(m => m.AboutPage) },
];
