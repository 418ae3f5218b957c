import { inject } from '@angular/core';
import { WasherService } from '@api/washer.service';
import { ToastService } from '@core/toast.service';
import { AlertController } from '@ionic/angular';
import { command } from '@ui/flow/command';
import { AlertService } from '@ui/popups/alert.service';
import { promptText } from '@ui/popups/prompt-text';
import type { WasherRecord } from './washer-record';

/** What the operator is asked to note when a washer or a box is taken out of use. */
interface Note {
  placeholder: string;
  maxLength: number;
  /** Without one the washer stays in use. */
  isNeeded?: true;
}

interface Disuse extends Note {
  /** After a success, also when the operator has left. */
  changed?: () => void;
}

const DISUSED = '3';

/** Takes a washer or a box out of use while nobody washes, or back into use. */
export function washerDisuse(record: WasherRecord, { placeholder, maxLength, isNeeded, changed }: Disuse) {
  const client = inject(WasherService);
  const alerts = inject(AlertController);
  const alert = inject(AlertService);
  const toast = inject(ToastService);

  const askRemarks = async () => {
    const remarks = await promptText(alerts, {
      header: '添加停用说明',
      placeholder,
      maxLength,
      accepts: text => {
        const fits = text.length <= maxLength && (!isNeeded || text.length > 0);
        if (!fits) toast.showToast(placeholder);
        return fits;
      },
    });
    return remarks === undefined ? undefined : { remarks };
  };

  return command(async (_: void, given) => {
    const { virtualId, status } = record.device()!;
    const disuse = status !== DISUSED;
    let remarks = '';
    if (disuse) {
      if (await given(record.runningOrder(virtualId))) {
        void alert.commonAlert('温馨提醒', '用户正在洗衣中，不可停用');
        return undefined;
      }
      const message = '停用设备后，洗衣房不会删除此设备，但用户将无法洗衣。';
      await given({ header: '温馨提醒', message, confirm: '确认' });
      ({ remarks } = await given(askRemarks()));
    }
    return {
      send: () => client.disuse({ virtualId, disuse, remarks }),
      changed,
      said: () => '操作成功',
      reload: () => record.reload(),
    };
  });
}
