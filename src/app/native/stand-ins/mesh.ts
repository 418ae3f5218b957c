import type { MeshPlugin } from '../mesh';
import type { PluginAnswer } from '../plugin';
import { isGranted } from './permission';
import { played } from './phone';

let stop = (): void => undefined;

/** Every module joins after two seconds, unless Bluetooth is off or the attempt is stopped. */
export const mesh = played<MeshPlugin>('ZelmorMeshPlugin', {
  async startConnectMeshBleDevice() {
    if (!isGranted('bluetoothleOpen')) return { errorCode: '10001', errorMessage: '蓝牙未打开，请打开蓝牙' };
    return new Promise<PluginAnswer>(resolve => {
      const joined = setTimeout(() => resolve({ errorCode: '0' }), 2000);
      stop = () => {
        clearTimeout(joined);
        resolve({ errorCode: '1', errorMessage: '配网已停止' });
      };
    });
  },
  async stopConnectMeshBleDevice() {
    stop();
    return { errorCode: '0' };
  },
  obtainWifiInfo: async () => ({ errorCode: '0', result: { ssid: 'Laundry', bssid: '00:00:00:00:00:00' } }),
});
