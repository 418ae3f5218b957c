import { type Announces, listen, nativePlugin, settled } from './plugin';

export interface AppState {
  isActive: boolean;
}

export interface AppPlugin extends Announces {
  getInfo(): Promise<{ version: string }>;
  exitApp(): Promise<void>;
}

/** What runs on a press of the back button; `next` hands the press to the handler below. */
export type BackHandler = (next: () => void) => void | Promise<void>;

interface BackButtonEvent extends Event {
  detail: { register(priority: number, handler: BackHandler): void };
}

const app = nativePlugin<AppPlugin>('App', () => import('./stand-ins/shell').then(it => it.app));

/** Tells of every switch between foreground and background. Gives back the function that ends it. */
export function onAppStateChange(handler: (state: AppState) => void): () => void {
  return listen(app, 'appStateChange', handler);
}

/** Closes the app. iOS lets no app do that, and then nothing happens. */
export async function exitApp(): Promise<void> {
  await settled(app.exitApp(), undefined);
}

/** The version of the installed app; empty when the shell doesn't tell. */
export async function getAppVersion(): Promise<string> {
  return (await settled(app.getInfo(), { version: '' })).version;
}

/**
 * Hears the hardware back button. Only the handler with the highest priority runs: Ionic closes overlays
 * with 100 and goes back a page with 0. Gives back the function that ends it.
 */
export function onBackButton(priority: number, handler: BackHandler): () => void {
  const register = (event: Event) => (event as BackButtonEvent).detail.register(priority, handler);
  document.addEventListener('ionBackButton', register);
  return () => document.removeEventListener('ionBackButton', register);
}
