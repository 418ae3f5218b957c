import { NgTemplateOutlet } from '@angular/common';
import { AfterViewInit, Component, computed, DestroyRef, ElementRef, inject, signal } from '@angular/core';
import type { BoundDevice } from '@api/device-kind.records';
import { ModuleType } from '@api/device.constants';
import type { BindLauncherRequest } from '@api/launcher.records';
import { LauncherService } from '@api/launcher.service';
import { EventsBusService } from '@core/events-bus.service';
import { InAppBrowserService } from '@core/in-app-browser.service';
import { ScanService } from '@core/scan.service';
import { StorageService } from '@core/storage.service';
import { BindNoticeComponent } from '@devices/bind/bind-notice.component';
import { BindResultComponent } from '@devices/bind/bind-result.component';
import { bindableStores, storeChoice, type StoreChoice } from '@devices/bind/bindable-stores';
import { NoStoreSheetComponent } from '@devices/bind/no-store-sheet.component';
import { IonContent, NavController } from '@ionic/angular';
import { settings } from '@settings';
import { NorvubuttonComponent } from '@ui/buttons/norvubutton.component';
import { LoadStateComponent } from '@ui/empty/load-state.component';
import { command } from '@ui/flow/command';
import { latest } from '@ui/flow/latest';
import { LauncherPolicyComponent } from '@ui/launcher-policy/launcher-policy.component';
import { NavHeaderComponent } from '@ui/nav-header/nav-header.component';
import { ModuleTypePipe } from '@ui/pipes/device.pipes';
import { InfoRowComponent } from '@ui/rows/info-row.component';
import { ScanRowComponent } from '@ui/rows/scan-row.component';
import { StoreRowComponent } from '@ui/rows/store-row.component';
import { tap } from 'rxjs';

const SKIP_KEY = 'skipNotice';

/** Binds a launcher to a washer: the operator's own, or another merchant's in one of his stores. */
@Component({
  selector: 'app-launcher-bind-device',
  imports: [
    BindNoticeComponent,
    BindResultComponent,
    InfoRowComponent,
    IonContent,
    LauncherPolicyComponent,
    LoadStateComponent,
    ModuleTypePipe,
    NavHeaderComponent,
    NorvubuttonComponent,
    NgTemplateOutlet,
    NoStoreSheetComponent,
    ScanRowComponent,
    StoreRowComponent,
  ],
  templateUrl: './launcher-bind-device.page.html',
  styles: `
    img {
      inline-size: 100%;
      border-radius: var(--round-m);
    }
  `,
})
export class LauncherBindDevicePage implements AfterViewInit {
  private readonly client = inject(LauncherService);
  private readonly events = inject(EventsBusService);
  private readonly browser = inject(InAppBrowserService);
  private readonly scanner = inject(ScanService);
  private readonly nav = inject(NavController);
  private readonly screen = inject(DestroyRef);

  protected readonly skipKey = SKIP_KEY;
  protected readonly step = signal<'notice' | 'scan' | 'result'>(
    inject(StorageService).getItem(SKIP_KEY) ? 'scan' : 'notice',
  );

  // The codes

  protected readonly washerCode = signal('');
  protected readonly launcherCode = signal('');
  /** The platform did not take the washer's code. */
  private readonly isRefused = signal(false);
  protected readonly washerHint = computed(() =>
    this.isRefused() ? '重新扫码' : this.washerCode() ? '扫码成功' : '扫一扫',
  );
  protected readonly launcherHint = computed(() => (this.launcherCode() ? '扫码成功' : '扫一扫'));
  protected readonly isComplete = computed(() => !!this.washerCode() && !!this.launcherCode());

  /** Whether the washer is the operator's own. A code that the platform does not take has to be scanned anew. */
  private readonly ownership = latest((qrCode: string) =>
    this.client.checkSameFranchisee({ qrCode }).pipe(
      tap(({ code, data }) => {
        if (code === 0 && data) return;
        this.washerCode.set('');
        this.isRefused.set(true);
      }),
    ),
  );
  private owner: Promise<{ flag: boolean } | undefined> = Promise.resolve(undefined);
  protected readonly needsStore = computed(() => this.isComplete() && this.ownership.value()?.flag === false);

  // The store of a launcher beside another merchant's washer

  protected readonly store = signal<StoreChoice | undefined>(undefined);
  protected readonly stores = bindableStores({ type: '', fits: ({ businessType }) => !!businessType });

  // What was bound

  private boundId?: string;
  protected readonly record = latest((virtualId: string) => this.client.getDeviceDetail({ virtualId }));

  constructor() {
    // A launcher that he has deleted from its page, which lies over this one, is no longer bound. While he reads the result
    // here, the answer is to another one.
    const { nativeElement: page } = inject<ElementRef<HTMLElement>>(ElementRef);
    const goOn = () => this.step() === 'result' && !page.getClientRects().length && this.step.set('scan');
    this.screen.onDestroy(this.events.$on('launcherDeviceListRefresh', goOn));
  }

  ngAfterViewInit() {
    this.askToSign();
  }

  private askToSign() {
    this.events.$emit('checkLauncherPolicy', () => undefined);
  }

  ionViewWillEnter() {
    this.stores.refresh();
  }

  protected async scanWasher() {
    const code = await this.scanner.scanQRCode();
    if (!code) return;
    this.isRefused.set(false);
    this.washerCode.set(code);
    this.check();
  }

  protected async scanLauncher() {
    const code = await this.scanner.scanQRCode();
    if (!code) return;
    this.launcherCode.set(code);
    this.check();
  }

  private check() {
    if (this.isComplete()) this.owner = this.ownership.load(this.washerCode());
  }

  protected async chooseStore() {
    const stores = await this.stores.pick(this.store()?.storeIds);
    if (stores) this.store.set(storeChoice(stores));
  }

  protected readonly bind = command<void, BoundDevice>(async (_, given) => {
    // On a bad line nobody has told yet; the code itself may be right.
    if (this.ownership.missed()) this.check();
    // That of the launcher before stands there again, but he has to see it: this one may be elsewhere.
    const seen = this.needsStore() ? this.store() : undefined;
    await given(this.owner);
    const store = this.needsStore() ? seen : undefined;
    if (this.needsStore() && !store) return '请选择放置点';
    const request: BindLauncherRequest = {
      qrCode: this.washerCode(),
      qrCodeSn: this.launcherCode(),
      moduleType: ModuleType.TYPE_4G,
      ...(store && { serviceSubjectId: store.serviceSubjectId, storeId: store.storeIds[0] }),
    };
    return {
      busy: '绑定中...',
      send: () => this.client.bindDevice(request),
      changed: bound => {
        this.events.$emit('launcherDeviceListRefresh');
        this.washerCode.set('');
        this.launcherCode.set('');
        this.boundId = bound?.virtualId;
        this.step.set('result');
        if (this.boundId) void this.record.load(this.boundId);
      },
      // The agreement may be what is missing: on a bad line nobody has shown it yet.
      failed: refusal => refusal && this.askToSign(),
    };
  });

  protected readonly openBound = command(async (_, given) => {
    if (this.boundId) await given(this.record.reload());
    const page = this.boundId ? `device-detail/${this.boundId}` : 'devices-list/0';
    await given(this.nav.navigateForward(`/launcher-home/${page}`));
    return undefined;
  });

  protected explainOrdering() {
    void this.browser.createBrowser(`${settings.helpPages}/launcher-order`);
  }
}
