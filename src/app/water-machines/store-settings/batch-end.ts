import type { BatchResult } from '@api/device-kind.records';
import type { CommandSteps } from '@ui/flow/command';
import { leavePage } from '@ui/flow/leave-page';

/**
 * How a setting of many devices ends: the operator hears on how many it has succeeded, and the page closes. A refusal can
 * tell that too; an answer without both numbers leaves the form as it is.
 */
export function batchEnd() {
  const leave = leavePage();

  return (name: string, afterMs = 500): Pick<CommandSteps<BatchResult>, 'done' | 'failed'> => {
    const end = (result: Partial<BatchResult> | null | undefined) => {
      const { success, failed } = result ?? {};
      if (typeof success !== 'number' || typeof failed !== 'number') return undefined;
      return leave(`${name}成功${success}台，失败${failed}台`, afterMs);
    };
    return { done: end, failed: refusal => void end(refusal?.data) };
  };
}
