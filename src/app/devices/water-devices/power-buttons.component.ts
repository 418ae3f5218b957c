/*
 * Draws the buttons for water temperature, power and the on/off timer, and hands each click to the
 * shared upkeep, which asks, sends and reloads. Whatever the parent projects lands between the
 * power button and the timer button. The host has no box of its own, so the buttons lay themselves
 * out as children of the parent.
 */
import { booleanAttribute, Component, computed, input } from '@angular/core';
import { CheckPermissionDirective } from '@ui/directives/check-permission.directive';
import { DataBuriedPointDirective } from '@ui/directives/data-buried-point.directive';
import { IconComponent } from '@ui/icons/icon.component';
import type { WaterUpkeep } from './water-upkeep';

/** How hot a drinking-water device heats, and when it runs: for the `commands` at the foot of its detail. */
@Component({
  selector: 'app-water-power-buttons',
  imports: [CheckPermissionDirective, DataBuriedPointDirective, IconComponent],
  template: `
    @if (heats()) {
      <button
        type="button"
        appCheckPermission="waterTemperatureHeat"
        appDataBuriedPoint="饮水设备详情-水温设置"
        (click)="upkeep().openPage('set-temperature')"
      >
        <app-icon class="icon" name="thermometerOutline" />水温设置
      </button>
    }
    <button
      type="button"
      appCheckPermission="waterDeviceRemoteBoot"
      [class.is-on]="isOff()"
      [appDataBuriedPoint]="'饮水设备详情-' + (isOff() ? '开机' : '关机')"
      (click)="upkeep().power()"
    >
      <app-icon class="icon" name="powerOutline" />{{ isOff() ? '开机' : '关机' }}
    </button>
    <ng-content />
    <button
      type="button"
      appCheckPermission="waterDeviceBootCron"
      appDataBuriedPoint="饮水设备详情-定时开关机"
      (click)="upkeep().openPage('timing-operation')"
    >
      <app-icon class="icon" name="alarmOutline" />定时开关机
    </button>
  `,
  styles: ':host { display: contents; }',
})
export class WaterPowerButtonsComponent {
  readonly upkeep = input.required<WaterUpkeep>();
  /**
   * The bare attribute is enough: booleanAttribute turns heats without a value into true.
   */
  readonly heats = input(false, { transform: booleanAttribute });

  /**
   * Makes the same test as powerCommand, so the label names what a click will send: status
   * 'shutdown' gives 开机 and mode 1, any other status 关机 and mode 0.
   */
  protected readonly isOff = computed(() => this.upkeep().record.device()?.status === 'shutdown');
}
