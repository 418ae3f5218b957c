import { Routes } from '@angular/router';
import { comingSoon } from '@ui/coming-soon.route';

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
  comingSoon('permission-setting', '权限设置'),
  comingSoon('personnel-detail/:staffId', '员工详情'),
  comingSoon('staff-manage', '员工管理'),
  comingSoon('role-manage/:roleId', '角色管理'),
  comingSoon('update-role/:roleId/:type', '角色'),
  {
    path: 'account-switch',
    loadComponent: () => import('./account-switch/account-switch.page').then(m => m.AccountSwitchPage),
  },
];
