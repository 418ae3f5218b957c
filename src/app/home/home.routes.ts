import { Routes } from '@angular/router';
import { comingSoon } from '@ui/coming-soon.route';

export const homeRoutes: Routes = [
  comingSoon('home', '首页'),
  comingSoon('my', '我的'),
  comingSoon('index', '首页'),
  comingSoon('message', '消息'),
  comingSoon('function-center', '工作台'),
];
