/*
 * Maps the addresses of the marketing area to their pages. Each page is fetched by a dynamic
 * import when its route is first opened, so it adds nothing to the code loaded at the start. The
 * marketing-home entry has no component of its own: it lends its path to its children, which
 * appear in the outlet that would have held it. The entries after it stand beside marketing-home,
 * so their addresses do not carry that prefix. Pages reach one another by these paths as plain
 * strings, which the compiler does not check against this table.
 */
import { Routes } from '@angular/router';

export const marketingRoutes: Routes = [
  {
    path: 'marketing-home',
    children: [
      {
        path: '',
        pathMatch: 'full',
        // An empty path by default matches the beginning of any address. With pathMatch 'full'
        // this entry answers to the bare marketing-home alone, and marketing-home/list is left to
        // the next one.
        loadComponent: () => import('./home/marketing-home.page').then(m => m.MarketingHomePage),
      },
      {
        path: 'list',
        loadComponent: () => import('./list/activity-list.page').then(m => m.ActivityListPage),
      },

      // Around shop tickets
      {
        path: 'coupon-delivery',
        loadComponent: () => import('./recharge-gifts/coupon-delivery.page').then(m => m.CouponDeliveryPage),
      },
      {
        path: 'coupon-delivery-details',
        // The router compares whole segments, not the beginnings of words, so coupon-delivery does
        // not catch coupon-delivery-details and the two may stand in either order.
        loadComponent: () =>
          import('./recharge-gifts/coupon-delivery-details.page').then(m => m.CouponDeliveryDetailsPage),
      },
      {
        path: 'gift-ticket',
        loadComponent: () => import('./gift-tickets/gift-ticket.page').then(m => m.GiftTicketPage),
      },
      {
        path: 'user-subsidy',
        loadComponent: () => import('./user-subsidies/user-subsidy.page').then(m => m.UserSubsidyPage),
      },
      {
        path: 'user-subsidy-details',
        loadComponent: () =>
          import('./user-subsidies/user-subsidy-details.page').then(m => m.UserSubsidyDetailsPage),
      },
      {
        path: 'user-subsidy-list',
        loadComponent: () =>
          import('./user-subsidies/user-subsidy-list.page').then(m => m.UserSubsidyListPage),
      },
      {
        path: 'periodic-subsidy',
        loadComponent: () =>
          import('./periodic-subsidies/periodic-subsidy.page').then(m => m.PeriodicSubsidyPage),
      },
      {
        path: 'period-details',
        loadComponent: () =>
          import('./periodic-subsidies/period-details.page').then(m => m.PeriodDetailsPage),
      },
      {
        path: 'periodic-subsidy-userlist',
        // The path has no :id segment because PeriodDetailsPage navigates here with the id as a
        // query parameter. Renaming the path means changing the string in its goUserlist() as
        // well.
        loadComponent: () =>
          import('./periodic-subsidies/periodic-subsidy-userlist.page').then(
            m => m.PeriodicSubsidyUserlistPage,
          ),
      },
      {
        path: 'marketing-statistics',
        loadComponent: () =>
          import('./statistics/marketing-statistics.page').then(m => m.MarketingStatisticsPage),
      },

      // Coupons
      {
        path: 'free-coupons',
        loadComponent: () => import('./gift-coupons/free-coupons.page').then(m => m.FreeCouponsPage),
      },
      {
        path: 'free-coupons-deatil/:id',
        // The id is a segment of its own and has to be there: the path without it matches no entry
        // of this table. Links must spell the path exactly as it stands here.
        loadComponent: () =>
          import('./gift-coupons/free-coupons-detail.page').then(m => m.FreeCouponsDetailPage),
      },
      {
        path: 'snapup-coupon',
        loadComponent: () => import('./snap-up-coupons/snapup-coupon.page').then(m => m.SnapupCouponPage),
      },
      {
        path: 'snapup-coupon-detail',
        loadComponent: () =>
          import('./snap-up-coupons/snapup-coupon-detail.page').then(m => m.SnapupCouponDetailPage),
      },

      // Idle-time promotions
      {
        path: 'free-time-promotion',
        loadComponent: () =>
          import('./promotions/free-time-promotion.page').then(m => m.FreeTimePromotionPage),
      },
      {
        path: 'free-time-promotion-detail/:activityId/:category',
        // Both segments are required and are told apart by position alone: in
        // free-time-promotion-detail/7/2 the activityId is "7" and the category "2". The
        // statistics route below takes the same two in the same order.
        loadComponent: () =>
          import('./promotions/free-time-promotion-detail.page').then(m => m.FreeTimePromotionDetailPage),
      },
      {
        path: 'free-time-promotion-statistics/:activityId/:category',
        loadComponent: () =>
          import('./promotions/free-time-promotion-statistics.page').then(
            m => m.FreeTimePromotionStatisticsPage,
          ),
      },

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
  {
    path: 'phone-select',
    loadComponent: () => import('./phone-select/phone-select.page').then(m => m.PhoneSelectPage),
  },

  // Phone coupons
  {
    path: 'coupon-by-phone',
    loadComponent: () => import('./phone-coupons/list/coupon-by-phone.page').then(m => m.CouponByPhonePage),
  },
  {
    path: 'service-type-selector',
    loadComponent: () =>
      import('./service-type-selector/service-type-selector.page').then(m => m.ServiceTypeSelectorPage),
  },
  {
    path: 'grantcoupon/:id',
    loadComponent: () => import('./phone-coupons/grant/grantcoupon.page').then(m => m.GrantcouponPage),
  },
  {
    path: 'coupondetail/:id',
    loadComponent: () => import('./phone-coupons/detail/coupondetail.page').then(m => m.CoupondetailPage),
  },
];
