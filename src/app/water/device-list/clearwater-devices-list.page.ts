/*
 * Lists the water devices by store and leads from there to filters that want attention, to faults
 * and to a batch temperature setting. DeviceList does the loading, narrowing and ticking, and this
 * page tells it which filters to offer. Fresh counts are copied into a signal outside the class,
 * so the figures above the list outlive the page. For a batch, manage() starts the ticking, the
 * device cards toggle themselves in the shared selection, and setTemperature() stores the ticked
 * devices before it opens the next page.
 */
import { Component, computed, effect, inject, signal } from '@angular/core';
import { ActivatedRoute } from '@angular/router';
import type { DeviceCounts } from '@api/device-kind.records';
import type { ListedWaterDevice, WaterFault } from '@api/water.records';
import { WaterService } from '@api/water.service';
import { ToastService } from '@core/toast.service';
import { DeviceList, type InStore } from '@devices/device-list/device-list';
import { DeviceListComponent } from '@devices/device-list/device-list.component';
import { DeviceRowDirective } from '@devices/device-list/device-row.directive';
import { STATUS_TABS } from '@devices/device-list/status-tabs';
import { MachineFaultsComponent } from '@devices/water-devices/machine-faults.component';
import { NavController } from '@ionic/angular';
import { NorvubuttonComponent } from '@ui/buttons/norvubutton.component';
import { CheckPermissionDirective } from '@ui/directives/check-permission.directive';
import { DataBuriedPointDirective } from '@ui/directives/data-buried-point.directive';
import { command } from '@ui/flow/command';
import { type BatchItem, BatchService } from '@ui/holders/batch.service';
import { IconComponent } from '@ui/icons/icon.component';
import { ManagePopupComponent } from '@ui/popups/manage-popup.component';
import { PopupCustomComponent } from '@ui/popups/popup-custom.component';
import { WaterDeviceItemComponent } from './water-device-item.component';

/**
 * What was counted last, also on an earlier visit; before the first count, one of each. It keeps the place of what stands
 * above the stores until new counts come: that would push them from under a thumb.
 */
const lastCounts = signal<DeviceCounts>({
  statusTab: { filterReplace: 1 },
  needActive: { deviceCnt: 1, filterCnt: 1, virtualIds: [] },
});

/** The drinking-water devices by store; from here many are heated alike. */
@Component({
  selector: 'app-clearwater-devices-list',
  imports: [
    CheckPermissionDirective,
    DataBuriedPointDirective,
    DeviceListComponent,
    DeviceRowDirective,
    IconComponent,
    MachineFaultsComponent,
    ManagePopupComponent,
    NorvubuttonComponent,
    PopupCustomComponent,
    WaterDeviceItemComponent,
  ],
  templateUrl: './clearwater-devices-list.page.html',
  styles: `
    .is-counting {
      visibility: hidden;
    }
    .chip[aria-pressed='true'] {
      background: var(--accent);
      color: var(--on-dark);
    }
    h3 {
      margin-block: var(--s12) var(--s4);
      font-weight: var(--strong);
    }
    app-norvubutton {
      margin-block-start: var(--s16);
    }
  `,
})
export class ClearwaterDevicesListPage {
  private readonly client = inject(WaterService);
  private readonly batch = inject(BatchService);
  private readonly nav = inject(NavController);
  private readonly toast = inject(ToastService);

  /**
   * Kept in a field because the same function is handed to the list in several places, as a
   * possible start and in showDue(). It must stand above the list, whose options read it while the
   * fields are set up.
   */
  protected readonly dueFilters = ({ filterReplaceDevices }: DeviceCounts) => filterReplaceDevices ?? [];
  /**
   * The refresh event is the one that the commands of the detail page emit after a change, so the
   * list follows what was done there. The query parameter is read once, when the page is created:
   * with any non-empty checkFilters the list begins with the due filters.
   */
  protected readonly devices = new DeviceList<ListedWaterDevice>(this.client, {
    filters: chosen => [
      chosen.keyword,
      chosen.status,
      chosen.serviceSubjectIds,
      chosen.storeIds,
      chosen.duration,
      { field: 'machineTypeIds', values: chosen.marked('WaterDeviceModel').values },
      chosen.tag,
      chosen.deviceId,
    ],
    refreshOn: 'clearWaterDeviceListRefresh',
    begins: inject(ActivatedRoute).snapshot.queryParamMap.get('checkFilters') ? this.dueFilters : undefined,
    countsAllFirst: true,
    dropsTicksOnMore: true,
  });
  protected readonly selection = this.devices.selection;

  protected readonly tabs = [...STATUS_TABS, { code: 'shutdown', name: '关机' }];
  protected readonly moreFilters = { showWaterDeviceModel: true };

  // Filters that want attention

  protected readonly inactiveFilters = ({ needActive }: DeviceCounts) => needActive?.virtualIds ?? [];
  /**
   * True as long as the list has no counts of its own, even though older ones from lastCounts can
   * still be read.
   */
  protected readonly isCounting = computed(() => !this.devices.counts.value());
  /**
   * Read from lastCounts and not from the list, so the figure doesn't drop to nothing while a new
   * count is under way. A count that lacks this number gives 0.
   */
  protected readonly dueCount = computed(() => lastCounts().statusTab.filterReplace ?? 0);
  protected readonly toActivate = computed(() => lastCounts().needActive);

  // Faults

  protected readonly faultTable = signal<Record<string, WaterFault>>({});
  protected readonly machineFaults = signal<WaterFault[]>([]);
  protected readonly showingFaults = signal(false);
  /** The device whose missing water is explained; it stays while the sheet closes. */
  protected readonly flowFault = signal<InStore<ListedWaterDevice> | undefined>(undefined);
  protected readonly showingFlow = signal(false);

  protected readonly resetFlow = command(() => {
    // explainFlow() must have set the device before this runs. Closing the sheet doesn't clear it,
    // so it can still be read here.
    const { virtualId } = this.flowFault()!;
    return {
      send: () => this.client.resetFlowErr({ virtualId }),
      done: () => this.showingFlow.set(false),
      reload: () => this.devices.refresh(),
    };
  });

  protected readonly managing = signal(false);
  protected readonly heating: BatchItem = { name: '批量设置温度', type: 1, cmd: '' };

  constructor() {
    effect(() => {
      const counts = this.devices.counts.value();
      // While a new count is under way the value may be undefined; skipping it keeps the previous
      // figures standing.
      if (counts) lastCounts.set(counts);
    });
    // Not awaited, so the list needn't wait for the fault table; cards that are drawn earlier get
    // an empty one and follow the signal later.
    void this.loadFaults();
  }

  /**
   * The catch turns a failed request into an empty table, so the call in the constructor, which
   * nobody awaits, leaves no unhandled rejection.
   */
  private async loadFaults() {
    // Without the table the cards show the plain status.
    this.faultTable.set(await this.client.getNorvuMachineErrorConfig().catch(() => ({})));
  }

  protected showDue() {
    // Narrows the list just when it isn't narrowed to the due filters yet, so a further tap
    // doesn't ask for the same thing again.
    if (!this.devices.isAmong(this.dueFilters)) this.devices.among(this.dueFilters);
  }

  protected explainFlow(device: InStore<ListedWaterDevice>) {
    this.flowFault.set(device);
    this.showingFlow.set(true);
  }

  protected explain(faults: WaterFault[]) {
    this.machineFaults.set(faults);
    this.showingFaults.set(true);
  }

  protected manage() {
    // Old ticks go first, so each batch starts from none. Once active is set, a tap on a card
    // ticks the device instead of opening it.
    this.selection.clear();
    this.selection.active.set(true);
    this.managing.set(true);
  }

  protected stopManaging() {
    this.managing.set(false);
    // When choosing has already ended there is nothing to undo, and the ticks are left as they
    // are.
    if (!this.selection.active()) return;
    this.selection.clear();
    this.selection.active.set(false);
  }

  protected async setTemperature() {
    const batchList = this.selection.devices();
    if (!batchList.length) return this.toast.showToast('请至少选择1台设备');
    // Awaited because the next page is opened without the devices in its address: they have to be
    // stored first. If storing fails, the error ends the method here and the operator stays on the
    // list.
    await this.batch.saveChooseBatch({ item: this.heating, batchList });
    await this.nav.navigateForward('/clearwater-home/batch-set-temperature');
  }
}
