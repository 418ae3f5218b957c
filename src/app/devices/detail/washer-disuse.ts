import { inject } from '@angular/core';
import type { Washer } from '@api/washer.records';
import { WasherService } from '@api/washer.service';
import type { Reply } from '@core/request.service';
import { ToastService } from '@core/toast.service';
import { AlertController } from '@ionic/angular';
import { command, type CommandSteps } from '@ui/flow/command';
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

const IN_USE = '1';
const DISUSED = '3';

/**
 * Takes a washer or a box out of use while nobody washes, or back into use: the way that the switch showed at the tap,
 * whatever the washer has become by the time the operator has answered.
 */
export function washerDisuse(record: WasherRecord, { placeholder, maxLength, isNeeded }: Note) {
  const client = inject(WasherService);
  const alerts = inject(AlertController);
  const alert = inject(AlertService);
  const toast = inject(ToastService);

  /** What was typed for a save that failed stands in the prompt again. */
  let unsavedRemarks: string | undefined;
  const askRemarks = async () => {
    unsavedRemarks = await promptText(alerts, {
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
    return unsavedRemarks === undefined ? undefined : { remarks: unsavedRemarks };
  };

  return command(async (_: void, given) => {
    const { virtualId, status } = record.device()!;
    const disuse = status !== DISUSED;
    const save = (remarks = '') => client.disuse({ virtualId, disuse, remarks });
    const steps = (send: () => Reply, now: Partial<Washer>): CommandSteps<unknown> => ({
      send: () => send(),
      reload: failed => failed && record.follow(),
      changed: () => {
        unsavedRemarks = undefined;
        // On a slow line he would else find the old switch still, and tap it once more.
        record.confirm(now);
      },
      said: () => '操作成功',
    });
    if (!disuse) return steps(save, { status: IN_USE, remarks: '', deviceStatus: 'idle', duration: 0 });

    if (await given(record.runningOrder(virtualId))) {
      void alert.commonAlert('温馨提醒', '用户正在洗衣中，不可停用');
      return undefined;
    }
    const message = '停用设备后，洗衣房不会删除此设备，但用户将无法洗衣。';
    await given({ header: '温馨提醒', message, confirm: '确认' });
    const { remarks } = await given(askRemarks());
    return steps(
      record.whileFree(virtualId, () => save(remarks)),
      { status: DISUSED, remarks, deviceStatus: 'disable', duration: 0 },
    );
  });
}
