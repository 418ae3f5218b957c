import { inject } from '@angular/core';
import { BoxService } from '@api/box.service';
import { ToastService } from '@core/toast.service';
import { renumber, replaceQrCode } from '@devices/detail/relabel';
import type { WasherRecord } from '@devices/detail/washer-record';
import { AlertController } from '@ionic/angular';
import { command, confirmed } from '@ui/flow/command';
import { ownLoading } from '@ui/flow/own-loading';
import { AlertService } from '@ui/popups/alert.service';
import { promptText } from '@ui/popups/prompt-text';

/** How a box is kept: its number and code, and taking it out of use. */
export function norvuBoxUpkeep(record: WasherRecord) {
  const client = inject(BoxService);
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
  });

  /** Goes the way that the switch showed at the tap, whatever the box has become by the time he has answered. */
  const toggleDisuse = command(async () => {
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
      placeholder: '可不填',
      maxLength: 20,
    });
    if (remarks === undefined) return undefined;
    unsavedRemarks = remarks;
    const steps = setDisuse(virtualId, true, remarks);
    return { ...steps, send: whileFree(steps.send) };
  });

  return {
    toggleDisuse,
    renumber: renumber(record, {
      save: (deviceNo, { virtualId }) => client.modifyNo({ deviceId: virtualId, deviceNo }),
    }),
    replaceQrCode: replaceQrCode(record, {
      save: (qrCode, { virtualId }) => client.changeQrcodeReq({ deviceId: virtualId, qrCode }),
    }),
  };
}
