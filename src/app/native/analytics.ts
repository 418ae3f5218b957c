import { nativePlugin, type PluginAnswer } from './plugin';

export interface AnalyticsPlugin {
  initUmengAnalytics(): Promise<PluginAnswer>;
}

export const analytics = nativePlugin<AnalyticsPlugin>('ZelmorUMengPlugin', () =>
  import('./stand-ins/shell').then(it => it.analytics),
);
