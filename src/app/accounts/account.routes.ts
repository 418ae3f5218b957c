import { Routes } from '@angular/router';
import { comingSoon } from '@ui/coming-soon.route';

export const accountRoutes: Routes = [
  { path: 'login', loadComponent: () => import('./login/login.page').then(m => m.LoginPage) },
  comingSoon('register', '注册'),
  comingSoon('entrust', '委托注册'),
  comingSoon('forgetpassword', '找回密码'),
  comingSoon('setphone', '更换手机号'),
  comingSoon('registerstatus', '注册成功'),
  comingSoon('changepassword', '修改密码'),
  comingSoon('setting', '设置'),
  comingSoon('memberin', '子账户登录'),
  comingSoon('permission-setting', '权限设置'),
  comingSoon('personnel-detail/:staffId', '员工详情'),
  comingSoon('staff-manage', '员工管理'),
  comingSoon('role-manage/:roleId', '角色管理'),
  comingSoon('update-role/:roleId/:type', '角色'),
  comingSoon('account-switch', '切换账号'),
];
