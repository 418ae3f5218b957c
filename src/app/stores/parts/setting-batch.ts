import { inject } from '@angular/core';
import { EventsBusService } from '@core/events-bus.service';
import type { Reply } from '@core/request.service';
import type { Id } from '@api/values';
import { leavePage } from '@ui/flow/leave-page';
import { storeBatch } from '@ui/store-batch/store-batch';

interface SettingPlan {
  /** The business that the setting is for. */
  category: () => Id;
  /** What the operator has to correct first. */
  problem: () => string | undefined;
  send: (storeIds: Id[]) => Reply;
  /** Tells the list of this setting that it has changed. */
  refreshEvent: string;
}

/** A setting of one business, made for many stores at once. */
export function settingBatch({ category, problem, send, refreshEvent }: SettingPlan) {
  const events = inject(EventsBusService);
  const leave = leavePage();

  return storeBatch({
    type: category,
    missing: '请选择营业点',
    save: storeIds =>
      problem() ?? {
        busy: '设置中,请稍后...',
        send: () => send(storeIds),
        reload: () => events.$emit(refreshEvent),
        done: () => leave('批量设置成功'),
      },
  });
}
