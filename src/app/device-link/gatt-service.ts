import { bluetooth, onBLECharacteristicValueChange } from '@native/bluetooth';
import { done } from '@native/plugin';
import type { BleRun } from './ble-run';

/** One service of a connected device and its characteristics, as a run uses them. Values are hexadecimal texts. */
export class GattService {
  constructor(
    private readonly run: BleRun,
    private readonly deviceId: string,
    private readonly serviceId: string,
  ) {}

  /** Must come first. Gives the characteristics that the device has. */
  async open(): Promise<string[]> {
    const { deviceId, serviceId } = this;
    await this.run.step(() => done(bluetooth.getBLEDeviceServices({ deviceId })));
    const { characteristics = [] } = await this.run.step(() =>
      done(bluetooth.getBLEDeviceCharacteristics({ deviceId, serviceId })),
    );
    return characteristics.map(({ uuid }) => uuid.toUpperCase());
  }

  async read(characteristicId: string): Promise<string> {
    const { result } = await this.run.step(() =>
      done(bluetooth.readBLECharacteristicValue({ ...this.at(characteristicId), isSync: true })),
    );
    return result?.value ?? '';
  }

  /** `address` is the device's MAC address, which goes with acknowledgements. */
  async write(characteristicId: string, value: string, address?: string) {
    const options = { ...this.at(characteristicId), value, ...(address && { address }) };
    await this.run.step(() => done(bluetooth.writeBLECharacteristicValue(options)));
  }

  /** Writes what the device has to do. */
  async command(characteristicId: string, value: string) {
    this.run.isCommanded = true;
    await this.write(characteristicId, value);
  }

  async notify(characteristicId: string) {
    const options = { ...this.at(characteristicId), state: true };
    await this.run.step(() => done(bluetooth.notifyBLECharacteristicValueChange(options)));
  }

  /** Hears what the device says of itself through this characteristic, until the run ends. */
  listen(characteristicId: string, handler: (value: string) => void) {
    const stop = onBLECharacteristicValueChange(({ result }) => {
      if (result.characteristicId.toUpperCase() === characteristicId) handler(result.value);
    });
    this.run.atEnd(stop);
  }

  private at(characteristicId: string) {
    return { deviceId: this.deviceId, serviceId: this.serviceId, characteristicId };
  }
}
