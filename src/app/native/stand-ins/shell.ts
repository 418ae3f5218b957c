/*
 * Plays the general plugins of a phone with what the browser offers: page visibility, connection
 * state, clipboard and new tabs. Where a browser can't follow, as with dialling or leaving the
 * app, a notice says what a phone would do. Two document listeners, set up when the module loads,
 * turn visibility changes and edge swipes into plugin events through `phone.emit`.
 */
import type { AnalyticsPlugin } from '../analytics';
import type { AppPlugin } from '../app';
import type { AppLauncherPlugin, BrowserPlugin } from '../browser';
import type { ClipboardPlugin } from '../clipboard';
import type { DevicePlugin, NetworkPlugin } from '../device';
import type { DialerPlugin } from '../dialer';
import type { Announces } from '../plugin';
import type { SplashPlugin } from '../splash';
import type { StatusBarPlugin } from '../status-bar';
import { showNotice } from './notice';
import { phone, played } from './phone';

/** What any phone can do, done by the browser as far as it can. */

export const app = played<AppPlugin>('App', {
  getInfo: async () => ({ version: '3.6.0' }),
  exitApp: async () => showNotice('手机上，应用现在已退出'),
});

document.addEventListener('visibilitychange', () =>
  phone.emit('App', 'appStateChange', { isActive: document.visibilityState === 'visible' }),
);

export const device = played<DevicePlugin>('Device', {
  getInfo: async () => {
    // "iPhone OS 17_2" gives "OS" and "17_2", reported as an iPhone with version 17.2. "Mac OS X
    // 10_15" doesn't match, since a digit must follow "OS ", so a desktop browser falls back to
    // "Browser" and version 14.
    const [, system = '', version = ''] = /(Android|OS) ([\d._]+)/.exec(navigator.userAgent) ?? [];
    return {
      model: system === 'OS' ? 'iPhone' : 'Browser',
      osVersion: version.replaceAll('_', '.') || '14',
      manufacturer: 'Browser',
    };
  },
  getId: async () => ({ identifier: 'browser' }),
});

export const network = played<NetworkPlugin>('Network', {
  // `onLine` tells only whether there is a connection, not its kind, so any connection is reported
  // as Wi-Fi.
  getStatus: async () =>
    navigator.onLine
      ? { connectionType: 'wifi', connected: true }
      : { connectionType: 'none', connected: false },
});

/** The browser draws its own status bar; what the app asks can be read in `phone.calls`. */
export const statusBar = played<StatusBarPlugin>('StatusBar', {
  setOverlaysWebView: async () => undefined,
  setStyle: async () => undefined,
});

export const clipboard = played<ClipboardPlugin>('Clipboard', {
  write: async ({ string }) => {
    // Pages that came over plain http have no clipboard of their own.
    if (!navigator.clipboard) return copyFromField(string);
    await navigator.clipboard.writeText(string);
  },
});

function copyFromField(text: string): void {
  const field = document.createElement('textarea');
  field.value = text;
  document.body.append(field);
  field.select();
  // This copies the current selection, so the field has to be in the document and selected first.
  // It is removed before the result is checked, so that a refusal leaves nothing on the page; the
  // error then rejects the plugin's `write`.
  const copied = document.execCommand('copy');
  field.remove();
  if (!copied) throw new Error('The browser refused to copy');
}

export const browser = played<BrowserPlugin>('Browser', {
  open: async ({ url }) => {
    // Only web addresses open in a tab. Other schemes, such as `tel:`, are for apps on a phone and
    // get a notice.
    if (/^https?:/.test(url)) window.open(url, '_blank', 'noopener');
    else showNotice(`手机上会打开 ${url}`);
  },
});

export const launcher = played<AppLauncherPlugin>('AppLauncher', {
  canOpenUrl: async () => ({ value: true }),
  openUrl: async ({ url }) => {
    showNotice(`手机上会打开 ${url}`);
    return { completed: true };
  },
});

export const dialer = played<DialerPlugin>('PhoneDialer', {
  call: async ({ number }) => showNotice(`手机上会拨打 ${number}`),
});

export const analytics = played<AnalyticsPlugin>('ZelmorUMengPlugin', {
  initUmengAnalytics: async () => ({ errorCode: '0' }),
});

export const splash = played<SplashPlugin>('ZelmorSplashPlugin', {
  hide: async () => ({ errorCode: '0' }),
});

/**
 * It has no calls, only the `addListener` that `played` adds; its event comes from the touch
 * listener below.
 */
export const gesture = played<Announces>('ZelmorGesturePlugin', {});

// Else the browser takes the swipe for its own way back, and leaves the app.
document.documentElement.style.overscrollBehaviorX = 'none';
document.addEventListener('touchstart', ({ touches: [start] }) => {
  // Only a touch that begins within 20 pixels of the left edge can become a back swipe.
  if (start.clientX > 20) return;
  const end = ({ changedTouches: [last] }: TouchEvent) => {
    const [right, down] = [last.clientX - start.clientX, Math.abs(last.clientY - start.clientY)];
    // The swipe must go more than 60 pixels right and more than twice as far as it strays up or
    // down: 80 right and 30 down counts, 80 right and 40 down doesn't.
    if (right > 60 && right > 2 * down) phone.emit('ZelmorGesturePlugin', 'ScreenEdgeLeftPanGesture');
  };
  // The listener closes over this touch's start, so it must go after one use, or later touches
  // would be measured from an old point.
  document.addEventListener('touchend', end, { once: true });
});
