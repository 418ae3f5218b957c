import { Component, computed, inject, input, signal } from '@angular/core';
import { tapModeName } from '@api/water.constants';
import type { WaterTap, WaterTapCode } from '@api/water.records';
import { WaterService } from '@api/water.service';
import { ScanService } from '@core/scan.service';
import { isWaterMachine } from '@devices/device-opener.service';
import { heldDevice } from '@devices/water-devices/held-device';
import { IonContent } from '@ionic/angular';
import { NorvubuttonComponent } from '@ui/buttons/norvubutton.component';
import { CopyDirective } from '@ui/directives/copy.directive';
import { EmptyDataComponent } from '@ui/empty/empty-data.component';
import { LoadStateComponent } from '@ui/empty/load-state.component';
import { command } from '@ui/flow/command';
import { leavePage } from '@ui/flow/leave-page';
import { addIcons, IconComponent } from '@ui/icons/icon.component';
import { NavHeaderComponent } from '@ui/nav-header/nav-header.component';
import { scanOutline } from 'ionicons/icons';
import { outletName } from '../outlet-names';

addIcons({ scanOutline });

/** An outlet with the code that it is to have. */
type Outlet = WaterTap & WaterTapCode & { tapNoName: string; isActive?: true };

/** The codes that customers scan to draw water, one for each outlet. */
@Component({
  selector: 'app-clearwater-qrcode',
  imports: [
    CopyDirective,
    EmptyDataComponent,
    IconComponent,
    IonContent,
    LoadStateComponent,
    NavHeaderComponent,
    NorvubuttonComponent,
  ],
  template: `
    <app-nav-header title="取水二维码" />
    <ion-content>
      <main class="page">
        @if (!device.value()) {
          <app-load-state [of]="device" />
        } @else {
          <section class="card">
            @for (outlet of outlets(); track outlet.tapNo) {
              <div class="row">
                <span>
                  出水口二维码{{ nameOf(outlet) }}
                  <button type="button" class="link" [appCopy]="outlet.tapQrCode">复制</button>
                  <small>{{ modeOf(outlet.tapMode) }}</small>
                </span>
                @if (isReplaceable()) {
                  <button
                    type="button"
                    class="link end"
                    [class.good]="outlet.isActive"
                    (click)="scan(outlet)"
                  >
                    @if (outlet.isActive) {
                      扫码成功
                    } @else {
                      更换<app-icon class="icon is-minor" name="scan-outline" />
                    }
                  </button>
                }
              </div>
            } @empty {
              <app-empty-data />
            }
          </section>
          <app-norvubutton buttonText="保存" (clickFn)="save()" />
        }
      </main>
    </ion-content>
  `,
  styles: `
    .row {
      padding-block: var(--s8);
    }
    small {
      display: block;
      color: var(--ink-3);
      font-size: var(--note);
    }
  `,
})
export class ClearwaterQrcodePage {
  private readonly client = inject(WaterService);
  private readonly scanner = inject(ScanService);
  private readonly leave = leavePage();

  readonly virtualId = input('');

  protected readonly modeOf = tapModeName;
  protected readonly device = heldDevice(this.virtualId);
  /** The new codes, by outlet. */
  private readonly scanned = signal<Record<number, string | undefined>>({});
  protected readonly outlets = computed(() => {
    const taps = this.device.value()?.tapInfos ?? [];
    return taps.map((tap): Outlet => {
      const scanned = this.scanned()[tap.tapNo];
      return {
        ...tap,
        qrcode: scanned ?? tap.tapQrCode ?? '',
        tapNoName: outletName(tap, taps.length, {}, name => name),
        ...(scanned && { isActive: true }),
      };
    });
  });

  protected isReplaceable() {
    return !isWaterMachine(this.device.value()!);
  }

  protected nameOf(outlet: Outlet) {
    return outletName(outlet, this.outlets().length, this.device.value()!, name => `(${name})`);
  }

  protected async scan({ tapNo }: Outlet) {
    const qrcode = await this.scanner.scanQRCode();
    if (qrcode) this.scanned.update(codes => ({ ...codes, [tapNo]: qrcode }));
  }

  protected readonly save = command(() => ({
    send: () => this.client.updateQrcode({ deviceId: this.virtualId(), qrCodes: this.outlets() }),
    said: () => '二维码更换成功',
    done: () => this.leave(),
  }));
}
