import { inject } from '@angular/core';
import type { OrderKey } from '@api/device-kind.records';
import type { WasherOrder } from '@api/washer.records';
import { WasherService } from '@api/washer.service';
import type { Reply, RequestOptions } from '@core/request.service';
import { DeviceChangesService } from '@devices/device-changes.service';
import { ifStill } from '@devices/order-detail/if-still';
import { command } from '@ui/flow/command';
import type { Latest } from '@ui/flow/latest';
import { pollUntil } from '@ui/flow/poll-until';
import { defer, of, switchMap } from 'rxjs';
import { canSetIdle } from './order-rules';

/** The order is still settling when its washer reports idle. */
const SETTLED_AFTER_MS = 5000;

/**
 * Frees a washer that is stuck in its start, and waits until it reports idle: half a minute at most. The operator hears
 * how it went wherever he is by then.
 */
export function setIdle(details: Latest<OrderKey, WasherOrder>) {
  const client = inject(WasherService);
  const changes = inject(DeviceChangesService);
  const onlyIf = ifStill(details);

  const untilIdle = pollUntil(
    ({ virtualId, how }: { virtualId: string; how?: RequestOptions }) => ({
      every: 2000,
      tries: 16,
      ask: () => client.getDeviceDetail({ virtualId }),
      reached: ({ device }) => device.deviceStatus === 'idle',
    }),
    { outliving: true },
  );
  /** Whether the washer has become idle. */
  const outcome = (virtualId: string): Reply<boolean> =>
    defer(async () => {
      const isIdle = !!(await untilIdle({ virtualId }));
      if (isIdle) await new Promise(resolve => setTimeout(resolve, SETTLED_AFTER_MS));
      return { code: 0, data: isIdle };
    });

  return command<WasherOrder, boolean>(order => {
    if (order.deviceIsRemoved) return '设备不存在！';
    // It may have started after all while he read the question.
    const condition = { still: canSetIdle, otherwise: '订单状态已变化' };
    return {
      ask: { header: '温馨提醒', message: '操作后，设备自动变为空闲状态', confirm: '确认' },
      busy: '执行中请稍后...',
      send: () =>
        onlyIf(condition, ({ deviceId: virtualId }) => client.resetDeviceReq({ virtualId })).pipe(
          switchMap(({ code }) => (code === 0 ? outcome(order.deviceId) : of({ code }))),
        ),
      said: isIdle => (isIdle ? '执行成功！' : '执行超时！'),
    };
  });
}
