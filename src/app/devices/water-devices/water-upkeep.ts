import { effect, inject, signal } from '@angular/core';
import type { WaterDevice, WaterSignal } from '@api/water.records';
import { WaterService } from '@api/water.service';
import { ToastService } from '@core/toast.service';
import { NavController } from '@ionic/angular';
import { command } from '@ui/flow/command';
import { leavePage } from '@ui/flow/leave-page';
import { uponNewest } from '@ui/flow/upon-newest';
import { DevicesDetailsService } from '@ui/holders/devices-details.service';
import { of } from 'rxjs';
import { CELLULAR_FIELDS, cellularSignal } from '../detail/cellular-signal';
import type { DeviceRecord } from '../detail/device-record';
import { signalRows } from '../detail/signal-sheet.component';
import { faceScreenSignal } from './face-screen-signal';
import { powerCommand } from './power';

const FACE_SCREEN_BRAND = 13;

/**
 * How a drinking-water device is kept: its settings, its number, on and off, taking it out of use, free water, its signal,
 * deleting it. `freeing` are the words while free water is switched, `offNote` is what he should know before it goes off.
 */
export function waterUpkeep(record: DeviceRecord<WaterDevice>, { freeing = '', offNote = '' } = {}) {
  const client = inject(WaterService);
  const holder = inject(DevicesDetailsService);
  const nav = inject(NavController);
  const toast = inject(ToastService);
  const asItIs = uponNewest();
  const leave = leavePage();

  const saveNo = command(
    (deviceNo: string) => {
      const { virtualId } = record.device()!;
      if (!deviceNo) return '请输入设备编号';
      if (/\D/.test(deviceNo)) return '请输入正确的设备编号';
      return {
        ...record.setting({ no: deviceNo }, client.updateDeviceNo({ virtualId, deviceNo })),
        said: () => '设备编号修改成功',
      };
    },
    // It begins when he leaves the field, perhaps with a tap on another button: that one is not to be lost.
    { besides: () => 'no' },
  );

  const toggleDisuse = command(() => {
    const { virtualId, isDisabled } = record.device()!;
    const message = isDisabled ? '启用后，用户将正常下单使用' : '停用后，用户将无法下单使用！';
    return {
      ask: { header: '谨慎提醒', message, confirm: '确定', mustAnswer: true },
      ...record.setting({ isDisabled: !isDisabled }, client.disuse({ virtualId, disuse: !isDisabled })),
      said: () => '操作成功',
    };
  });

  const toggleFree = command(() => {
    const { virtualId, isFree } = record.device()!;
    const message = isFree
      ? '【付费模式】设置成功后，需要下单支付，才可以取水哦'
      : '【免费模式】设置成功后，无须扫码/输码/刷卡，可以直接取水，记得切换回来哦~';
    return {
      ask: { header: '谨慎提醒', message, confirm: '确定', mustAnswer: true },
      busy: freeing,
      ...record.setting({ isFree: !isFree }, client.freeWater({ virtualId, mode: isFree ? 2 : 1 })),
      said: () => '操作成功',
    };
  });

  // Signal

  const readings = cellularSignal<WaterSignal>(
    () => client.getSignal({ virtualId: record.device()!.virtualId }),
    reading =>
      Number(record.device()?.brandId) === FACE_SCREEN_BRAND
        ? faceScreenSignal(reading)
        : signalRows(reading, CELLULAR_FIELDS, []),
  );

  // Deleting

  const removed = '设备解绑成功！';
  const renewLists = record.deletedFrom('clearWaterDeviceListRefresh');
  /** An unbinding that nobody could be sure of may have been done all the same: a later record tells. */
  const removing = signal(false);
  effect(() => {
    if (!removing() || !record.device()?.isRemoved) return;
    removing.set(false);
    renewLists();
    void toast.showToast(removed);
    void leave();
  });

  const inUse = '设备占用中，不可进行解绑操作!';

  const remove = command(async (_: void, given) => {
    const { virtualId, sn, status } = record.device()!;
    // The customer may have gone since its record came.
    if (status === 'work' && (await given(record.reload())).status === 'work') return inUse;
    await given({
      header: '温馨提示',
      message:
        '解绑设备后，如果设备重新绑定在不同的服务主体，原有服务主体下的用户充值余额将无法使用，请慎重！',
      confirm: '确定',
      mustAnswer: true,
    });
    return {
      busy: '解绑中,请稍后...',
      send: () =>
        // Somebody may be drawing water by now, or a colleague has deleted it.
        asItIs({ again: record.detail.again }, ({ device: now }) => {
          if (now.isRemoved) return of({ code: 0 });
          if (now.status === 'work') return inUse;
          return client.unbindDevices({ virtualId, sn });
        }),
      reload: renewLists,
      said: () => removed,
      done: () => leave(),
      failed: () => removing.set(true),
    };
  });

  /** The settings pages work on the device as it is here; without its outlets they have nothing to set. */
  const openPage = (page: string) => {
    const device = record.device();
    if (!device?.outRatios) return;
    // Until it is asked for anew the record may lack what he has just saved: then the page asks for it itself.
    if (record.isCurrent()) holder.saveInfo(device);
    else holder.clearInfo();
    const queryParams = { virtualId: device.virtualId };
    nav.navigateForward(`/clearwater-home/${page}`, { queryParams });
  };

  return {
    record,
    openPage,
    power: powerCommand(record, offNote),
    saveNo,
    toggleDisuse,
    toggleFree,
    signal: readings,
    remove,
  };
}

export type WaterUpkeep = ReturnType<typeof waterUpkeep>;
