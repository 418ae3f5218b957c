import type { AppUpdatePlugin } from '../app-update';
import type { HotUpdatePlugin } from '../hot-update';
import { showNotice } from './notice';
import { phone, played } from './phone';

/** Nothing is downloaded: a browser has the newest screens whenever it loads the app anew. */
export const hotUpdate = played<HotUpdatePlugin>('ZelmorHotUpdatePlugin', {
  initJSResource: async () => ({ errorCode: '0' }),
  async downloadJSFile() {
    for (const progress of [0, 50, 100])
      phone.emit('ZelmorHotUpdatePlugin', 'progressDidChanged', { progress });
    return { errorCode: '0' };
  },
  async installJSFile() {
    location.reload();
    return { errorCode: '0' };
  },
});

export const appUpdate = played<AppUpdatePlugin>('ZelmorAppUpdatePlugin', {
  async updateApp({ url }) {
    showNotice(`手机上会安装新版本 ${url}`);
    return { errorCode: '0' };
  },
});
