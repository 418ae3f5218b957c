import { DestroyRef, inject } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import type { BoundDevice } from '@api/device-kind.records';
import { ModuleType } from '@api/device.constants';
import type { BindWasherRequest } from '@api/washer.records';
import { WasherService } from '@api/washer.service';
import type { Reply, ReplyEnvelope } from '@core/request.service';
import { ToastService } from '@core/toast.service';
import { bindProof, isBoundAsAsked, standsAt } from '@devices/bind/bind-proof';
import { MeshNetworkService } from '@device-link/mesh/mesh-network.service';
import { WifiMeshService } from '@device-link/mesh/wifi-mesh.service';
import { ownLoading } from '@ui/flow/own-loading';
import { defer, firstValueFrom, of, tap } from 'rxjs';
import { WasherLinkService } from '../washer-link.service';

const { TYPE_BLE_NORDIC, TYPE_NB_BLE, TYPE_BLE_CYPRESS, TYPE_WIFI_MESH } = ModuleType;

/** The ways to bind a washer. Whichever it takes, `code` 0 means that the washer is bound, and failures are reported. */
export function washerBinding() {
  const client = inject(WasherService);
  const link = inject(WasherLinkService);
  const wifi = inject(WifiMeshService);
  const mesh = inject(MeshNetworkService);
  const toast = inject(ToastService);
  const screen = inject(DestroyRef);
  const loading = ownLoading();
  const proof = bindProof();
  /** He has left the page: whatever comes then, the phone does nothing more beside the washer. */
  let isStopped = false;

  const overNetwork = (request: BindWasherRequest, answered: () => void) => {
    if (!isStopped) toast.showLoading('绑定中...');
    return client.bindDeviceReq(request).pipe(tap(answered));
  };

  const overBluetooth = async (
    request: BindWasherRequest,
    answered: () => void,
  ): Promise<ReplyEnvelope<BoundDevice>> => {
    toast.showLoading('绑定中...');
    // Who leaves meanwhile may come back for another try, which must not wait for this one.
    const signing = client.bleCheckAndSign({ ...request, source: 1 }).pipe(takeUntilDestroyed(screen));
    const signed = await firstValueFrom(signing, { defaultValue: undefined });
    if (signed?.code !== 0 || isStopped) return { code: signed?.code || -1 };
    const sign = signed.data;
    if (!sign || (!sign.signValue && sign.moduleType !== TYPE_BLE_NORDIC)) {
      toast.showToast('验签值不存在');
      return { code: -1 };
    }
    const isDone = () => isBoundAsAsked(proof(request.qrCode, client, standsAt(request)));
    const result = await firstValueFrom(link.bind(sign, request, isDone));
    if (result.code === 0) answered();
    return { ...result, data: { virtualId: sign.virtualId } };
  };

  /** Lets the washer's Wi-Fi module join the network of its store; true when it is in. */
  const joinNetwork = async ({ qrCodeSn, storeId }: BindWasherRequest) => {
    const { code, data } = await firstValueFrom(client.getMeshAddress({ sn: qrCodeSn }));
    if (code !== 0) return false;

    const serial = data?.meshSN;
    const modules = serial ? await wifi.getWifiMacAddress(serial).catch(() => undefined) : [];
    if (!modules?.length) {
      toast.showToast(modules ? '未找到wifi模块' : '请打开蓝牙和定位，并允许App使用');
      return false;
    }
    const { code: answer, data: network } = await wifi.getMeshInfo({ storeId });
    if (answer !== 0 || isStopped) return false;
    if (!network?.routerSSID || !network.routerPass || !network.meshPass) {
      toast.showToast('该营业点尚未选择路由器，请先到营业点中设置');
      return false;
    }

    const { errorCode, errorMessage } = await mesh.join(modules[0].macAddress, network);
    if (isStopped) return false;
    if (errorCode !== '0' && errorMessage) toast.showToast(errorMessage);
    return errorCode === '0';
  };

  const overMesh = async (request: BindWasherRequest, answered: () => void) => {
    loading.show('配网中,请稍后...');
    const hasJoined = await joinNetwork(request).finally(loading.hide);
    if (!hasJoined) return { code: -1 };
    // Whatever the platform says: a module that the phone holds on to could not be found by the next try.
    return firstValueFrom(overNetwork(request, answered)).finally(() => void mesh.stopConnectMeshBleDevice());
  };

  const ways: Record<number, typeof overMesh | undefined> = {
    [TYPE_BLE_NORDIC]: overBluetooth,
    [TYPE_NB_BLE]: overBluetooth,
    [TYPE_BLE_CYPRESS]: overBluetooth,
    [TYPE_WIFI_MESH]: overMesh,
  };

  return {
    /** `answered` runs once the platform, or the washer over Bluetooth, has answered to the bind itself. */
    bind: (request: BindWasherRequest, answered: () => void): Reply<BoundDevice> => {
      isStopped = false;
      const besideIt = ways[request.moduleType];
      // `certainly` has looked before this, and a slow line gave him the time to leave.
      return defer(() =>
        besideIt && isStopped
          ? of<ReplyEnvelope<BoundDevice>>({ code: -1 })
          : (besideIt ?? overNetwork)(request, answered),
      );
    },
    /** For a page that is left. */
    stop: () => {
      isStopped = true;
      loading.hide();
      toast.hideLoading();
      void mesh.stopConnectMeshBleDevice();
    },
  };
}
