import { nativePlugin, type PluginAnswer } from './plugin';

/** What a Wi-Fi module needs to join the mesh network of its store. */
export interface MeshProvisioning {
  /** Of the module: 12 hexadecimal digits without separators. */
  macAddress: string;
  ssid: string;
  bssid: string;
  password: string;
  meshId: string;
  meshPassword: string;
}

export interface MeshPlugin {
  /** Hands the settings to the module over Bluetooth; answers when it has joined, or can't. */
  startConnectMeshBleDevice(record: MeshProvisioning): Promise<PluginAnswer>;
  /** Ends the attempt that is running. */
  stopConnectMeshBleDevice(): Promise<PluginAnswer>;
  /** The Wi-Fi network that the phone is in. */
  obtainWifiInfo(): Promise<PluginAnswer>;
}

export const mesh = nativePlugin<MeshPlugin>('ZelmorMeshPlugin', () =>
  import('./stand-ins/mesh').then(it => it.mesh),
);
