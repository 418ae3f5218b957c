/*
 * Turns the route tables of the app into addresses that can be opened. `allAddresses` finds the
 * tables on disk, imports them and hands each route to `addressesOf`, which joins the pieces of
 * the path from parent to child. The finished path is then looked up in `FILLED`:
 * `/qrcode/:serviceSubjectId` becomes `/qrcode/101`, and a path without a row and without a
 * parameter stands for itself. The keys there must match the joined path to the letter, with the
 * leading slash and the names of the parameters.
 */
import { readdirSync } from 'node:fs';
import type { Route, Routes } from '@angular/router';

/** What stands in an address for the pieces that change, and what its page is told besides. */
const FILLED: Record<string, string[]> = {
  '/popuppage': ['/popuppage?title=通知&desc=今晚维护'],
  '/login': ['/login?showBackBtn=true'],
  '/personnel-detail/:staffId': ['/personnel-detail/default', '/personnel-detail/6'],
  '/role-manage/:roleId': ['/role-manage/default', '/role-manage/select'],
  '/update-role/:roleId/:type': ['/update-role/default/create', '/update-role/11/update'],

  '/edit-service-subject': ['/edit-service-subject?name=大学', '/edit-service-subject?serviceSubjectId=101'],
  '/outlets-management/:type': [
    '/outlets-management/add',
    '/outlets-management/detail?serviceSubjectId=101&storeId=1001&storeName=1号宿舍楼&approvedStatus=02',
  ],
  '/stores-selector/:type': ['single', 'multiple', 'readonly'].map(mode => `/stores-selector/${mode}?type=1`),
  '/service-subject-select/:mode': ['/service-subject-select/modify', '/service-subject-select/read'],
  '/room-management': ['/room-management?storeId=1001&storeName=1号宿舍楼&serviceSubjectId=101'],
  '/set-operationalsetting': ['/set-operationalsetting?type=water'],
  '/qrcode/:serviceSubjectId': ['/qrcode/101'],
  '/business-hours/:category': ['/business-hours/1'],
  '/set-business-hours/:category/:type': [
    '/set-business-hours/1/batch',
    '/set-business-hours/1/edit?storeId=1001',
  ],
  '/service-phone/:category': ['/service-phone/1'],
  '/set-service-phone/:category/:type': [
    '/set-service-phone/1/batch',
    '/set-service-phone/1/edit?storeId=1001',
  ],

  '/washer-home/device-list/:defaultIndex': ['/washer-home/device-list/0'],
  '/washer-home/device-detail/:deviceId': ['/washer-home/device-detail/80213401'],
  '/washer-home/order-details': ['/washer-home/order-details?id=700000001'],
  '/washer-home/order-process': ['/washer-home/order-process?id=700000001&orderNo=1'],
  '/washer-home/batch-running/:recordId': ['/washer-home/batch-running/5001'],
  '/washer-home/communication': ['/washer-home/communication?virtualId=80213401'],
  '/washer-home/washer-coin': ['/washer-home/washer-coin?virtualId=80213402&isSlotMachine=true'],

  '/launcher-home/devices-list/:defaultIndex': ['/launcher-home/devices-list/0'],
  '/launcher-home/device-detail/:deviceId': ['/launcher-home/device-detail/66010001'],
  '/launcher-home/order-details': ['/launcher-home/order-details?id=500000002'],
  '/launcher-home/order-process': ['/launcher-home/order-process?id=500000002&wpOrderNo=1'],
  '/launcher-home/communication': ['/launcher-home/communication?virtualId=66010001'],

  '/inspection-home/form/:inspectionId': ['/inspection-home/form/0', '/inspection-home/form/407'],
  '/inspection-home/detail/:inspectionId': ['/inspection-home/detail/405'],
  '/shower-home/device-list/:defaultIndex': ['/shower-home/device-list/0'],
  '/shower-home/device-detail/:virtualId': [
    '/shower-home/device-detail/70020001',
    '/shower-home/device-detail/70020013',
  ],
  '/shower-home/order-detail': ['/shower-home/order-detail?id=800000001'],
  '/shower-home/bind-wifimesh': [1, 2, 4].map(kind => `/shower-home/bind-wifimesh?devicesType=${kind}`),
  '/shower-home/router-detail': [
    '/shower-home/router-detail',
    '/shower-home/router-detail?id=301&deviceCount=7',
  ],
  '/shower-home/router-related-devicelist': ['/shower-home/router-related-devicelist?id=301'],
  ...Object.fromEntries(
    ['bind-result', 'calibration', 'key-sensitivity', 'setpassword'].map(page => [
      `/shower-home/${page}`,
      [`/shower-home/${page}?virtualId=70020001`],
    ]),
  ),
  '/sim-communication': ['/sim-communication?virtualId=70020006&type=shower'],
  '/clearwater-home/devices-list/:defaultIndex': [
    '/clearwater-home/devices-list/0',
    '/clearwater-home/devices-list/-1?checkFilters=1',
  ],
  '/clearwater-home/device-detail/:deviceId': ['/clearwater-home/device-detail/70010002'],
  ...Object.fromEntries(
    [
      'communication',
      'set-temperature',
      'timing-operation',
      'drainage-water',
      'drainagelog',
      'calibration',
      'setpassword',
      'qrcode',
    ].map(page => [`/clearwater-home/${page}`, [`/clearwater-home/${page}?virtualId=70010002`]]),
  ),
  '/clearwater-home/built-in': ['0', '1'].map(kind => `/clearwater-home/built-in?name=水控&kindId=${kind}`),
  '/clearwater-home/bind-result': ['/clearwater-home/bind-result?virtualId=70010002'],
  '/clearwater-home/norvu-machine-detail/:deviceId': ['/clearwater-home/norvu-machine-detail/70010001'],
  '/clearwater-home/norvu-machine': ['/clearwater-home/norvu-machine?id=15&machineTypeId=1&sn=SN2605180001'],
  '/clearwater-home/norvu-filter/inactive': [
    '/clearwater-home/norvu-filter/inactive?filterInfo={"filterName":"PP棉滤芯"}',
  ],
  '/clearwater-home/norvu-filter/active': ['/clearwater-home/norvu-filter/active?deviceId=70010001'],
  '/clearwater-home/norvu-filter/detail': ['/clearwater-home/norvu-filter/detail?qrCode=LX0002'],
  '/clearwater-home/norvu-machine-calibration': [
    '/clearwater-home/norvu-machine-calibration?virtualId=70010001',
  ],
  '/clearwater-home/norvu-machine-drainwater': [
    '/clearwater-home/norvu-machine-drainwater?deviceId=70010001&isDraining=0&temperature=90',
  ],
  '/clearwater-home/order-details': ['/clearwater-home/order-details?id=300000001'],

  '/control-box-home/device-list/:defaultIndex': ['/control-box-home/device-list/3'],
  '/control-box-home/device-detail/:deviceId': ['60020001', '60020004'].map(
    id => `/control-box-home/device-detail/${id}`,
  ),
  '/control-box-home/order-details': ['/control-box-home/order-details?id=600000001'],
  '/control-box-home/order-process': ['/control-box-home/order-process?id=600000001&orderNo=1'],
  '/modify-device/:hubDeviceId': ['/modify-device/60020001'],

  '/norvubox-home/device-list/:defaultIndex': ['/norvubox-home/device-list/0'],
  '/norvubox-home/device-detail/:deviceId': ['/norvubox-home/device-detail/80290001'],
  '/norvubox-home/order-detail': ['/norvubox-home/order-detail?id=790000001'],

  '/complain-list/deal-complain': [
    '/complain-list/deal-complain?type=answer&id=9001',
    '/complain-list/deal-complain?type=dealed&id=9001',
  ],
  '/price-home': ['/price-home', '/price-home?id=2&type=water'],
  ...Object.fromEntries(
    [
      ['wahser-device-kind', ''],
      ['washer-price-details', '&deviceTypeId=9'],
      ['washer-set-price', '&deviceTypeId=3&isDefault=false&isEdit=false'],
      ['clearwater-price-detail', ''],
      ['water-special-price', '&isDefault=true&isEdit=false'],
      ['shower-price-detail', ''],
      ['shower-set-price', '&isDefault=false&isEdit=false'],
      ['control-box-device-kind', ''],
      ['control-box-price-details', '&deviceTypeId=1'],
      ['control-box-set-price', '&deviceTypeId=1&isDefault=false&isEdit=true'],
      ['launcher-price-detail', ''],
      ['launcher-set-price', '&isDefault=true&isEdit=false'],
    ].map(([page, more]) => [
      `/price-home/${page}`,
      [`/price-home/${page}?serviceSubjectId=101&serviceSubjectName=江淮理工学院${more}`],
    ]),
  ),

  '/marketing-home/list': ['rechargeGift', 'freeTicket', 'unknown'].map(
    type => `/marketing-home/list?type=${type}`,
  ),
  '/marketing-home/coupon-delivery-details': ['/marketing-home/coupon-delivery-details?id=6002'],
  '/marketing-home/gift-ticket': [
    '/marketing-home/gift-ticket?ssId=101&ssName=学院&mobile=13900000001',
    '/marketing-home/gift-ticket?id=6011',
  ],
  '/marketing-home/period-details': ['/marketing-home/period-details?id=6008'],
  '/marketing-home/periodic-subsidy-userlist': ['/marketing-home/periodic-subsidy-userlist?id=6008'],
  '/marketing-home/marketing-statistics': [
    '/marketing-home/marketing-statistics?id=6002&type=rechargeGift',
    '/marketing-home/marketing-statistics?id=6008&type=periodAllowance',
  ],
  '/marketing-home/user-subsidy-details': ['/marketing-home/user-subsidy-details?id=6005'],
  '/marketing-home/user-subsidy-list': ['/marketing-home/user-subsidy-list?id=6005'],
  '/marketing-home/free-coupons-deatil/:id': ['/marketing-home/free-coupons-deatil/7001'],
  '/marketing-home/snapup-coupon-detail': [
    '/marketing-home/snapup-coupon-detail',
    '/marketing-home/snapup-coupon-detail?id=7004',
  ],
  '/marketing-home/free-time-promotion-detail/:activityId/:category': [
    '/marketing-home/free-time-promotion-detail/9001/1',
    '/marketing-home/free-time-promotion-detail/9002/2',
  ],
  '/marketing-home/free-time-promotion-statistics/:activityId/:category': [
    '/marketing-home/free-time-promotion-statistics/9003/7',
  ],
  '/grantcoupon/:id': ['/grantcoupon/default?serviceType=washer,controlBox', '/grantcoupon/7502'],
  '/coupondetail/:id': ['/coupondetail/7501'],

  '/ticket-home/buy-recoder': ['/ticket-home/buy-recoder', '/ticket-home/buy-recoder?ssId=101&mobile=138'],
  '/ticket-home/cash-log': [
    '/ticket-home/cash-log',
    '/ticket-home/cash-log?userId=310001&serviceSubjectId=101',
  ],
  '/ticket-home/recharge-gear': [
    '/ticket-home/recharge-gear',
    '/ticket-home/recharge-gear?serviceSubjectId=101&serviceSubjectName=学院&amount=200',
  ],
  '/could-card-home/shop-recoder': [
    '/could-card-home/shop-recoder',
    '/could-card-home/shop-recoder?uid=54244E21',
  ],

  '/my/income-type': ['/my/income-type?category=1&categoryName=饮水'],
  '/my/operation-details': ['/my/operation-details?id=90001'],
  '/my/load-list-detail': ['/my/load-list-detail?id=31'],
  '/my/transferout-details': ['/my/transferout-details?id=5002'],
  '/my/bind-bank-card': ['/my/bind-bank-card?type=0&isOwner=false', '/my/bind-bank-card?type=2'],
  '/my/personal-authentication': ['0', '1', '2', '4'].map(
    step => `/my/personal-authentication?stepIndex=${step}`,
  ),
  '/tariff-card-list/tariff-card-detail/:id': ['/tariff-card-list/tariff-card-detail/80213401'],
  '/tariff-card-list/payment-record-detail/:id': ['/tariff-card-list/payment-record-detail/3005'],
};

/** An address for every page that the areas list in their tables of contents. */
export async function allAddresses(): Promise<string[]> {
  // This path starts from the working directory, whereas the import below starts from this module.
  // Both mean the same folder only when the run is started in the directory that holds `src` and
  // `e2e`. The names come back relative to `src/app`, subfolders included, which is just what the
  // import needs.
  const files = readdirSync('src/app', { recursive: true, encoding: 'utf8' });
  // The app's own table is left out by the end of its name, so any other file whose name ends in
  // `app.routes.ts` would be left out too. A table in a file without the ending `.routes.ts` is
  // not found at all.
  const areas = files.filter(name => name.endsWith('.routes.ts') && !name.endsWith('app.routes.ts'));
  // Addresses are gathered in the order in which the files are listed, and nothing is sorted or
  // taken out: a path that stands in two tables appears twice.
  const found: string[] = [];
  for (const file of areas) {
    // Importing runs the module, one file after the other. Every value it exports is taken for a
    // route table, so a constant or function exported next to the table would break the line
    // below, while exported types are gone at run time and do no harm. Pages that a route loads
    // lazily are not loaded here, since only its path, children and redirect are read.
    const tables: Record<string, Routes> = await import(`../src/app/${file}`);
    // The arrow around `addressesOf` is needed. `flatMap` passes the index as a second argument,
    // which would otherwise land in `above` and put a number before the path of each route.
    found.push(...Object.values(tables).flatMap(routes => routes.flatMap(route => addressesOf(route))));
  }
  return found;
}

/**
 * `above` is the joined path of the parents, empty at the top and without a slash at its end. A
 * parent `my` with a child `income-type` gives `/my`, then `/my/income-type`, the same key as a
 * single route `my/income-type`. How a table is nested therefore makes no difference to `FILLED`.
 */
function addressesOf(route: Route, above = ''): string[] {
  // A route with an empty path, or with none, adds nothing, not even a slash: under `/my` it stays
  // `/my`. At the top, without children, it yields an empty address.
  const path = route.path ? `${above}/${route.path}` : above;
  // A parent with children gives no address of its own; only the ends of the tree count. If the
  // parent's address shows a page as well, that is a child with an empty path, which comes out as
  // the parent's path. An empty list of children gives nothing.
  if (route.children) return route.children.flatMap(child => addressesOf(child, path));
  // A redirect has no page of its own, and its target is listed where it is declared. Compared
  // with `undefined` because an empty string is a valid target too and would slip through a plain
  // truth test.
  if (route.redirectTo !== undefined) return [];
  // A new page with a parameter stops the whole listing until it has a row, so it cannot be left
  // out unnoticed. Only the colon gives it away: a page that needs something after the question
  // mark but has no row is opened bare, without a word. A row whose route has gone is not reported
  // either, since rows are only looked up from the routes.
  if (!FILLED[path] && path.includes(':')) throw new Error(`Say in ${import.meta.url} what fills ${path}`);
  // A row replaces the bare path and does not add to it: `/my/income-type` is opened only with its
  // category. Where both are wanted the row names both, as `/price-home` does. An empty row would
  // drop the page, because `??` steps in only when there is no row.
  return FILLED[path] ?? [path];
}
