import { Component, computed, inject, input, linkedSignal, output } from '@angular/core';
import type { WaterDevice } from '@api/water.records';
import { PermissionService } from '@core/permission.service';
import { CheckPermissionDirective } from '@ui/directives/check-permission.directive';
import { DataBuriedPointDirective } from '@ui/directives/data-buried-point.directive';
import { IconComponent } from '@ui/icons/icon.component';
import { InfoRowComponent } from '@ui/rows/info-row.component';
import type { DeviceRecord } from '../detail/device-record';

/** The number of a drinking-water device. Whoever may change it types a new one in its place. */
@Component({
  selector: 'app-water-number-row',
  imports: [CheckPermissionDirective, DataBuriedPointDirective, IconComponent, InfoRowComponent],
  host: { class: 'rows' },
  template: `
    <app-info-row label="设备编号">
      <input
        #number
        type="tel"
        aria-label="设备编号"
        [readOnly]="!mayChange"
        [value]="no()"
        (input)="no.set(number.value)"
        (blur)="no() !== stored() && typed.emit(no())"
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
        <app-icon class="icon" name="createOutline" />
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
  /** The new number, when the operator leaves the field. */
  readonly typed = output<string>();

  protected readonly mayChange = inject(PermissionService).checkPermission('waterDeviceNumber');
  /** Each record that comes takes the place of what was typed. */
  protected readonly stored = computed(() => this.record().device()?.no ?? '');
  protected readonly no = linkedSignal(() => this.stored());
}
