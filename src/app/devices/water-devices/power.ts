import { inject } from '@angular/core';
import type { DeviceStatus } from '@api/device-kind.records';
import type { WaterDevice } from '@api/water.records';
import { WaterService } from '@api/water.service';
import type { ReplyEnvelope } from '@core/request.service';
import { command, type CommandSteps } from '@ui/flow/command';
import { pollUntil } from '@ui/flow/poll-until';
import { defer, firstValueFrom } from 'rxjs';

/** A device that has gone offline, or that a customer has just started, has not been switched off. */
const hasObeyed = (mode: 0 | 1, status: DeviceStatus) =>
  mode ? status !== 'shutdown' && status !== 'offline' : status === 'shutdown';

/**
 * What a command does that switches a device on (1) or off (0). The platform takes it at once, so it ends when the device
 * has obeyed, or with a word when it had not after half a minute. `look` gives the device as it is.
 */
export function powerSwitch(look: (virtualId: string) => Promise<WaterDevice | undefined>) {
  const client = inject(WaterService);
  const obeyed = pollUntil(({ virtualId, mode }: { virtualId: string; mode: 0 | 1 }) => ({
    every: 2000,
    after: 2500,
    tries: 15,
    ask: () => defer(async () => ({ code: 0, data: await look(virtualId) })),
    reached: ({ status }: WaterDevice) => hasObeyed(mode, status),
  }));

  return (virtualId: string, mode: 0 | 1): Pick<CommandSteps<boolean>, 'send' | 'said'> => ({
    send: async (): Promise<ReplyEnvelope<boolean>> => {
      const { code } = await firstValueFrom(client.shutdown({ virtualId, mode }));
      return code === 0 ? { code, data: !!(await obeyed({ virtualId, mode })) } : { code };
    },
    said: isSet => `【${mode ? '开机' : '关机'}】${isSet ? '成功' : '超时，请重试！'}`,
  });
}

/** The button "开机" or "关机" of a device's detail. `offNote` is what the operator should know before it goes off. */
export function powerCommand(
  device: () => WaterDevice | undefined,
  reload: () => Promise<WaterDevice | undefined>,
  offNote = '',
) {
  const switchPower = powerSwitch(reload);

  return command<void, boolean>(async (_, given) => {
    const { virtualId, status } = device()!;
    const mode = status === 'shutdown' ? 1 : 0;
    const name = mode ? '开机' : '关机';
    const message = `确定执行【${name}】操作吗？${mode ? '' : offNote}`;
    await given({ header: '温馨提示', message, confirm: '确定', mustAnswer: true });
    if (device()?.online === 0) return '设备离线,无法下发指令';
    return { busy: `正在下发【${name}】指令,请耐心等待30秒`, ...switchPower(virtualId, mode) };
  });
}
