import { inject } from '@angular/core';
import type { ScannedDevice } from '@api/device-kind.records';
import { PermissionService } from '@core/permission.service';
import type { Reply } from '@core/request.service';
import { ScanService } from '@core/scan.service';
import { ToastService } from '@core/toast.service';
import { NavController } from '@ionic/angular';
import { command } from '@ui/flow/command';
import { DETAILS } from './device-opener.service';

/**
 * Scans the code on a device and opens what its kind's client finds, unless the operator has gone on meanwhile: in the
 * details of that kind, or as a function says. Whoever lacks the right is told so before anything is scanned.
 */
export function scanToOpen(
  client: { scanDevice(query: { qrCode: string }): Reply<ScannedDevice> },
  open: keyof typeof DETAILS | ((found: ScannedDevice) => void | Promise<unknown>),
  permission?: string,
) {
  const scanner = inject(ScanService);
  const nav = inject(NavController);
  const permissions = inject(PermissionService);
  const toast = inject(ToastService);

  return command<void, ScannedDevice>(async (_, given) => {
    if (!permissions.checkPermission(permission)) {
      toast.showToast('无权限查看该类型设备');
      return undefined;
    }
    const qrCode = await given(scanner.scanQRCode());
    return {
      send: () => client.scanDevice({ qrCode }),
      done: found =>
        found &&
        (typeof open === 'string'
          ? nav.navigateForward([DETAILS[open].route, found.virtualId])
          : open(found)),
    };
  });
}
