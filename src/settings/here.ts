import { version } from '../../package.json';

/**
 * Where the app finds its servers, and the public keys it shows them, as `npm start` and the tests run it: an empty address
 * means "the server that this page came from". The phone has its own in phone.ts. Nothing in either is a secret: all of it
 * can be read in the shipped bundle.
 */
export const here = {
  /** The version of the screens, not of the native app around them. */
  bundleVersion: version,
  /** "dev" while the app is tried, "prod" once operators use it. */
  environment: 'dev' as 'dev' | 'prod',

  /** Management API, update and configuration API, advertising API. */
  baseUrl: 'api/manager_app/v1/',
  updateUrl: 'api/v1/',
  adUrl: 'api/v1.1/',
  /** Host of the static configuration files; the app adds "data/…". */
  staticHost: '/',

  /** Collectors of diagnostic records, operator events and request failures, and the names under which they keep them. */
  traceUrl: 'collect/log',
  eventUrl: 'collect/c',
  cloudLogHost: 'collect/',
  cloudLogProject: 'franchisee-logs',
  projectName: 'franchisee',
  appName: 'franchisee-app',

  /** Address of a bucket of the object store, where pictures go; "{bucket}" and "{region}" are filled in. */
  objectStoreUrl: 'oss/{bucket}/',

  /** Host of the install manifests for iOS, which takes https alone, and their name; the app adds their folder. */
  iosDownloadUrl: 'https://localhost/',
  iosManifest: 'manifest.plist',

  /** Real-user monitoring; off while the project id is empty. */
  monitoringProject: '',
  monitoringUrl: '',

  /**
   * The web map (BD-09); without a key the app draws a plain map with made-up addresses. The script puts a `webMap` on the
   * window, as src/app/native/map.ts describes it; "{key}" in its address becomes the key.
   */
  mapKey: '',
  mapScript: '',

  /** Opens the registration for somebody else: six small letters and digits. The server decides who may use it. */
  entrustPassword: 'agent6',

  /** The admin password that shower controllers leave the factory with: eight digits, named in the help to reset them. */
  factoryAdminPasswordText: '12345678',

  /**
   * Host to which the printed codes of service subjects lead; the app adds a path, such as "cd/index.html". Set it before
   * the first one is printed, and never change it.
   */
  qrHost: '',
  /** The path on that host to which the codes of older cloud cards lead. */
  cardCodePath: 'card',

  /** Host of the customers' pages; the app adds "static/activity-waters/index.html" for an activity for new users. */
  customerHost: '',

  /** The help centre, opened outside the app; articles on marketing and inspections lie under it. */
  helpHome: 'help/',
  /** All other help pages lie under this. */
  helpPages: 'help/',
  /** What operators sign before they bind a launcher or withdraw what launchers earned. */
  launcherAgreement: 'help/launcher-agreement',
  /** What they agree to for their certification, and when they bind a bank card. */
  certificationAgreement: 'help/1c29/f2c5',
  bankCardAgreement: 'help/1c29/64ed',
  /** What they accept before they sell shop tickets. */
  ticketAgreement: 'service/static/serviceCenter/#/ticket',
  /** The about page: what the platform is, the legal notice, the website's record number. */
  aboutTexts: [
    'Norvu 为学校、酒店和公寓提供自助洗衣、饮水、淋浴、吹风和洗衣液投放服务。加盟商用本应用管理自己的设备、价格、顾客和收入。',
    '© 2016-2026 Norvu 版权所有',
    '网站备案号以平台官网公示为准',
  ],
  /** Host of customer service, to which the app adds "static/serviceCenter/…", and its chat. */
  serviceHost: 'service/',
  chatPage: 'service/chat',
  /** Whom an operator writes to in WeChat while a bank card is under review. */
  serviceWechatId: 'NorvuService',
  /** Who answers questions about loans: the lender's office, its telephone number and the person there. */
  lenderContact: 'Norvu金融中心 400-820-1234（李经理）',
  /** The mobiles of the operators who are told at noon that yesterday's income is being credited. */
  incomeNoticeMobiles: [] as string[],
};
