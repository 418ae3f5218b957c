/*
 * Puts together the home screen of the launcher area from shared blocks: figures, devices, orders
 * and common functions. One AreaHome, built on LauncherService, is handed to the frame and to
 * these blocks, so they work from the same state. Permission directives on the blocks and on the
 * binding button name the right that each needs. Taps lead to other routes under launcher-home, to
 * the scanner, or to the help site in the in-app browser.
 */
import { Component, inject } from '@angular/core';
import { LauncherService } from '@api/launcher.service';
import { InAppBrowserService } from '@core/in-app-browser.service';
import { AreaHome } from '@devices/area-home/area-home';
import { AreaHomeComponent } from '@devices/area-home/area-home.component';
import { pricesOf } from '@devices/area-home/common-entries';
import { CommonFunctionsComponent } from '@devices/area-home/common-functions.component';
import { DataMeterComponent } from '@devices/area-home/data-meter.component';
import { DevicesMeterComponent } from '@devices/area-home/devices-meter.component';
import { OrderMeterComponent } from '@devices/area-home/order-meter.component';
import { scanToOpen } from '@devices/scan-to-open';
import { tapNames } from '@devices/tap-names';
import { NavController } from '@ionic/angular';
import { settings } from '@settings';
import { CheckPermissionDirective } from '@ui/directives/check-permission.directive';
import { DataBuriedPointDirective } from '@ui/directives/data-buried-point.directive';
import { IconComponent } from '@ui/icons/icon.component';
import type { MenuEntry } from '@ui/menu/menu-entry';
import { launcherOverview } from '../launcher-overview';

/** How the detergent launchers are doing, and the way to everything about them. */
@Component({
  selector: 'app-launcher-home',
  imports: [
    AreaHomeComponent,
    CheckPermissionDirective,
    CommonFunctionsComponent,
    DataBuriedPointDirective,
    DataMeterComponent,
    DevicesMeterComponent,
    IconComponent,
    OrderMeterComponent,
  ],
  template: `
    <app-area-home title="投放器" [home]="home">
      <app-data-meter
        appCheckPermission="washingPartnerIncomeInfo"
        linkReported="投放器首页-查看报表"
        figuresReported
        [home]="home"
        statistics="/launcher-home/statistics"
      />
      <app-devices-meter
        appCheckPermission="washingPartnerDeviceInfo"
        [home]="home"
        list="/launcher-home/devices-list"
      >
        <button
          type="button"
          class="btn is-quiet"
          appCheckPermission="washingPartnerDeviceBind"
          appDataBuriedPoint="投放器首页-绑定设备"
          (click)="nav.navigateForward('/launcher-home/bind-device')"
        >
          绑定设备
        </button>
        <button type="button" class="btn is-quiet" appDataBuriedPoint="投放器首页-扫一扫" (click)="scan()">
          扫一扫
        </button>
      </app-devices-meter>
      <app-order-meter
        appCheckPermission="washingPartnerOrderInfo"
        [home]="home"
        orders="/launcher-home/order-list"
        [complaints]="7"
      />
      <app-common-functions [home]="home" [entries]="functions">
        <button type="button" appDataBuriedPoint="投放器首页-帮助中心" (click)="openHelp()">
          <app-icon class="icon" name="helpCircleOutline" />
          帮助中心
        </button>
      </app-common-functions>
    </app-area-home>
  `,
})
export class LauncherHomePage {
  /**
   * Field initialisers run from top to bottom, so this must stay above home and scan, which read
   * it while the page is being constructed.
   */
  private readonly client = inject(LauncherService);
  private readonly browser = inject(InAppBrowserService);

  /**
   * Protected rather than private because the button for binding a device calls it from the
   * template.
   */
  protected readonly nav = inject(NavController);

  /**
   * Shared by the frame and its four blocks; a second AreaHome for one of them would split their
   * state. The words given to tapNames are those with which the tap names written out in the
   * template begin.
   */
  protected readonly home = new AreaHome(this.client, {
    deviceType: 'washing_partner',
    overview: launcherOverview,
    filters: ['serviceSubjectIds'],
    orders: [],
    reported: tapNames('投放器首页'),
  });

  /**
   * The entries of the common functions block, prices first. The promotion entry opens the
   * marketing list and says by its type, freeTimePromotion, which kind of activity is meant; that
   * string has to stay equal to the key in activity-kinds.ts.
   */
  protected readonly functions: MenuEntry[] = [
    pricesOf({ id: 5, type: 'washingPartner' }),
    {
      name: '闲时促销',
      iconfont: 'icon-yingxiaoguanli',
      route: ['marketing-home', 'list'],
      queryParams: { id: 6, type: 'freeTimePromotion' },
      permission: 'marketingInfo|marketingPromotion',
    },
  ];

  /**
   * A function made once with the page, which the template calls on a tap. It gets the same
   * permission name that guards the devices block around its button.
   */
  protected readonly scan = scanToOpen(this.client, 'washing_partner', 'washingPartnerDeviceInfo');

  /**
   * The screen does not wait for the browser; void marks the result as dropped on purpose.
   */
  protected openHelp() {
    void this.browser.createBrowser(settings.helpHome);
  }
}
