/*
 * Builds the commands that change a power controller or one of its ports, all around the record
 * that the caller hands in. Where a running order matters, a command loads the record anew before
 * it goes on. After success the device list is told to renew itself, and then either the record is
 * reloaded or, once the controller is deleted, the page is left.
 */
import { inject } from '@angular/core';
import type { ControlBox, Port } from '@api/control-box.records';
import { ControlBoxService } from '@api/control-box.service';
import { ModuleType } from '@api/device.constants';
import { EventsBusService } from '@core/events-bus.service';
import { BleConnectService } from '@device-link/ble-connect.service';
import type { DeviceRecord } from '@devices/detail/device-record';
import { renumber, replaceQrCode } from '@devices/detail/relabel';
import { AlertController } from '@ionic/angular';
import { command } from '@ui/flow/command';
import { leavePage } from '@ui/flow/leave-page';
import { AlertService } from '@ui/popups/alert.service';
import { promptText } from '@ui/popups/prompt-text';

const portsOf = ({ subDevices: { left, right } }: ControlBox) => [left, right];
/**
 * One order is enough: with the left port idle and an order on the right one, the whole controller
 * counts as in use.
 */
const isInUse = (device: ControlBox) => portsOf(device).some(({ orderId }) => orderId);

/** What an operator does to a power controller and to each of its ports. */
export function controlBoxUpkeep(record: DeviceRecord<ControlBox>) {
  // The services are fetched here and not inside the commands, so this function must be called
  // where `inject` is allowed, such as in a field of a component. The commands run later, when it
  // no longer is.
  const client = inject(ControlBoxService);
  const bluetooth = inject(BleConnectService);
  const alerts = inject(AlertController);
  const alert = inject(AlertService);
  const events = inject(EventsBusService);
  const leave = leavePage();
  const renewList = () => events.$emit('controlBoxDeviceListRefresh');

  // One port, as it stood at the tap

  const setIdle = command(async ({ subDeviceId: virtualId, orderNo }: Port, given) => {
    // Goes by the record already loaded, so a removed controller is refused without a request.
    if (record.device()?.isRemoved) return '设备不存在！';
    // Another customer may have started the port since the page was loaded.
    const ports = portsOf(await given(record.reload()));
    // The tapped port carries the order number that the operator saw. If that was A and the port
    // now has B, or the port is gone, nothing is reset. Two missing numbers count as equal, so a
    // port without an order can still be set idle.
    if (ports.find(port => port.subDeviceId === virtualId)?.orderNo !== orderNo) return '订单状态已变化';
    return {
      ask: { header: '温馨提醒', message: '操作后，设备自动变为空闲状态', confirm: '确认' },
      busy: '执行中请稍后...',
      send: () => client.resetDeviceReq({ virtualId }),
      changed: renewList,
      said: () => '操作成功！',
      reload: () => record.reload(),
    };
  });

  const askRemarks = async () => {
    const remarks = await promptText(alerts, {
      header: '添加停用备注',
      placeholder: '可不填',
      confirm: '继续',
      onlyConfirm: true,
    });
    // Undefined means that no answer was given and has to stay apart from an empty one. An empty
    // remark is allowed, and becomes an object so that the command can go on.
    return remarks === undefined ? undefined : { remarks };
  };

  const toggleDisuse = command(async ({ subDeviceId: virtualId, disuse: isOff }: Port, given) => {
    // The state wanted, which is the opposite of the one at the tap. Just taking a port out of use
    // asks for consent and a remark; putting it back goes straight to the request.
    const disuse = !isOff;
    const message = '停用此端口后，用户将无法下单';
    if (disuse) await given({ header: '温馨提示', message, confirm: '确认' });
    const { remarks } = disuse ? await given(askRemarks()) : { remarks: '' };
    return {
      busy: '请稍后...',
      // An empty remark leaves the field out altogether, because spreading an empty string adds
      // nothing. Putting a port back into use therefore sends no remark.
      send: () => client.disuse({ virtualId, disuse, ...(remarks && { remarks }) }),
      changed: renewList,
      said: () => '操作成功',
      reload: () => record.reload(),
    };
  });

  // The whole controller

  const refuseInUse = () =>
    void alert.commonAlert('温馨提示', '此设备存在订单，无法删除。请同步状态后，重新再试', true, '确认');

  // The orders are checked on a fresh record, since one may have begun after the page was loaded.
  // The module then decides the way: the platform unbinds a 4G controller by itself, while the
  // others are deleted over Bluetooth, with the phone close by.
  const remove = command(async (_: void, given) => {
    const device = await given(record.reload());
    if (isInUse(device)) return refuseInUse();
    const { virtualId, macAddress = '' } = device;
    const is4G = device.moduleType === ModuleType.TYPE_4G;
    return {
      ask: {
        header: '温馨提示',
        message: is4G
          ? '请确认? 删除后，营业点将没有此设备'
          : '请确认手机在设备附近，删除后，营业点将没有此设备',
        confirm: '确认',
      },
      send: () =>
        is4G
          ? client.unbindDevice({ virtualId })
          : bluetooth.perform({
              bleType: 'controlBox',
              optionType: 'delete',
              macAddress,
              deviceId: virtualId,
            }),
      changed: renewList,
      said: () => '删除成功',
      // There is nothing left to reload, so the page is left instead.
      done: () => leave(),
    };
  });

  /** Deletes a controller with Bluetooth that cannot be reached any more: the platform alone forgets it. */
  const forceRemove = command(async (_: void, given) => {
    const device = await given(record.reload());
    // Being out of reach over Bluetooth doesn't lift this rule: a controller with an order isn't
    // deleted by force either.
    if (isInUse(device)) return refuseInUse();
    return {
      ask: { header: '谨慎操作', message: '确认强制删除吗？', confirm: '确认' },
      send: () => client.forceDeleteReq({ deviceId: device.virtualId }),
      changed: renewList,
      said: () => '删除成功！',
      done: () => leave(),
    };
  });

  /** Lets the platform hear over Bluetooth how both ports really are. */
  const synchronise = command(() => {
    // Takes the record as loaded, without a fresh one, so the command must not be offered before
    // the controller is there.
    const { virtualId, macAddress = '' } = record.device()!;
    return {
      ask: { header: '温馨提示', message: '已靠近设备1米以内，开始蓝牙同步？', confirm: '确定' },
      send: () =>
        bluetooth.perform({ bleType: 'controlBox', optionType: 'sync', macAddress, deviceId: virtualId }),
      changed: renewList,
      said: () => '同步完成',
      reload: () => record.reload(),
    };
  });

  return {
    setIdle,
    toggleDisuse,
    remove,
    forceRemove,
    synchronise,
    renumber: renumber(record, {
      // An empty string means no objection. Thus 007 passes, while 12a and an empty field each get
      // their own message.
      wrong: no => (!no ? '请输入设备编号' : /^\d+$/.test(no) ? '' : '请输入正确的设备编号'),
      save: (deviceNo, { virtualId }) => client.modifyNo({ deviceId: virtualId, deviceNo }),
      saved: '设备编号修改成功',
      changed: renewList,
      reload: () => record.reload(),
    }),
    replaceQrCode: replaceQrCode(record, {
      save: (qrCode, { virtualId }) => client.modifyQrCode({ deviceId: virtualId, qrCode }),
      saved: '用户二维码修改成功',
    }),
  };
}
