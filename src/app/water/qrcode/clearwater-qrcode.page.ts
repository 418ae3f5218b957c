/*
 * Lists the outlets of the held device with their codes, and lets the operator scan new ones. The
 * `outlets` signal is a working copy made from the device's `tapInfos`: a scan changes only that
 * copy, and nothing reaches the platform until `save` sends it as a whole and leaves the page.
 * Leaving without saving therefore drops the scanned codes.
 */
import { Component, inject, signal } from '@angular/core';
import { tapModeName } from '@api/water.constants';
import type { WaterTap, WaterTapCode } from '@api/water.records';
import { WaterService } from '@api/water.service';
import { ScanService } from '@core/scan.service';
import { isWaterMachine } from '@devices/device-opener.service';
import { heldDevice } from '@devices/water-devices/held-device';
import { IonContent } from '@ionic/angular';
import { NorvubuttonComponent } from '@ui/buttons/norvubutton.component';
import { CopyDirective } from '@ui/directives/copy.directive';
import { command } from '@ui/flow/command';
import { leavePage } from '@ui/flow/leave-page';
import { IconComponent } from '@ui/icons/icon.component';
import { NavHeaderComponent } from '@ui/nav-header/nav-header.component';
import { outletMark, outletSide } from '../outlet-names';

/** An outlet with the code that it is to have. */
type Outlet = WaterTap & WaterTapCode & { tapNoName: string; isActive?: true };

/** The codes that customers scan to draw water, one for each outlet. */
@Component({
  selector: 'app-clearwater-qrcode',
  imports: [CopyDirective, IconComponent, IonContent, NavHeaderComponent, NorvubuttonComponent],
  template: `
    <app-nav-header title="取水二维码" />
    <ion-content>
      <main class="page">
        <section class="card">
          @for (outlet of outlets(); track outlet.tapNo) {
            <div class="row">
              <span>
                出水口二维码{{ markOf(outlet) }}
                <button type="button" class="link" [appCopy]="outlet.tapQrCode">复制</button>
                <small>{{ modeOf(outlet.tapMode) }}</small>
              </span>
              @if (isReplaceable) {
                <button type="button" class="link end" [class.good]="outlet.isActive" (click)="scan(outlet)">
                  @if (outlet.isActive) {
                    扫码成功
                  } @else {
                    更换<app-icon class="icon is-minor" name="scanOutline" />
                  }
                </button>
              }
            </div>
          }
        </section>
        <app-norvubutton buttonText="保存" (clickFn)="save()" />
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

  private readonly device = heldDevice();
  /**
   * For a device that `isWaterMachine` recognises, the button for scanning is not drawn, so its
   * codes can only be looked at and copied.
   */
  protected readonly isReplaceable = !isWaterMachine(this.device);
  protected readonly modeOf = tapModeName;
  /**
   * `qrcode` starts as the code that the outlet has now, so an outlet that is not scanned is sent
   * with its old code. The number of outlets goes to `outletSide`, since the names of the sides
   * differ between up to two outlets and more. A device without `tapInfos` gives an empty list.
   */
  protected readonly outlets = signal(
    (this.device.tapInfos ?? []).map((tap, _, { length }): Outlet => ({
      ...tap,
      qrcode: tap.tapQrCode ?? '',
      tapNoName: outletSide(tap.tapNo, length),
    })),
  );

  /**
   * On a device that numbers its outlets, `tapNo` 0 gives '-1'; on others the name of the side
   * stands in brackets.
   */
  protected markOf({ tapNo, tapNoName }: Outlet) {
    return outletMark(tapNo, this.device, `(${tapNoName})`);
  }

  protected async scan({ tapNo }: Outlet) {
    const qrcode = await this.scanner.scanQRCode();
    // A scan that brings nothing leaves the outlet as it was, without the mark of success.
    if (!qrcode) return;
    // The outlet is found by `tapNo`, and a new list with a new object takes the place of the old
    // one, because a signal does not notice a change inside the same array. `isActive` is what
    // turns the button's text into '扫码成功'.
    this.outlets.update(outlets =>
      outlets.map(outlet => (outlet.tapNo === tapNo ? { ...outlet, qrcode, isActive: true } : outlet)),
    );
  }

  /**
   * The outlets are read when the request is sent, and all of them go along, not just those that
   * were scanned. The device must have a `virtualId`, which is sent as `deviceId`.
   */
  protected readonly save = command(() => ({
    send: () => this.client.updateQrcode({ deviceId: this.device.virtualId!, qrCodes: this.outlets() }),
    said: () => '二维码更换成功',
    done: () => this.leave(),
  }));
}
