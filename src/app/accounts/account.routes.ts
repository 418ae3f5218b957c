/*
 * Maps the addresses of the account screens to their pages. Each page is fetched by a dynamic
 * import when its route is first needed, which keeps it out of the bundle that holds this list.
 * Pages and services navigate to absolute addresses such as /login, so these entries serve them
 * only when the list is mounted without a prefix.
 */
import { Routes } from '@angular/router';

export const accountRoutes: Routes = [
  { path: 'login', loadComponent: () => import('./login/login.page').then(m => m.LoginPage) },
  { path: 'register', loadComponent: () => import('./register/register.page').then(m => m.RegisterPage) },
  { path: 'entrust', loadComponent: () => import('./entrust/entrust.page').then(m => m.EntrustPage) },
  {
    path: 'forgetpassword',
    loadComponent: () => import('./forgetpassword/forgetpassword.page').then(m => m.ForgetpasswordPage),
  },
  { path: 'setphone', loadComponent: () => import('./setphone/setphone.page').then(m => m.SetphonePage) },
  {
    path: 'registerstatus',
    loadComponent: () => import('./registerstatus/registerstatus.page').then(m => m.RegisterstatusPage),
  },
  {
    path: 'changepassword',
    loadComponent: () => import('./changepassword/changepassword.page').then(m => m.ChangepasswordPage),
  },
  { path: 'setting', loadComponent: () => import('./setting/setting.page').then(m => m.SettingPage) },
  { path: 'memberin', loadComponent: () => import('./memberin/memberin.page').then(m => m.MemberinPage) },
  {
    path: 'permission-setting',
    // PermissionPickerService navigates to this path by its literal text, so a new name has to be
    // changed there too.
    loadComponent: () =>
      import('./permission-setting/permission-setting.page').then(m => m.PermissionSettingPage),
  },
  {
    path: 'personnel-detail/:staffId',
    // The id is a required part of the address, and the router hands it over as text.
    loadComponent: () => import('./personnel-detail/personnel-detail.page').then(m => m.PersonnelDetailPage),
  },
  {
    path: 'staff-manage',
    loadComponent: () => import('./staff-manage/staff-manage.page').then(m => m.StaffManagePage),
  },
  {
    path: 'role-manage/:roleId',
    loadComponent: () => import('./role-manage/role-manage.page').then(m => m.RoleManagePage),
  },
  {
    path: 'update-role/:roleId/:type',
    // Both parts are required: update-role/3 alone does not match this route.
    loadComponent: () => import('./update-role/update-role.page').then(m => m.UpdateRolePage),
  },
  {
    path: 'account-switch',
    loadComponent: () => import('./account-switch/account-switch.page').then(m => m.AccountSwitchPage),
  },
];
