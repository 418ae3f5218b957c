import { inject, signal } from '@angular/core';
import type { ScannedDevice } from '@api/device-kind.records';
import { HomeApiService } from '@api/home-api.service';
import type {
  InspectionDevice,
  InspectionDeviceDetail,
  InspectionResultRecord,
} from '@api/inspection.records';
import { InspectionService } from '@api/inspection.service';
import { ScanService } from '@core/scan.service';
import { BAD_LINE, ToastService } from '@core/toast.service';
import { command } from '@ui/flow/command';

interface Plan {
  id: () => number;
  canStart: () => boolean;
  /** Loads the plan and its devices anew. */
  reload: () => unknown;
}

/** How one device of a plan is inspected: found in the list or by its code, its form filled in and sent. */
export function deviceInspecting(plan: Plan) {
  const client = inject(InspectionService);
  const home = inject(HomeApiService);
  const scanner = inject(ScanService);
  const toast = inject(ToastService);
  /** The device whose form is open. */
  const device = signal<InspectionDeviceDetail | undefined>(undefined);

  const show = (found: InspectionDevice) => ({
    send: () => client.getDeviceDetail({ inspectId: plan.id(), deviceId: found.deviceId }),
    done: (detail?: InspectionDeviceDetail) => device.set({ ...found, ...detail }),
  });

  const openScanned = command<string, InspectionDeviceDetail>(async (deviceId, given) => {
    const found = await given(client.getDeviceInfo({ id: plan.id(), deviceId }));
    if (found.status) toast.showToast('该设备已巡检');
    return show({ ...found, deviceId });
  });

  return {
    device,

    /** An inspected device can always be read. */
    open: command((found: InspectionDevice) => (found.status || plan.canStart() ? show(found) : undefined)),

    scan: command<void, ScannedDevice>(async (_, given) => {
      const qrCode = await given(scanner.scanQRCode());
      return {
        send: () => home.scanDevice({ qrCode }),
        done: scanned => scanned && openScanned(scanned.virtualId),
        failed: refusal => toast.showToast(refusal?.message || BAD_LINE),
      };
    }),

    submit: command((record: InspectionResultRecord) => ({
      send: () => client.submitDeviceInspection(record),
      said: () => '提交成功',
      done: () => device.set(undefined),
      reload: () => plan.reload(),
    })),
  };
}
