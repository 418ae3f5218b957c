import { computed, effect, inject, type Signal } from '@angular/core';
import type { DeviceKey } from '@api/device-kind.records';
import type { DeviceTimer } from '@api/water.records';
import { WaterService } from '@api/water.service';
import { DeviceChangesService } from '@devices/device-changes.service';
import { command } from '@ui/flow/command';
import { latest } from '@ui/flow/latest';
import { leavePage } from '@ui/flow/leave-page';

type JobType = DeviceTimer['jobType'];
export type NewTimer = Pick<DeviceTimer, 'jobType' | 'spec' | 'disabled'>;

/**
 * What a device does by itself at set times, as far as it is of these kinds. Nothing is saved before its timers are
 * known: he would be told that they are off while they go on.
 */
export function deviceTimers(virtualId: Signal<string>, kinds: JobType[]) {
  const client = inject(WaterService);
  const changes = inject(DeviceChangesService);
  const leave = leavePage();
  const inTurn = savesInTurn();
  const list = latest((device: DeviceKey) => client.getCronList(device));
  effect(() => {
    if (virtualId()) void list.load({ virtualId: virtualId() });
  });
  const ownOf = (all: DeviceTimer[]) => all.filter(({ jobType }) => kinds.includes(jobType));
  const own = computed(() => ownOf(list.value() ?? []));

  /** Saves these timers; without any, switches off those that there are by now. A text says what is wrong with them. */
  const save = command(async (wanted: NewTimer[] | string | undefined, given) => {
    if (typeof wanted === 'string') return wanted;
    const deviceId = virtualId();
    const parameters: DeviceTimer[] = wanted
      ? wanted.map(timer => ({ deviceId, ...timer }))
      : ownOf(await given(list.again())).map(timer => ({ ...timer, disabled: 1 }));
    const isAmong = (all: DeviceTimer[], { jobType, spec, disabled }: DeviceTimer) =>
      all.some(timer => timer.jobType === jobType && timer.spec === spec && timer.disabled === disabled);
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
