import { inject } from '@angular/core';
import type { ScannedDevice } from '@api/device-kind.records';
import { PermissionService } from '@core/permission.service';
import type { Reply } from '@core/request.service';
import { ScanService } from '@core/scan.service';
import { ToastService } from '@core/toast.service';
import { NavController } from '@ionic/angular';

/**
 * Scans the code on a device and opens the detail of the device that its kind's client finds. Whoever lacks the right
 * is told so before anything is scanned.
 */
export function scanToOpen(
  client: { scanDevice(query: { qrCode: string }): Reply<ScannedDevice> },
  detail: string,
  permission?: string,
) {
  const scanner = inject(ScanService);
  const nav = inject(NavController);
  const permissions = inject(PermissionService);
  const toast = inject(ToastService);

  return async () => {
    if (!permissions.checkPermission(permission)) {
      toast.showToast('无权限查看该类型设备');
      return;
    }
    const qrCode = await scanner.scanQRCode();
    if (!qrCode) return;
    client.scanDevice({ qrCode }).subscribe({
      next: ({ code, data }) => {
        if (code === 0 && data) nav.navigateForward([detail, data.virtualId]);
      },
      // The request layer has told the operator.
      error: () => undefined,
    });
  };
}
