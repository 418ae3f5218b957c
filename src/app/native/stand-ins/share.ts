/*
 * Plays sharing to WeChat with a sheet whose buttons supply the error code: '0' for sent, '1001'
 * for WeChat not installed. Closing the sheet gives `undefined`, which becomes '1'.
 */
import type { SharePlugin } from '../share';
import { played } from './phone';
import { ask, button, make } from './sheet';

export const share = played<SharePlugin>('ZelmorSharePlugin', {
  async openSharePlatform({ title, description, url }) {
    const errorCode = await ask<string>('分享到微信', answer => ({
      body: [
        make('p', {}, make('b', {}, title)),
        make('p', {}, description),
        make('div', { className: 'row' }, make('span', {}, '链接'), make('span', {}, url)),
      ],
      actions: [
        button('未安装微信', 'btn is-quiet', () => answer('1001')),
        button('发送', 'btn', () => answer('0')),
      ],
    }));
    return { errorCode: errorCode ?? '1' };
  },
});
