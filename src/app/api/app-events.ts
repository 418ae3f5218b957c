import type { AdBid } from './ad.records';
import type { LiquidNotice } from './home.records';
import type { Role } from './role.records';

declare module '@core/events-bus.service' {
  /** Every event of the app, and what it carries. */
  interface AppEvents {
    // The operator

    /** Another account is in use now. */
    accountSwitchEvent: void;
    userInfoRefresh: void;
    /** The rights of the operator are known. */
    PERMIT_OVER: void;

    // Lists and pages that are to ask anew

    activityListRefresh: void;
    boxCouponListRefresh: void;
    boxDeviceListRefresh: void;
    businessHoursRefresh: void;
    clearWaterDeviceListRefresh: void;
    controlBoxDeviceListRefresh: void;
    deviceDetailRefresh: void;
    launcherDeviceListRefresh: void;
    norvuboxDeviceListRefresh: void;
    orderListRefresh: void;
    PayRecordRefresh: void;
    priceListRefresh: void;
    refreshComplainList: void;
    refreshHomeData: void;
    refreshRoleList: void;
    refreshRouterList: void;
    refreshStaffList: void;
    salesPointsHomeRefresh: void;
    servicePhoneRefresh: void;
    showerDeviceListRefresh: void;
    TariffCardListRefresh: void;
    washerDeviceListRefresh: void;

    // One page to another

    clickNavBack: void;
    /** A water machine was told to stop draining. */
    drainingStopped: void;
    /** Home begins at its first slide. */
    initHomeSlideSwiper: void;
    selectRole: Role;
    /** Asks whether the launcher agreement is signed; the answer hears of it once it is. */
    checkLauncherPolicy: ((signed: boolean) => void) | undefined;

    // What comes over the page

    /** Whoever passes `true` wants no advertisement. */
    getSplashAdInfo: boolean | undefined;
    splashAdFinish: void;
    getPluginAdInfo: { callback: (tapped: boolean) => void };
    getHomeAdInfo: AdBid | undefined;
    updateTip: void;
    /** The callback hears whether it was shown. */
    checkQualificationCert: { placement: 'home' | 'my' | 'transferout'; callback?: (shown: boolean) => void };
    hideQualificationCertAlert: void;
    showFullSimTip: { content: string };
    showFullLiquidNotification: LiquidNotice;
  }
}
