/*
 * Asks for updates on the `updateTip` event and prompts with what is found. `check` fills `offer`,
 * which draws the card; from there `accept` leads to `installScreens` or `installApp`, while
 * `decline` puts the offer off or opens its details. `start` and `installing` are shared between
 * taps: the first gathers quick ones into one update, the second turns taps away while new screens
 * are being installed.
 */
import { Component, inject, signal } from '@angular/core';
import { type AppOffer, type UpdateOffer, UpdatesService } from '@api/updates.service';
import { versionPrefix } from '@core/common-utils';
import { EventsBusService } from '@core/events-bus.service';
import { InAppBrowserService } from '@core/in-app-browser.service';
import { LogService } from '@core/log.service';
import { StorageService } from '@core/storage.service';
import { ToastService } from '@core/toast.service';
import { isSessionOver } from '@core/token';
import { UserInfoService } from '@core/user-info.service';
import { platform } from '@native/device';
import { succeeded } from '@native/plugin';
import { settings } from '@settings';
import { NoticeCardComponent } from '@ui/popups/notice-card.component';
import { firstValueFrom } from 'rxjs';
import { ForeignHtmlComponent } from '../foreign-html/foreign-html.component';
import { UpdateHotService } from '../update-hot.service';

/** Taps within this time begin one update. */
const START_AFTER_MS = 800;

/** Offers a new version of the app, or new screens for it. Only an optional version can be put off. */
@Component({
  selector: 'app-updates',
  imports: [ForeignHtmlComponent, NoticeCardComponent],
  template: `
    @if (offer(); as offer) {
      <app-notice-card title="发现新版本">
        <app-foreign-html [html]="offer.h5 ? offer.h5.desc : offer.franchisee?.releaseNotes" />
        @if (!offer.h5) {
          <button type="button" class="btn is-quiet" (click)="decline(offer.franchisee)">
            {{ offer.franchisee?.isForceUpdate ? '查看详情' : '暂不升级' }}
          </button>
        }
        <button type="button" class="btn" (click)="accept(offer)">
          {{ offer.h5 ? '确定' : '直接升级' }}
        </button>
      </app-notice-card>
    }
  `,
})
export class AppUpdatesComponent {
  private readonly updates = inject(UpdatesService);
  private readonly installer = inject(UpdateHotService);
  private readonly userInfo = inject(UserInfoService);
  private readonly storage = inject(StorageService);
  private readonly browser = inject(InAppBrowserService);
  private readonly toast = inject(ToastService);
  private readonly log = inject(LogService);

  /** What the prompt offers; new screens go before a new version. */
  protected readonly offer = signal<UpdateOffer | undefined>(undefined);
  /**
   * The update that waits for its delay; a further tap replaces it.
   */
  private start?: ReturnType<typeof setTimeout>;
  /** New screens are on their way, which takes longer than the words about them stand there. */
  private installing = false;

  constructor() {
    inject(EventsBusService).$on('updateTip', () => this.check());
  }

  /**
   * A forced version keeps its card, and the button opens the release page if there is one. An
   * optional version just loses the card.
   */
  protected decline(app?: AppOffer) {
    this.storage.removeItem('appCode');
    if (!app?.isForceUpdate) this.offer.set(undefined);
    else if (app.releaseInfoURL) void this.browser.createBrowser(app.releaseInfoURL);
  }

  /**
   * Each tap restarts the delay: taps at 0 and 500 ms begin one update at 1300 ms. The message
   * appears even when the tap starts nothing new.
   */
  protected accept({ h5, franchisee }: UpdateOffer) {
    this.toast.showToast('资源获取中...');
    this.storage.removeItem('appCode');
    // Clearing the timer helps only until it fires; from then on this flag keeps a second
    // installation of screens from starting.
    if (this.installing) return;
    clearTimeout(this.start);
    this.start = setTimeout(() => {
      // New screens win if both are offered. Their failure ends here without a message, and the
      // card is still there.
      if (h5) void this.installScreens(h5.url).catch(() => undefined);
      else if (franchisee) void this.installApp(franchisee);
    }, START_AFTER_MS);
  }

  /**
   * Stays silent without a token or a user id, as nobody is signed in to ask for.
   */
  private async check() {
    const userId = this.storage.getItem('token') && this.userInfo.getUserInfo()?.id;
    if (!userId) return;
    let reply;
    try {
      reply = await firstValueFrom(this.updates.appUpgrade({ userId }));
    } catch (error) {
      // Sign-in opens then, and says why.
      if (isSessionOver(error)) return;
    }
    // Errors other than an ended session leave `reply` undefined, so they get the same message as
    // a reply with a code other than 0.
    if (reply?.code !== 0) return void this.toast.showToast('获取升级信息失败');
    const { franchisee, h5 } = reply.data ?? {};
    // For an app version the flag must be there, whatever it says: false is an optional version, a
    // missing flag is none at all.
    if (h5 || typeof franchisee?.isForceUpdate === 'boolean') this.offer.set({ franchisee, h5 });
  }

  /** The prompt stays after a failure: the next tap tries again. */
  private async installScreens(url: string) {
    // Set before the download begins and cleared in `finally`, so that a failure does not block
    // later taps.
    this.installing = true;
    try {
      await this.installer.downloadJSFile(url);
      void this.toast.showLoading('安装中，请稍后...');
      // The loading note covers the installation, not the download before it, and goes away on
      // failure too.
      await this.installer.installJSFile().finally(() => this.toast.hideLoading());
    } finally {
      this.installing = false;
    }
  }

  /**
   * A rejected call is turned into an ordinary answer, so `succeeded` judges both kinds and
   * whatever it turns down is written to the log.
   */
  private async installApp({ url, version }: AppOffer) {
    const address = platform === 'ios' ? iosInstallLink(version) : url;
    // An error keeps its message out of its JSON text.
    const answer = await this.installer
      .updateApp(address)
      .catch(error => ({ ...error, message: error.message }));
    if (succeeded(answer)) return;
    const nothing = { requestURL: '', header: '', params: '' };
    const response = JSON.stringify(answer);
    this.log.log({ method: 'update', ...nothing, response, updateTag: 'app下载升级失败' });
  }
}

/**
 * iOS takes the app by way of a manifest that describes it, which the `itms-services` scheme hands
 * to the system. The parts are joined as they stand: `iosDownloadUrl` has to end with a slash,
 * while the folder brings its own for the manifest's name.
 */
function iosInstallLink(version: string) {
  const folder = `feapp/app/franchisee_app/${settings.environment}/${versionPrefix(version)}/`;
  const manifest = settings.iosDownloadUrl + folder + settings.iosManifest;
  return `itms-services://?action=download-manifest&url=${manifest}`;
}
