import { inject } from '@angular/core';
import type { ControlBox, Port } from '@api/control-box.records';
import { ControlBoxService } from '@api/control-box.service';
import { ModuleType } from '@api/device.constants';
import type { Reply } from '@core/request.service';
import { BleConnectService } from '@device-link/ble-connect.service';
import { BoundDeviceService } from '@devices/bind/bound-device.service';
import type { DeviceRecord } from '@devices/detail/device-record';
import { renumber, replaceQrCode } from '@devices/detail/relabel';
import { AlertController } from '@ionic/angular';
import { command } from '@ui/flow/command';
import { leavePage } from '@ui/flow/leave-page';
import { uponNewest } from '@ui/flow/upon-newest';
import { AlertService } from '@ui/popups/alert.service';
import { promptText } from '@ui/popups/prompt-text';

const portsOf = ({ subDevices: { left, right } }: ControlBox) => [left, right];
const isInUse = (device: ControlBox) => portsOf(device).some(({ orderId }) => orderId);

/** What an operator does to a power controller and to each of its ports. */
export function controlBoxUpkeep(record: DeviceRecord<ControlBox>) {
  const client = inject(ControlBoxService);
  const bluetooth = inject(BleConnectService);
  const devices = inject(BoundDeviceService);
  const alerts = inject(AlertController);
  const alert = inject(AlertService);
  const asItIs = uponNewest();
  const leave = leavePage();

  // One port, as it stood at the tap

  /** Ends the order that the port works for, and leaves the order of the next customer alone. */
  const setIdle = command(async ({ subDeviceId: virtualId, orderNo }: Port, given) => {
    if (record.device()?.isRemoved) return '设备不存在！';
    const orderOf = (device: ControlBox) =>
      portsOf(device).find(({ subDeviceId }) => subDeviceId === virtualId)?.orderNo;

    await given({ header: '温馨提醒', message: '操作后，设备自动变为空闲状态', confirm: '确认' });
    return {
      busy: '执行中请稍后...',
      send: () =>
        asItIs({ again: record.detail.again }, ({ device }) => {
          const now = orderOf(device);
          if (now !== orderNo) return now ? '用户正在使用中，请重新操作' : '订单已结束';
          return client.resetDeviceReq({ virtualId });
        }),
      reload: () => record.follow(),
      said: () => '操作成功！',
    };
  });

  /** What was typed for a save that failed stands in the prompt of the same port again. */
  const unsavedRemarks = new Map<string, string>();
  const askRemarks = async (port: string) => {
    const remarks = await promptText(alerts, {
      header: '添加停用备注',
      value: unsavedRemarks.get(port),
      placeholder: '可不填',
      maxLength: 100,
      confirm: '继续',
    });
    if (remarks !== undefined) unsavedRemarks.set(port, remarks);
    return remarks === undefined ? undefined : { remarks };
  };

  /** On a slow line the record takes its time: who still saw the old switch would tap it again, and lose his remarks. */
  const confirmPort = (virtualId: string, changes: Partial<Port>) => {
    const isOld = ({ subDeviceId, disuse }: Port) => subDeviceId === virtualId && !!disuse !== changes.disuse;
    const now = (port: Port) => (isOld(port) ? { ...port, ...changes } : port);
    record.confirm({
      // Read anew with each record that comes: what that tells of the other port holds.
      get subDevices() {
        const { left, right } = record.device()!.subDevices;
        return { left: now(left), right: now(right) };
      },
    });
  };

  const toggleDisuse = command(async ({ subDeviceId: virtualId, disuse: isOff, orderNo }: Port, given) => {
    const disuse = !isOff;
    const message = '停用此端口后，用户将无法下单';
    if (disuse) await given({ header: '温馨提示', message, confirm: '确认' });
    const { remarks } = disuse ? await given(askRemarks(virtualId)) : { remarks: '' };
    return {
      busy: '请稍后...',
      send: () => client.disuse({ virtualId, disuse, ...(remarks && { remarks }) }),
      reload: failed => failed && record.follow(),
      changed: () => {
        unsavedRemarks.delete(virtualId);
        // Since when it has not started, its record will tell.
        const now: Partial<Port> = disuse
          ? { status: 'disable', duration: 0 }
          : { status: orderNo ? 'work' : 'idle', duration: undefined };
        confirmPort(virtualId, { disuse, remarks, ...now });
      },
      said: () => '操作成功',
    };
  });

  // The whole controller

  const refuseInUse = () => {
    record.renew();
    void alert.commonAlert('温馨提示', '此设备存在订单，无法删除。请同步状态后，重新再试', true, '确认');
    return undefined;
  };

  /** The question may have stood for minutes, and a customer may have begun by now. */
  const whileFree = (send: () => Reply) => () =>
    asItIs({ again: record.detail.again }, ({ device }) =>
      isInUse(device) ? '用户正在使用中，请重新操作' : send(),
    );

  const remove = command(async (_: void, given) => {
    const { device } = await given(record.detail.again());
    if (isInUse(device)) return refuseInUse();
    const { virtualId, macAddress = '', qrCode } = device;
    const is4G = device.moduleType === ModuleType.TYPE_4G;
    const isDone = async () => (await devices.find(qrCode)) === 'none';
    return {
      ask: {
        header: '温馨提示',
        message: is4G
          ? '请确认? 删除后，营业点将没有此设备'
          : '请确认手机在设备附近，删除后，营业点将没有此设备',
        confirm: '确认',
      },
      busy: is4G ? '正在删除设备' : undefined,
      send: is4G
        ? whileFree(() => devices.remove(qrCode, client.unbindDevice({ virtualId })))
        : () =>
            bluetooth.perform({
              bleType: 'controlBox',
              optionType: 'delete',
              macAddress,
              deviceId: virtualId,
              isDone,
              onlyIf: whileFree,
            }),
      reload: record.deletedFrom('controlBoxDeviceListRefresh'),
      said: () => '删除成功',
      done: () => leave(),
    };
  });

  /** Deletes a controller with Bluetooth that cannot be reached any more: the platform alone forgets it. */
  const forceRemove = command(async (_: void, given) => {
    const { device } = await given(record.detail.again());
    if (isInUse(device)) return refuseInUse();
    const { virtualId: deviceId, qrCode } = device;
    return {
      ask: { header: '谨慎操作', message: '确认强制删除吗？', confirm: '确认' },
      busy: '正在删除设备',
      send: whileFree(() => devices.remove(qrCode, client.forceDeleteReq({ deviceId }))),
      reload: record.deletedFrom('controlBoxDeviceListRefresh'),
      said: () => '删除成功！',
      done: () => leave(),
    };
  });

  /** Lets the platform hear over Bluetooth how both ports really are. */
  const synchronise = command(() => {
    const { virtualId, macAddress = '' } = record.device()!;
    return {
      ask: { header: '温馨提示', message: '已靠近设备1米以内，开始蓝牙同步？', confirm: '确定' },
      send: () =>
        bluetooth.perform({ bleType: 'controlBox', optionType: 'sync', macAddress, deviceId: virtualId }),
      reload: () => record.renew(),
      said: () => '同步完成',
    };
  });

  return {
    setIdle,
    toggleDisuse,
    remove,
    forceRemove,
    synchronise,
    renumber: renumber(record, {
      wrong: no => (!no ? '请输入设备编号' : /^\d+$/.test(no) ? '' : '请输入正确的设备编号'),
      save: (deviceNo, { virtualId }) => client.modifyNo({ deviceId: virtualId, deviceNo }),
      saved: '设备编号修改成功',
    }),
    replaceQrCode: replaceQrCode(record, {
      save: (qrCode, { virtualId }) => client.modifyQrCode({ deviceId: virtualId, qrCode }),
      saved: '用户二维码修改成功',
    }),
  };
}
