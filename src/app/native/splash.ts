import { nativePlugin, type PluginAnswer } from './plugin';

export interface SplashPlugin {
  hide(): Promise<PluginAnswer>;
}

/** The picture that the phone shows until the first screen stands. */
export const splash = nativePlugin<SplashPlugin>('ZelmorSplashPlugin', () =>
  import('./stand-ins/shell').then(it => it.splash),
);
