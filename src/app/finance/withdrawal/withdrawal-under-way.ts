import { inject, Injectable, signal } from '@angular/core';
import type { Reply } from '@core/request.service';
import { onChange } from '@ui/flow/on-change';
import { defer, finalize } from 'rxjs';

/** Whether a withdrawal still waits for its answer, whichever page has sent it: until then there is no other. */
@Injectable({ providedIn: 'root' })
export class WithdrawalUnderWay {
  readonly is = signal(false);

  watch<Data>(request: Reply<Data>): Reply<Data> {
    return defer(() => {
      this.is.set(true);
      return request.pipe(finalize(() => this.is.set(false)));
    });
  }
}

/** Runs when a withdrawal has ended, however, and whichever page has sent it: the old sums invite him to another. */
export function afterWithdrawal(renew: () => unknown) {
  const { is } = inject(WithdrawalUnderWay);
  onChange(is, () => !is() && renew());
}
