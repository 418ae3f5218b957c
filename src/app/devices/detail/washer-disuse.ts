import { inject } from '@angular/core';
import { WasherService } from '@api/washer.service';
import { ToastService } from '@core/toast.service';
import { AlertController } from '@ionic/angular';
import { command, confirmed } from '@ui/flow/command';
import { ownLoading } from '@ui/flow/own-loading';
import { AlertService } from '@ui/popups/alert.service';
import { promptText } from '@ui/popups/prompt-text';
import type { WasherRecord } from './washer-record';

/** What the operator is asked to note when he takes a washer or a box out of use. */
interface Note {
  placeholder: string;
  maxLength: number;
  /** Without one the washer stays in use. */
  isNeeded?: true;
}

/**
 * Takes a washer or a box out of use while nobody washes, or back into use: the way that the switch showed at the tap,
 * whatever the washer has become by the time the operator has answered.
 */
export function washerDisuse(record: WasherRecord, { placeholder, maxLength, isNeeded }: Note) {
  const client = inject(WasherService);
  const alerts = inject(AlertController);
  const alert = inject(AlertService);
  const toast = inject(ToastService);
  const loading = ownLoading();

  /** What was typed for a save that failed stands in the prompt again. */
  let unsavedRemarks: string | undefined;

  const setDisuse = (virtualId: string, disuse: boolean, remarks = '') => ({
    send: () => client.disuse({ virtualId, disuse, remarks }),
    reload: () => record.renew(),
    changed: () => (unsavedRemarks = undefined),
    done: () => toast.showToast('操作成功'),
    away: () => toast.showToast('操作成功'),
  });

  return command(async () => {
    const { virtualId, status } = record.device()!;
    if (status === '3') return setDisuse(virtualId, false);

    const order = await loading.during(record.runningOrder(virtualId));
    if (order === undefined) return undefined;
    if (order) {
      await alert.commonAlert('温馨提醒', '用户正在洗衣中，不可停用');
      return undefined;
    }
    const whileFree = record.whileFree(virtualId);
    const message = '停用设备后，洗衣房不会删除此设备，但用户将无法洗衣。';
    if (!(await confirmed(alerts, { header: '温馨提醒', message, confirm: '确认' }))) return undefined;

    const remarks = await promptText(alerts, {
      header: '添加停用说明',
      value: unsavedRemarks,
      placeholder,
      maxLength,
      accepts: text => {
        const fits = text.length <= maxLength && (!isNeeded || text.length > 0);
        if (!fits) toast.showToast(placeholder);
        return fits;
      },
    });
    unsavedRemarks = remarks;
    if (remarks === undefined) return undefined;
    const steps = setDisuse(virtualId, true, remarks);
    return { ...steps, send: whileFree(steps.send) };
  });
}
