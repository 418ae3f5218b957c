import { Component, inject, input, linkedSignal, output, untracked } from '@angular/core';
import type { DeviceDetail } from '@api/device-kind.records';
import type { WaterDevice } from '@api/water.records';
import { PermissionService } from '@core/permission.service';
import { IonSpinner } from '@ionic/angular';
import { CheckPermissionDirective } from '@ui/directives/check-permission.directive';
import { DataBuriedPointDirective } from '@ui/directives/data-buried-point.directive';
import { addIcons, IconComponent } from '@ui/icons/icon.component';
import { InfoRowComponent } from '@ui/rows/info-row.component';
import { createOutline } from 'ionicons/icons';
import type { DeviceRecord } from '../detail/device-record';

addIcons({ createOutline });

/** The number of a drinking-water device. Whoever may change it types a new one in its place. */
@Component({
  selector: 'app-water-number-row',
  imports: [CheckPermissionDirective, DataBuriedPointDirective, IconComponent, InfoRowComponent, IonSpinner],
  host: { class: 'rows' },
  template: `
    <app-info-row label="设备编号">
      <input
        #number
        type="tel"
        aria-label="设备编号"
        [readOnly]="!mayChange || saving()"
        [value]="no()"
        (input)="type(number.value)"
        (blur)="leave()"
      />
      <button
        type="button"
        slot="end"
        class="link"
        aria-label="修改设备编号"
        appCheckPermission="waterDeviceNumber"
        appDataBuriedPoint="饮水设备详情-编辑设备编号"
        (click)="number.focus()"
      >
        @if (saving()) {
          <ion-spinner class="icon" />
        } @else {
          <app-icon class="icon" name="create-outline" />
        }
      </button>
    </app-info-row>
  `,
  styles: `
    input {
      inline-size: 100%;
      min-block-size: var(--touch);
      margin-block: calc(-1 * var(--s12));
    }
  `,
})
export class WaterNumberRowComponent {
  readonly record = input.required<DeviceRecord<WaterDevice>>();
  /** A number is on its way: until it has arrived no other is typed. */
  readonly saving = input(false);
  /** He has left the field, with this text in it. */
  readonly typed = output<string>();

  protected readonly mayChange = inject(PermissionService).checkPermission('waterDeviceNumber');
  private isTyping = false;
  /** What stands in the field, until the device is loaded again; but not what is typed or being saved. */
  protected readonly no = linkedSignal<DeviceDetail<WaterDevice> | undefined, string>({
    source: () => this.record().detail.value(),
    computation: (detail, last) =>
      last && (this.isTyping || untracked(this.saving)) ? last.value : (detail?.device.no ?? ''),
  });

  protected type(text: string) {
    this.isTyping = true;
    this.no.set(text);
  }

  protected leave() {
    this.isTyping = false;
    if (this.mayChange) this.typed.emit(this.no());
  }
}
