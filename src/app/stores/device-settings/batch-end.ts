import type { BatchResult } from '@api/device-kind.records';
import { batchOutcome } from '@devices/figures';
import type { CommandSteps } from '@ui/flow/command';
import { leavePage } from '@ui/flow/leave-page';

/** How a setting of many devices ends: the operator hears on how many it has succeeded, and the page closes. */
export function batchEnd() {
  const leave = leavePage();

  return (name: string, afterMs = 500): Pick<CommandSteps<BatchResult>, 'said' | 'done'> => ({
    said: result => name + batchOutcome(result),
    done: () => leave(afterMs),
  });
}
