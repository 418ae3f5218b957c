import { computed, effect, inject, type Signal } from '@angular/core';
import type { DeviceKey } from '@api/device-kind.records';
import type { DeviceTimer } from '@api/water.records';
import { WaterService } from '@api/water.service';
import { command } from '@ui/flow/command';
import { latest } from '@ui/flow/latest';
import { leavePage } from '@ui/flow/leave-page';

type JobType = DeviceTimer['jobType'];
export type NewTimer = Pick<DeviceTimer, 'jobType' | 'spec' | 'disabled'>;

/** What a device does by itself at set times, as far as it is of these kinds. */
export function deviceTimers(virtualId: Signal<string>, kinds: JobType[]) {
  const client = inject(WaterService);
  const leave = leavePage();
  const list = latest((device: DeviceKey) => client.getCronList(device));
  effect(() => {
    if (virtualId()) void list.load({ virtualId: virtualId() });
  });
  const own = computed(() => (list.value() ?? []).filter(({ jobType }) => kinds.includes(jobType)));

  /** Saves these timers; without any, switches off those that there are. A text says what is wrong with them. */
  const save = command((wanted: NewTimer[] | string | undefined) => {
    if (typeof wanted === 'string') return wanted;
    const deviceId = virtualId();
    const parameters: DeviceTimer[] = wanted
      ? wanted.map(timer => ({ deviceId, ...timer }))
      : own().map(timer => ({ ...timer, disabled: 1 }));
    return {
      send: () => client.upsertCron({ parameters }),
      said: () => '定时任务设置成功',
      done: () => leave(),
    };
  });

  return {
    list,
    own,
    of: (kind: JobType) => own().find(({ jobType }) => jobType === kind),
    save,
  };
}

export type DeviceTimers = ReturnType<typeof deviceTimers>;
