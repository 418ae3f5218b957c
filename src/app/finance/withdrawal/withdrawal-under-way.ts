import { computed, inject, Injectable, signal } from '@angular/core';
import type { Reply } from '@core/request.service';
import { UserInfoService } from '@core/user-info.service';
import { onChange } from '@ui/flow/on-change';
import { defer, finalize } from 'rxjs';

/**
 * Whether a withdrawal still waits for its answer, whichever page has sent it: until then there is no other. Each account of
 * this phone has its own money.
 */
@Injectable({ providedIn: 'root' })
export class WithdrawalUnderWay {
  private readonly userInfo = inject(UserInfoService);
  private readonly waiting = signal<readonly unknown[]>([]);
  readonly is = computed(() => this.waiting().includes(this.userInfo.getUserInfo()?.id));

  watch<Data>(request: Reply<Data>): Reply<Data> {
    return defer(() => {
      const id = this.userInfo.getUserInfo()?.id;
      this.waiting.update(ids => [...ids, id]);
      return request.pipe(finalize(() => this.waiting.update(ids => ids.filter(other => other !== id))));
    });
  }
}

/** Runs when a withdrawal has ended, however, and whichever page has sent it: the old sums invite him to another. */
export function afterWithdrawal(renew: () => unknown) {
  const { is } = inject(WithdrawalUnderWay);
  onChange(is, () => !is() && renew());
}
