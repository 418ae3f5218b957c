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
      {
        path: 'coupon-delivery',
        loadComponent: () => import('./coupon-delivery/coupon-delivery.page').then(m => m.CouponDeliveryPage),
      },
      {
        path: 'coupon-delivery-details',
        loadComponent: () =>
          import('./coupon-delivery/coupon-delivery-details.page').then(m => m.CouponDeliveryDetailsPage),
      },
      {
        path: 'gift-ticket',
        loadComponent: () => import('./gift-ticket/gift-ticket.page').then(m => m.GiftTicketPage),
      },
      comingSoon('user-subsidy', '新用户补贴'),
      comingSoon('user-subsidy-details', '新用户补贴'),
      comingSoon('user-subsidy-list', '补贴名单'),
      {
        path: 'periodic-subsidy',
        loadComponent: () =>
          import('./periodic-subsidy/periodic-subsidy.page').then(m => m.PeriodicSubsidyPage),
      },
      {
        path: 'period-details',
        loadComponent: () => import('./periodic-subsidy/period-details.page').then(m => m.PeriodDetailsPage),
      },
      {
        path: 'periodic-subsidy-userlist',
        loadComponent: () =>
          import('./periodic-subsidy/periodic-subsidy-userlist.page').then(
            m => m.PeriodicSubsidyUserlistPage,
          ),
      },
      {
        path: 'marketing-statistics',
        loadComponent: () =>
          import('./statistics/marketing-statistics.page').then(m => m.MarketingStatisticsPage),
      },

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
      {
        path: 'activity-statistics',
        loadComponent: () =>
          import('./placeholders/activity-statistics.page').then(m => m.ActivityStatisticsPage),
      },
      {
        path: 'grab-coupons',
        loadComponent: () => import('./placeholders/grab-coupons.page').then(m => m.GrabCouponsPage),
      },
      {
        path: 'period-allowance-list',
        loadComponent: () =>
          import('./placeholders/period-allowance-list.page').then(m => m.PeriodAllowanceListPage),
      },
    ],
  },
  comingSoon('phone-select', '选择手机号'),

  // Phone coupons
  comingSoon('coupon-by-phone', '赠送优惠券'),
  comingSoon('service-type-selector', '选择服务类型'),
  comingSoon('grantcoupon/:id', '赠送优惠券'),
  comingSoon('coupondetail/:id', '优惠券详情'),
];
