import { computed, effect, inject, type Signal } from '@angular/core';
import type { DeviceKey } from '@api/device-kind.records';
import type { DeviceTimer } from '@api/water.records';
import { WaterService } from '@api/water.service';
import { parseWeeklyCron, spacedToTime } from '@core/cron-utils';
import { command } from '@ui/flow/command';
import { latest } from '@ui/flow/latest';
import { leavePage } from '@ui/flow/leave-page';

type JobType = DeviceTimer['jobType'];
export type NewTimer = Pick<DeviceTimer, 'jobType' | 'spec' | 'disabled'>;

/** "HH:mm" and the days of a timer that runs at a time of day; undefined for any other. */
export function timeOf({ spec }: Pick<DeviceTimer, 'spec'>): { time: string; days: string[] } | undefined {
  if (!/^0 \d+ \d+ \* \* \S+$/.test(String(spec))) return undefined;
  const { time, weeks } = parseWeeklyCron(spec);
  return { time: spacedToTime(time), days: weeks };
}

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
  const own = computed(() => (list.value() ?? []).filter(({ jobType }) => kinds.includes(jobType)));

  /** Saves these timers; without any, switches off those that there are. A text says what is wrong with them. */
  const save = command(async (wanted: NewTimer[] | string | undefined) => {
    if (list.state() !== 'ready') {
      await list.reload();
      return undefined;
    }
    if (typeof wanted === 'string') return wanted;
    const parameters: DeviceTimer[] = wanted
      ? wanted.map(timer => ({ deviceId: virtualId(), ...timer }))
      : own().map(timer => ({ ...timer, disabled: 1 }));
    return {
      send: () => client.upsertCron({ parameters }),
      done: () => leave('定时任务设置成功'),
    };
  });

  return {
    list,
    own,
    of: (kind: JobType) => own().find(({ jobType }) => jobType === kind),
    save,
  };
}
