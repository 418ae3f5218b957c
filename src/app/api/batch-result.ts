import type { ReplyEnvelope } from '@core/request.service';
import { map } from 'rxjs';
import type { BatchResult } from './device-kind.records';

/** For the pipe of a setting of many devices: only a reply that counts them tells how it went, whatever its code. */
export const doneWhenCounted = map((reply: ReplyEnvelope<BatchResult>) => {
  const { success, failed }: Partial<BatchResult> = reply.data ?? {};
  const isCounted = typeof success === 'number' && typeof failed === 'number';
  return { ...reply, code: isCounted ? 0 : -1 };
});
