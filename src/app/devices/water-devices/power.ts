import { inject } from '@angular/core';
import type { DeviceStatus } from '@api/device-kind.records';
import type { WaterDevice } from '@api/water.records';
import { WaterService } from '@api/water.service';
import type { Reply } from '@core/request.service';
import { ToastService } from '@core/toast.service';
import { AlertController } from '@ionic/angular';
import { command, confirmed } from '@ui/flow/command';
import { pollUntil } from '@ui/flow/poll-until';
import { from, map, of, switchMap, tap } from 'rxjs';
import type { DeviceRecord } from '../detail/device-record';
import { DeviceChangesService } from '../device-changes.service';

/** Offline or faulty is not what the operator asked for, nor is a customer who has just begun. */
const hasObeyed = (mode: 0 | 1, status: DeviceStatus) =>
  mode ? status !== 'shutdown' && status !== 'offline' : status === 'shutdown';

/**
 * Switches a device on (1) or off (0). The platform takes the command at once, so this answers when the device has
 * obeyed: `data` is false when it had not after half a minute.
 */
export function powerSwitch() {
  const client = inject(WaterService);
  const changes = inject(DeviceChangesService);
  const look = pollUntil(({ virtualId, mode }: { virtualId: string; mode: 0 | 1 }) => ({
    every: 2000,
    after: 2500,
    tries: 15,
    ask: () => client.getDeviceDetail({ virtualId }, { quiet: true }),
    reached: ({ device }) => !!device && hasObeyed(mode, device.status),
  }));

  return (virtualId: string, mode: 0 | 1): Reply<boolean> =>
    client.shutdown({ virtualId, mode }).pipe(
      // Nobody looks any more when he leaves meanwhile, and an answer may get lost.
      tap({ next: ({ code }) => code === 0 && changes.noteCommand(), error: () => changes.noteCommand() }),
      switchMap(({ code, message }) => {
        if (code !== 0) return of({ code, message });
        return from(look({ virtualId, mode })).pipe(map(found => ({ code, data: !!found })));
      }),
    );
}

/** The button "开机" or "关机" of a device's detail. `offNote` is what he should know before it goes off. */
export function powerCommand(record: DeviceRecord<WaterDevice>, offNote = '') {
  const alerts = inject(AlertController);
  const toast = inject(ToastService);
  const switchPower = powerSwitch();

  return command<void, boolean>(async () => {
    // The word and what is sent belong together, whatever the record says when he confirms.
    const { virtualId, status } = record.device()!;
    const mode = status === 'shutdown' ? 1 : 0;
    const name = mode ? '开机' : '关机';
    const message = `确定执行【${name}】操作吗？${mode ? '' : offNote}`;
    const question = { header: '温馨提示', message, confirm: '确定', mustAnswer: true };
    if (!(await confirmed(alerts, question))) return undefined;
    if (record.device()?.online === 0) return '设备离线,无法下发指令';
    return {
      busy: `正在下发【${name}】指令,请耐心等待30秒`,
      send: () => switchPower(virtualId, mode),
      // A reply that was lost, or a device that took longer, shows itself a little later.
      reload: () => record.follow(),
      done: obeyed => toast.showToast(`【${name}】${obeyed ? '成功' : '超时，请重试！'}`),
    };
  });
}
