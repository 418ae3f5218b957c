/*
 * Offers two switches, one for taking the device out of use and one for free water, the second
 * only where the device supports it. The switches keep no state here: they show what the record
 * says, and a change runs a command of the upkeep that reloads the record. Nothing is drawn until
 * there is a device.
 */
import { Component, computed, input } from '@angular/core';
import { ToggleComponent } from '@ui/buttons/toggle.component';
import { CheckPermissionDirective } from '@ui/directives/check-permission.directive';
import { DataBuriedPointDirective } from '@ui/directives/data-buried-point.directive';
import { InfoRowComponent } from '@ui/rows/info-row.component';
import { isWaterMachine } from '../device-opener.service';
import type { WaterUpkeep } from './water-upkeep';

/** Whether customers can use a drinking-water device, and whether they pay for it. */
@Component({
  selector: 'app-water-use-rows',
  imports: [CheckPermissionDirective, DataBuriedPointDirective, InfoRowComponent, ToggleComponent],
  host: { class: 'rows' },
  template: `
    @if (device(); as device) {
      <app-info-row
        appCheckPermission="waterDeviceDisuse"
        appDataBuriedPoint="饮水设备详情-停用/启用"
        label="停用/启用"
        [value]="device.isDisabled ? '已停用' : '已启用'"
      >
        <app-toggle slot="end" [value]="!device.isDisabled" (handleChange)="upkeep().toggleDisuse()" />
      </app-info-row>
      @if (device.isFreeSupport) {
        <app-info-row
          appCheckPermission="waterDeviceFreeWater"
          appDataBuriedPoint="饮水设备详情-设置免费取水"
          [label]="freeLabel()"
          [value]="payment()"
        >
          <app-toggle slot="end" [value]="!!device.isFree" (handleChange)="upkeep().toggleFree()" />
        </app-info-row>
      }
    }
  `,
})
export class WaterUseRowsComponent {
  readonly upkeep = input.required<WaterUpkeep>();
  readonly freeLabel = input.required<string>();

  protected readonly device = computed(() => this.upkeep().record.device());
  /**
   * For a water machine the record decides, so 设置中... can outlast the command; for other devices
   * it shows only while toggleFree runs.
   */
  protected readonly payment = computed(() => {
    const device = this.device();
    // A water machine tells only once it has been set; of any other device no word means that customers pay.
    const isBeingSet =
      device && isWaterMachine(device)
        ? ![0, 1].includes(Number(device.isFree ?? NaN))
        : this.upkeep().toggleFree.running();
    // This has to come before the test of isFree, since an unset value is falsy and would read as
    // 付费取水.
    if (isBeingSet) return '设置中...';
    return device?.isFree ? '免费取水' : '付费取水';
  });
}
