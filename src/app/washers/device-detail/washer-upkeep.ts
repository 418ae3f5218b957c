import { inject } from '@angular/core';
import type { Id } from '@api/values';
import { hasBluetooth } from '@api/washer.constants';
import type { Washer } from '@api/washer.records';
import { WasherService } from '@api/washer.service';
import { ToastService } from '@core/toast.service';
import { BoundDeviceService } from '@devices/bind/bound-device.service';
import { renumber, replaceQrCode } from '@devices/detail/relabel';
import { washerDisuse } from '@devices/detail/washer-disuse';
import type { WasherRecord } from '@devices/detail/washer-record';
import { MeshNetworkService } from '@device-link/mesh/mesh-network.service';
import { WifiMeshService } from '@device-link/mesh/wifi-mesh.service';
import { command, type CommandSteps } from '@ui/flow/command';
import { leavePage } from '@ui/flow/leave-page';
import { ownLoading } from '@ui/flow/own-loading';
import { AlertService } from '@ui/popups/alert.service';
import { defer } from 'rxjs';
import { WasherLinkService } from '../washer-link.service';

/** Orders in these states may be cut off by a forced delete; any other is about to end. */
const CAN_BE_CUT_OFF = [21, 22, 23, 26, 27, 30, 40, 60, 63];

const FORCED_DELETE_WARNING =
  '强制删除后，蓝牙设备将无法在其他账号绑定（强制删除的蓝牙设备，只能在同一账号内绑定）。';

/** How a washer is kept: its number and code, taking it out of use, deleting it, joining it to its network again. */
export function washerUpkeep(record: WasherRecord) {
  const client = inject(WasherService);
  const link = inject(WasherLinkService);
  const devices = inject(BoundDeviceService);
  const alert = inject(AlertService);
  const leave = leavePage();

  // Deleting

  /** The washer's own launcher goes with it. Another merchant's bars the way. One may have been bound just now. */
  const launcherOf = ({ isRelatedDevice }: Washer) =>
    !isRelatedDevice?.isBindWashingPartner ? 'none' : isRelatedDevice.isWasherOwner ? 'own' : 'foreign';

  const refuseForeignLauncher = () =>
    alert.commonAlert(
      '无法查看',
      '您的洗衣机上，绑定了其他商家的投放器，请先联系投放器商家。投放器被删除后，洗衣机才能被删除。',
      true,
      '知道了',
    );

  const withLauncher = {
    header: '一起删除洗衣机和投放器吗？',
    message: '您的洗衣机上，绑定了投放器。洗衣机被删除后，投放器也会被删除。',
    confirm: '一起删除',
    cancel: '再考虑一下',
  };

  const remove = command(async (_: void, given): Promise<CommandSteps<unknown> | undefined> => {
    const { virtualId } = record.device()!;
    const { washer, order } = await given(record.look(virtualId));
    const launcher = launcherOf(washer);
    if (order) void alert.commonAlert('温馨提醒', '用户正在使用中，不可删除', true);
    else if (launcher === 'foreign') void refuseForeignLauncher();
    if (order || launcher === 'foreign') return undefined;

    const alone = {
      header: '温馨提醒',
      message: '确定删除？删除后，洗衣房/放置点将没有此设备',
      confirm: '确认',
    };
    const overBluetooth = hasBluetooth(washer.moduleType);
    return {
      ask: launcher === 'own' ? withLauncher : alone,
      busy: overBluetooth ? undefined : '正在删除设备',
      send: overBluetooth
        ? () => link.delete(washer.moduleType, washer, act => record.whileFree(virtualId, act, washer))
        : record.whileFree(
            virtualId,
            () => devices.remove(washer.qrCode, client.unbindDevice({ virtualId })),
            washer,
          ),
      reload: record.deletedFrom('washerDeviceListRefresh'),
      said: () => '删除成功',
      done: () => leave(500),
    };
  });

  /** Deletes a washer with Bluetooth that cannot be reached any more: the platform alone forgets it. */
  const forceRemove = command(async (_: void, given) => {
    const { washer, order } = await given(record.look(record.device()!.virtualId));
    const launcher = launcherOf(washer);
    const isEnding = order > 0 && !CAN_BE_CUT_OFF.includes(order);
    if (isEnding) void alert.commonAlert('谨慎操作', '订单即将结束，请稍后再试', true);
    else if (launcher === 'foreign') void refuseForeignLauncher();
    if (isEnding || launcher === 'foreign') return undefined;

    const alone = {
      header: '谨慎操作',
      message: `确认强制删除吗？${FORCED_DELETE_WARNING}`,
      confirm: '确认',
    };
    return {
      ask:
        launcher === 'own'
          ? { ...withLauncher, message: `${withLauncher.message}\n${FORCED_DELETE_WARNING}` }
          : alone,
      busy: '正在删除设备',
      send: () => devices.remove(washer.qrCode, client.forceDeleteReq({ deviceId: washer.virtualId })),
      reload: record.deletedFrom('washerDeviceListRefresh'),
      said: () => '删除成功！',
      done: () => leave(),
    };
  });

  return {
    renumber: renumber(record, {
      save: (deviceNo, { virtualId }) => client.modifyNo({ deviceId: virtualId, deviceNo }),
    }),
    replaceQrCode: replaceQrCode(record, {
      save: (qrCode, { virtualId }) => client.changeQrcodeReq({ deviceId: virtualId, qrCode }),
    }),
    toggleDisuse: washerDisuse(record, {
      placeholder: '请填写停用说明,10个字以内',
      maxLength: 10,
      isNeeded: true,
    }),
    remove,
    forceRemove,
    ...networkRepair(record),
  };
}

/** Lets a washer that has dropped out join the mesh network of its store again. */
function networkRepair(record: WasherRecord) {
  const wifi = inject(WifiMeshService);
  const mesh = inject(MeshNetworkService);
  const toast = inject(ToastService);
  const loading = ownLoading();
  /** Until it has ended, or the operator leaves. */
  let joining = false;

  const join = async (macAddress: string, storeId: Id) => {
    const { code, data = {} } = await wifi.getMeshInfo({ storeId });
    if (code !== 0 || !joining) return { code: -1 };
    const answer = await mesh.join(macAddress, data);
    if (answer.errorCode === '0') {
      // A module that the phone holds on to could not be found by the next try.
      void mesh.stopConnectMeshBleDevice();
      return { code: 0 };
    }
    if (joining && answer.errorMessage) toast.showToast(answer.errorMessage);
    return { code: -1 };
  };
  const end = () => {
    joining = false;
    loading.hide();
  };

  const rejoinNetwork = command(() => {
    const { macAddress } = record.device()!;
    const { id } = record.store()!;
    // Without an address, any module in the room could answer.
    if (!macAddress) return 'macAddress不存在';
    return {
      ask: { header: '重新配网', message: '1.保证设备处于配网模式; 2.打开蓝牙权限;', confirm: '确定' },
      send: () => {
        joining = true;
        loading.show('配网中,请稍后...');
        return defer(() => join(macAddress, id).finally(end));
      },
      // The module reports a moment later.
      changed: () => record.follow(),
      said: () => '重新配网成功',
    };
  });

  const stopJoining = () => {
    if (joining) mesh.stopConnectMeshBleDevice();
    end();
  };
  return { rejoinNetwork, stopJoining };
}
