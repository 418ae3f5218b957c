import { Component, inject, signal } from '@angular/core';
import { doneWhenCounted } from '@api/batch-result';
import { ShowerConstants, showerTypes } from '@api/shower.constants';
import type { ListedShower } from '@api/shower.records';
import { ShowerService } from '@api/shower.service';
import { PermissionService } from '@core/permission.service';
import { ToastService } from '@core/toast.service';
import { DeviceList } from '@devices/device-list/device-list';
import { DeviceListComponent } from '@devices/device-list/device-list.component';
import { batchOutcome } from '@devices/figures';
import { DeviceRowDirective } from '@devices/device-list/device-row.directive';
import { STATUS_TABS } from '@devices/device-list/status-tabs';
import { scanToOpen } from '@devices/scan-to-open';
import { NavController } from '@ionic/angular';
import { DataBuriedPointDirective } from '@ui/directives/data-buried-point.directive';
import type { FilterBoxConfig } from '@ui/filter-box/filter-box.records';
import { command } from '@ui/flow/command';
import { IconComponent } from '@ui/icons/icon.component';
import { AlertCustomedComponent } from '@ui/popups/alert-customed.component';
import { ManagePopupComponent } from '@ui/popups/manage-popup.component';
import { FreeWaterHelpComponent } from '../free-water-help.component';
import { startBinding } from '../start-binding';
import { type FreeWaterWay, OFFLINE, ONLINE } from './free-water-batch';
import { ShowerDeviceItemComponent } from './shower-device-item.component';
import { type Suspicion, SuspicionSheetComponent } from './suspicion-sheet.component';

interface ManageEntry {
  name: string;
  permission?: string;
  act: () => unknown;
}

/** What the operator is asked to confirm: these showers, and no others. */
interface FreeWaterBatch {
  way: FreeWaterWay;
  isFree: boolean;
  deviceIds: string[];
}

/** The showers by store; from here many are set to free or paid water at once. */
@Component({
  selector: 'app-shower-device-list',
  imports: [
    AlertCustomedComponent,
    DataBuriedPointDirective,
    DeviceListComponent,
    DeviceRowDirective,
    FreeWaterHelpComponent,
    IconComponent,
    ManagePopupComponent,
    ShowerDeviceItemComponent,
    SuspicionSheetComponent,
  ],
  templateUrl: './shower-device-list.page.html',
  styles: `
    /* The sheet is higher here than elsewhere. */
    .under-sheet {
      block-size: 12rem;
    }
    /* On the violet ground of the sheet. */
    .batch {
      padding-block-end: var(--s12);
      & .link {
        color: inherit;
      }
    }
  `,
})
export class ShowerDeviceListPage {
  private readonly client = inject(ShowerService);
  private readonly permissions = inject(PermissionService);
  private readonly toast = inject(ToastService);
  private readonly nav = inject(NavController);

  /** Set while the operator chooses showers for it. */
  protected readonly way = signal<FreeWaterWay | undefined>(undefined);

  protected readonly showers = new DeviceList<ListedShower>(this.client, {
    filters: chosen => [
      chosen.keyword,
      chosen.status,
      chosen.serviceSubjectIds,
      chosen.storeIds,
      chosen.duration,
      chosen.marked('machineTypeIds'),
      chosen.tag,
    ],
    refreshOn: 'showerDeviceListRefresh',
    canChoose: shower => !!this.way()?.canChoose(shower),
    joins: shower => !!this.way()?.knows(shower),
  });
  protected readonly selection = this.showers.selection;

  protected readonly tabs = STATUS_TABS;

  protected readonly moreFilters: FilterBoxConfig = {
    customOptions: [
      { code: 'machineTypeIds', name: '设备类型', type: 1, isMultiple: false, list: showerTypes },
    ],
  };

  protected readonly suspicion = signal<Suspicion | undefined>(undefined);
  protected readonly managing = signal(false);

  protected readonly entries: ManageEntry[] = [
    { name: '绑定设备', permission: 'showerDeviceBind', act: startBinding() },
    { name: '扫一扫', act: scanToOpen(this.client, 'shower') },
    {
      name: '运营设置',
      act: () => this.nav.navigateForward('/set-operationalsetting', { queryParams: { type: 'shower' } }),
    },
    { name: '帮助中心', act: () => this.nav.navigateRoot('/') },
    { name: '设置联网免费', permission: 'showerDeviceFreeWater', act: () => this.choose(ONLINE) },
    { name: '设置脱网免费', permission: 'showerDeviceFreeWater', act: () => this.choose(OFFLINE) },
  ];

  protected open({ permission, act }: ManageEntry) {
    if (this.permissions.checkPermission(permission)) act();
    else this.toast.showToast('暂无权限');
  }

  protected manage() {
    this.choose(undefined);
    this.managing.set(true);
  }

  /** From the batch back to the entries, from the entries back to the list. */
  protected stepBack() {
    if (this.way()) this.choose(undefined);
    else this.managing.set(false);
  }

  private choose(way: FreeWaterWay | undefined) {
    this.selection.clear();
    this.selection.active.set(!!way);
    this.way.set(way);
  }

  // Free water

  protected readonly helping = signal(false);
  protected readonly noHelp = ShowerConstants.ONLINE_FREE_MODE_HELP;
  protected readonly asking = signal<FreeWaterBatch | undefined>(undefined);

  protected ask(isFree: boolean) {
    const way = this.way()!;
    const deviceIds = this.selection.devices().map(({ virtualId }) => virtualId);
    if (deviceIds.length) this.asking.set({ way, isFree, deviceIds });
    else this.toast.showToast(`请勾选正确设备，仅密码${way.models}设备支持此功能`);
  }

  protected confirm(batch: FreeWaterBatch) {
    if (batch.way === ONLINE) this.setOnline(batch);
    else this.setOffline(batch);
  }

  private readonly setOnline = command(({ isFree, deviceIds }: FreeWaterBatch) => {
    const close = () => this.asking.set(undefined);
    return {
      send: () => this.client.setBatchFreeReq({ deviceIds, isFree: isFree ? 1 : 0 }),
      changed: close,
      failed: close,
      said: () => `批量设置${isFree ? '免费' : '付费'}用水成功！`,
      done: () => this.showers.refresh(),
    };
  });

  private readonly setOffline = command(({ isFree, deviceIds }: FreeWaterBatch) => {
    this.asking.set(undefined);
    return {
      busy: '设置中,请稍后...',
      send: () =>
        this.client.freeWaterOfflineBatch({ deviceIds, isFree: isFree ? 2 : 1 }).pipe(doneWhenCounted),
      said: result => `批量设置，${batchOutcome(result)}`,
      done: () => this.showers.refresh(),
    };
  });
}
