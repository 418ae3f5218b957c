/*
 * Lists the launchers with search, status tabs and tips. One DeviceList fetches through
 * LauncherService and holds the rows, while the shared list component draws the frame around them
 * and the template supplies the row for one launcher. The page itself adds just the choice of
 * filters, the tabs and the wording of tips.
 */
import { Component, inject } from '@angular/core';
import type { DeviceTip } from '@api/device-kind.records';
import type { ListedLauncher } from '@api/launcher.records';
import { LauncherService } from '@api/launcher.service';
import { DeviceList } from '@devices/device-list/device-list';
import { DeviceListComponent } from '@devices/device-list/device-list.component';
import { DeviceRowDirective } from '@devices/device-list/device-row.directive';
import { STATUS_TABS } from '@devices/device-list/status-tabs';
import { DataBuriedPointDirective } from '@ui/directives/data-buried-point.directive';
import { LauncherDeviceItemComponent } from './launcher-device-item.component';

/** These tips count launchers; all others count bottles. */
const ABOUT_LAUNCHERS = ['longUnused7Days', 'longUnused3Days', 'longOffline'];

/** The detergent launchers by store. */
@Component({
  selector: 'app-launcher-devices-list',
  imports: [DataBuriedPointDirective, DeviceListComponent, DeviceRowDirective, LauncherDeviceItemComponent],
  template: `
    <app-device-list
      title="投放器"
      reported="投放器列表"
      filterReported="主体筛选"
      tipsOpen
      reportsHeads
      [list]="launchers"
      [tabs]="tabs"
      [tipText]="tipText"
    >
      <app-device-item
        *appDevice="let launcher; in: launchers"
        [info]="launcher"
        appDataBuriedPoint="投放器列表-设备列表"
      />
    </app-device-list>
  `,
})
export class LauncherDevicesListPage {
  /**
   * The chosen filters go out as an array without names, so position alone tells them apart; keep
   * this order when adding one.
   */
  protected readonly launchers = new DeviceList<ListedLauncher>(inject(LauncherService), {
    filters: chosen => [
      chosen.keyword,
      chosen.status,
      chosen.serviceSubjectIds,
      chosen.storeIds,
      chosen.duration,
      chosen.tag,
    ],
    refreshOn: 'launcherDeviceListRefresh',
  });

  /**
   * Templates see class members, not module constants, hence this field.
   */
  protected readonly tabs = STATUS_TABS;

  /**
   * With tag longOffline and count 3 the text ends in "3 台"; a tag outside ABOUT_LAUNCHERS gives
   * "3 瓶". A missing count reads as 0.
   */
  protected readonly tipText = ({ text, count, tag }: DeviceTip) =>
    `${text}${count ?? 0} ${ABOUT_LAUNCHERS.includes(tag) ? '台' : '瓶'}`;
}
