import { Routes } from '@angular/router';
import { comingSoon } from '@ui/coming-soon.route';

export const marketingRoutes: Routes = [
  comingSoon('coupon-by-phone', '赠送优惠券'),
  comingSoon('service-type-selector', '选择服务类型'),
  comingSoon('grantcoupon/:id', '赠送优惠券'),
  comingSoon('coupondetail/:id', '优惠券详情'),
  comingSoon('phone-select', '选择手机号'),
  comingSoon('marketing-home', '营销'),
];
