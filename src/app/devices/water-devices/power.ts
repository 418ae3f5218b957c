import { inject } from '@angular/core';
import type { DeviceStatus } from '@api/device-kind.records';
import type { WaterDevice } from '@api/water.records';
import { WaterService } from '@api/water.service';
import { ToastService } from '@core/toast.service';
import { command, type Given } from '@ui/flow/command';
import { pollUntil } from '@ui/flow/poll-until';
import { defer } from 'rxjs';

interface PowerRequest {
  virtualId: string;
  /** 1 on, 0 off. */
  mode: 0 | 1;
}

const nameOf = (mode: PowerRequest['mode']) => (mode ? '开机' : '关机');

/** A device that has gone offline, or that a customer has just started, has not been switched off. */
const hasObeyed = (mode: PowerRequest['mode'], status: DeviceStatus) =>
  mode ? status !== 'shutdown' && status !== 'offline' : status === 'shutdown';

/**
 * What a command does that switches a device on or off. The platform takes it at once, so it succeeds when the device has
 * obeyed, and ends with a word when it had not after half a minute. `look` gives the device as it is.
 */
export function powerSwitch(look: (virtualId: string) => Promise<WaterDevice | undefined>) {
  const client = inject(WaterService);
  const toast = inject(ToastService);
  const poll = pollUntil(({ virtualId, mode }: PowerRequest) => ({
    every: 2000,
    after: 2500,
    tries: 15,
    ask: () => defer(async () => ({ code: 0, data: await look(virtualId) })),
    reached: ({ status }: WaterDevice) => hasObeyed(mode, status),
  }));
  const obeyed = async (request: PowerRequest) => {
    const device = await poll(request);
    if (!device) toast.showToast(`【${nameOf(request.mode)}】超时，请重试！`);
    return device;
  };

  return (request: PowerRequest, given: Given) => ({
    send: async () => {
      await given(client.shutdown(request));
      await given(obeyed(request));
      return { code: 0 };
    },
    said: () => `【${nameOf(request.mode)}】成功`,
  });
}

/** The button "开机" or "关机" of a device's detail. `offNote` is what the operator should know before it goes off. */
export function powerCommand(
  device: () => WaterDevice | undefined,
  reload: () => Promise<WaterDevice | undefined>,
  offNote = '',
) {
  const switchPower = powerSwitch(reload);

  return command(async (_: void, given) => {
    const { virtualId, status } = device()!;
    const mode = status === 'shutdown' ? 1 : 0;
    const message = `确定执行【${nameOf(mode)}】操作吗？${mode ? '' : offNote}`;
    await given({ header: '温馨提示', message, confirm: '确定', mustAnswer: true });
    if (device()?.online === 0) return '设备离线,无法下发指令';
    return {
      busy: `正在下发【${nameOf(mode)}】指令,请耐心等待30秒`,
      ...switchPower({ virtualId, mode }, given),
    };
  });
}
