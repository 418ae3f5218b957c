/*
 * Prepares the binding of a washer and returns the last request for the caller to send. Modules
 * with Bluetooth are signed for by the platform and then bound through the link; the others are
 * bound by a network request, Wi-Fi mesh modules only after joining their store's network.
 */
import { inject } from '@angular/core';
import type { BoundDevice } from '@api/device-kind.records';
import { ModuleType } from '@api/device.constants';
import { ShowerService } from '@api/shower.service';
import { hasBluetooth } from '@api/washer.constants';
import type { BindWasherRequest } from '@api/washer.records';
import { WasherService } from '@api/washer.service';
import { MeshNetworkService } from '@device-link/mesh/mesh-network.service';
import { tellNoRouter } from '@device-link/mesh/tell-no-router';
import { WifiMeshService } from '@device-link/mesh/wifi-mesh.service';
import { AlertController } from '@ionic/angular';
import type { CommandSteps, Given } from '@ui/flow/command';
import { ownLoading } from '@ui/flow/own-loading';
import { map, tap } from 'rxjs';
import { WasherLinkService } from '../washer-link.service';

type Binding = Pick<CommandSteps<BoundDevice>, 'busy' | 'send'>;

/** How a washer is bound: over Bluetooth or the network. A text says what has failed; undefined ends the tap without a word. */
export function washerBinding() {
  const client = inject(WasherService);
  const link = inject(WasherLinkService);
  const wifi = inject(WifiMeshService);
  const showers = inject(ShowerService);
  const mesh = inject(MeshNetworkService);
  const alerts = inject(AlertController);
  const loading = ownLoading();

  const overBluetooth = async (request: BindWasherRequest, given: Given): Promise<Binding | string> => {
    const sign = await given(client.bleCheckAndSign({ ...request, source: 1 }));
    // Only a Nordic module may go on without a signature.
    if (!sign.signValue && sign.moduleType !== ModuleType.TYPE_BLE_NORDIC) return '验签值不存在';
    const data = { virtualId: sign.virtualId };
    // The link's answer contributes just the code. The `virtualId` is known from the signing step
    // and is added here, where the caller expects it.
    return { send: () => link.bind(sign, request).pipe(map(({ code }) => ({ code, data }))) };
  };

  const overNetwork = (request: BindWasherRequest): Binding => ({
    busy: '绑定中...',
    // Runs on an answer of whatever code, but not when the request errors.
    send: () => client.bindDeviceReq(request).pipe(tap(() => void mesh.stopConnectMeshBleDevice())),
  });

  /** The washer's Wi-Fi module has to join the network of its store first. */
  const overWifi = async (request: BindWasherRequest, storeName: string, given: Given) => {
    const { meshSN } = await given(client.getMeshAddress({ sn: request.qrCodeSn }));
    // A rejection becomes undefined, to tell a search that could not run from one that found
    // nothing, which gives an empty list.
    const modules = await wifi.getWifiMacAddress(meshSN).catch(() => undefined);
    if (!modules) return '请打开蓝牙和定位，并允许App使用';
    if (!modules.length) return '未找到wifi模块';
    const network = await given(showers.getMeshInfo({ storeId: request.storeId }));
    // All three values are needed to join; if one is missing, the operator is told and no text is
    // returned.
    if (!network.routerSSID || !network.routerPass || !network.meshPass) {
      void tellNoRouter(alerts, storeName);
      return undefined;
    }
    const { errorCode, errorMessage } = await mesh.join(modules[0].macAddress, network);
    return errorCode === '0' ? overNetwork(request) : errorMessage;
  };

  return async (
    request: BindWasherRequest,
    storeName: string,
    given: Given,
  ): Promise<Binding | string | undefined> => {
    if (hasBluetooth(request.moduleType)) return overBluetooth(request, given);
    if (request.moduleType !== ModuleType.TYPE_WIFI_MESH) return overNetwork(request);
    void loading.show('配网中,请稍后...');
    // Hides the loading on every outcome, also after a rejection; the request that follows has its
    // own `busy` text.
    return overWifi(request, storeName, given).finally(() => loading.hide());
  };
}
