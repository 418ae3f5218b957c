import { inject, signal } from '@angular/core';
import type { Reply } from '@core/request.service';
import { ScanService } from '@core/scan.service';
import { latest } from '@ui/flow/latest';

/** A code that counts only once its check has passed; until then, and after a refusal, the one before stays. */
export function checkedCode<Verdict>(check: (text: string) => Reply<Verdict>) {
  const scanner = inject(ScanService);
  const answer = latest(check);
  const taken = signal<{ text: string; verdict?: Verdict }>({ text: '' });

  const scan = async () => {
    const text = await scanner.scanQRCode();
    if (!text) return;
    const verdict = await answer.load(text);
    if (answer.state() === 'ready') taken.set({ text, verdict });
  };

  return {
    taken: taken.asReadonly(),
    scan,
    /** Takes a typed code as it is: the platform checks it again at the bind. */
    type: (text: string) => taken.set({ text }),
  };
}
