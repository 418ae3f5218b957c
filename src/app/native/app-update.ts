import { nativePlugin, type PluginAnswer } from './plugin';

export interface AppUpdatePlugin {
  /** Downloads and installs a version of the app: on Android the package, on iOS through the install link. */
  updateApp(options: { url: string }): Promise<PluginAnswer>;
}

export const appUpdate = nativePlugin<AppUpdatePlugin>('ZelmorAppUpdatePlugin', () =>
  import('./stand-ins/updates').then(it => it.appUpdate),
);
