import { Component, computed, inject, input, output, signal } from '@angular/core';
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
        inputmode="numeric"
        aria-label="设备编号"
        [readOnly]="!mayChange"
        [value]="typing() ?? stored()"
        (input)="typing.set(number.value)"
        (blur)="leave(number)"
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
  protected readonly stored = computed(() => this.record().device()?.no ?? '');
  protected readonly typing = signal<string | undefined>(undefined);

  /** The number in force stands there again, until the platform has taken the new one. */
  protected leave(field: HTMLInputElement) {
    // While another app is in front it keeps the focus.
    if (document.activeElement === field) return;
    const no = this.typing() ?? this.stored();
    this.typing.set(undefined);
    if (no !== this.stored()) this.typed.emit(no);
  }
}
