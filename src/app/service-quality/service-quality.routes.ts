import { Routes } from '@angular/router';
import { comingSoon } from '@ui/coming-soon.route';

export const serviceQualityRoutes: Routes = [
  comingSoon('complain-list', '问题反馈'),
  comingSoon('evaluation-list', '用户评价'),
  comingSoon('inspection-home', '巡检'),
];
