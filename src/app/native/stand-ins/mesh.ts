import type { MeshPlugin } from '../mesh';
import type { PluginAnswer } from '../plugin';
import { connect, letGo } from './bluetooth';
import { isGranted } from './permission';
import { played } from './phone';
import { askSandbox } from './sandbox';

let stop = (): void => undefined;

/**
 * Every module joins after two seconds, unless Bluetooth is off or the attempt is stopped. As long as nobody stops it the
 * phone holds on to the module, and no search finds it.
 */
export const mesh = played<MeshPlugin>('ZelmorMeshPlugin', {
  async startConnectMeshBleDevice({ macAddress }) {
    if (!isGranted('bluetoothleOpen')) return { errorCode: '10001', errorMessage: '蓝牙未打开，请打开蓝牙' };
    const module = connect(it => it.macAddress === macAddress.toUpperCase());
    return new Promise<PluginAnswer>(resolve => {
      const joined = setTimeout(async () => {
        await askSandbox('joined', { macAddress: macAddress.toUpperCase() });
        resolve({ errorCode: '0' });
      }, 2000);
      stop = () => {
        clearTimeout(joined);
        void module.then(held => held && letGo(held));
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
