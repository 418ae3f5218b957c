import { computed, effect, inject, type Signal } from '@angular/core';
import type { DeviceKey } from '@api/device-kind.records';
import type { DeviceTimer } from '@api/water.records';
import { WaterService } from '@api/water.service';
import { command } from '@ui/flow/command';
import { latest } from '@ui/flow/latest';
import { leavePage } from '@ui/flow/leave-page';
import { firstValueFrom } from 'rxjs';

type JobType = DeviceTimer['jobType'];
export type NewTimer = Pick<DeviceTimer, 'jobType' | 'spec' | 'disabled'>;

/**
 * What a device does by itself at set times, as far as it is of these kinds. Nothing is saved before its timers are
 * known: he would be told that they are off while they go on.
 */
export function deviceTimers(virtualId: Signal<string>, kinds: JobType[]) {
  const client = inject(WaterService);
  const leave = leavePage();
  const list = latest((device: DeviceKey) => client.getCronList(device));
  effect(() => {
    if (virtualId()) void list.load({ virtualId: virtualId() });
  });
  const ownOf = (all: DeviceTimer[] | undefined) =>
    (all ?? []).filter(({ jobType }) => kinds.includes(jobType));
  const own = computed(() => ownOf(list.value()));

  /** Those of this moment: an earlier try may have set some, although its answer was lost. */
  const ownNow = async () => {
    const reply = await firstValueFrom(list.again()).catch(() => undefined);
    return reply?.code === 0 ? ownOf(reply.data) : undefined;
  };

  /** Saves these timers; without any, switches off those that there are. A text says what is wrong with them. */
  const save = command(async (wanted: NewTimer[] | string | undefined) => {
    if (list.state() !== 'ready') {
      await list.reload();
      return undefined;
    }
    if (typeof wanted === 'string') return wanted;
    const parameters: DeviceTimer[] | undefined = wanted
      ? wanted.map(timer => ({ deviceId: virtualId(), ...timer }))
      : (await ownNow())?.map(timer => ({ ...timer, disabled: 1 }));
    return (
      parameters && {
        send: () => client.upsertCron({ parameters }),
        done: () => leave('定时任务设置成功'),
      }
    );
  });

  return {
    list,
    own,
    of: (kind: JobType) => own().find(({ jobType }) => jobType === kind),
    save,
  };
}

export type DeviceTimers = ReturnType<typeof deviceTimers>;
