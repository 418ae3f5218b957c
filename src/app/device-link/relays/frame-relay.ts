import { inject } from '@angular/core';
import { BleApiService, type BleCommand, type DevicePackages, type FrameVerdict } from '@api/ble-api.service';
import type { Reply } from '@core/request.service';
import type { BluetoothDevice } from '@native/bluetooth';
import type { BleConnectOptions } from '../ble-operation';
import type { BleRun } from '../ble-run';
import type { DevicePackage } from '../frames';
import { FrameLink, packagesOf } from './frame-link';

/**
 * Lets a device and the platform talk through the phone, which reads nothing of it: the frames of the device are reported,
 * the commands of the platform are written. Every talk begins with a frame that holds a random number; how it goes on
 * differs by kind.
 */
export abstract class FrameRelay {
  protected readonly api = inject(BleApiService);
  /** What a refused report is called; without it, the platform's own words. */
  protected readonly refusal: string | undefined = '上报接口报错';

  protected abstract report(link: FrameLink, packages: string[]): Reply<FrameVerdict>;
  /** What follows the random number. The operation has succeeded when it is through. */
  protected abstract talk(link: FrameLink): Promise<void>;

  async connect(options: BleConnectOptions, device: BluetoothDevice, run: BleRun) {
    const link = new FrameLink(run, options, device);
    await link.open();
    await this.passOn(link, await link.nextFrame());
    await this.talk(link);
  }

  /** Reports a frame, and acknowledges it once the platform has it. */
  protected async passOn(link: FrameLink, frame: DevicePackage[]) {
    await link.run.ask(this.report(link, packagesOf(frame)), this.refusal);
    await link.acknowledge(frame);
  }

  /** Asks for a command and begins to write it. What the device has said before that is no answer to it. */
  protected async command(link: FrameLink, command: Reply<DevicePackages>) {
    const reply = await link.run.ask(command);
    while (link.hasFrame()) await this.passOn(link, await link.nextFrame());
    link.run.beside(link.send(reply?.packages));
  }

  /** The next frame that says something new; it has yet to be passed on. */
  protected async answer(link: FrameLink) {
    let frame = await link.nextFrame();
    while (link.isRepeated(frame)) {
      await this.passOn(link, frame);
      frame = await link.nextFrame();
    }
    return frame;
  }
}

/** The command of an operation by the name that the platform knows; a bind brings the device's new place along. */
export function commandFor({ options, macAddress }: FrameLink): BleCommand {
  const { optionType, params } = options;
  if (optionType === 'bind') return { cmdType: 'psk2', macAddress, ...params };
  const cmdType = optionType === 'delete' ? 'unbind' : (params as { cmd: string }).cmd;
  return { cmdType, macAddress };
}
