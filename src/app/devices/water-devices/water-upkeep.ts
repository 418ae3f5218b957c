import { effect, inject, signal } from '@angular/core';
import type { WaterDevice, WaterSignal } from '@api/water.records';
import { WaterService } from '@api/water.service';
import { EventsBusService } from '@core/events-bus.service';
import { ToastService } from '@core/toast.service';
import { NavController } from '@ionic/angular';
import { command } from '@ui/flow/command';
import { leavePage } from '@ui/flow/leave-page';
import { DevicesDetailsService } from '@ui/holders/devices-details.service';
import { CELLULAR_FIELDS, cellularSignal } from '../detail/cellular-signal';
import type { DeviceRecord } from '../detail/device-record';
import { signalRows } from '../detail/signal-sheet.component';
import { faceScreenSignal } from './face-screen-signal';
import { powerCommand } from './power';

const FACE_SCREEN_BRAND = 13;
/** These pages begin with what the device is set to, and so with its newest record. */
const FORMS = ['calibration', 'qrcode', 'set-temperature'];

/**
 * How a drinking-water device is kept: its settings, its number, on and off, taking it out of use, free water, its signal,
 * deleting it. `freeing` are the words while free water is switched, `offNote` is what the operator should know before it
 * goes off.
 */
export function waterUpkeep(record: DeviceRecord<WaterDevice>, { freeing = '', offNote = '' } = {}) {
  const client = inject(WaterService);
  const events = inject(EventsBusService);
  const holder = inject(DevicesDetailsService);
  const nav = inject(NavController);
  const toast = inject(ToastService);
  const leave = leavePage();

  const renewLists = () => events.$emit('clearWaterDeviceListRefresh');
  const afterwards = { changed: renewLists, reload: () => record.reload() };
  const lookAnew = () => {
    renewLists();
    return record.reload();
  };

  const saveNo = command((deviceNo: string) => {
    const { virtualId } = record.device()!;
    if (!deviceNo) return '请输入设备编号';
    if (/\D/.test(deviceNo)) return '请输入正确的设备编号';
    return {
      send: () => client.updateDeviceNo({ virtualId, deviceNo }),
      said: () => '设备编号修改成功',
      ...afterwards,
      changed: () => {
        record.update({ no: deviceNo });
        renewLists();
      },
    };
  });

  const toggleDisuse = command(() => {
    const { virtualId, isDisabled } = record.device()!;
    const message = isDisabled ? '启用后，用户将正常下单使用' : '停用后，用户将无法下单使用！';
    return {
      ask: { header: '谨慎提醒', message, confirm: '确定', mustAnswer: true },
      send: () => client.disuse({ virtualId, disuse: !isDisabled }),
      said: () => '操作成功',
      ...afterwards,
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
      send: () => client.freeWater({ virtualId, mode: isFree ? 2 : 1 }),
      said: () => '操作成功',
      ...afterwards,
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
  /** An unbinding that was refused or got lost may be done all the same: a later record tells. */
  const removing = signal(false);
  effect(() => {
    if (!removing() || !record.device()?.isRemoved) return;
    removing.set(false);
    renewLists();
    void toast.showToast(removed);
    void leave();
  });

  const remove = command(() => {
    const { virtualId, sn, status } = record.device()!;
    if (status === 'work') return '设备占用中，不可进行解绑操作!';
    return {
      ask: {
        header: '温馨提示',
        message:
          '解绑设备后，如果设备重新绑定在不同的服务主体，原有服务主体下的用户充值余额将无法使用，请慎重！',
        confirm: '确定',
        mustAnswer: true,
      },
      busy: '解绑中,请稍后...',
      send: () => client.unbindDevices({ virtualId, sn }),
      changed: renewLists,
      said: () => removed,
      done: () => leave(),
      failed: () => removing.set(true),
    };
  });

  /** The settings pages work on the device as it is here; without its outlets they have nothing to set. */
  const openPage = command(async (page: string, given) => {
    const device = FORMS.includes(page) ? await given(record.current()) : record.device();
    if (!device?.outRatios?.length) return undefined;
    holder.saveInfo(device);
    const queryParams = { virtualId: device.virtualId };
    nav.navigateForward(`/clearwater-home/${page}`, { queryParams });
    return undefined;
  });

  return {
    record,
    openPage,
    power: powerCommand(record.device, lookAnew, offNote),
    saveNo,
    toggleDisuse,
    toggleFree,
    signal: readings,
    remove,
  };
}

export type WaterUpkeep = ReturnType<typeof waterUpkeep>;
