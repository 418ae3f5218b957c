import { computed, inject, signal } from '@angular/core';
import type { Reply } from '@core/request.service';
import { ScanService } from '@core/scan.service';
import { latest } from '@ui/flow/latest';

/**
 * A code that the operator scans and the platform checks. A newly scanned code counts as unchecked until its own reply:
 * what the platform said of the code before, it said of another one.
 */
export function scannedCode<Verdict>(check: (text: string) => Reply<Verdict>) {
  const scanner = inject(ScanService);
  const text = signal('');
  const verdict = latest(check);
  const hint = computed(() => {
    if (!text()) return '扫一扫';
    return verdict.state() === 'failed' ? '重新扫码' : '扫码成功';
  });
  const passed = computed(() => !!text() && verdict.state() === 'ready');

  /** Settles when the check is over; true when the code has passed. */
  const scan = async () => {
    const content = await scanner.scanQRCode();
    if (!content) return false;
    text.set(content);
    await verdict.load(content);
    return passed();
  };

  return {
    text: text.asReadonly(),
    /** What the platform said of the code, besides that it is good. */
    verdict: verdict.value,
    passed,
    /** For `app-scan-row`. */
    hint,
    checking: computed(() => verdict.state() === 'loading'),
    scan,
    clear: () => text.set(''),
  };
}
