import { inject, Injectable } from '@angular/core';
import { ToastService } from '@core/toast.service';
import { appUpdate } from '@native/app-update';
import { hotUpdate } from '@native/hot-update';
import { done } from '@native/plugin';

/** Downloads and installs new screens, and new versions of the whole app. */
@Injectable({ providedIn: 'root' })
export class UpdateHotService {
  private readonly toast = inject(ToastService);

  /** Makes the shell ready for new screens. */
  async initJSResource() {
    await hotUpdate.initJSResource();
  }

  /** Fails when there is no package to install afterwards; the operator has been told. */
  async downloadJSFile(url: string) {
    try {
      return await done(hotUpdate.downloadJSFile({ url: safeSource(url) }));
    } catch (error) {
      this.toast.showToast('下载失败');
      throw error;
    }
  }

  /** Installs what was downloaded last. The shell refuses a package that is not the platform's. */
  installJSFile() {
    return done(hotUpdate.installJSFile());
  }

  /** Gives the shell's answer, also when it is a refusal. */
  async updateApp(url: string) {
    return appUpdate.updateApp({ url: safeSource(url) });
  }
}

/**
 * What is installed becomes the app, so it comes over a line on which nobody can change it: https, the link by which
 * iOS installs, or, in a browser, the server that the app came from.
 */
function safeSource(address: string) {
  const { protocol, origin } = new URL(address, document.baseURI);
  if (['https:', 'itms-services:'].includes(protocol) || origin === location.origin) return address;
  throw new Error(`Not a safe source: ${address}`);
}
