/*
 * Builds the upkeep actions of a washer around one record and one `changed` callback. It calls
 * `inject`, so it must itself be called in an injection context. The three commands written out
 * here go the same way: they look at the washer, then either stop with a message or return the
 * steps to ask, send and finish. Deleting tells the list by an event of its own, while
 * renumbering, disuse and rejoining report through `changed`.
 */
import { inject } from '@angular/core';
import { ShowerService } from '@api/shower.service';
import { hasBluetooth } from '@api/washer.constants';
import type { Washer } from '@api/washer.records';
import { WasherService } from '@api/washer.service';
import { EventsBusService } from '@core/events-bus.service';
import { ToastService } from '@core/toast.service';
import { MeshNetworkService } from '@device-link/mesh/mesh-network.service';
import { renumber, replaceQrCode } from '@devices/detail/relabel';
import { washerDisuse } from '@devices/detail/washer-disuse';
import type { WasherRecord } from '@devices/detail/washer-record';
import { command, type CommandSteps } from '@ui/flow/command';
import { leavePage } from '@ui/flow/leave-page';
import { AlertService } from '@ui/popups/alert.service';
import { firstValueFrom } from 'rxjs';
import { WasherLinkService } from '../washer-link.service';

/** Orders in these states may be cut off by a forced delete; any other is about to end. */
const CAN_BE_CUT_OFF = [21, 22, 23, 26, 27, 30, 40, 60, 63];

const FORCED_DELETE_WARNING =
  '强制删除后，蓝牙设备将无法在其他账号绑定（强制删除的蓝牙设备，只能在同一账号内绑定）。';

const WITH_LAUNCHER = {
  header: '一起删除洗衣机和投放器吗？',
  message: '您的洗衣机上，绑定了投放器。洗衣机被删除后，投放器也会被删除。',
  confirm: '一起删除',
  cancel: '再考虑一下',
};

/** How a washer is kept: its number and code, taking it out of use, deleting it, joining it to its network again. */
export function washerUpkeep(record: WasherRecord, changed: () => void) {
  const client = inject(WasherService);
  const link = inject(WasherLinkService);
  const events = inject(EventsBusService);
  const alert = inject(AlertService);
  const toast = inject(ToastService);
  const showers = inject(ShowerService);
  const mesh = inject(MeshNetworkService);
  const leave = leavePage();

  /** Another merchant's launcher on the washer bars its deletion: the operator hears so. */
  const isBarred = ({ isRelatedDevice: launcher }: Washer) => {
    if (!launcher?.isBindWashingPartner || launcher.isWasherOwner) return false;
    const message =
      '您的洗衣机上，绑定了其他商家的投放器，请先联系投放器商家。投放器被删除后，洗衣机才能被删除。';
    void alert.commonAlert('无法查看', message, true, '知道了');
    return true;
  };
  // Emits directly instead of using `changed`, which on the detail page only sets a mark until the
  // operator leaves.
  const deleted = () => events.$emit('washerDeviceListRefresh');

  const remove = command(async (_: void, given): Promise<CommandSteps<unknown> | undefined> => {
    // Read once, before the wait below, so that the question and the deletion concern the same
    // washer even if the record changes meanwhile.
    const washer = record.device()!;
    const { virtualId, moduleType, isRelatedDevice } = washer;
    // Any running order stops a plain deletion, also one in a state such as 21, which a forced
    // delete may cut off.
    if (await given(record.runningOrder(virtualId))) {
      void alert.commonAlert('温馨提醒', '用户正在使用中，不可删除', true);
      return undefined;
    }
    // Asked after the order check because `isBarred` opens an alert itself; this way the operator
    // gets one reason, not two.
    if (isBarred(washer)) return undefined;
    const message = '确定删除？删除后，洗衣房/放置点将没有此设备';
    const overBluetooth = hasBluetooth(moduleType);
    return {
      ask: isRelatedDevice?.isBindWashingPartner
        ? WITH_LAUNCHER
        : { header: '温馨提醒', message, confirm: '确认' },
      busy: overBluetooth ? undefined : '正在删除设备',
      // The same test picks the road and the busy text: over Bluetooth the link service deletes
      // and no text is given here, otherwise the platform unbinds the washer.
      send: () => (overBluetooth ? link.delete(moduleType, washer) : client.unbindDevice({ virtualId })),
      changed: deleted,
      said: () => '删除成功',
      done: () => leave(500),
    };
  });

  /** Deletes a washer with Bluetooth that cannot be reached any more: the platform alone forgets it. */
  const forceRemove = command(async (_: void, given) => {
    const washer = record.device()!;
    const { virtualId, isRelatedDevice } = washer;
    const order = await given(record.runningOrder(virtualId));
    // Status 0 and a listed one such as 21 go on to the question; 24 is not listed, so the
    // operator is told to wait.
    if (order && !CAN_BE_CUT_OFF.includes(order)) {
      void alert.commonAlert('谨慎操作', '订单即将结束，请稍后再试', true);
      return undefined;
    }
    if (isBarred(washer)) return undefined;
    const message = `确认强制删除吗？${FORCED_DELETE_WARNING}`;
    return {
      ask: isRelatedDevice?.isBindWashingPartner
        ? { ...WITH_LAUNCHER, message: `${WITH_LAUNCHER.message}\n${FORCED_DELETE_WARNING}` }
        : { header: '谨慎操作', message, confirm: '确认' },
      // Goes to the platform even though the washer has Bluetooth, and sends the virtual id under
      // the name `deviceId`.
      send: () => client.forceDeleteReq({ deviceId: virtualId }),
      changed: deleted,
      said: () => '删除成功！',
      done: () => leave(),
    };
  });

  /** Lets a washer that has dropped out join the mesh network of its store again. */
  const rejoinNetwork = command(() => {
    const { macAddress } = record.device()!;
    // Without an address, any module in the room could answer.
    if (!macAddress) return 'macAddress不存在';
    return {
      ask: { header: '重新配网', message: '1.保证设备处于配网模式; 2.打开蓝牙权限;', confirm: '确定' },
      busy: '配网中,请稍后...',
      // Two steps in a fixed order: the mesh data of the store is fetched first, because joining
      // needs it together with the address.
      send: async () => {
        const { code, data = {} } = await firstValueFrom(
          showers.getMeshInfo({ storeId: record.store()!.id }),
        );
        // Passes the code on without a message, so `failed` has nothing to show for this step.
        if (code !== 0) return { code };
        const { errorCode, errorMessage } = await mesh.join(macAddress, data);
        // The mesh service reports in strings and the reply needs a number: '0' becomes 0,
        // anything else becomes -1 with its message kept for `failed`.
        return { code: errorCode === '0' ? 0 : -1, message: errorMessage };
      },
      changed,
      said: () => '重新配网成功',
      failed: reply => reply?.message && toast.showToast(reply.message),
      reload: () => record.reload(),
    };
  });

  return {
    renumber: renumber(record, {
      save: (deviceNo, { virtualId }) => client.modifyNo({ deviceId: virtualId, deviceNo }),
      changed,
    }),
    replaceQrCode: replaceQrCode(record, {
      // Gets no `changed`, unlike its neighbours: a new code does not mark the page for a list
      // refresh.
      save: (qrCode, { virtualId }) => client.modifyQrCode({ deviceId: virtualId, qrCode }),
    }),
    toggleDisuse: washerDisuse(record, {
      placeholder: '请填写停用说明,10个字以内',
      maxLength: 10,
      isNeeded: true,
      changed,
    }),
    remove,
    forceRemove,
    rejoinNetwork,
  };
}
