import { inject } from '@angular/core';
import type { BatchResult } from '@api/device-kind.records';
import { ToastService } from '@core/toast.service';
import type { CommandSteps } from '@ui/flow/command';
import { leavePage } from '@ui/flow/leave-page';

/**
 * How a setting of many devices ends: the operator hears on how many it has succeeded, and the page closes. A refusal can
 * tell that too; an answer without both numbers leaves the form as it is.
 */
export function batchEnd() {
  const toast = inject(ToastService);
  const leave = leavePage();

  return (name: string, afterMs = 500): Pick<CommandSteps<BatchResult>, 'said' | 'done' | 'failed'> => {
    const said = (result: Partial<BatchResult> | null | undefined) => {
      const { success, failed } = result ?? {};
      const isTold = typeof success === 'number' && typeof failed === 'number';
      return isTold ? `${name}成功${success}台，失败${failed}台` : '';
    };
    return {
      said,
      done: result => said(result) && leave(afterMs),
      failed: refusal => {
        const words = said(refusal?.data);
        if (!words) return undefined;
        void toast.showToast(words);
        return leave(afterMs);
      },
    };
  };
}
