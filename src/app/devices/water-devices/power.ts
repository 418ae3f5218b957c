import { inject } from '@angular/core';
import type { DeviceStatus } from '@api/device-kind.records';
import type { WaterDevice } from '@api/water.records';
import { WaterService } from '@api/water.service';
import type { Reply } from '@core/request.service';
import { command, type CommandSteps } from '@ui/flow/command';
import { pollUntil } from '@ui/flow/poll-until';
import { uponNewest } from '@ui/flow/upon-newest';
import { from, map, of, switchMap } from 'rxjs';
import type { DeviceRecord } from '../detail/device-record';

/** Offline or faulty is not what the operator asked for, nor is a customer who has just begun. */
const hasObeyed = (mode: 0 | 1, status: DeviceStatus) =>
  mode ? status !== 'shutdown' && status !== 'offline' : status === 'shutdown';

/**
 * What a command does that switches a device on (1) or off (0). The platform takes it at once, so it ends when the device has
 * obeyed, or with a word when it had not after half a minute; whoever leaves before hears it all the same. A customer who
 * draws water is not cut off, unless the operator knows of him.
 */
export function powerSwitch() {
  const client = inject(WaterService);
  const asItIs = uponNewest();
  const obeyed = pollUntil(
    ({ virtualId, mode }: { virtualId: string; mode: 0 | 1 }) => ({
      every: 2000,
      after: 2500,
      tries: 15,
      ask: () => client.getDeviceDetail({ virtualId }, { quiet: true }),
      reached: ({ device }) => !!device && hasObeyed(mode, device.status),
    }),
    { outliving: true },
  );

  /** The question can stand for minutes: nothing is sent when a customer has begun to draw water by then. */
  const whileFree = (virtualId: string, send: () => Reply<boolean>): Reply<boolean> =>
    asItIs({ again: () => client.getDeviceDetail({ virtualId }) }, ({ device }) =>
      device.status === 'work' ? '用户正在使用中，请重新操作' : send(),
    );

  return (
    virtualId: string,
    mode: 0 | 1,
    isKnownInUse = false,
  ): Pick<CommandSteps<boolean>, 'send' | 'said'> => {
    const look = () => from(obeyed({ virtualId, mode })).pipe(map(found => ({ code: 0, data: !!found })));
    const send = client
      .shutdown({ virtualId, mode })
      .pipe(switchMap(({ code, message }): Reply<boolean> => (code === 0 ? look() : of({ code, message }))));
    return {
      send: () => {
        // After a lost answer the device alone knows.
        const surely = () => send;
        return mode || isKnownInUse ? surely() : whileFree(virtualId, surely);
      },
      said: isSet => `【${mode ? '开机' : '关机'}】${isSet === false ? '超时，请重试！' : '成功'}`,
    };
  };
}

/** The button "开机" or "关机" of a device's detail. `offNote` is what he should know before it goes off. */
export function powerCommand(record: DeviceRecord<WaterDevice>, offNote = '') {
  const switchPower = powerSwitch();

  return command<void, boolean>(async (_, given) => {
    // The word and what is sent belong together, whatever the record says when he confirms.
    const { virtualId, status } = record.device()!;
    const mode = status === 'shutdown' ? 1 : 0;
    const name = mode ? '开机' : '关机';
    const message = `确定执行【${name}】操作吗？${mode ? '' : offNote}`;
    await given({ header: '温馨提示', message, confirm: '确定', mustAnswer: true });
    // It may be back since its record came: he is standing beside it.
    const isOffline = record.device()?.online === 0 && (await given(record.reload())).online === 0;
    if (isOffline) return '设备离线,无法下发指令';
    return {
      busy: `正在下发【${name}】指令,请耐心等待30秒`,
      ...switchPower(virtualId, mode, status === 'work'),
      // A device that took longer shows itself a little later.
      reload: () => record.follow(),
    };
  });
}
