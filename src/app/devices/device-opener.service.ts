import { inject, Injectable } from '@angular/core';
import type { DeviceKind, ScannedDevice } from '@api/device-kind.records';
import { AnyDeviceService } from '@api/device-kind.service';
import type { Id } from '@api/values';
import { filterCartridgeName } from '@api/water-filter.constants';
import { PermissionService } from '@core/permission.service';
import { ToastService } from '@core/toast.service';
import { NavController } from '@ionic/angular';
import { command } from '@ui/flow/command';

/** Where a device's detail stands, and the right that it takes. */
export const DETAILS: Record<DeviceKind | 'washing_box', { route: string; permission?: string }> = {
  washer: { route: '/washer-home/device-detail', permission: 'washerDeviceInfo' },
  water: { route: '/clearwater-home/device-detail', permission: 'waterDeviceInfo' },
  shower: { route: '/shower-home/device-detail', permission: 'showerDeviceInfo' },
  power_controller: { route: '/control-box-home/device-detail', permission: 'powerControllerDeviceInfo' },
  washing_partner: { route: '/launcher-home/device-detail', permission: 'washingPartnerDeviceInfo' },
  washing_box: { route: '/norvubox-home/device-detail' },
};

/** One of the brand's own water machines, which have a detail of their own. */
export const isWaterMachine = ({ brandId }: { brandId?: Id }) => Number(brandId) === 15;
/** Days that a cartridge lasts when the platform doesn't say. */
const CARTRIDGE_DAYS = 180;

/** Opens the screen that stands for a scanned code. Whoever lacks the right is told so and stays. */
@Injectable({ providedIn: 'root' })
export class DeviceOpenerService {
  private readonly devices = inject(AnyDeviceService);
  private readonly permissions = inject(PermissionService);
  private readonly toast = inject(ToastService);
  private readonly nav = inject(NavController);
  /** One whose brand nobody can tell opens like most. */
  private readonly openWater = command((virtualId: string) => ({
    send: () => this.devices.getDeviceDetail('water', { virtualId }),
    done: found => this.waterDetail({ virtualId, brandId: found?.device?.brandId }),
    failed: () => this.waterDetail({ virtualId }),
  }));

  async open(found: ScannedDevice) {
    const { category, virtualId, sn, version } = found;
    if (sn) {
      this.nav.navigateForward('/clearwater-home/bind-guide', { queryParams: { sn, version } });
    } else if (category === 'waterFilter') {
      this.openFilter(found);
    } else {
      await this.openDetail(category, virtualId);
    }
  }

  /** Opens a filter cartridge: to be activated, or as it works. */
  openFilter({
    virtualId,
    filterStatus,
    filterCategory,
    qrCode,
    filterId,
    filterNo,
    remainTime,
  }: ScannedDevice) {
    if (filterStatus !== 'inactive') {
      if (!this.allowed('waterFilterInfo')) return;
      const queryParams = { qrCode, deviceId: virtualId, filterNo };
      this.nav.navigateForward('/clearwater-home/norvu-filter/detail', { queryParams });
      return;
    }
    if (!this.allowed('waterFilterActivate')) return;
    const filterInfo = JSON.stringify({
      category: filterCategory,
      status: filterStatus,
      qrCode,
      filterId,
      filterNo,
      filterName: filterCartridgeName(filterCategory) || undefined,
      remainTime: remainTime || CARTRIDGE_DAYS,
    });
    this.nav.navigateForward('/clearwater-home/norvu-filter/inactive', { queryParams: { filterInfo } });
  }

  /** Opens a device. Orders outlive theirs and know whether it has been removed. */
  async openDetail(category: keyof typeof DETAILS, virtualId: string, isRemoved = false) {
    const detail = DETAILS[category];
    if (!detail || !this.allowed(detail.permission)) return;
    if (isRemoved) return void this.toast.showToast('设备不存在！');
    if (category !== 'water') return void this.nav.navigateForward([detail.route, virtualId]);
    await this.openWater(virtualId);
  }

  /** Opens a drinking-water device whose brand is known. */
  waterDetail(device: { virtualId: string; brandId?: Id }) {
    const route = isWaterMachine(device) ? '/clearwater-home/norvu-machine-detail' : DETAILS.water.route;
    this.nav.navigateForward([route, device.virtualId]);
  }

  private allowed(permission?: string) {
    const allowed = this.permissions.checkPermission(permission);
    if (!allowed) this.toast.showToast('无权限查看该类型设备');
    return allowed;
  }
}
