import type { NearbyDevice } from '../src/app/native/stand-ins/simulated-devices';

/** A code that stands on a device, a bottle or a card, with the words under which the scanner offers it. */
export interface Code {
  name: string;
  /** "{host}" in it becomes the sandbox's own. */
  code: string;
}

/**
 * What a phone meets outside the app. Each area adds its own, and the browser's sheets offer it:
 * `world.the(Surroundings).codes.push(() => washers.map(({ no, qrCode }) => ({ name: `洗衣机 ${no}`, code: qrCode })))`.
 */
export class Surroundings {
  readonly codes: (() => Code[])[] = [];
  /** Devices within reach of the phone's Bluetooth. */
  readonly devices: (() => NearbyDevice[])[] = [];
  /** Takes the order text that Alipay was opened with; true when it was one of this area, and is paid now. */
  readonly payments: ((orderInfo: string) => boolean)[] = [];
  /** Hears which Wi-Fi module the phone has led into the network of its store. */
  readonly joins: ((macAddress: string) => void)[] = [];

  allCodes() {
    return this.codes.flatMap(list => list());
  }

  allDevices() {
    return this.devices.flatMap(list => list());
  }

  pay(orderInfo: string) {
    return this.payments.some(take => take(orderInfo));
  }
}
