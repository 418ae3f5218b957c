import { inject } from '@angular/core';
import type { OrderKey } from '@api/device-kind.records';
import type { WasherOrder } from '@api/washer.records';
import { WasherService } from '@api/washer.service';
import { EventsBusService } from '@core/events-bus.service';
import { ToastService } from '@core/toast.service';
import { command } from '@ui/flow/command';
import type { Latest } from '@ui/flow/latest';
import { pollUntil } from '@ui/flow/poll-until';
import { firstValueFrom, Subject, tap } from 'rxjs';
import { canSetIdle } from './order-rules';

/** The order is still settling when its washer reports idle. */
const SETTLED_AFTER_MS = 5000;

/**
 * Frees a washer that is stuck in its start, and waits until it reports idle: half a minute at most. The operator hears
 * how it went also on another page.
 */
export function setIdle(details: Latest<OrderKey, WasherOrder>) {
  const client = inject(WasherService);
  const events = inject(EventsBusService);
  const toast = inject(ToastService);

  /** The platform doesn't tell how the washer is: nobody has to wait for the next try. */
  const refusals = new Subject<void>();
  const untilIdle = pollUntil(
    (virtualId: string) => ({
      every: 2000,
      tries: 16,
      ask: () => client.getDeviceDetail({ virtualId }).pipe(tap(({ code }) => code !== 0 && refusals.next())),
      reached: ({ device }) => device.deviceStatus === 'idle',
    }),
    { outliving: true },
  );
  const follow = async (virtualId: string) => {
    const isIdle = !!(await untilIdle(virtualId));
    if (isIdle) {
      void details.reload();
      await new Promise(resolve => setTimeout(resolve, SETTLED_AFTER_MS));
      events.$emit('orderListRefresh');
    }
    void toast.showToast(isIdle ? '执行成功！' : '执行超时！');
  };

  return command(async ({ deviceIsRemoved }: WasherOrder, given) => {
    if (deviceIsRemoved) return '设备不存在！';
    untilIdle.stop();
    const order = await given(details.reload());
    if (!canSetIdle(order)) return '订单状态已变化';
    const { deviceId: virtualId } = order;
    return {
      ask: { header: '温馨提醒', message: '操作后，设备自动变为空闲状态', confirm: '确认' },
      busy: '执行中请稍后...',
      send: async () => {
        const reply = await firstValueFrom(client.resetDeviceReq({ virtualId }));
        if (reply.code === 0) await Promise.race([follow(virtualId), firstValueFrom(refusals)]);
        return reply;
      },
    };
  });
}
