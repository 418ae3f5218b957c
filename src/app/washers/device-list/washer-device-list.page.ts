/*
 * Lists the washers by store and leads to the pages around them, including a start of many at
 * once. Two flags steer the management popup: `managing` opens it, and `selection.active` switches
 * it from the entries to the batch commands. That second flag belongs to the list's own selection,
 * so it also makes a tap on a row tick the washer instead of opening it. Choosing a command saves
 * it with the ticked washers and moves on to the page that prepares the start.
 */
import { Component, inject, signal } from '@angular/core';
import type { ListedWasher } from '@api/washer.records';
import { WasherService } from '@api/washer.service';
import { washerTypes } from '@api/washer-types';
import { ToastService } from '@core/toast.service';
import { DeviceListComponent } from '@devices/device-list/device-list.component';
import { DeviceList } from '@devices/device-list/device-list';
import { DeviceRowDirective } from '@devices/device-list/device-row.directive';
import { STATUS_TABS } from '@devices/device-list/status-tabs';
import { scanToOpen } from '@devices/scan-to-open';
import { NavController } from '@ionic/angular';
import { CheckPermissionDirective } from '@ui/directives/check-permission.directive';
import { DataBuriedPointDirective } from '@ui/directives/data-buried-point.directive';
import type { FilterBoxConfig } from '@ui/filter-box/filter-box.records';
import { type BatchItem, BatchService } from '@ui/holders/batch.service';
import { IconComponent } from '@ui/icons/icon.component';
import { ManagePopupComponent } from '@ui/popups/manage-popup.component';
import { WasherDeviceItemComponent } from './washer-device-item.component';

interface ManageEntry {
  name: string;
  permission?: string;
  act: () => void;
}

/** The washers, dryers and shoe washers by store; from here many are started at once. */
@Component({
  selector: 'app-washer-device-list',
  imports: [
    CheckPermissionDirective,
    DataBuriedPointDirective,
    DeviceListComponent,
    DeviceRowDirective,
    IconComponent,
    ManagePopupComponent,
    WasherDeviceItemComponent,
  ],
  templateUrl: './washer-device-list.page.html',
})
export class WasherDeviceListPage {
  private readonly client = inject(WasherService);
  private readonly batch = inject(BatchService);
  private readonly nav = inject(NavController);
  private readonly toast = inject(ToastService);

  protected readonly washers = new DeviceList<ListedWasher>(this.client, {
    filters: chosen => [
      chosen.keyword,
      chosen.status,
      chosen.serviceSubjectIds,
      chosen.storeIds,
      chosen.duration,
      chosen.tag,
      chosen.marked('deviceTypeId'),
    ],
    refreshOn: 'washerDeviceListRefresh',
  });
  /**
   * The list's own selection object, not a copy: what is ticked in the rows is what `start` reads.
   */
  protected readonly selection = this.washers.selection;

  protected readonly tabs = STATUS_TABS;

  /**
   * The code `deviceTypeId` is also the key given to `marked` in the filters above; rename both
   * together. `map` makes a new array, so sorting by id, say 3, 1, 2 into 1, 2, 3, leaves the
   * shared `washerTypes` in its order.
   */
  protected readonly moreFilters: FilterBoxConfig = {
    customOptions: [
      {
        code: 'deviceTypeId',
        name: '选择机型',
        type: 1,
        isMultiple: true,
        list: washerTypes
          .map(({ id, orderName }) => ({ code: id, name: orderName }))
          .sort((one, other) => one.code - other.code),
      },
    ],
  };

  protected readonly managing = signal(false);

  private readonly scan = scanToOpen(this.client, 'washer');
  /**
   * Called with a path while the entries are built, it gives back the function that navigates on a
   * tap.
   */
  private readonly open = (path: string) => () => this.nav.navigateForward(`/washer-home/${path}`);

  /**
   * `this.scan` and `this.open` are used while this array is being built, so both fields must stay
   * above it.
   */
  protected readonly entries: ManageEntry[] = [
    { name: '批量启动', permission: 'washerDeviceBatchStart', act: () => this.selection.active.set(true) },
    { name: '启动记录', permission: 'washerDeviceBatchStart', act: this.open('start-record') },
    { name: '运营设置', act: this.open('operationalsetting') },
    { name: '故障排行榜', permission: 'washerStatisticsFaultInfo', act: this.open('statistics') },
    { name: '绑定设备', permission: 'washerDeviceBind', act: this.open('bind-device') },
    { name: '扫一扫', act: this.scan },
    { name: '帮助中心', act: () => this.toast.showToast('敬请期待') },
  ];

  /** `type` tells the confirmation which machines it must refuse. */
  protected readonly commands: BatchItem[] = [
    { name: '筒自洁', type: 1, cmd: 'selfClean' },
    { name: '高温筒自洁', type: 4, cmd: 'highTempSelfClean' },
    { name: '单脱水', type: 3, cmd: 'spin' },
    { name: '小件洗', type: 2, cmd: 'lightWash' },
    { name: '普通洗', type: 5, cmd: 'normalWash' },
    { name: '大件洗', type: 6, cmd: 'bulkWash' },
    { name: '超强洗', type: 2, cmd: 'heavyWash' },
  ];

  /**
   * Starts from a clean state: with `active` left on, the popup would open at the commands, and
   * old ticks would still count.
   */
  protected manage() {
    this.selection.active.set(false);
    this.selection.clear();
    this.managing.set(true);
  }

  /** From the commands back to the entries, from the entries back to the list. */
  protected stepBack() {
    // Not choosing means the entries are showing, so the popup closes. Otherwise the ticks go and
    // `managing` stays true, which brings the entries back.
    if (!this.selection.active()) return this.managing.set(false);
    this.selection.clear();
    this.selection.active.set(false);
  }

  protected async start(item: BatchItem) {
    const batchList = this.selection.devices();
    // With nothing ticked the operator stays here and can still choose; nothing is saved.
    if (!batchList.length) return this.toast.showToast('请至少选择1台设备');
    // Waits for the batch to be stored before moving on, so that it is in place when the next page
    // opens.
    await this.batch.saveChooseBatch({ item, batchList });
    await this.nav.navigateForward('/washer-home/start-prepare');
  }
}
