import { type Announces, nativePlugin, type PluginAnswer } from './plugin';

export interface HotUpdatePlugin extends Announces {
  /** Makes the shell ready for packages of screens. */
  initJSResource(): Promise<PluginAnswer>;
  downloadJSFile(options: { url: string }): Promise<PluginAnswer>;
  /** Installs the package that was downloaded last; the shell then loads the app anew. */
  installJSFile(): Promise<PluginAnswer>;
}

export const hotUpdate = nativePlugin<HotUpdatePlugin>('ZelmorHotUpdatePlugin', () =>
  import('./stand-ins/updates').then(it => it.hotUpdate),
);
