import { Injectable } from '@angular/core';
import { canOpenApp, mayOpenUnasked, openApp, openInBrowserView } from '@native/browser';

/** Matches addresses that belong to an app, such as "weixin://…"; pages have a web address or none of their own. */
const APP_ADDRESS = /^(?!https?:)[a-z][a-z\d+.-]*:/i;

/** Opens help pages, agreements, landing pages, and other apps. */
@Injectable({ providedIn: 'root' })
export class InAppBrowserService {
  /** Opens the address in the app that takes it, else over this one. False when it can't be opened. */
  async createBrowser(url: string): Promise<boolean> {
    const address = url.trim();
    if (APP_ADDRESS.test(address) && (await canOpenApp(address))) return openApp(address);
    return openInBrowserView(address);
  }

  /** The same for what an advertisement opens without a tap: a page or an app, but no call and no installation. */
  async openUnasked(url: string): Promise<boolean> {
    return mayOpenUnasked(url) && this.createBrowser(url);
  }
}
