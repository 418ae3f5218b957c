/*
 * Puts together the start page for water devices: income, device states, orders and common
 * functions. A single AreaHome, set up for the 'water' type, is handed to each of these sections,
 * so they work from shared state. The page itself adds two ways to a device, scanning a code and
 * binding a new one. A scan goes through open(), which either passes the find to the opener at
 * once or first fetches the device through openDevice.
 */
import { Component, inject } from '@angular/core';
import type { ScannedDevice } from '@api/device-kind.records';
import { WaterService } from '@api/water.service';
import { StorageService } from '@core/storage.service';
import { AreaHome } from '@devices/area-home/area-home';
import { AreaHomeComponent } from '@devices/area-home/area-home.component';
import { marketingOf, pricesOf, settingsOf } from '@devices/area-home/common-entries';
import { CommonFunctionsComponent } from '@devices/area-home/common-functions.component';
import { DataMeterComponent } from '@devices/area-home/data-meter.component';
import {
  DevicesMeterComponent,
  type StatusTile,
  USUAL_TILES,
} from '@devices/area-home/devices-meter.component';
import { OrderMeterComponent } from '@devices/area-home/order-meter.component';
import { TicketIncomeComponent } from '@devices/area-home/ticket-income.component';
import { DeviceOpenerService } from '@devices/device-opener.service';
import { scanToOpen } from '@devices/scan-to-open';
import { tapNames } from '@devices/tap-names';
import { NavController } from '@ionic/angular';
import { CheckPermissionDirective } from '@ui/directives/check-permission.directive';
import { DataBuriedPointDirective } from '@ui/directives/data-buried-point.directive';
import { DebounceClickDirective } from '@ui/directives/debounce-click.directive';
import { command } from '@ui/flow/command';
import type { MenuEntry } from '@ui/menu/menu-entry';
import { waterOverview } from '../water-overview';

/** How the drinking-water devices are doing, and the way to everything about them. */
@Component({
  selector: 'app-clearwater-home',
  imports: [
    AreaHomeComponent,
    CheckPermissionDirective,
    CommonFunctionsComponent,
    DataBuriedPointDirective,
    DataMeterComponent,
    DebounceClickDirective,
    DevicesMeterComponent,
    OrderMeterComponent,
    TicketIncomeComponent,
  ],
  template: `
    <app-area-home title="饮用水" backTo="/index/home" [home]="home">
      <app-data-meter
        appCheckPermission="waterIncomeInfo"
        [home]="home"
        statistics="/clearwater-home/statistics"
      >
        <app-ticket-income reported="饮水首页-查询店铺小票充值收入" />
      </app-data-meter>
      <app-devices-meter
        appCheckPermission="waterDeviceInfo"
        allText="查看全部"
        [uncounted]="0"
        [home]="home"
        [tiles]="tiles"
        list="/clearwater-home/devices-list"
      >
        <button type="button" class="btn is-quiet" appDataBuriedPoint="饮水首页-扫一扫" (click)="scan()">
          扫一扫
        </button>
        <button
          type="button"
          class="btn is-quiet"
          appDebounceClick="waterDeviceBind"
          appDataBuriedPoint="饮水首页-新增设备"
          (debounceClick)="addDevice()"
        >
          新增设备
        </button>
      </app-devices-meter>
      <app-order-meter
        appCheckPermission="waterOrderInfo"
        allText="查看全部"
        [home]="home"
        orders="/clearwater-home/order"
        [complaints]="3"
      />
      <app-common-functions [home]="home" [entries]="functions" />
    </app-area-home>
  `,
})
export class ClearwaterHomePage {
  /**
   * The client must stay above home and scan, since their initializers pass it on while the object
   * is being built.
   */
  private readonly client = inject(WaterService);
  private readonly storage = inject(StorageService);
  private readonly opener = inject(DeviceOpenerService);
  private readonly nav = inject(NavController);

  protected readonly home = new AreaHome(this.client, {
    deviceType: 'water',
    overview: waterOverview,
    orders: [],
    reported: tapNames('饮水首页'),
  });

  /**
   * Adds two tiles behind the usual ones. The status 'shutdown' is the same code that the device
   * list page gives to its own extra tab.
   */
  protected readonly tiles: StatusTile[] = [
    ...USUAL_TILES,
    { badge: '关', color: 'var(--off)', name: '关机', status: 'shutdown', tab: 5 },
    { badge: '全', color: 'var(--chart-7)', name: '全部', status: 'all', tab: 0 },
  ];

  protected readonly functions: MenuEntry[] = [
    pricesOf({ id: 2, type: 'water' }),
    marketingOf(),
    settingsOf({ type: 'water' }),
  ];

  /**
   * The arrow function puts off the call of open() until something was scanned. This matters
   * because open() uses openDevice, a field that is set further down and is still undefined at
   * this point.
   */
  protected readonly scan = scanToOpen(this.client, found => this.open(found), 'waterDeviceInfo');

  /** A cartridge stays one, also when it names the machine that it sits in. */
  private open(found: ScannedDevice) {
    // This test has to come before the one for sn: a cartridge that carries an sn would otherwise
    // be opened as a machine.
    if (found.category === 'waterFilter') return this.opener.openFilter(found);
    // With an sn the find is enough for the opener. Without one the virtual id is all that is
    // used, and the details are fetched before anything opens.
    return found.sn ? this.opener.open(found) : this.openDevice(found);
  }

  /**
   * Takes the virtual id from the find, asks for the full record and opens the detail page with
   * the device from the reply, not with the scanned data.
   */
  private readonly openDevice = command(({ virtualId }: ScannedDevice) => ({
    send: () => this.client.getDeviceDetail({ virtualId }),
    // A reply without a device opens nothing, and the operator stays on this page.
    done: found => found?.device && this.opener.waterDetail(found.device),
  }));

  protected addDevice() {
    // Just the stored text '1' skips the notice; a missing entry or any other value doesn't. So
    // '1' leads to /clearwater-home/bind-devices, and a first visit with nothing stored to
    // /clearwater-home/bind-tip. The entry is read at each tap, so a change counts from the next
    // one on.
    const skipsNotice = this.storage.getItem('clearWaterSkip') === '1';
    this.nav.navigateForward(`/clearwater-home/${skipsNotice ? 'bind-devices' : 'bind-tip'}`);
  }
}
