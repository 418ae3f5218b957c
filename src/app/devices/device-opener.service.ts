import { inject, Injectable } from '@angular/core';
import type { DeviceKind, ScannedDevice } from '@api/device-kind.records';
import { AnyDeviceService } from '@api/device-kind.service';
import type { Id } from '@api/values';
import { filterCartridgeName } from '@api/water-filter.constants';
import { PermissionService } from '@core/permission.service';
import { BAD_LINE, ToastService } from '@core/toast.service';
import { NavController } from '@ionic/angular';
import { command } from '@ui/flow/command';
import { firstValueFrom } from 'rxjs';

/** Where a device's detail stands, and the right that it takes. */
export const DETAILS: Record<DeviceKind | 'washing_box', { route: string; permission?: string }> = {
  washer: { route: '/washer-home/device-detail', permission: 'washerDeviceInfo' },
  water: { route: '/clearwater-home/device-detail', permission: 'waterDeviceInfo' },
  shower: { route: '/shower-home/device-detail', permission: 'showerDeviceInfo' },
  power_controller: { route: '/control-box-home/device-detail', permission: 'powerControllerDeviceInfo' },
  washing_partner: { route: '/launcher-home/device-detail', permission: 'washingPartnerDeviceInfo' },
  washing_box: { route: '/norvubox-home/device-detail' },
};

/** What the platform says of a device; nothing where it does not answer. */
interface Found {
  code?: number;
  device?: { brandId?: Id; deviceIsRemoved?: boolean | number };
}

interface Look {
  kind: DeviceKind;
  virtualId: string;
  goOn: (found: Found) => void;
}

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
  /** Goes on with what the platform knows of a device, unless the operator has gone elsewhere meanwhile. */
  private readonly look = command(async ({ kind, virtualId, goOn }: Look, given) => {
    goOn(await given(this.ask(kind, virtualId)));
    return undefined;
  });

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
    const goOn = ({ device }: Found) => this.waterDetail({ virtualId, brandId: device?.brandId });
    await this.look({ kind: category, virtualId, goOn });
  }

  /** Opens a device that may have been removed, as what a customer reported about it may outlive it. */
  async openIfThere(kind: DeviceKind, virtualId: string) {
    if (!this.allowed(DETAILS[kind].permission)) return;
    const goOn = ({ code, device }: Found) => {
      if (code !== 0) return;
      if (!device) void this.toast.showToast(BAD_LINE);
      else if (device.deviceIsRemoved) void this.toast.showToast('设备不存在！');
      else if (kind === 'water') this.waterDetail({ virtualId, brandId: device.brandId });
      else this.nav.navigateForward([DETAILS[kind].route, virtualId]);
    };
    await this.look({ kind, virtualId, goOn });
  }

  /** Opens a drinking-water device whose brand is known. */
  waterDetail(device: { virtualId: string; brandId?: Id }, how?: { replaceUrl: true }) {
    const route = isWaterMachine(device) ? '/clearwater-home/norvu-machine-detail' : DETAILS.water.route;
    this.nav.navigateForward([route, device.virtualId], how);
  }

  private async ask(kind: DeviceKind, virtualId: string): Promise<Found> {
    const reply = await firstValueFrom(this.devices.getDeviceDetail(kind, { virtualId })).catch(
      () => undefined,
    );
    return { code: reply?.code, device: reply?.data?.device };
  }

  private allowed(permission?: string) {
    const allowed = this.permissions.checkPermission(permission);
    if (!allowed) this.toast.showToast('无权限查看该类型设备');
    return allowed;
  }
}
