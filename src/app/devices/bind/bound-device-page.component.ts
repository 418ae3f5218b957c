/*
 * Shows the outcome of a bind around the type-specific rows that the parent projects. The parent
 * hands in `bound`, whose signals fill the card: until the record has a value, the load state
 * stands in place of the rows. Both ways on come back as outputs of the result component: the next
 * bind is navigated to here, while opening the device is left to the parent.
 */
import { Component, inject, input, output } from '@angular/core';
import { ToastService } from '@core/toast.service';
import { IonContent, NavController } from '@ionic/angular';
import { LoadStateComponent } from '@ui/empty/load-state.component';
import { NavHeaderComponent } from '@ui/nav-header/nav-header.component';
import { ModuleTypePipe } from '@ui/pipes/device.pipes';
import { InfoRowComponent } from '@ui/rows/info-row.component';
import { BindResultComponent } from './bind-result.component';
import type { Bound, BoundRecord } from './bound-record';
import { DefaultPriceRowComponent } from './default-price-row.component';

/**
 * The page after a bind: the device as the platform keeps it, whether customers can already pay for it, and the ways on.
 * Its type stands inside.
 */
@Component({
  selector: 'app-bound-device-page',
  imports: [
    BindResultComponent,
    DefaultPriceRowComponent,
    InfoRowComponent,
    IonContent,
    LoadStateComponent,
    ModuleTypePipe,
    NavHeaderComponent,
  ],
  template: `
    <app-nav-header
      [title]="title()"
      [showRightBtn]="true"
      [rightBtnText]="exitText()"
      (handleRightBtn)="nav.navigateBack(home())"
    />
    <ion-content>
      <main class="page">
        <app-bind-result
          nextText="绑定下一台"
          [nextPermission]="kind() + 'DeviceBind'"
          [openPermission]="kind() + 'DeviceInfo'"
          (next)="nav.navigateForward(next(), { replaceUrl: true })"
          (open)="openDevice()"
        >
          <section class="card">
            <header class="section-title"><h2>设备信息</h2></header>
            <ng-content />
            @if (bound().record.value(); as record) {
              <app-info-row label="通信方式" [value]="record.device.moduleType | moduleType" />
              <app-info-row label="学校/小区/酒店" [value]="bound().store()?.serviceObjectName" />
              <app-info-row label="营业点" [value]="bound().store()?.name" />
              <app-default-price-row
                [kind]="kind()"
                [query]="bound().priced()"
                (open)="bound().openPrice($event)"
              />
            } @else {
              <app-load-state [of]="bound().record" />
            }
          </section>
        </app-bind-result>
      </main>
    </ion-content>
  `,
  styles: ':host { display: contents; }',
})
export class BoundDevicePageComponent<Device extends Bound> {
  /**
   * Going on to the next bind replaces this page's address, so that the way back does not lead to
   * a finished bind.
   */
  protected readonly nav = inject(NavController);
  private readonly toast = inject(ToastService);

  readonly title = input.required<string>();
  /**
   * Also the start of both permission names: "shower" gives "showerDeviceBind" and
   * "showerDeviceInfo".
   */
  readonly kind = input.required<'shower' | 'water'>();
  /**
   * The parent has to call its `load`; nothing here does. `openPrice` takes a loaded record for
   * granted, which holds because the price row is drawn only inside the branch where the record
   * has a value.
   */
  readonly bound = input.required<BoundRecord<Device>>();
  /** The words that lead to the area's home. */
  readonly exitText = input.required<string>();
  readonly home = input.required<string>();
  /** Where the next device is bound. */
  readonly next = input.required<string>();
  /** A tap on the device, which nobody has removed since. */
  readonly open = output<Device>();

  /**
   * Judges by the record already on the page, without asking the platform again. A tap before the
   * record has come does nothing.
   */
  protected openDevice() {
    const device = this.bound().record.value()?.device;
    if (!device) return;
    // Only an exact 0 lets the device open: a record without `isRemoved` gets the toast, too.
    if (device.isRemoved !== 0) this.toast.showToast('当前设备已解绑！');
    else this.open.emit(device);
  }
}
