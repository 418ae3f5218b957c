import { computed, inject } from '@angular/core';
import type { ServiceSubjectSettings, StoreSettingsQuery } from '@api/sales-points.records';
import type { Id } from '@api/values';
import { type AppEvent, EventsBusService } from '@core/events-bus.service';
import type { Reply, RequestOptions } from '@core/request.service';
import { latest } from '@ui/flow/latest';
import { leavePage } from '@ui/flow/leave-page';
import { storeBatch } from '@ui/store-batch/store-batch';

interface SettingPlan<Settings> {
  /** The store whose setting the form begins with, if any. */
  begunWith: () => Id | undefined;
  /** The business that the setting is for. */
  category: () => Id;
  /** What the operator has to correct first. */
  problem: () => string | undefined;
  send: (storeIds: Id[]) => Reply;
  /** What the setting is in every store, and whether one has it as it was sent. */
  list: (query: StoreSettingsQuery) => Reply<ServiceSubjectSettings<Settings>[]>;
  isSet: (store: Settings) => boolean;
  /** Tells the list of this setting that it has changed. */
  refreshEvent: AppEvent;
}

/** A setting of one business, made for many stores at once. */
export function settingBatch<Settings>(plan: SettingPlan<Settings>) {
  const { begunWith, category, problem, send, list, isSet, refreshEvent } = plan;
  const events = inject(EventsBusService);
  const leave = leavePage();
  const settingsOf = (storeIds: Id[]) =>
    list({ type: category(), storeName: '', serviceSubjectId: '', storeIds });
  const again = latest(settingsOf);
  /** The setting of that store, once it may have changed. */
  const newest = computed(() =>
    again
      .value()
      ?.flatMap(({ stores }) => stores)
      .find(({ storeId }) => String(storeId) === String(begunWith())),
  );

  const batch = storeBatch({
    type: category,
    missing: '请选择营业点',
    // He may give a single store its own while that of all of them is on its way.
    setting: refreshEvent,
    save: storeIds =>
      problem() ?? {
        busy: '设置中,请稍后...',
        send: () => send(storeIds),
        reload: () => events.$emit(refreshEvent),
        said: () => '批量设置成功',
        done: () => leave(),
      },
  });
  return { ...batch, newest };
}
