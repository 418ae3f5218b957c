import { Injectable } from '@angular/core';
import { splash } from '@native/splash';

@Injectable({ providedIn: 'root' })
export class SplashService {
  /** Takes the phone's start picture away. A refusal changes nothing for anybody: the promise stays open. */
  async hideSplash(): Promise<unknown> {
    const { errorCode, result } = await splash.hide();
    return errorCode === '0' ? result : new Promise(() => undefined);
  }
}
