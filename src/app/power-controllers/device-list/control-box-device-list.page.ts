/*
 * Lists the power controllers with the list component that devices share, and adds what is
 * particular to them: the service that is asked, the tabs by status and a filter by appliance.
 * `controllers` holds the list itself. The template hands it to the list component and draws each
 * row from it.
 */
import { Component, inject } from '@angular/core';
import { appliances } from '@api/control-box.constants';
import type { ListedControlBox } from '@api/control-box.records';
import { ControlBoxService } from '@api/control-box.service';
import { DeviceList } from '@devices/device-list/device-list';
import { DeviceListComponent, type DeviceStatusTab } from '@devices/device-list/device-list.component';
import { DeviceRowDirective } from '@devices/device-list/device-row.directive';
import { DataBuriedPointDirective } from '@ui/directives/data-buried-point.directive';
import type { FilterBoxConfig } from '@ui/filter-box/filter-box.records';
import { ControlBoxDeviceItemComponent } from './control-box-device-item.component';

/** The power controllers by store. */
@Component({
  selector: 'app-control-box-device-list',
  imports: [ControlBoxDeviceItemComponent, DataBuriedPointDirective, DeviceListComponent, DeviceRowDirective],
  template: `
    <app-device-list
      title="电源控制器"
      reported="电源控器列表"
      reportsHeads
      [list]="controllers"
      [tabs]="tabs"
      [moreFilters]="moreFilters"
    >
      <app-device-item
        *appDevice="let controller; in: controllers"
        [info]="controller"
        appDataBuriedPoint="电源控器列表-设备列表"
      />
    </app-device-list>
  `,
})
export class ControlBoxDeviceListPage {
  /**
   * The event named in `refreshOn` is the one that the upkeep commands emit after a change, so the
   * two names have to stay the same, or the list would go on showing the old state.
   */
  protected readonly controllers = new DeviceList<ListedControlBox>(inject(ControlBoxService), {
    filters: chosen => [
      chosen.keyword,
      chosen.status,
      chosen.serviceSubjectIds,
      chosen.storeIds,
      chosen.duration,
      chosen.marked('deviceTypeId'),
      chosen.tag,
    ],
    refreshOn: 'controlBoxDeviceListRefresh',
  });

  /**
   * The home page opens this list by a tab's position, counted from 0: 1 is `normal` and 3 is
   * `longNoUse`. Moving a tab means changing the home's tiles too.
   */
  protected readonly tabs: DeviceStatusTab[] = [
    { code: 'all', name: '全部' },
    { code: 'normal', name: '正常', color: '#FFA450' },
    { code: 'disable', name: '停用' },
    { code: 'longNoUse', name: '长久未用', color: '#EC1E1E' },
  ];

  /**
   * The option's code must match the name given to `marked` in the filters above, or the chosen
   * appliances would not get into the request.
   */
  protected readonly moreFilters: FilterBoxConfig = {
    customOptions: [
      {
        code: 'deviceTypeId',
        name: '选择机型',
        type: 1,
        isMultiple: true,
        list: appliances.map(({ id, name }) => ({ code: id, name })),
      },
    ],
  };
}
