import { nativePlugin, settled } from './plugin';

export interface BrowserPlugin {
  open(options: { url: string }): Promise<void>;
}

export interface AppLauncherPlugin {
  canOpenUrl(options: { url: string }): Promise<{ value: boolean }>;
  openUrl(options: { url: string }): Promise<{ completed: boolean }>;
}

const browser = nativePlugin<BrowserPlugin>('Browser', () =>
  import('./stand-ins/shell').then(it => it.browser),
);
const launcher = nativePlugin<AppLauncherPlugin>('AppLauncher', () =>
  import('./stand-ins/shell').then(it => it.launcher),
);

/** Each would run as a script with the operator's token, or read the phone's files. */
const DANGEROUS = ['javascript:', 'data:', 'blob:', 'file:'];
/** Each has the phone do something: call, write, install, start a part of an app. */
const ACTING = ['tel:', 'sms:', 'itms-services:', 'intent:', 'content:'];

/** Whether an address may leave the app: some come from advertisers. */
function isSafeAddress(url: string, refused = DANGEROUS): boolean {
  try {
    return !refused.includes(new URL(url, 'https://localhost').protocol);
  } catch {
    return false;
  }
}

/** Whether an address may open though nobody has tapped. */
export const mayOpenUnasked = (url: string) => isSafeAddress(url, [...DANGEROUS, ...ACTING]);

/** Opens a page in the browser view over the app. False when it can't be opened. */
export async function openInBrowserView(url: string): Promise<boolean> {
  if (!isSafeAddress(url)) return false;
  // The view knows full addresses only; the sandbox's help pages stand under the app's own.
  const address = new URL(url, document.baseURI).href;
  return settled(
    browser.open({ url: address }).then(() => true),
    false,
  );
}

/** Whether another app of this phone takes the address. */
export async function canOpenApp(url: string): Promise<boolean> {
  return isSafeAddress(url) && (await settled(launcher.canOpenUrl({ url }), { value: false })).value;
}

/** Hands the address to the app that takes it. False when none did. */
export async function openApp(url: string): Promise<boolean> {
  return isSafeAddress(url) && (await settled(launcher.openUrl({ url }), { completed: false })).completed;
}
