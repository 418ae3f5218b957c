/*
 * Maps the addresses of the account screens to their pages, grouped by signing in, the account in
 * use and the owner’s staff. Each page is loaded by a dynamic import when its route is first
 * needed. The first segments all differ, so the order of the entries is free and does not decide
 * which page opens.
 */
import { Routes } from '@angular/router';

export const accountRoutes: Routes = [
  // Signing in
  { path: 'login', loadComponent: () => import('./login/login.page').then(m => m.LoginPage) },
  { path: 'memberin', loadComponent: () => import('./memberin/memberin.page').then(m => m.MemberinPage) },
  { path: 'register', loadComponent: () => import('./register/register.page').then(m => m.RegisterPage) },
  {
    path: 'registerstatus',
    loadComponent: () => import('./registerstatus/registerstatus.page').then(m => m.RegisterstatusPage),
  },
  { path: 'entrust', loadComponent: () => import('./entrust/entrust.page').then(m => m.EntrustPage) },
  {
    path: 'forgetpassword',
    loadComponent: () => import('./forgetpassword/forgetpassword.page').then(m => m.ForgetpasswordPage),
  },

  // The account in use
  {
    path: 'account-switch',
    // This page sends the operator on to /login for a new account or one whose token no longer
    // fits.
    loadComponent: () => import('./account-switch/account-switch.page').then(m => m.AccountSwitchPage),
  },
  { path: 'setting', loadComponent: () => import('./setting/setting.page').then(m => m.SettingPage) },
  { path: 'setphone', loadComponent: () => import('./setphone/setphone.page').then(m => m.SetphonePage) },
  {
    path: 'changepassword',
    loadComponent: () => import('./changepassword/changepassword.page').then(m => m.ChangepasswordPage),
  },

  // The owner’s staff
  {
    path: 'staff-manage',
    loadComponent: () => import('./staff-manage/staff-manage.page').then(m => m.StaffManagePage),
  },
  {
    path: 'personnel-detail/:staffId',
    // A plain personnel-detail without an id does not match.
    loadComponent: () => import('./personnel-detail/personnel-detail.page').then(m => m.PersonnelDetailPage),
  },
  {
    path: 'role-manage/:roleId',
    loadComponent: () => import('./role-manage/role-manage.page').then(m => m.RoleManagePage),
  },
  {
    path: 'update-role/:roleId/:type',
    // Takes two values from the address, in this order: in update-role/3/x, roleId is "3" and type
    // is "x".
    loadComponent: () => import('./update-role/update-role.page').then(m => m.UpdateRolePage),
  },
  {
    path: 'permission-setting',
    // The address is written out in PermissionPickerService, which opens the editor and waits for
    // its result, so the two have to stay the same.
    loadComponent: () =>
      import('./permission-setting/permission-setting.page').then(m => m.PermissionSettingPage),
  },
];
