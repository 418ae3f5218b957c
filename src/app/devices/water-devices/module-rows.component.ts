/*
 * Shows whether the device's module is online and leads on to two lookups. Apart from the signal
 * label, which the parent words, everything comes from the shared upkeep: its record fills the
 * rows, a click on the second row opens the communication page through openPage, and the link of
 * the third starts the signal query.
 */
import { Component, computed, input } from '@angular/core';
import { DataBuriedPointDirective } from '@ui/directives/data-buried-point.directive';
import { ModuleTypePipe } from '@ui/pipes/device.pipes';
import { InfoRowComponent } from '@ui/rows/info-row.component';
import type { WaterUpkeep } from './water-upkeep';

/** How the platform reaches a drinking-water device, and the ways to what its module tells. */
@Component({
  selector: 'app-water-module-rows',
  imports: [DataBuriedPointDirective, InfoRowComponent, ModuleTypePipe],
  host: { class: 'rows' },
  template: `
    <app-info-row label="通信卡状态">
      <span [class.alarm]="!isOnline()">{{ isOnline() ? '在线' : '离线' }}</span>
    </app-info-row>
    <app-info-row
      appDataBuriedPoint="饮水设备详情-查询IMEI/IMSI"
      label="通信方式"
      opens
      [value]="upkeep().record.simCard()?.moduleType | moduleType"
      (click)="upkeep().openPage('communication')"
    >
      <span slot="end" class="link">查询IMEI/IMSI</span>
    </app-info-row>
    <app-info-row
      link="查询"
      reported="饮水设备详情-信号查询"
      [label]="signalLabel()"
      (linkClick)="upkeep().signal.query()"
    />
  `,
})
export class WaterModuleRowsComponent {
  readonly upkeep = input.required<WaterUpkeep>();
  readonly signalLabel = input.required<string>();

  /**
   * A record that has not loaded counts like online 0, so the row says 离线 in the alarm class until
   * then.
   */
  protected readonly isOnline = computed(() => !!this.upkeep().record.device()?.online);
}
