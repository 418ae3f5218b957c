import { version } from '../../package.json';
import type { here } from './here';

/**
 * What the native shell loads: fill in what `npm run release` asks for; here.ts tells what each setting is. Addresses are
 * whole, and those to which the app adds something end in "/".
 */
export const settings: typeof here = {
  bundleVersion: version,
  environment: 'prod',

  baseUrl: '',
  updateUrl: '',
  adUrl: '',
  staticHost: '',

  traceUrl: '',
  eventUrl: '',
  cloudLogHost: '',
  cloudLogProject: '',
  projectName: '',
  appName: '',

  objectStoreUrl: '',
  iosDownloadUrl: '',
  iosManifest: '',
  monitoringProject: '',
  monitoringUrl: '',

  mapKey: '',
  mapScript: '',

  entrustPassword: '',
  factoryAdminPasswordText: '',

  qrHost: '',
  cardCodePath: '',
  customerHost: '',

  helpHome: '',
  helpPages: '',
  launcherAgreement: '',
  certificationAgreement: '',
  bankCardAgreement: '',
  ticketAgreement: '',
  aboutTexts: [],
  serviceHost: '',
  chatPage: '',
  serviceWechatId: '',
  lenderContact: '',
  incomeNoticeMobiles: [],
};
