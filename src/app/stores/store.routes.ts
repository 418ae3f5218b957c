/*
 * Maps the paths of the store screens to what they show. Four of them load their page with a
 * dynamic import, so its code is fetched only when the path is visited; the others go through
 * comingSoon with a path and a title.
 */
import { Routes } from '@angular/router';
import { comingSoon } from '@ui/coming-soon.route';

export const storeRoutes: Routes = [
  comingSoon('select-service-subject', '选择学校/酒店/公寓'),
  comingSoon('edit-service-subject', '学校/酒店/公寓'),
  comingSoon('sales-points-home', '营业点'),
  comingSoon('outlets-management/:type', '营业点'),
  { path: 'location', loadComponent: () => import('./location/location.page').then(m => m.LocationPage) },
  { path: 'search', loadComponent: () => import('./search/search.page').then(m => m.SearchPage) },
  {
    path: 'stores-selector/:type',
    // The page reads this parameter by the name "type": "readonly" ignores a tap on a store,
    // "multiple" keeps the other choices, and anything else leaves one store at most after a tap.
    loadComponent: () => import('./stores-selector/stores-selector.page').then(m => m.StoresSelectorPage),
  },
  {
    path: 'service-subject-select/:mode',
    loadComponent: () =>
      import('./service-subject-select/service-subject-select.page').then(m => m.ServiceSubjectSelectPage),
  },
  comingSoon('room-management', '房间管理'),
  comingSoon('set-operationalsetting', '运营设置'),
  comingSoon('qrcode/:serviceSubjectId', '二维码'),
  comingSoon('business-hours/:category', '运营时间'),
  comingSoon('set-business-hours/:category/:type', '运营时间'),
  comingSoon('set-service-phone/:category/:type', '客服电话'),
  comingSoon('service-phone/:category', '客服电话'),
];
