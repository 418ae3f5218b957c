import { sha256 } from '@noble/hashes/sha2.js';
import { bytesToHex, utf8ToBytes } from '@noble/hashes/utils.js';
import type { AppUpdatePlugin } from '../app-update';
import type { HotUpdatePlugin } from '../hot-update';
import { showNotice } from './notice';
import { phone, played } from './phone';
import { askSandbox } from './sandbox';

/** New screens as the sandbox packs them. */
interface Package {
  files: string;
  digest: string;
}

let downloaded: Package | undefined;

/** The package is fetched and checked as on a phone. What it holds is of no use: a browser has the newest screens. */
export const hotUpdate = played<HotUpdatePlugin>('ZelmorHotUpdatePlugin', {
  initJSResource: async () => ({ errorCode: '0' }),
  async downloadJSFile({ url }) {
    downloaded = await fetch(url)
      .then(reply => (reply.ok ? reply.json() : undefined))
      .catch(() => undefined);
    if (!downloaded) return { errorCode: '1', errorMessage: '下载失败' };
    for (const progress of [0, 25, 50, 75, 100]) {
      phone.emit('ZelmorHotUpdatePlugin', 'progressDidChanged', { progress });
      showNotice(`正在下载 ${progress}%`);
      await pause(200);
    }
    return { errorCode: '0' };
  },
  async installJSFile() {
    const isWhole = downloaded && bytesToHex(sha256(utf8ToBytes(downloaded.files))) === downloaded.digest;
    if (!isWhole) return { errorCode: '2', errorMessage: '更新包校验失败' };
    await restart();
    return { errorCode: '0' };
  },
});

export const appUpdate = played<AppUpdatePlugin>('ZelmorAppUpdatePlugin', {
  async updateApp({ url }) {
    showNotice(`手机上会安装新版本 ${url}`);
    await pause(1000);
    await restart();
    return { errorCode: '0' };
  },
});

/** The platform offers nothing that is installed. */
async function restart() {
  await askSandbox('installed', {});
  location.reload();
}

function pause(ms: number) {
  return new Promise(resolve => setTimeout(resolve, ms));
}
