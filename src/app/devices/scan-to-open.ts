import { inject } from '@angular/core';
import type { ScannedDevice } from '@api/device-kind.records';
import type { Reply } from '@core/request.service';
import { ScanService } from '@core/scan.service';
import { NavController } from '@ionic/angular';

/** Scans the code on a device and opens the detail of the device that its kind's client finds. */
export function scanToOpen(
  client: { scanDevice(query: { qrCode: string }): Reply<ScannedDevice> },
  detail: string,
) {
  const scanner = inject(ScanService);
  const nav = inject(NavController);

  return async () => {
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
