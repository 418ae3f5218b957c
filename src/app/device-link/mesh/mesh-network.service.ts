import { inject, Injectable } from '@angular/core';
import type { MeshInfo } from '@api/shower.records';
import { ToastService } from '@core/toast.service';
import { mesh, type MeshProvisioning } from '@native/mesh';
import { type PluginAnswer, succeeded } from '@native/plugin';

/** Lets Wi-Fi modules join a mesh network; the phone reaches them over Bluetooth. */
@Injectable({ providedIn: 'root' })
export class MeshNetworkService {
  private readonly toast = inject(ToastService);

  /**
   * Lets a module join the network of its store; `errorCode` "0" is success, and anything else has ended the attempt.
   * After a success call `stopConnectMeshBleDevice` once the device is bound, and in any case when the screen is left.
   */
  async join(macAddress: string, network: Partial<MeshInfo>): Promise<PluginAnswer> {
    const record = {
      macAddress,
      ssid: network.routerSSID ?? '',
      bssid: '00:00:00:00:00:00',
      password: network.routerPass ?? '',
      meshId: network.meshId ?? '',
      meshPassword: network.meshPass ?? '',
    };
    const failure = { errorCode: '-1', errorMessage: '配网失败，请重试' };
    const answer = await this.startConnectMeshBleDevice(record).catch(() => failure);
    if (!succeeded(answer)) void this.stopConnectMeshBleDevice();
    return answer;
  }

  /** Gives the plugin's answer whatever it is: `errorCode` "0" is success. Fails when there is none. */
  async startConnectMeshBleDevice(record: MeshProvisioning): Promise<PluginAnswer> {
    const answer = await mesh.startConnectMeshBleDevice(record);
    if (!answer) throw new Error('The mesh plugin gave no answer');
    return answer;
  }

  /** Ends the attempt, if one runs. Nobody has to wait for it or to mind its failure. */
  stopConnectMeshBleDevice() {
    return this.resultOf(mesh.stopConnectMeshBleDevice());
  }

  /** The Wi-Fi network that the phone is in. */
  obtainWifiInfo() {
    return this.resultOf(mesh.obtainWifiInfo());
  }

  private resultOf(call: Promise<PluginAnswer>): Promise<unknown> {
    const result = call.then(answer => {
      if (succeeded(answer)) return answer.result;
      if (answer?.errorMessage) this.toast.showToast(answer.errorMessage);
      throw answer;
    });
    result.catch(() => undefined);
    return result;
  }
}
