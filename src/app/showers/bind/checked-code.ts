import { computed, inject, signal } from '@angular/core';
import type { Reply } from '@core/request.service';
import { ScanService } from '@core/scan.service';
import { latest } from '@ui/flow/latest';
import { tap } from 'rxjs';

/**
 * A code that counts only once its check has passed; until then, and after a refusal, the one before stays. Where the
 * check brought no answer none does: "扫码成功" would be read as the device that he has just scanned.
 */
export function checkedCode<Verdict>(check: (text: string) => Reply<Verdict>) {
  const scanner = inject(ScanService);
  const taken = signal<{ text: string; verdict?: Verdict }>({ text: '' });
  const answer = latest((text: string) => check(text).pipe(tap({ error: () => taken.set({ text: '' }) })));
  const checking = computed(() => answer.state() === 'loading');
  const hint = computed(() => (checking() ? '正在核对' : taken().text ? '扫码成功' : '扫一扫'));

  const scan = async () => {
    const text = await scanner.scanQRCode();
    if (!text) return;
    const verdict = await answer.load(text);
    if (answer.state() === 'ready') taken.set({ text, verdict });
  };

  return {
    taken: taken.asReadonly(),
    /** A newer code is on its way: nobody means the one before any more. */
    checking,
    /** For `app-scan-row`. */
    hint,
    scan,
    /** Takes a typed code as it is: the platform checks it again at the bind. */
    type: (text: string) => taken.set({ text }),
  };
}
