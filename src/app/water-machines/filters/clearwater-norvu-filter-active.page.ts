import { Component, computed, inject, input, linkedSignal, OnInit, signal } from '@angular/core';
import type { DeviceKey } from '@api/device-kind.records';
import type { Id } from '@api/values';
import type { FilterDetail } from '@api/water.records';
import { WaterService } from '@api/water.service';
import { InAppBrowserService } from '@core/in-app-browser.service';
import { ScanService } from '@core/scan.service';
import { ToastService } from '@core/toast.service';
import { IonContent, NavController } from '@ionic/angular';
import { FixConfirmFooterComponent } from '@ui/buttons/fix-confirm-footer.component';
import { DataBuriedPointDirective } from '@ui/directives/data-buried-point.directive';
import { LoadStateComponent } from '@ui/empty/load-state.component';
import { command } from '@ui/flow/command';
import { latest } from '@ui/flow/latest';
import { addIcons, IconComponent } from '@ui/icons/icon.component';
import { NavHeaderComponent } from '@ui/nav-header/nav-header.component';
import { chevronForward, closeOutline, hardwareChipOutline, scanOutline } from 'ionicons/icons';
import { settings } from '@settings';
import { FilterActiveItemComponent } from './filter-active-item.component';
import { type FilterPosition, positionsOf, readPosition } from './positions';

addIcons({ chevronForward, closeOutline, hardwareChipOutline, scanOutline });

const GUIDE = '52eb/40ee/cd4b';

/** A newly scanned cartridge, by the number of the place that it is for. */
type Scanned = Record<string, Pick<FilterPosition, 'filterId' | 'qrCode' | 'remainTime'>>;

/** Activates new cartridges on a water machine: the operator scans the machine, unless it is known, and each cartridge. */
@Component({
  selector: 'app-clearwater-norvu-filter-active',
  imports: [
    DataBuriedPointDirective,
    FilterActiveItemComponent,
    FixConfirmFooterComponent,
    IconComponent,
    IonContent,
    LoadStateComponent,
    NavHeaderComponent,
  ],
  template: `
    <app-nav-header title="快速激活滤芯" />

    <ion-content>
      <main class="page">
        <button type="button" class="card row" (click)="browser.createBrowser(guide)">
          <span>换芯指引</span>
          <app-icon class="icon is-minor" name="chevron-forward" />
        </button>

        <section class="card machine" [class.is-on]="machineId()">
          <app-icon class="icon" name="hardware-chip-outline" />
          <p>
            <b>净水机二维码(整机码)</b>
            @if (!machineId()) {
              <small class="hint">机器正面的右上角</small>
            }
          </p>
          @if (!machineId()) {
            <button type="button" class="link" (click)="scanMachine()">
              扫一扫<app-icon class="icon" name="scan-outline" />
            </button>
          } @else {
            <span class="good">已录入</span>
            @if (!deviceId()) {
              <button type="button" class="link" aria-label="清除净水机" (click)="clearMachine()">
                <app-icon class="icon" name="close-outline" />
              </button>
            }
          }
        </section>
        @if (deviceId() && lookup.missed()) {
          <app-load-state [of]="lookup" />
        }

        @if (current(); as position) {
          <app-filter-active-item
            [filter]="position"
            [changed]="scanned()[position.filterNo ?? '']?.filterId"
            (scanFilter)="scan(position)"
            (clearFilter)="clear(position)"
          />
        }

        @if (others().length) {
          @if (showingOthers()) {
            <h2>其他滤芯</h2>
            @for (position of others(); track position.filterNo) {
              <app-filter-active-item
                [filter]="position"
                [changed]="scanned()[position.filterNo ?? '']?.filterId"
                (scanFilter)="scan(position)"
                (clearFilter)="clear(position)"
              />
            }
          }
          <button type="button" class="link is-wide" (click)="showingOthers.set(!showingOthers())">
            {{ showingOthers() ? '收起' : '激活其他滤芯' }}
          </button>
        }
      </main>
    </ion-content>

    <app-fix-confirm-footer
      title="确认激活"
      appDataBuriedPoint="快速激活滤芯-确认激活"
      (confirmFun)="activate()"
    />
  `,
  styles: `
    .machine {
      display: flex;
      align-items: center;
      gap: var(--s12);
      min-block-size: 6rem;
      border: 1px solid transparent;
    }
    .machine.is-on {
      border-color: var(--accent);
    }
    .machine > .icon {
      inline-size: 3rem;
      block-size: 3rem;
      color: var(--accent);
    }
    .machine p {
      flex: 1;
      display: grid;
    }
    small {
      font-size: var(--note);
    }
  `,
})
export class ClearwaterNorvuFilterActivePage implements OnInit {
  protected readonly browser = inject(InAppBrowserService);
  private readonly client = inject(WaterService);
  private readonly nav = inject(NavController);
  private readonly scanner = inject(ScanService);
  private readonly toast = inject(ToastService);

  /** The machine's virtual id, when it is known already: then it stays. */
  readonly deviceId = input('');
  /** The place that the page was opened for, and its cartridge. */
  readonly filterInfo = input('');

  protected readonly guide = `${settings.helpPages}/${GUIDE}`;
  protected readonly lookup = latest((key: { qrCode: string } | DeviceKey) =>
    this.client.getDeviceFiltersInfo(key),
  );
  private readonly machine = linkedSignal(() => {
    const found = this.lookup.value();
    if (!found?.is112Device) return undefined;
    return { id: found.deviceId, positions: positionsOf(found.filterCartridgeInfos) };
  });
  protected readonly machineId = computed(() => this.machine()?.id || this.deviceId());
  private readonly handedOver = computed(() => readPosition(this.filterInfo()));

  /** One that was scanned before the machine was known is entered from the beginning. */
  protected readonly scanned = linkedSignal<Scanned>(() => this.scannedBefore());
  protected readonly current = computed(() => {
    const handedOver = this.handedOver();
    if (!handedOver) return undefined;
    const own = this.machine()?.positions.find(position => isSame(position, handedOver));
    const empty = { ...handedOver, filterId: undefined, qrCode: undefined };
    return this.withScanned(own ?? (this.deviceId() ? handedOver : empty));
  });
  protected readonly others = computed(() => {
    const handedOver = this.handedOver();
    const positions = this.machine()?.positions ?? [];
    return positions
      .filter(position => !handedOver || !isSame(position, handedOver))
      .map(position => this.withScanned(position));
  });
  protected readonly showingOthers = signal(false);

  ngOnInit() {
    if (this.deviceId()) void this.find({ virtualId: this.deviceId() });
  }

  protected readonly scanMachine = command(async (_: void, given) => {
    const qrCode = await given(this.scanner.scanQRCode());
    await given(this.find({ qrCode }));
    return undefined;
  });

  private async find(key: { qrCode: string } | DeviceKey) {
    const found = await this.lookup.load(key);
    if (found && !found.is112Device) this.toast.showToast('该设备不支持绑定滤芯');
    return !!found?.is112Device;
  }

  protected clearMachine() {
    this.machine.set(undefined);
    this.showingOthers.set(false);
    this.scanned.set(this.scannedBefore());
  }

  protected readonly scan = command(async (tapped: FilterPosition, given) => {
    // What fits into a place that came without its record, the machine alone knows.
    if (!tapped.category && !this.machineId()) return '请扫描净水机二维码';
    if (!tapped.category && !this.machine()) await given(this.find({ virtualId: this.deviceId() }));
    const position = (!tapped.category && this.current()) || tapped;
    const qrCode = await given(this.scanner.scanQRCode());
    const isCurrent = isSame(position, this.handedOver());
    if (!isCurrent && qrCode === position.qrCode) return '请勿重复扫描当前滤芯';
    const found = await given(this.client.getFilterDetail({ qrCode }));
    const wrong = wrongFor(position, found);
    if (wrong) return wrong;
    const { filterId } = found;
    const remainTime = isCurrent ? found.remainTime : position.remainTime;
    this.scanned.update(all => ({ ...all, [position.filterNo ?? '']: { filterId, qrCode, remainTime } }));
    return undefined;
  });

  protected clear({ filterNo = '' }: FilterPosition) {
    this.scanned.update(({ [filterNo]: _, ...others }) => others);
  }

  protected readonly activate = command(() => {
    const virtualId = this.machineId();
    if (!virtualId) return '请扫描净水机二维码';
    const current = this.current();
    const filters = [...(current ? [current] : []), ...this.others()].flatMap(({ filterNo = '' }) => {
      const { filterId, qrCode } = this.scanned()[filterNo] ?? {};
      return filterId && qrCode ? [{ filterId, filterNo, qrcode: qrCode }] : [];
    });
    if (!filters.length) return '请扫描滤芯二维码';
    return {
      send: () => this.client.activeFilter({ virtualId, filters }),
      done: () =>
        this.nav.navigateForward('/clearwater-home/norvu-filter/active-result', { replaceUrl: true }),
    };
  });

  private withScanned(position: FilterPosition): FilterPosition {
    const scanned = this.scanned()[position.filterNo ?? ''];
    return scanned ? { ...position, ...scanned, status: 'inactive' } : position;
  }

  private scannedBefore(): Scanned {
    const { filterNo = '', filterId, qrCode, remainTime } = this.handedOver() ?? {};
    return filterId && !this.deviceId() ? { [filterNo]: { filterId, qrCode, remainTime } } : {};
  }
}

const isSame = (one: { filterNo?: Id }, other?: { filterNo?: Id }) =>
  String(one.filterNo ?? '') === String(other?.filterNo ?? '');

/** Why a scanned cartridge can't go into this place. */
function wrongFor({ category }: FilterPosition, found: FilterDetail) {
  if (found.status !== 'inactive') return found.activeMsg || '该滤芯无法激活';
  return found.category.toUpperCase() === category.toUpperCase() ? '' : '请扫描对应类型滤芯';
}
