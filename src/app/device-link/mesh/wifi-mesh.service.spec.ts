import { TestBed } from '@angular/core/testing';
import { bluetooth, type BluetoothDevice } from '@native/bluetooth';
import { phone } from '../../native/stand-ins/phone';
import { WifiMeshService } from './wifi-mesh.service';

describe('the search for a Wi-Fi module', () => {
  const hear = (...devices: BluetoothDevice[]) =>
    phone.emit('ZelmorBluetoothlePlugin', 'onBluetoothDeviceFound', { devices });
  /** What a module advertises: its address from the seventh byte on, its serial number at the end. */
  const report = (deviceId: string, localName: string, macAddress: string, meshSN: string) => {
    const advertisHexStr = `0201060BFF51${macAddress}${meshSN}`;
    return { deviceId, localName, advertisHexStr, advertisData: [2, 1], rawData: meshSN };
  };

  beforeEach(async () => {
    phone.permissions = {};
    await bluetooth.openBluetoothAdapter();
    phone.calls = [];
    vi.useFakeTimers();
    vi.stubGlobal('fetch', async () => ({ ok: true, json: async () => [] }));
  });
  afterEach(() => {
    vi.useRealTimers();
    vi.unstubAllGlobals();
  });

  it('gives each module with the serial number once, and switches the adapter off', async () => {
    const found = TestBed.inject(WifiMeshService).getWifiMacAddress('80ab0001');
    await vi.advanceTimersByTimeAsync(1000);
    const mine = report('1', 'qiron_mesh', 'C8F0AB0001FF', '80AB0001');
    hear(
      { deviceId: '9', localName: null },
      { deviceId: '1', localName: 'QIRON_MESH' },
      report('2', 'Karvel', 'C8F0AB0002FF', '80AB0001'),
    );
    hear(mine, report('3', 'QIRON_MESH', 'C8F0AB0003FF', '80AB0003'), { deviceId: '4' });
    hear(mine);
    await vi.advanceTimersByTimeAsync(4000);
    hear(report('5', 'QIRON_MESH', 'C8F0AB0005FF', '80AB0001'));

    expect(await found).toEqual([{ ...mine, macAddress: 'c8f0ab0001ff' }]);
    expect(phone.calls.at(-1)?.call).toBe('ZelmorBluetoothlePlugin.closeBluetoothAdapter');
  });

  it('fails with what the phone says', async () => {
    phone.permissions = { bluetoothleOpen: false };
    const found = TestBed.inject(WifiMeshService).getWifiMacAddress('80AB0001');
    await expect(found).rejects.toMatchObject({ errorCode: '10001' });
  });
});
