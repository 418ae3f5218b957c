import { Component, inject, input, OnInit, signal } from '@angular/core';
import type { DeviceKey } from '@api/device-kind.records';
import { WaterService } from '@api/water.service';
import { EventsBusService } from '@core/events-bus.service';
import { InAppBrowserService } from '@core/in-app-browser.service';
import { ScanService } from '@core/scan.service';
import { ToastService } from '@core/toast.service';
import { IonContent, NavController } from '@ionic/angular';
import { FixConfirmFooterComponent } from '@ui/buttons/fix-confirm-footer.component';
import { DataBuriedPointDirective } from '@ui/directives/data-buried-point.directive';
import { command } from '@ui/flow/command';
import { latest } from '@ui/flow/latest';
import { IconComponent } from '@ui/icons/icon.component';
import { NavHeaderComponent } from '@ui/nav-header/nav-header.component';
import { settings } from '@settings';
import { FilterActiveItemComponent } from './filter-active-item.component';
import { type FilterPosition, positionsOf, readPosition } from './positions';

const GUIDE = '52eb/40ee/cd4b';

/** `isNew` when its cartridge has just been scanned and waits to be activated. */
type Place = FilterPosition & { isNew?: boolean };

/** Activates new cartridges on a water machine: the operator scans the machine, unless it is known, and each cartridge. */
@Component({
  selector: 'app-clearwater-norvu-filter-active',
  imports: [
    DataBuriedPointDirective,
    FilterActiveItemComponent,
    FixConfirmFooterComponent,
    IconComponent,
    IonContent,
    NavHeaderComponent,
  ],
  template: `
    <app-nav-header title="快速激活滤芯" />

    <ion-content>
      <main class="page">
        <button type="button" class="card row" (click)="browser.createBrowser(guide)">
          <span>换芯指引</span>
          <app-icon class="icon is-minor" name="chevronForward" />
        </button>

        <section class="card machine" [class.is-on]="machineId()" (click)="machineId() || scanMachine()">
          <app-icon class="icon" name="hardwareChipOutline" />
          <p>
            <b>净水机二维码(整机码)</b>
            @if (!machineId()) {
              <small class="hint">机器正面的右上角</small>
            }
          </p>
          @if (!machineId()) {
            <button type="button" class="link">扫一扫<app-icon class="icon" name="scanOutline" /></button>
          } @else {
            <span class="good">已录入</span>
            @if (!deviceId()) {
              <button
                type="button"
                class="link"
                aria-label="清除净水机"
                (click)="$event.stopPropagation(); clearMachine()"
              >
                <app-icon class="icon" name="closeOutline" />
              </button>
            }
          }
        </section>

        @if (current(); as place) {
          <app-filter-active-item
            [filter]="place"
            [changed]="!!place.isNew"
            (scanFilter)="scan(place)"
            (clearFilter)="clear(place)"
          />
        }

        @if (others().length) {
          @if (showingOthers()) {
            <h2>其他滤芯</h2>
            @for (place of others(); track place.filterNo) {
              <app-filter-active-item
                [filter]="place"
                [changed]="!!place.isNew"
                (scanFilter)="scan(place)"
                (clearFilter)="clear(place)"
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
  private readonly events = inject(EventsBusService);
  private readonly nav = inject(NavController);
  private readonly scanner = inject(ScanService);
  private readonly toast = inject(ToastService);

  /** The machine's virtual id, when it is known already: then it stays. */
  readonly deviceId = input('');
  /** The place that the page was opened for, and its cartridge. */
  readonly filterInfo = input('');

  protected readonly guide = `${settings.helpPages}${GUIDE}`;
  private readonly lookup = latest((key: { qrCode: string } | DeviceKey) =>
    this.client.getDeviceFiltersInfo(key),
  );
  /** Empty until the platform has told of the machine. */
  protected readonly machineId = signal('');
  /** Its places, as they were before anything was scanned. */
  private fitted: FilterPosition[] = [];
  protected readonly current = signal<Place | undefined>(undefined);
  protected readonly others = signal<Place[]>([]);
  protected readonly showingOthers = signal(false);

  ngOnInit() {
    this.current.set(this.handedOver());
    if (this.deviceId()) void this.find({ virtualId: this.deviceId() });
  }

  /** A cartridge that was scanned before its machine waits to be activated from the beginning. */
  private handedOver(): Place | undefined {
    const place = readPosition(this.filterInfo());
    return place && { ...place, isNew: !!place.filterId && !this.deviceId() };
  }

  protected readonly scanMachine = command(async (_: void, given) => {
    await given(this.find({ qrCode: await given(this.scanner.scanQRCode()) }));
    return undefined;
  });

  private async find(key: { qrCode: string } | DeviceKey) {
    const machine = await this.lookup.load(key);
    if (!machine) return;
    if (!machine.is112Device) return void this.toast.showToast('该设备不支持绑定滤芯');
    this.machineId.set(machine.deviceId);
    this.fitted = positionsOf(machine.filterCartridgeInfos);
    this.others.set(this.fitted.filter(place => !isSame(place, this.current())));
  }

  protected clearMachine() {
    this.machineId.set('');
    this.fitted = [];
    this.others.set([]);
    this.showingOthers.set(false);
    this.current.set(this.handedOver());
  }

  protected readonly scan = command(async (place: Place, given) => {
    const qrCode = await given(this.scanner.scanQRCode());
    if (!isSame(place, this.current()) && qrCode === place.qrCode) return '请勿重复扫描当前滤芯';
    const { status, activeMsg, category, filterId } = await given(this.client.getFilterDetail({ qrCode }));
    if (status !== 'inactive') return activeMsg || '该滤芯无法激活';
    if (category !== place.category.toUpperCase()) return '请扫描对应类型滤芯';
    this.replace({ ...place, filterId, qrCode, status: 'inactive', isNew: true });
    return undefined;
  });

  /** Shows again what the machine has in this place; without a machine the place is empty. */
  protected clear(place: Place) {
    const before: Partial<FilterPosition> = this.fitted.find(one => isSame(one, place)) ?? {};
    const { filterId, qrCode, status = 'inactive', remainTime } = before;
    this.replace({ ...place, filterId, qrCode, status, remainTime, isNew: false });
  }

  private replace(place: Place) {
    if (isSame(place, this.current())) this.current.set(place);
    else this.others.update(others => others.map(one => (isSame(one, place) ? place : one)));
  }

  protected readonly activate = command(() => {
    const virtualId = this.machineId();
    if (!virtualId) return '请扫描净水机二维码';
    const filters = [this.current(), ...this.others()]
      .filter(place => place?.isNew)
      .map(place => ({ filterId: place!.filterId!, filterNo: place!.filterNo!, qrcode: place!.qrCode! }));
    if (!filters.length) return '请扫描滤芯二维码';
    return {
      send: () => this.client.activeFilter({ virtualId, filters }),
      changed: () => this.events.$emit('clearWaterDeviceListRefresh'),
      done: () =>
        this.nav.navigateForward('/clearwater-home/norvu-filter/active-result', { replaceUrl: true }),
    };
  });
}

const isSame = (one: Place, other?: Place) => one.filterNo === other?.filterNo;
