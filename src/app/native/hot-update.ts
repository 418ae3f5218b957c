import { type Announces, listen, nativePlugin, type PluginAnswer } from './plugin';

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

/** Tells how far a download is, from 0 to 100. Gives back the function that ends it. */
export function onDownloadProgress(handler: (event: { progress: number }) => void): () => void {
  return listen(hotUpdate, 'progressDidChanged', handler);
}
