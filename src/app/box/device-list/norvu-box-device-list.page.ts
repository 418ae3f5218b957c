import { Component, inject } from '@angular/core';
import { BoxService } from '@api/box.service';
import type { ListedWasher } from '@api/washer.records';
import { DeviceList } from '@devices/device-list/device-list';
import { DeviceListComponent } from '@devices/device-list/device-list.component';
import { DeviceRowDirective } from '@devices/device-list/device-row.directive';
import { STATUS_TABS } from '@devices/device-list/status-tabs';
import { DataBuriedPointDirective } from '@ui/directives/data-buried-point.directive';
import { NorvuBoxDeviceItemComponent } from './norvu-box-device-item.component';

/** The washing boxes by store. */
@Component({
  selector: 'app-norvu-box-device-list',
  imports: [DataBuriedPointDirective, DeviceListComponent, DeviceRowDirective, NorvuBoxDeviceItemComponent],
  template: `
    <app-device-list
      title="Norvu盒子"
      search=""
      reported="Norvu盒子列表"
      filterReported="主体筛选"
      [list]="boxes"
      [tabs]="tabs"
      [moreFilters]="{ showKeepTime: false }"
    >
      <app-device-item
        *appDevice="let box; in: boxes"
        [info]="box"
        appDataBuriedPoint="Norvu盒子列表-设备列表"
      />
    </app-device-list>
  `,
})
export class NorvuBoxDeviceListPage {
  protected readonly boxes = new DeviceList<ListedWasher>(inject(BoxService), {
    filters: chosen => [chosen.status, chosen.serviceSubjectIds, chosen.storeIds],
    refreshOn: 'norvuboxDeviceListRefresh',
    hasNoTips: true,
  });

  protected readonly tabs = STATUS_TABS;
}
