import { Component, computed, inject, signal } from '@angular/core';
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
import { inTurn } from '@ui/popups/in-turn';
import { NoticeCardComponent } from '@ui/popups/notice-card.component';
import { firstValueFrom } from 'rxjs';
import { ForeignHtmlComponent } from '../foreign-html/foreign-html.component';
import { onPageChange } from '../on-page-change';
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
          <button
            type="button"
            class="btn is-quiet"
            [attr.data-back]="forced() ? null : ''"
            (click)="decline(offer.franchisee)"
          >
            {{ forced() ? '查看详情' : '暂不升级' }}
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

  private readonly found = signal<UpdateOffer | undefined>(undefined);
  /** What the prompt offers; new screens go before a new version. */
  protected readonly offer = inTurn(this.found);
  protected readonly forced = computed(() => this.found()?.franchisee?.isForceUpdate === true);
  private start?: ReturnType<typeof setTimeout>;

  constructor() {
    inject(EventsBusService).$on('updateTip', () => this.check());
    // The next operator is asked anew.
    onPageChange(path => {
      if (path === '/login' && !this.forced() && !this.found()?.h5) this.found.set(undefined);
    });
  }

  protected decline(app?: AppOffer) {
    this.storage.removeItem('appCode');
    if (!this.forced()) {
      clearTimeout(this.start);
      this.found.set(undefined);
    } else if (app?.releaseInfoURL) void this.browser.createBrowser(app.releaseInfoURL);
  }

  protected accept({ h5, franchisee }: UpdateOffer) {
    this.toast.showToast('资源获取中...');
    this.storage.removeItem('appCode');
    clearTimeout(this.start);
    this.start = setTimeout(() => {
      if (h5) void this.installScreens(h5.url).catch(() => undefined);
      else if (franchisee) void this.installApp(franchisee);
    }, START_AFTER_MS);
  }

  private async check() {
    const userId = this.storage.getItem('token') && this.userInfo.getUserInfo()?.id;
    if (!userId) return;
    const reply = await firstValueFrom(this.updates.appUpgrade({ userId })).catch(error =>
      isSessionOver(error) ? 'signed out' : undefined,
    );
    // The answer to an operator who has signed out meanwhile concerns nobody; one who must sign in again reads why.
    if (userId !== this.userInfo.getUserInfo()?.id || reply === 'signed out') return;
    if (reply?.code !== 0) return void this.toast.showToast('获取升级信息失败');
    const { franchisee, h5 } = reply.data ?? {};
    if (h5 || typeof franchisee?.isForceUpdate === 'boolean') this.found.set({ franchisee, h5 });
  }

  /** The prompt stays after a failure: the next tap tries again. */
  private async installScreens(url: string) {
    await this.installer.downloadJSFile(url);
    void this.toast.showLoading('安装中，请稍后...');
    const installing = this.installer.installJSFile().finally(() => this.toast.hideLoading());
    await installing.catch(() => this.toast.showToast('安装失败，请重试'));
  }

  private async installApp({ url, version }: AppOffer) {
    const address = platform === 'ios' ? iosInstallLink(version) : url;
    const answer = await this.installer
      .updateApp(address)
      .catch(error => ({ errorCode: '-1', errorMessage: String(error) }));
    if (succeeded(answer)) return;
    const nothing = { requestURL: '', header: '', params: '' };
    const response = JSON.stringify(answer);
    this.log.log({ method: 'update', ...nothing, response, updateTag: 'app下载升级失败' });
  }
}

function iosInstallLink(version: string) {
  const folder = `feapp/app/franchisee_app/${settings.environment}/${versionPrefix(version)}/`;
  const manifest = settings.iosDownloadUrl + folder + settings.iosManifest;
  return `itms-services://?action=download-manifest&url=${manifest}`;
}
