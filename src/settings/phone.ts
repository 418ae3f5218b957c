import { here } from './here';

/** What the native shell loads: fill in the full addresses. Every base address ends in "/". */
export const settings: typeof here = {
  ...here,
  environment: 'prod',

  baseUrl: '',
  updateUrl: '',
  adUrl: '',
  staticHost: '',

  traceUrl: '',
  eventUrl: '',
  cloudLogHost: '',
  objectStoreUrl: '',
  iosDownloadUrl: '',
  monitoringProject: '',
  monitoringUrl: '',

  mapKey: '',
  mapScript: '',

  qrHost: '',
  customerHost: '',
  helpHome: '',
  helpPages: '',
  launcherAgreement: '',
  certificationAgreement: '',
  bankCardAgreement: '',
  ticketAgreement: '',
  serviceHost: '',
  chatPage: '',
};
