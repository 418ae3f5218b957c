import { inject, signal } from '@angular/core';
import type { SignalText } from '@api/device-kind.records';
import type { Shower } from '@api/shower.records';
import { ShowerService } from '@api/shower.service';
import { EventsBusService } from '@core/events-bus.service';
import type { DeviceRecord } from '@devices/detail/device-record';
import { renumber } from '@devices/detail/relabel';
import { type SignalRow, signalRows } from '@devices/detail/signal-sheet.component';
import { BleConnectService } from '@device-link/ble-connect.service';
import { command } from '@ui/flow/command';
import { leavePage } from '@ui/flow/leave-page';
import { is4G, isCutOff, isOnNetwork } from './shower-controls';

const LTE = {
  fields: ['signalStrength', 'linkQuality', 'signalECL', 'signalCellID', 'signalPCI', 'signalSNR'],
  raised: ['signalStrength', 'linkQuality', 'signalSNR'],
};
const MESH = {
  fields: ['signalStrengthParent', 'layer', 'signalStrengthRouter', 'totalNodeNum', 'wifiChannel'],
  raised: ['signalStrengthParent', 'signalStrengthRouter'],
};
/** The platform hears of a new version a moment after the phone. */
const VERSION_KNOWN_AFTER_MS = 500;

/** The figures of a reading that belong to the shower's module, in the reading's own order. */
export function signalOf(shower: Shower, text?: SignalText): SignalRow[] {
  const { fields, raised } = is4G(shower) ? LTE : MESH;
  const reading: object = typeof text === 'string' ? JSON.parse(text) : {};
  const told = Object.keys(reading).filter(key => fields.includes(key));
  return signalRows(reading, told, raised);
}

/** What an operator does to a shower, over the network or with the phone beside it. */
export function showerCommands(record: DeviceRecord<Shower>) {
  const client = inject(ShowerService);
  const bluetooth = inject(BleConnectService);
  const events = inject(EventsBusService);
  const leave = leavePage();
  const renewList = () => events.$emit('showerDeviceListRefresh');

  const toggleDisuse = command(() => {
    const { virtualId, isDisabled } = record.device()!;
    const disuse = isDisabled !== 1;
    const message = disuse ? '停用后，用户将无法下单使用！' : '启用后，用户将正常下单使用';
    return {
      ask: { header: '谨慎提醒', message, confirm: '确定' },
      send: () => client.disuse({ virtualId, disuse }),
      changed: renewList,
      said: () => '操作成功',
      reload: () => record.reload(),
    };
  });

  const restart = command(() => {
    const shower = record.device()!;
    const { virtualId: deviceId, moduleType } = shower;
    const lte = { header: '温馨提示', message: '确定重启吗?', confirm: '确认' };
    const mesh = {
      header: '温馨提示',
      message: '重启可能会对其他设备产生波动影响，导致其他设备短时离线，是否继续重启？',
      confirm: '继续重启',
    };
    return {
      ask: is4G(shower) ? lte : mesh,
      busy: 'loading...',
      send: () => client.restartDeviceReq({ deviceId, moduleType }),
      said: () => (is4G(shower) ? '操作成功!' : '重启成功！'),
      reload: () => record.reload(),
    };
  });

  // Signal

  const showingSignal = signal(false);
  const signalShown = signal<SignalRow[]>([]);
  const querySignal = command(() => {
    const shower = record.device()!;
    return {
      busy: 'loading...',
      send: () => client.getSignal({ virtualId: shower.virtualId }),
      done: reading => {
        signalShown.set(signalOf(shower, reading));
        showingSignal.set(true);
      },
    };
  });

  // Over Bluetooth

  const overBluetooth = (optionType: 'delete' | 'sync' | 'version', { macAddr = '', virtualId }: Shower) =>
    bluetooth.perform({
      bleType: 'shower',
      optionType,
      macAddress: macAddr,
      deviceId: virtualId,
    });

  const readVersion = command(() => {
    const shower = record.device()!;
    if (shower.bleVersion) return '升级';
    return {
      send: () => overBluetooth('version', shower),
      done: () => new Promise(resolve => setTimeout(resolve, VERSION_KNOWN_AFTER_MS)),
      reload: () => record.reload(),
    };
  });

  const synchronise = command(() => {
    const shower = record.device()!;
    return {
      ask: {
        header: '温馨提示',
        message: '请前往设备附近1米，打开蓝牙和定位权限再操作同步设备最新状态',
        confirm: '继续',
      },
      send: () => overBluetooth('sync', shower),
      changed: renewList,
      said: () => '同步完成',
      reload: () => record.reload(),
    };
  });

  // Deleting

  const remove = command(async (_, given) => {
    const shower = await given(record.reload().then(found => found ?? 'unknown'));
    if (shower === 'unknown') return '请稍候再试';
    if (shower.orderNo) return '设备有关联订单，暂时无法删除';
    if (isCutOff(shower)) return '设备离线，无法删除，请联系工作人员处理';
    const { virtualId: deviceId, moduleType } = shower;
    const isNear = !isOnNetwork(shower);
    return {
      ask: { header: '温馨提醒', message: '确定删除吗？删除后，放置点将没有此设备', confirm: '确定' },
      busy: isNear ? undefined : 'loading...',
      send: () => (isNear ? overBluetooth('delete', shower) : client.unbindDevice({ deviceId, moduleType })),
      changed: renewList,
      said: () => (isNear ? '删除成功' : '删除成功！'),
      done: () => leave(isNear ? 500 : 0),
    };
  });

  return {
    renumber: renumber(record, {
      save: (deviceNo, { virtualId }) => client.updateDeviceNo({ virtualId, deviceNo }),
      changed: renewList,
    }),
    toggleDisuse,
    restart,
    querySignal,
    showingSignal,
    signalRows: signalShown.asReadonly(),
    readVersion,
    synchronise,
    remove,
  };
}
