/*
 * Maps the addresses of the store section to their pages. Each page sits behind a dynamic import,
 * so its code is fetched when the router first needs that route and not with this table. Segments
 * that begin with a colon hand a value to the page. The three tap settings load one and the same
 * page, which can tell them apart by the route's data.
 */
import { Routes } from '@angular/router';

export const storeRoutes: Routes = [
  // Service subjects, their stores, and the rooms of a store
  {
    path: 'sales-points-home',
    loadComponent: () =>
      import('./sales-points-home/sales-points-home.page').then(m => m.SalesPointsHomePage),
  },
  {
    path: 'select-service-subject',
    loadComponent: () =>
      import('./select-service-subject/select-service-subject.page').then(m => m.SelectServiceSubjectPage),
  },
  {
    path: 'edit-service-subject',
    loadComponent: () =>
      import('./edit-service-subject/edit-service-subject.page').then(m => m.EditServiceSubjectPage),
  },
  {
    path: 'qrcode/:serviceSubjectId',
    // The id is part of the path, so "qrcode" without one does not match this route.
    loadComponent: () => import('./qrcode/qrcode.page').then(m => m.QrcodePage),
  },
  {
    path: 'outlets-management/:type',
    // One page serves every value of type: "outlets-management/a" and "outlets-management/b" both
    // load it.
    loadComponent: () =>
      import('./outlets-management/outlets-management.page').then(m => m.OutletsManagementPage),
  },
  {
    path: 'room-management',
    loadComponent: () => import('./room-management/room-management.page').then(m => m.RoomManagementPage),
  },

  // What is set for many stores at once
  {
    path: 'bat-set-location',
    loadComponent: () => import('./device-settings/bat-set-location.page').then(m => m.BatSetLocationPage),
  },
  {
    path: 'bat-set-password',
    loadComponent: () => import('./device-settings/bat-set-password.page').then(m => m.BatSetPasswordPage),
  },
  { path: 'bat-set-conversionfactor', data: { what: 'timeRatio' }, loadComponent: tapPage },
  { path: 'bat-set-pulseequivalent', data: { what: 'pulse' }, loadComponent: tapPage },
  { path: 'bat-set-watereffuentratio', data: { what: 'outRatio' }, loadComponent: tapPage },
  {
    path: 'set-operationalsetting',
    loadComponent: () =>
      import('./set-operationalsetting/set-operationalsetting.page').then(m => m.SetOperationalsettingPage),
  },
  {
    path: 'business-hours/:category',
    loadComponent: () => import('./business-hours/business-hours.page').then(m => m.BusinessHoursPage),
  },
  {
    path: 'set-business-hours/:category/:type',
    // Both segments are required here, while "business-hours" takes the category alone. The
    // service phone pair below is built the same way.
    loadComponent: () =>
      import('./set-business-hours/set-business-hours.page').then(m => m.SetBusinessHoursPage),
  },
  {
    path: 'service-phone/:category',
    loadComponent: () => import('./service-phone/service-phone.page').then(m => m.ServicePhonePage),
  },
  {
    path: 'set-service-phone/:category/:type',
    loadComponent: () =>
      import('./set-service-phone/set-service-phone.page').then(m => m.SetServicePhonePage),
  },

  // Pickers
  {
    path: 'stores-selector/:type',
    loadComponent: () => import('./stores-selector/stores-selector.page').then(m => m.StoresSelectorPage),
  },
  {
    path: 'service-subject-select/:mode',
    loadComponent: () =>
      import('./service-subject-select/service-subject-select.page').then(m => m.ServiceSubjectSelectPage),
  },
  { path: 'location', loadComponent: () => import('./location/location.page').then(m => m.LocationPage) },

  // Routers
  {
    path: 'shower-home/router-list',
    // The slash is part of one path: this table has no "shower-home" route for the three router
    // pages to be children of.
    loadComponent: () => import('./routers/router-list.page').then(m => m.RouterListPage),
  },
  {
    path: 'shower-home/router-detail',
    loadComponent: () => import('./routers/router-detail.page').then(m => m.RouterDetailPage),
  },
  {
    path: 'shower-home/router-related-devicelist',
    loadComponent: () =>
      import('./routers/router-related-devicelist.page').then(m => m.RouterRelatedDevicelistPage),
  },
];

/**
 * Has to stay a function declaration. The table above reads tapPage while the module is being
 * evaluated, and only a hoisted declaration exists by then; a const arrow function down here would
 * throw.
 */
function tapPage() {
  return import('./device-settings/bat-set-tap.page').then(m => m.BatSetTapPage);
}
