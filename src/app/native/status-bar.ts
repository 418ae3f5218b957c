import { nativePlugin, settled } from './plugin';

/** "DARK" is light letters for a dark ground, "LIGHT" dark letters for a light one. */
export type StatusBarStyle = 'DARK' | 'LIGHT';

export interface StatusBarPlugin {
  setOverlaysWebView(options: { overlay: boolean }): Promise<void>;
  setStyle(options: { style: StatusBarStyle }): Promise<void>;
}

const statusBar = nativePlugin<StatusBarPlugin>('StatusBar', () =>
  import('./stand-ins/shell').then(it => it.statusBar),
);

/** Whether the phone's status bar lies over the app's pages, or above them. */
export async function setStatusBarOverlay(overlay: boolean): Promise<void> {
  await settled(statusBar.setOverlaysWebView({ overlay }), undefined);
}

export async function setStatusBarStyle(style: StatusBarStyle): Promise<void> {
  await settled(statusBar.setStyle({ style }), undefined);
}
