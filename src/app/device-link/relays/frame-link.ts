import type { BluetoothDevice } from '@native/bluetooth';
import { FRAME_SERVICE_UUIDS as UUIDS, READ_RANDOM_FRAME } from '../ble-constants';
import type { BleConnectOptions } from '../ble-operation';
import type { BleRun } from '../ble-run';
import { bufferToMacAddress, createAckFrame, type DevicePackage, FrameAssembler } from '../frames';
import { GattService } from '../gatt-service';

const BETWEEN_PACKAGES_MS = 500;

/** The packages of a frame as the platform takes them. */
export const packagesOf = (frame: readonly DevicePackage[]) => frame.map(({ ab2hexValue }) => ab2hexValue);

/** The talk with one connected device: its frames, our acknowledgements, and what we write to it. */
export class FrameLink {
  /** 12 upper-case digits, as the device itself advertises them. */
  readonly macAddress: string;
  private readonly device: GattService;
  private readonly assembler = new FrameAssembler();
  private readonly arrived: DevicePackage[][] = [];
  private tellOfFrame = (): void => undefined;
  /** The frame that was acknowledged last. */
  private latest = '';

  constructor(
    readonly run: BleRun,
    readonly options: BleConnectOptions,
    { deviceId, advertisData }: BluetoothDevice,
  ) {
    this.macAddress = bufferToMacAddress(advertisData, options.isReverse);
    this.device = new GattService(run, deviceId, UUIDS.UUID);
  }

  /** Asks the device to begin. Whatever it said before belongs to nobody. */
  async open() {
    await this.device.open();
    await this.device.notify(UUIDS.DEVICE_APP_DATA);
    await this.device.notify(UUIDS.DEVICE_APP_ACK);
    this.device.listen(UUIDS.DEVICE_APP_DATA, value => this.take(value));
    await this.device.write(UUIDS.APP_DEVICE_DATA, READ_RANDOM_FRAME);
  }

  async nextFrame() {
    while (!this.arrived.length) {
      await this.run.step(() => new Promise<void>(resolve => (this.tellOfFrame = resolve)));
    }
    return this.arrived.shift()!;
  }

  hasFrame() {
    return this.arrived.length > 0;
  }

  /** A device that missed our acknowledgement says the same again. */
  isRepeated(frame: DevicePackage[]) {
    return packagesOf(frame).join() === this.latest;
  }

  async acknowledge(frame: DevicePackage[]) {
    this.latest = packagesOf(frame).join();
    // The device may go on before the phone has noticed that the acknowledgement is written.
    this.assembler.acknowledged(frame);
    await this.device.write(UUIDS.APP_DEVICE_ACK, createAckFrame(frame), this.macAddress);
  }

  /** Writes a command. Devices need the pause after each package. */
  async send(packages: string[] = []) {
    for (const value of packages) {
      await this.device.command(UUIDS.APP_DEVICE_DATA, value.toUpperCase());
      await this.run.delay(BETWEEN_PACKAGES_MS);
    }
  }

  read(characteristic: 'VERSION' | 'SHOWER_READ_PSK2') {
    return this.device.read(UUIDS[characteristic]);
  }

  private take(value: string) {
    const frame = this.assembler.take(value);
    if (!frame) return;
    this.arrived.push(frame);
    this.tellOfFrame();
  }
}
