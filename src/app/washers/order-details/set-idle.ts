import { inject } from '@angular/core';
import type { OrderKey } from '@api/device-kind.records';
import type { WasherOrder } from '@api/washer.records';
import { WasherService } from '@api/washer.service';
import type { Reply, RequestOptions } from '@core/request.service';
import { ToastService } from '@core/toast.service';
import { DeviceChangesService } from '@devices/device-changes.service';
import { ifStill } from '@devices/order-detail/if-still';
import { QUIETLY } from '@ui/flow/certainly';
import { command } from '@ui/flow/command';
import type { Latest } from '@ui/flow/latest';
import { outliving } from '@ui/flow/outliving';
import { ownLoading } from '@ui/flow/own-loading';
import { pollUntil } from '@ui/flow/poll-until';
import { tap } from 'rxjs';
import { isUnderWay } from './order-rules';

/** The order is still settling when its washer reports idle. */
const SETTLED_AFTER_MS = 5000;

/**
 * Frees a washer that is stuck in its start, and waits until it reports idle: half a minute at most. The operator hears
 * how it went wherever he is by then.
 */
export function setIdle(details: Latest<OrderKey, WasherOrder>) {
  const client = inject(WasherService);
  const toast = inject(ToastService);
  const changes = inject(DeviceChangesService);
  const onlyIf = ifStill(details);
  const loading = ownLoading();

  /** The indicator ends with a call that failed. */
  const watched = <T>(reply: Reply<T>) =>
    reply.pipe(tap({ next: ({ code }) => void (code && loading.hide()), error: () => loading.hide() }));

  const untilIdle = outliving(() =>
    pollUntil(({ virtualId, how }: { virtualId: string; how?: RequestOptions }) => ({
      every: 2000,
      tries: 16,
      ask: () => watched(client.getDeviceDetail({ virtualId }, how)),
      reached: ({ device }) => device.deviceStatus === 'idle',
    })),
  );

  /** Without an answer nobody knows whether the washer was told: only its becoming idle says so. */
  const follow = async ({ deviceId }: WasherOrder, isLost = false) => {
    const washer = await untilIdle({ virtualId: deviceId, how: isLost ? QUIETLY : undefined });
    if (isLost && !washer) return;
    changes.note();
    if (washer) await new Promise(resolve => setTimeout(resolve, SETTLED_AFTER_MS));
    loading.hide();
    toast.showToast(washer ? '执行成功！' : '执行超时！');
  };

  return command((order: WasherOrder) => {
    if (order.deviceIsRemoved) {
      toast.showToast('设备不存在！');
      return undefined;
    }
    untilIdle.stop();
    return {
      ask: { header: '温馨提醒', message: '操作后，设备自动变为空闲状态', confirm: '确认' },
      send: () => {
        loading.show('执行中请稍后...');
        return watched(
          onlyIf({ still: isUnderWay, otherwise: '订单已结束' }, ({ deviceId }) =>
            client.resetDeviceReq({ virtualId: deviceId }),
          ),
        );
      },
      reload: () => changes.note(),
      changed: () => void follow(order),
      failed: refusal => void (refusal || follow(order, true)),
    };
  });
}
