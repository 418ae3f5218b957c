/*
 * Calls the methods of the platform's clients against Angular's HTTP testing backend and compares
 * verb, path and payload with a table. `PLATFORM` holds the rows by service, and the loop below it
 * turns each row into a test of its own, which also answers with a refusal and counts the toasts.
 * A row leaves out what is usual: without arguments the method gets `argument`, and without a
 * payload the first argument is expected to go out as it stands. The last two tests cover what
 * rows can't express: how long a silent device is waited for, and when a published file is fetched
 * again.
 */
import { HttpRequest, provideHttpClient } from '@angular/common/http';
import { HttpTestingController, provideHttpClientTesting } from '@angular/common/http/testing';
import { Type } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { Reply } from '@core/request.service';
import { ToastService } from '@core/toast.service';
import { settings } from '@settings';
import { BoxService } from './box.service';
import { CertificationService } from './certification.service';
import { CloudCardService } from './cloud-card.service';
import { ControlBoxService } from './control-box.service';
import { AnyDeviceService } from './device-kind.service';
import { HomeApiService } from './home-api.service';
import { LauncherService } from './launcher.service';
import { MarketingService, promotionKind } from './marketing.service';
import { PriceSettingService } from './price-setting.service';
import { RoleApiService } from './role-api.service';
import { SalesPointsService } from './sales-points.service';
import { ShowerService } from './shower.service';
import { SimInfoService } from './sim-info.service';
import { TariffCardService } from './tariff-card.service';
import { TicketService } from './ticket.service';
import { UserInfoApiService } from './user-info-api.service';
import { WasherService } from './washer.service';
import { WaterService } from './water.service';

/** What the platform expects of each call, and what is sent when it isn't the one argument as it stands. */
type Call = [method: string, verb: 'GET' | 'POST', path: string, args?: unknown[], sent?: unknown];

/**
 * An empty argument list has to be spelled out, because a row without one falls back to
 * `[argument]`. With it `args[0]` is undefined, so a GET must carry no query and a POST no body.
 * Two ticket rows add `{}` as their payload, since those calls must post an empty object although
 * they are given nothing.
 */
const none: unknown[] = [];
/**
 * Holds a text with a space and a list of numbers, so that one value tries both encodings. In a
 * GET it must arrive as `keyword` 'a b' and `storeIds` '1' and '2' under a repeated key; a list
 * joined to '1,2' would fail. In a POST body the numbers must stay numbers.
 */
const argument = { keyword: 'a b', storeIds: [1, 2] };
/**
 * Nothing but the id, so that whatever else arrives was added by the client itself: `type` 2 for
 * money and 1 for a coupon, along with the `orderType`.
 */
const order = { orderId: 1 };
/**
 * What both compensation calls of a power controller add to the order. The washer rows expect
 * `orderType` 0 and no category instead, so the two clients can't share one expectation.
 */
const controllerOrder = { ...order, orderType: 1, category: 'power_controller' };

/** The calls that all device kinds have; K stands for the kind. */
const DEVICE_KIND: Call[] = [
  ['scanDevice', 'GET', 'device/K/scanDevice'],
  ['deviceTabList', 'POST', 'device/K/tab/list'],
  ['getDeviceList', 'POST', 'device/K/list'],
  ['deviceStoreList', 'POST', 'device/K/store/list'],
  ['getDeviceDetail', 'GET', 'device/K/detail'],
  ['getDeviceIncome', 'GET', 'device/K/income'],
  ['getSignal', 'GET', 'device/K/signal'],
  ['disuse', 'POST', 'device/K/disuse'],
  ['getStatisticsOverview', 'POST', 'statistics/K/overview'],
  ['getStatisticsTrend', 'POST', 'statistics/K/trend'],
  ['getStatisticsStores', 'POST', 'statistics/K/stores'],
  ['getStatisticsDevices', 'POST', 'statistics/store/K/devices'],
  ['getAllOrdersCount', 'POST', 'order/K/all/count'],
  ['getOrderList', 'POST', 'order/K/list'],
  ['getOrderDetail', 'POST', 'order/K/detail'],
];

/**
 * Puts the kind into the shared rows: 'statistics/store/K/devices' becomes
 * 'statistics/store/water/devices' for `ofKind('water')`. `replace` with a text changes the first
 * K only, so a path added above may hold just one, and no other capital K before it. The new rows
 * carry neither arguments nor payload, so the defaults of the test apply to them.
 */
const ofKind = (kind: string) =>
  DEVICE_KIND.map(([method, verb, path]): Call => [method, verb, path.replace('K', kind)]);

/** What the calls for boxes add, so that the platform gives them and no washers. */
const boxFilter = [{ field: 'isBox', values: [true] }];

/**
 * A payload has to be written out wherever it differs from the first argument. `[argument,
 * 'water']` needs none, as the kind comes second and shows in the path alone; `['water',
 * argument]` needs one, or the test would look for the text 'water' as payload. Some rows also
 * prove which value wins: `getProgramSettingByStore` gets `deviceTypeId` 2 inside the object and 8
 * beside it, and 8 must be sent. `BoxService` lists just its overrides, because the rest is
 * inherited from `WasherService` and tested there.
 */
const PLATFORM: [Type<object>, Call[]][] = [
  [
    AnyDeviceService,
    [
      ['getDeviceDetail', 'GET', 'device/shower/detail', ['shower', argument], argument],
      ['getModuleInfo', 'GET', 'device/water/moduleInfo', ['water', argument], argument],
      ['orderLogList', 'POST', 'order/washer/orderLogList', ['washer', argument], argument],
    ],
  ],
  [
    BoxService,
    [
      ...['tab/list', 'list', 'store/list'].map((path, index): Call => [
        ['deviceTabList', 'getDeviceList', 'deviceStoreList'][index],
        'POST',
        `device/washer/${path}`,
        [{ parameters: [] }],
        { parameters: boxFilter },
      ]),
      ['getAllOrdersCount', 'POST', 'order/washer/all/count', [argument], { ...argument, isBox: true }],
      ['getOrderList', 'POST', 'order/washer/list', [argument], { ...argument, isBox: true }],
    ],
  ],
  [
    WasherService,
    [
      ...ofKind('washer'),
      ['getStatisticsFault', 'POST', 'statistics/washer/fault'],
      ['checkUserQrcodeReq', 'POST', 'device/washer/checkUserQrCode'],
      ['checkSnQrcodeReq', 'POST', 'device/washer/checkSnQrCode'],
      ['getDeviceTypeBySn', 'POST', 'device/washer/type/name'],
      ['bindDeviceReq', 'POST', 'device/washer/bind'],
      ['bleCheckAndSign', 'POST', 'device/washer/ble/checkAndSign'],
      ['getMeshAddress', 'GET', 'device/washer/wifi/mac'],
      ['unbindDevice', 'POST', 'device/washer/unbind'],
      ['forceDeleteReq', 'POST', 'device/washer/forceDelete'],
      ['modifyNo', 'POST', 'device/washer/modifyNo'],
      ['modifyQrCode', 'POST', 'device/washer/modifyQrCode'],
      ['getDeviceModelInfoBySn', 'GET', 'device/washer/model'],
      ['getProgramsById', 'GET', 'device/washer/programs'],
      ['getOrderStatusByDeviceId', 'GET', 'device/washer/queryOrderByDeviceId'],
      ['resetDeviceReq', 'POST', 'device/washer/reset'],
      ['controlDeviceSingle', 'POST', 'device/washer/control/drain', ['drain', argument], argument],
      ['getErrorOrder', 'POST', 'order/washer/lastFaultOrder'],
      ['startDevice', 'POST', 'order/washer/startDevice'],
      ['switchOffV2', 'POST', 'order/washer/close'],
      ['compensateMoney', 'POST', 'manager/compensateMoney', [order], { ...order, type: 2, orderType: 0 }],
      ['compensateCoupon', 'POST', 'manager/compensateCoupon', [order], { ...order, type: 1, orderType: 0 }],
      ['batchStartReq', 'POST', 'device/washer/batchStart/execute'],
      ['batchStartDetail', 'GET', 'device/washer/batchStart/record/detail'],
      ['batchStartRecordList', 'POST', 'device/washer/batchStart/record/list'],
      ['updateSelfClean', 'POST', 'commonality/store/updateSelfClean'],
      ['updateReservationEnable', 'POST', 'commonality/store/updateReservationEnable'],
      ['updateWaterTemp', 'POST', 'commonality/store/updateWaterTemp'],
      ['getDefaultParams', 'GET', 'device/washer/store/params/get', [8], { deviceTypeId: 8 }],
      [
        'getProgramSettingByStore',
        'POST',
        'device/washer/store/params/get',
        [{ storeIds: [1], deviceTypeId: 2 }, 8],
        { storeIds: [1], deviceTypeId: 8 },
      ],
      [
        'getRunningTime',
        'POST',
        'device/washer/wash/mode/params',
        [{ deviceWashModelId: 5 }, '9'],
        { deviceWashModelId: 5, deviceTypeId: '9' },
      ],
      [
        'saveParamsToStores',
        'POST',
        'device/washer/store/params',
        [{ storeIds: [1], deviceTypeId: 2 }, 8],
        { storeIds: [1], deviceTypeId: 8 },
      ],
      ['getCoinPrice', 'POST', 'device/washer/getCoinPrice'],
      ['setCoinPrice', 'POST', 'device/washer/setCoinPrice'],
      ['deleteCoinPrice', 'GET', 'device/washer/deleteCoinPrice'],
    ],
  ],
  [
    WaterService,
    [
      ...ofKind('water'),
      ['getBrandList', 'GET', 'device/water/brandList', none],
      ['machineInfo', 'POST', 'device/water/machineInfo'],
      ['bindClearWaterDevices', 'POST', 'device/water/bind'],
      ['unbindDevices', 'POST', 'device/water/unbind'],
      ['updateDeviceNo', 'POST', 'device/water/updateDeviceNo'],
      ['updateQrcode', 'POST', 'device/water/updateQrcode'],
      ['shutdown', 'POST', 'device/water/shutdown'],
      ['freeWater', 'POST', 'device/water/freeWater'],
      ['temperature', 'POST', 'device/water/temperature'],
      ['getPassword', 'POST', 'device/water/getPassword'],
      ['updatePassword', 'POST', 'device/water/updatePassword'],
      ['calibration', 'POST', 'device/water/calibration'],
      ['resetFlowErr', 'POST', 'device/water/resetFlowErr'],
      ['resetFilter', 'POST', 'device/water/resetFilter'],
      ['genDynamicCode', 'POST', 'device/water/genDynamicCode'],
      ['drainWater', 'POST', 'device/water/drainWater'],
      ['getDrainWaterStatus', 'POST', 'device/water/drainWaterStatus'],
      ['getDrainWaterLog', 'POST', 'device/water/drainWaterLog'],
      ['getCronList', 'GET', 'device/water/cronList'],
      ['upsertCron', 'POST', 'device/water/cronUpsert'],
      ['getDeviceRunningData', 'GET', 'device/water/graph'],
      ['getDeviceHistoryRunningData', 'POST', 'device/water/customGraph'],
      ['queryEcoConf', 'POST', 'device/water/queryEcoConf'],
      ['setEco', 'POST', 'device/water/setEco'],
      ['setEcoConf', 'POST', 'device/water/setEcoConf'],
      ['getCalibrateInfo', 'POST', 'device/getCalibrateInfo'],
      ['takeWater', 'POST', 'device/takeWater'],
      ['calibrateWaterVolume', 'POST', 'device/calibrateWaterVolume'],
      ['getDeviceFiltersInfo', 'POST', 'device/water/filter/cartridge/info'],
      ['getFilterDetail', 'POST', 'device/water/filter/detail'],
      ['activeFilter', 'POST', 'device/water/filter/active'],
      ['closeOrder', 'POST', 'order/water/close'],
      ['refundOrder', 'POST', 'order/water/refund'],
      ['batchSetWaterTemperature', 'POST', 'device/water/batchSetWaterTemperature'],
      ['getBatchSetTemperatureRes', 'POST', 'device/water/batchSetTemperatureRes'],
      ['batchSetDevicePassword', 'POST', 'device/shower/batchSetDevicePassword', [argument, 'shower']],
      ['batchSetDeviceTap', 'POST', 'device/water/batchSetDeviceTap', [argument, 'water']],
    ],
  ],
  [
    ShowerService,
    [
      ...ofKind('shower'),
      ['checkSnType', 'POST', 'device/shower/checkSnType'],
      ['checkSdkType', 'POST', 'device/shower/checkSdkType'],
      ['getMeshInfo', 'POST', 'commonality/store/meshInfo'],
      ['getMeshAddress', 'GET', 'device/shower/wifi/mac'],
      ['bindCheck', 'POST', 'device/shower/wifi/bindCheck'],
      ['bindShowerDevices', 'POST', 'device/shower/wifi/bind'],
      ['bleSign', 'POST', 'device/shower/ble/sign'],
      ['unbindDevice', 'POST', 'device/shower/wifi/unbind'],
      ['updateDeviceNo', 'POST', 'device/shower/updateDeviceNo'],
      ['restartDeviceReq', 'POST', 'device/shower/reboot'],
      ['calibration', 'POST', 'device/shower/calibration'],
      ['getPassword', 'POST', 'device/shower/getPassword'],
      ['updatePassword', 'POST', 'device/shower/updatePassword'],
      ['keySensitivityQuery', 'POST', 'device/shower/keySensitivityQuery'],
      ['keySensitivityUpdate', 'POST', 'device/shower/keySensitivityUpdate'],
      ['resetFlowErr', 'POST', 'device/shower/resetFlowErr'],
      ['resetValveError', 'POST', 'device/shower/resetValveErr'],
      ['setPayModeReq', 'POST', 'device/shower/freeWater'],
      ['setBatchFreeReq', 'POST', 'device/shower/freeWaterBatch'],
      ['freeWaterOfflineBatch', 'POST', 'device/shower/freeWaterOfflineBatch'],
      ['closeOrder', 'POST', 'order/shower/close'],
      ['refundOrder', 'POST', 'order/shower/refund'],
      ['getRouterListReq', 'POST', 'commonality/router/list'],
      ['getRouterInfoByStoreId', 'GET', 'commonality/router/getRouterInfoByStoreId'],
      ['getRouterDetailReq', 'POST', 'commonality/router/detail'],
      ['createRouterReq', 'POST', 'commonality/router/create'],
      ['updateRouterReq', 'POST', 'commonality/router/update'],
      ['deleteRouterReq', 'POST', 'commonality/router/delete'],
      ['getRelatedDevicesReq', 'POST', 'commonality/router/devices'],
      ['getRouterStatusReq', 'POST', 'commonality/router/updateStatus'],
    ],
  ],
  [
    ControlBoxService,
    [
      ...ofKind('power_controller'),
      ['checkUserQrcodeReq', 'POST', 'device/power_controller/checkUserQrCode'],
      ['checkSnQrcodeReq', 'POST', 'device/power_controller/checkSnQrCode'],
      ['bindDevice', 'POST', 'device/power_controller/bind'],
      ['bleCheckAndSign', 'POST', 'device/power_controller/ble/checkAndSign'],
      ['unbindDevice', 'POST', 'device/power_controller/unbind'],
      ['forceDeleteReq', 'POST', 'device/power_controller/forceDelete'],
      ['resetDeviceReq', 'POST', 'device/power_controller/reset'],
      ['modifyNo', 'POST', 'device/power_controller/modifyNo'],
      ['modifyQrCode', 'POST', 'device/power_controller/modifyQrCode'],
      ['updateDeviceNo', 'POST', 'controlBox/devices/a%2Fb/update', ['a/b', argument], argument],
      [
        'compensateMoney',
        'POST',
        'order/power_controller/compensateMoney',
        [order],
        { ...controllerOrder, type: 2 },
      ],
      [
        'compensateCoupon',
        'POST',
        'order/power_controller/compensateCoupon',
        [order],
        { ...controllerOrder, type: 1 },
      ],
      ['getServiceSubjectList', 'POST', 'controlBox/prices/serviceSubjectList'],
      ['getPriceList', 'POST', 'controlBox/prices/storeList'],
    ],
  ],
  [
    LauncherService,
    [
      ...ofKind('washing_partner'),
      ['checkSameFranchisee', 'POST', 'device/washing_partner/bind/checkSameFranchisee'],
      ['bindDevice', 'POST', 'device/washing_partner/bind'],
      ['unbindDevice', 'POST', 'device/washing_partner/unbind'],
      ['activeQRCode', 'POST', 'device/washing_partner/liquid/active'],
      ['unlock', 'POST', 'device/washing_partner/control/unlock'],
      ['queryLiquid', 'POST', 'device/washing_partner/control/query/liquid'],
      ['refundCoupon', 'POST', 'order/washing_partner/franchiseePlate/refundCoupon'],
    ],
  ],
  [SimInfoService, [['getSimInfo', 'GET', 'device/shower/sim', ['s1', 'shower'], { virtualId: 's1' }]]],
  [
    PriceSettingService,
    [
      ['getServiceSubjectByConditions', 'POST', 'water/price/serviceSubject/priceIndex', [argument, 'water']],
      ['getPriceGroupList', 'POST', 'washingPartner/getPriceGroupList', [argument, 'washingPartner']],
      [
        'getHasDefaultPriceReq',
        'POST',
        'shower/price/serviceSubject/checkHasDefaultPrice',
        ['shower', argument],
        argument,
      ],
      ['setDefaultPriceReq', 'POST', 'washer/setServiceSubjectPrice', ['washer', argument], argument],
      ['setSpecialPriceReq', 'POST', 'selfClean/setStorePrice', ['selfClean', argument], argument],
      ['deleteSpecialPrice', 'POST', 'water/price/deleteSpecialPrice', ['water', argument], argument],
      ['getStoreList', 'POST', 'shower/price/store/getStoreListAndPriceInfo', ['shower', argument], argument],
      ['getWasherPriceDetail', 'GET', 'washtemp/price/getPriceDetail', ['washtemp', argument], argument],
      ['getWasherPriceInfo', 'GET', 'washer/price/allWasherPriceInfo', [argument, 'washer']],
      [
        'getAllPowerControllerPriceInfo',
        'GET',
        'power_controller/price/allPowerControllerPriceInfo',
        [argument, 'power_controller'],
      ],
      ['getWorkPrograms', 'GET', 'commonality/serviceSubject/workPrograms'],
      ['getStoreFilter', 'POST', 'commonality/store/list/plate/filter'],
    ],
  ],
  [
    TicketService,
    [
      ['getBillOverView', 'POST', 'statistics/bill/overview'],
      ['getBillTrend', 'POST', 'statistics/bill/trend'],
      ['getBillRechargeFrequency', 'POST', 'statistics/bill/billRechargeFrequency'],
      ['getMemberList', 'POST', 'bill/memberList'],
      ['clearBalance', 'POST', 'bill/clearBalance'],
      ['getRefundList', 'POST', 'bill/refundList'],
      ['getRechargeList', 'POST', 'bill/rechargeList'],
      ['dealRefund', 'POST', 'bill/refundAgreeV3'],
      ['rejectRefund', 'POST', 'bill/refundCancel'],
      ['getRefundApplyListReq', 'POST', 'bill/refundApplyList'],
      ['getCashLogList', 'POST', 'bill/consumeList'],
      ['getRechargeItem', 'POST', 'bill/rechargeItem', none, {}],
      ['setRechargeItem', 'POST', 'bill/setRechargeItem'],
      ['getRefundServiceSubjectList', 'POST', 'bill/refundServiceSubjectList', none, {}],
      ['refundEnable', 'POST', 'bill/refundEnable'],
    ],
  ],
  [
    CloudCardService,
    [
      ['getWaterCloud', 'POST', 'waterCard/manager/list'],
      ['rechargeSingleCard', 'POST', 'waterCard/RechargeSingleCard'],
      ['rechargeMultipleCheck', 'POST', 'waterCard/rechargeMultipleCheck'],
      ['rechargeMultiple', 'POST', 'waterCard/rechargeMultiple'],
      ['consumerRecord', 'POST', 'waterCard/consumerRecord'],
      ['cloudCardRechargeList', 'POST', 'waterCard/rechargeSingleRecords'],
      ['cloudBatchRechargeList', 'POST', 'waterCard/rechargeMultipleRecords'],
      ['cloudBatchDetailReq', 'POST', 'waterCard/rechargeMultipleRecordsDetail'],
    ],
  ],
  [
    MarketingService,
    [
      ['getManagersV2', 'GET', 'user/listIncludeSuspensionManager', none],
      ['getSmsCode', 'POST', 'user/captcha'],
      ['getMarketingActivityList', 'POST', 'marketing/4/list', [{ category: 4, skip: 0 }]],
      ['getRechargeItem', 'POST', 'marketing/bill/rechargeItem'],
      ['createBillMarket', 'POST', 'marketing/bill/create'],
      ['billMarketDetails', 'POST', 'marketing/bill/detail'],
      ['cancelMarket', 'POST', 'marketing/bill/cancel'],
      ['getBusinessList', 'POST', 'marketing/bill/businessList'],
      ['getCouponList', 'POST', 'commonality/coupon/list'],
      ['createCouponCard', 'POST', 'couponCard/createCouponCard'],
      ['couponCardDetail', 'GET', 'couponCard/detail'],
      ['cancelCouponCard', 'POST', 'marketing/couponCard/cancel'],
      [
        'getActivityPriceAndDeviceInfo',
        'POST',
        'washer/getActivityPriceAndDeviceInfo',
        [argument, promotionKind(1)],
      ],
      [
        'setPromotionActivity',
        'POST',
        'power_controller/setPromotionActivity',
        [argument, promotionKind('2')],
      ],
      [
        'promotionActivityDetail',
        'GET',
        'washingPartner/promotionActivityDetail',
        [argument, promotionKind('7')],
      ],
      ['updatePromotionIsRemoved', 'POST', 'washer/updatePromotionIsRemoved', [argument, 'washer']],
      [
        'promotionActivityStatisticsOverview',
        'POST',
        'washer/promotionActivityStatistics/overview',
        [argument, 'washer'],
      ],
      [
        'promotionActivityStatisticsTrend',
        'POST',
        'washer/promotionActivityStatistics/trend',
        [argument, 'washer'],
      ],
      ['marketingStatisticsTrend', 'POST', '1/statistics/marketing/trend', [argument, 1]],
      ['marketingStatisticsFrequency', 'POST', '1/statistics/marketing/frequency', [argument, 1]],
      ['getPeriodSubsidy', 'POST', '7/statistics/marketing/periodSubsidy', [argument, 7]],
    ],
  ],
  [
    HomeApiService,
    [
      ['scanDevice', 'GET', 'device/all/scanDevice'],
      ['checkYesterdayIncome', 'GET', 'capital/franchiseeInfo/checkYesterdayIncome', none],
      ['getComplainNoDealAmount', 'GET', 'complaint/questionCount', none],
      ['getHomeNotification', 'GET', 'homeNotification', none],
      ['getOsselUrl', 'GET', 'user/halviFul/jump/url', none],
      ['getLauncherPolicySignStatus', 'GET', 'device/washing_partner/useProtocol/check', none],
      ['signLauncherPolicy', 'POST', 'device/washing_partner/useProtocol/sign', none],
    ],
  ],
  [
    SalesPointsService,
    [
      ['getFiltrateServiceSubject', 'GET', 'commonality/serviceSubject/list/filter'],
      ['getFiltrateServiceSubjectAndStores', 'GET', 'commonality/store/list/filtrate'],
      ['getServiceSubject', 'POST', 'commonality/serviceSubject/list'],
      ['getSalesPoints', 'POST', 'commonality/store/list'],
      ['getStoreDetail', 'GET', 'commonality/store/detail', [7], { storeId: 7 }],
      ['createStoreDetail', 'POST', 'commonality/store/create'],
      ['updateStoreDetail', 'POST', 'commonality/store/update'],
      ['deleteStore', 'GET', 'commonality/store/delete'],
      ['updateStorePosition', 'POST', 'commonality/store/updateStorePosition'],
      ['getRoomList', 'POST', 'commonality/room/list'],
      ['createRoom', 'POST', 'commonality/room/create'],
      ['createNextRoom', 'POST', 'commonality/room/createNextRoom'],
      ['deleteRoom', 'POST', 'commonality/room/delete'],
      ['getServiceAndStoreMobileList', 'POST', 'commonality/store/getServcieAndStoreMobileList'],
      ['batchModifyStoreMobile', 'POST', 'commonality/store/batchModifyStoreMobile'],
      ['getServiceAndStoreTimeList', 'POST', 'commonality/store/getServcieAndStoreTimeList'],
      ['batchModifyStoreBusinessTime', 'POST', 'commonality/store/batchModifyStoreBusinessTime'],
    ],
  ],
  [
    RoleApiService,
    [
      ['getRoleListReq', 'GET', 'user/role/list', none],
      ['getRoleDetailReq', 'GET', 'user/role/detail'],
      ['createRoleReq', 'POST', 'user/role/create'],
      ['updateRoleReq', 'POST', 'user/role/update'],
      ['deleteRoleReq', 'POST', 'user/role/delete'],
      ['getStaffListReq', 'GET', 'user/manager/list'],
      ['userManagerDetail', 'GET', 'user/manager/detail'],
      ['userManagerCreate', 'POST', 'user/manager/create'],
      ['userManagerUpdate', 'POST', 'user/manager/update'],
      ['deleteManager', 'POST', 'manager/deleteManager'],
      ['getStaffListByPermissionId', 'POST', 'user/manager/managerListByPermissionId'],
    ],
  ],
  [
    UserInfoApiService,
    [
      ['getUserInfo', 'GET', 'user/detail', none],
      ['updateSettingAlias', 'POST', 'user/alias/update'],
      ['getSmsCode', 'POST', 'user/captcha'],
      ['getIncomeList', 'GET', 'capital/income/list', none],
      ['getIncomeDetail', 'GET', 'capital/income/detail'],
      ['withdraw', 'POST', 'capital/withdraw'],
      ['getLiquidateOrdersList', 'GET', 'capital/liquidateOrders/list'],
      ['getLiquidateOrdersDetails', 'GET', 'capital/liquidateOrders/detail'],
      ['getFlowList', 'GET', 'capital/flow/list'],
      ['getFlowDetail', 'GET', 'capital/flow/detail'],
      ['getCardBankCard', 'GET', 'bankCard/getCard', none],
      ['getCardList', 'GET', 'multiple/cards/list', none],
      ['bindBankCard', 'POST', 'bankCard/createCard'],
      ['updateCard', 'POST', 'bankCard/updateCard'],
      ['deleteCard', 'GET', 'bankCard/deleteCard'],
      ['getSelfLoanPlans', 'GET', 'loanPlan/getSelfLoanPlans', none],
      ['getRepaymentPlans', 'GET', 'loanPlan/getRepaymentPlans'],
    ],
  ],
  [
    TariffCardService,
    [
      ['getCadTabs', 'POST', 'simcard/card/types'],
      ['getCardList', 'POST', 'simcard/card/list'],
      ['getCardDetail', 'GET', 'simcard/card/detail'],
      ['createOrder', 'POST', 'simcard/order/create'],
      ['getUnpaid', 'GET', 'simcard/order/unpaid', none],
      ['getCardSelected', 'GET', 'simcard/order/card/list'],
      ['genPays', 'POST', 'simcard/order/genPays'],
      ['cancelOrder', 'POST', 'simcard/order/cancel'],
      ['getPaymentRecord', 'POST', 'simcard/paymentRecord/list'],
      ['paymentRecordDetail', 'GET', 'simcard/paymentRecord/detail'],
    ],
  ],
  [
    CertificationService,
    [
      ['fetchRegisterInfo', 'GET', 'commonality/capital/getIdAuth', none],
      ['createRegisterIdAuth', 'POST', 'commonality/capital/registerIdAuth'],
      ['signAgreement', 'GET', 'commonality/capital/signAgreement', none],
      ['resetIdAuth', 'GET', 'commonality/capital/resetIdAuth', none],
      ['uploadPicture', 'POST', 'commonality/capital/uploadIdAuth'],
      ['getUploadToken', 'GET', 'oss/sts/getToken', none],
      ['getNoRegistrationRequiredOptions', 'GET', 'user/noRegistrationRequired', none],
      [
        'setNoRegistrationRequiredOption',
        'POST',
        'user/noRegistrationRequired/register',
        [[2, 1]],
        { noRegistrationRequired: [2, 1] },
      ],
    ],
  ],
];

/** Calls whose screens report a refusal themselves. */
const QUIET = [
  'device/all/scanDevice',
  'capital/franchiseeInfo/checkYesterdayIncome',
  'controlBox/prices/serviceSubjectList',
  'controlBox/prices/storeList',
];

/** A query as it stands in the address: texts only, lists as repeated keys. */
const asQuery = (sent: object = {}) =>
  Object.fromEntries(Object.entries(sent).map(([key, value]) => [key, [value].flat().map(String)]));

/**
 * Reads the parameters back in the shape that `asQuery` builds, a list of texts for each key, so
 * that the two can be compared whole and a surplus key fails too. `getAll` is needed because `get`
 * returns the first value only: of `storeIds` 1 and 2 the second would go unnoticed.
 */
const queryOf = ({ params }: HttpRequest<unknown>) =>
  Object.fromEntries(params.keys().map(key => [key, params.getAll(key)]));

// Only the toasts are replaced here. The requests pass through `RequestService` as in the app, so
// the base address and the encoding of queries are tested along with the clients.
describe('the clients send what the platform expects', () => {
  // Created once and shared by the tests, which is why its calls have to be cleared between them.
  // It has just these two methods: code that calls another method of `ToastService` during a test
  // ends in a TypeError until that one is added here.
  const toast = { showToast: vi.fn(), hideLoading: vi.fn() };

  // Each test gets an injector of its own, so nothing that a service has kept, such as a fetched
  // fault table, reaches the next test.
  beforeEach(() => {
    // The mock outlives the injector. Without the reset its count would grow from row to row, and
    // the second test would find two toasts where it expects one.
    toast.showToast.mockReset();
    // The order of the first two providers matters: `provideHttpClientTesting` replaces the
    // backend that `provideHttpClient` sets up, and the other way round requests would go out to
    // the network. All of this has to be in place before the first `inject` of a test.
    TestBed.configureTestingModule({
      providers: [
        provideHttpClient(),
        provideHttpClientTesting(),
        { provide: ToastService, useValue: toast },
      ],
    });
  });

  // Runs while the tests are being collected, before any `beforeEach`. Therefore it may register
  // tests but not inject anything; the service is fetched inside the test.
  for (const [client, calls] of PLATFORM) {
    // A row is spread over the parameters, and its first three entries fill the title, as in
    // 'drainWater: POST device/water/drainWater'. The defaults are worked out from left to right,
    // so `sent` can build on `args`: a row of three entries calls the method with `argument` and
    // expects `argument`, while `getSimInfo` passes 's1' and 'shower' and states `{ virtualId:
    // 's1' }` itself.
    it.each(calls)(`${client.name}.%s: %s %s`, (method, verb, path, args = [argument], sent = args[0]) => {
      // The methods are known by name only, hence the cast. The compiler can't check the names in
      // the table, so a misspelled one shows up as a TypeError when its row runs. The cast also
      // assumes that the method returns an observable; methods that return a promise are tested
      // further down.
      const service = TestBed.inject(client) as Record<string, (...args: unknown[]) => Reply>;
      const http = TestBed.inject(HttpTestingController);

      // Angular's HTTP observables send nothing until somebody subscribes, so without this
      // `expectOne` would find no request. Calling through `service[method]` keeps `this`, which
      // the clients need to reach their `request` field.
      service[method](...args).subscribe();

      // Fails when no request matches and also when several do, so a call that is sent twice is
      // caught. `url` comes without the query, which is compared separately below. It is still
      // encoded: for the id 'a/b' the address must contain 'a%2Fb', or the slash would split the
      // id into two parts of the path.
      const call = http.expectOne(({ url }) => url === settings.baseUrl + path);
      // The match above looks at the address only, and that does not settle the verb:
      // 'device/washer/store/params/get' is called with GET by `getDefaultParams` and with POST by
      // `getProgramSettingByStore`.
      expect(call.request.method).toBe(verb);
      // A GET carries its payload as query texts, so the expected object is turned into texts
      // first; a POST is compared as an object, with its types. An absent body is null in Angular
      // but undefined in the table, which `?? undefined` evens out. `toEqual` ignores keys whose
      // value is undefined, so a client may pass on an optional field that was left empty.
      if (verb === 'GET') expect(queryOf(call.request)).toEqual(asQuery(sent as object));
      else expect(call.request.body ?? undefined).toEqual(sent);

      // The refusal sits in the envelope: `flush` answers with HTTP status 200 unless told
      // otherwise, so it is the code 1 that has to lead to the toast, not a failed request. The
      // answer is delivered at once, which is why the count can be checked on the next line.
      call.flush({ code: 1, message: '操作被拒绝' });
      // The count is exact, so a refusal reported twice fails as well. `QUIET` is compared with
      // the whole path: 'device/all/scanDevice' must show nothing, whereas
      // 'device/washer/scanDevice' must show one toast. A client method that turns quiet needs its
      // path in that list.
      expect(toast.showToast).toHaveBeenCalledTimes(QUIET.includes(path) ? 0 : 1);
      // `expectOne` has already taken its request off the open ones, so whatever is left here is a
      // second request to some other address, and that fails the test.
      http.verify();
    });
  }

  // The limit is enclosed from both sides: nothing may have failed after 59 seconds, and both
  // calls must have failed after 61. A shorter limit breaks the first expectation, a missing or
  // longer one the second.
  it('leaves a device a minute to answer where it must', () => {
    // Has to come before the calls, since the timers for their limits start on subscribing. A
    // timer already started on the real clock would not move with the steps below.
    vi.useFakeTimers();
    // Collects the calls by name in the order in which they fail.
    const failed: string[] = [];
    const water = TestBed.inject(WaterService);
    const device = { deviceId: 'w1' };
    // No answer is ever flushed, so the request stays open like one to a silent device. The error
    // handler is more than a record: RxJS throws an error that nobody handles from a timer of its
    // own, which would disturb the run.
    water.drainWater({ ...device, mode: 1 }).subscribe({ error: () => failed.push('drain') });
    water.setEco({ ...device, ecoMode: 1 }).subscribe({ error: () => failed.push('eco') });

    vi.advanceTimersByTime(59_000);
    expect(failed).toEqual([]);
    // Takes the clock to 61 seconds in all, past the minute with a second to spare, so the test
    // does not depend on what happens at the exact limit.
    vi.advanceTimersByTime(2_000);
    // Both limits run out at the same moment, and timers due together fire in the order they were
    // set, so 'drain' comes first as it was subscribed first.
    expect(failed).toEqual(['drain', 'eco']);
    // The fake clock is global and would otherwise stay in place for the next test.
    vi.useRealTimers();
  });

  // Asks three times while only two answers exist. The first file has no table, which gives `{}`
  // and must not be kept, so the second round fetches again. The table from that round is kept,
  // and the third gets it without a request.
  it('reads published files past every cache and keeps a fault table that is not empty', async () => {
    const http = TestBed.inject(HttpTestingController);
    // One entry is enough for the table to count as not empty; that its texts are blank makes no
    // difference.
    const faults = { E23: { errorCode: 'E23', shortMsg: '', reason: '', solution: '' } };
    // Used from the front, one for each request that really goes out. The first lacks `fault_warn`
    // altogether, the second brings a table.
    const answers = [{}, { fault_warn: faults }];

    // Each entry is what that round must return. The last two are the same object, but only the
    // first of them comes out of a file.
    for (const expected of [{}, faults, faults]) {
      // Not awaited yet: in the first two rounds the promise can't settle before the file is
      // flushed below, so waiting here would hang the test. `TestBed.inject` returns the same
      // service within one test, so something kept in one round is there in the next.
      const table = TestBed.inject(WaterService).getNorvuMachineErrorConfig();
      // `match` returns an empty list where `expectOne` would fail, which leaves `file` undefined
      // in the round that needs no request. It sees only what has been sent so far, so the method
      // must send its request before it returns.
      const [file] = http.match(({ url }) => url === settings.staticHost + 'data/112ErrorCode.json');
      if (file) {
        // The time in the address makes each one new to a cache. With the precision -4 the two
        // times may differ by less than 5000 ms, half of ten to the fourth, which leaves room for
        // a slow run. The parameter is a text, hence `Number`.
        expect(Number(file.request.params.get('t'))).toBeCloseTo(Date.now(), -4);
        file.flush(answers.shift()!);
      }
      // Here the promise can settle, either through the file just flushed or from the table kept
      // earlier.
      expect(await table).toEqual(expected);
    }
    // Both answers must be used up. If the empty table of the first round had been kept, no second
    // request would have gone out and one answer would be left over.
    expect(answers).toEqual([]);

    // Held back as a promise for the same reason as the fault table: the file is answered on the
    // next line, and the result is awaited after that.
    const questionnaire = TestBed.inject(HomeApiService).getQuestionnaireConfig();
    // `url` leaves out the query, so a parameter against caching does not get in the way of
    // `endsWith`. The content must come back unchanged, with the version still a text.
    http.expectOne(({ url }) => url.endsWith('/data/questionnaire.json')).flush({ version: '3' });
    expect(await questionnaire).toEqual({ version: '3' });
  });
});
