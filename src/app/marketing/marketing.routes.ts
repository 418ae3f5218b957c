import { Routes } from '@angular/router';
import { comingSoon } from '@ui/coming-soon.route';

export const marketingRoutes: Routes = [
  {
    path: 'marketing-home',
    children: [
      {
        path: '',
        pathMatch: 'full',
        loadComponent: () => import('./home/marketing-home.page').then(m => m.MarketingHomePage),
      },
      {
        path: 'list',
        loadComponent: () => import('./list/activity-list.page').then(m => m.ActivityListPage),
      },

      // Around shop tickets
      comingSoon('coupon-delivery', '多充多送'),
      comingSoon('coupon-delivery-details', '多充多送'),
      comingSoon('gift-ticket', '赠送小票'),
      comingSoon('user-subsidy', '新用户补贴'),
      comingSoon('user-subsidy-details', '新用户补贴'),
      comingSoon('user-subsidy-list', '补贴名单'),
      comingSoon('periodic-subsidy', '周期补贴'),
      comingSoon('period-details', '周期补贴'),
      comingSoon('periodic-subsidy-userlist', '补贴名单'),
      comingSoon('marketing-statistics', '营销统计'),

      // Coupons
      comingSoon('free-coupons', '赠送优惠券'),
      comingSoon('free-coupons-deatil/:id', '赠送优惠券'),
      comingSoon('snapup-coupon', '抢券活动'),
      comingSoon('snapup-coupon-detail', '抢券活动'),

      // Idle-time promotions
      comingSoon('free-time-promotion', '闲时促销'),
      comingSoon('free-time-promotion-detail/:activityId/:category', '闲时促销'),
      comingSoon('free-time-promotion-statistics/:activityId/:category', '营销统计'),

      // Nothing links here
      comingSoon('activity-statistics', '营销统计'),
      comingSoon('grab-coupons', '抢券活动'),
      comingSoon('period-allowance-list', '补贴名单'),
    ],
  },
  comingSoon('phone-select', '选择手机号'),

  // Phone coupons
  comingSoon('coupon-by-phone', '赠送优惠券'),
  comingSoon('service-type-selector', '选择服务类型'),
  comingSoon('grantcoupon/:id', '赠送优惠券'),
  comingSoon('coupondetail/:id', '优惠券详情'),
];
