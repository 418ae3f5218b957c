import { nativePlugin, type PluginAnswer } from './plugin';

/** A link as WeChat shows it. */
export interface ShareRecord {
  type: number;
  contentType: number;
  title: string;
  description: string;
  /** Address of the small picture beside the text. */
  thumb: string;
  url: string;
}

export interface SharePlugin {
  /** Opens WeChat. Code "1001" says that it isn't installed. */
  openSharePlatform(record: ShareRecord): Promise<PluginAnswer>;
}

export const share = nativePlugin<SharePlugin>('ZelmorSharePlugin', () =>
  import('./stand-ins/share').then(it => it.share),
);
