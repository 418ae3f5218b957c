import { inject } from '@angular/core';
import type { ReplyEnvelope } from '@core/request.service';
import { ToastService } from '@core/toast.service';
import { leavePage } from '../flow/leave-page';

/**
 * The `failed` of a setting whose refusal ends the visit as well: the reason goes along. Without any answer the operator can
 * try again.
 */
export function leaveRefused() {
  const toast = inject(ToastService);
  const leave = leavePage();

  return (words: string) => (refusal?: ReplyEnvelope) => {
    if (!refusal) return undefined;
    void toast.showToast([words, refusal.message].filter(Boolean).join('：'));
    return leave();
  };
}
