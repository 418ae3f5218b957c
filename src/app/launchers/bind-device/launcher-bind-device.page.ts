/*
 * Leads the operator from an optional notice through two scans to the result of the binding. As
 * soon as both codes are there, the platform is asked whether the washer is the operator's own,
 * and the pending answer is kept in owner. The bind command waits for that answer, requires a
 * store if the washer belongs to somebody else, and sends the request. A success clears the codes,
 * switches to the result step and loads the new record, from which openBound goes on to the detail
 * page.
 */
import { NgTemplateOutlet } from '@angular/common';
import { AfterViewInit, Component, computed, inject, signal } from '@angular/core';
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
import { NoStoreSheetComponent } from '@devices/bind/no-store-sheet.component';
import { storeField } from '@devices/bind/store-field';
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

const SKIP_KEY = 'skipNotice';

/** Binds a launcher to a washer: to the operator's own, or to another merchant's in one of the operator's stores. */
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
      aspect-ratio: 35 / 16;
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

  protected readonly skipKey = SKIP_KEY;
  /**
   * Read from storage once, at creation: with the skip key set, the page starts with the scan.
   */
  protected readonly step = signal<'notice' | 'scan' | 'result'>(
    inject(StorageService).getItem(SKIP_KEY) ? 'scan' : 'notice',
  );

  // The codes

  protected readonly washerCode = signal('');
  protected readonly launcherCode = signal('');
  /** Whether the washer is the operator's own. A washer that the platform does not know has to be scanned anew. */
  private readonly ownership = latest((qrCode: string) => this.client.checkSameFranchisee({ qrCode }));
  /**
   * The latest ownership check as a promise rather than a value, so that bind can be tapped while
   * the check is still running and wait for it.
   */
  private owner: Promise<{ flag: boolean } | undefined> = Promise.resolve(undefined);
  /**
   * Also turns false when the ownership check has missed, so a washer code that failed keeps the
   * form incomplete although both codes are set.
   */
  protected readonly isComplete = computed(
    () => !!this.washerCode() && !!this.launcherCode() && !this.ownership.missed(),
  );
  /**
   * The miss is tested first because the failed code is still set and would otherwise read as a
   * successful scan.
   */
  protected readonly washerHint = computed(() =>
    this.ownership.missed() ? '重新扫码' : this.washerCode() ? '扫码成功' : '扫一扫',
  );
  protected readonly launcherHint = computed(() => (this.launcherCode() ? '扫码成功' : '扫一扫'));

  // The store of a launcher beside another merchant's washer

  protected readonly needsStore = computed(() => this.isComplete() && this.ownership.value()?.flag === false);
  /**
   * An entry fits only if its businessType is filled in; an empty or absent one is refused.
   */
  protected readonly place = storeField({ type: '', fits: ({ businessType }) => !!businessType });

  // What was bound

  protected readonly record = latest((virtualId: string) => this.client.getDeviceDetail({ virtualId }));

  ngAfterViewInit() {
    // Emitted once the child views exist, so a child that subscribes while it is being set up
    // doesn't miss it.
    this.events.$emit('checkLauncherPolicy', () => undefined);
  }

  ionViewWillEnter() {
    // Ionic keeps the page alive beneath others and calls this on every return, so a store added
    // in the meantime can be found here.
    this.place.stores.refresh();
  }

  protected async scanWasher() {
    const code = await this.scanner.scanQRCode();
    // A scan without a result leaves the earlier code in place.
    if (!code) return;
    this.washerCode.set(code);
    // The codes may be scanned in either order, and the check starts with whichever comes second.
    // Scanning another washer later runs it again for the new code.
    if (this.launcherCode()) this.check();
  }

  protected async scanLauncher() {
    const code = await this.scanner.scanQRCode();
    if (!code) return;
    this.launcherCode.set(code);
    // After a miss isComplete is false, so scanning the launcher again doesn't repeat the check;
    // only a new washer code does.
    if (this.isComplete()) this.check();
  }

  private check() {
    // Has to replace owner on every check, since bind would otherwise decide by the answer for an
    // earlier washer.
    this.owner = this.ownership.load(this.washerCode());
  }

  protected readonly bind = command<void, BoundDevice>(async (_, given) => {
    // Waits for the check that belongs to the current washer code before anything is decided about
    // the store.
    const { flag: isOwn } = await given(this.owner);
    // For the operator's own washer a store picked earlier is ignored, so it can't slip into the
    // request.
    const store = isOwn ? undefined : this.place.store();
    if (!isOwn && !store) return '请选择放置点';
    // Spreading an undefined store adds nothing, so for an own washer the request carries neither
    // serviceSubjectId nor storeId. For another merchant's, the first of the store's ids is sent.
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
        // Emptying both codes makes isComplete false, and with it needsStore, so the form doesn't
        // keep asking for a store after the binding.
        this.washerCode.set('');
        this.launcherCode.set('');
        this.step.set('result');
        // The result step is shown without waiting for the record, which arrives on its own.
        void this.record.load(bound!.virtualId);
      },
    };
  });

  protected readonly openBound = command(async (_, given) => {
    // Loads the record anew before leaving, so navigation happens only with a device in hand and
    // uses the id from that record. Returning undefined leaves nothing to send.
    const { device } = await given(this.record.reload());
    this.nav.navigateForward(['/launcher-home/device-detail', device.virtualId]);
    return undefined;
  });

  protected explainOrdering() {
    void this.browser.createBrowser(`${settings.helpPages}launcher-order`);
  }
}
