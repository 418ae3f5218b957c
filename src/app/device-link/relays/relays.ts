import { Injectable } from '@angular/core';
import type { DevicePackages } from '@api/ble-api.service';
import type { Reply } from '@core/request.service';
import { type FrameLink, packagesOf } from './frame-link';
import { commandFor, FrameRelay } from './frame-relay';

const SILENT_SHOWER_MS = 5000;

/** One command; then the device speaks until the platform calls the exchange over. */
abstract class UntilOverRelay extends FrameRelay {
  protected abstract control(link: FrameLink): Reply<DevicePackages>;

  protected talk(link: FrameLink): Promise<void> {
    link.run.beside(link.run.ask(this.control(link)).then(reply => link.send(reply?.packages)));
    return new Promise(finish => link.run.beside(this.carry(link, finish)));
  }

  private async carry(link: FrameLink, finish: () => void) {
    for (;;) {
      const frame = await link.nextFrame();
      const verdict = link.run.ask(this.report(link, packagesOf(frame)));
      link.run.beside(verdict.then(data => data?.isOver === 1 && finish()));
      await link.acknowledge(frame);
    }
  }
}

@Injectable({ providedIn: 'root' })
export class WasherBleService extends UntilOverRelay {
  protected report({ macAddress, options }: FrameLink, packages: string[]) {
    return this.api.washerBleReport({ macAddress, virtualId: options.deviceId, packages });
  }

  protected control(link: FrameLink) {
    return this.api.washerBleControl(commandFor(link));
  }
}

@Injectable({ providedIn: 'root' })
export class ControlBoxBleService extends UntilOverRelay {
  protected report({ macAddress, options }: FrameLink, packages: string[]) {
    const { subOpenStatus } = options.params as { subOpenStatus?: number[] };
    return this.api.controlBoxBleReport({ macAddress, virtualId: options.deviceId, subOpenStatus, packages });
  }

  protected control(link: FrameLink) {
    return this.api.controlBoxBleControl(commandFor(link));
  }
}

/** Asks each port of a power controller for its order and then for its state. */
@Injectable({ providedIn: 'root' })
export class ControlBoxSyncBleService extends ControlBoxBleService {
  protected override async talk(link: FrameLink) {
    const { macAddress } = link;
    for (const deviceIndex of [1, 2]) {
      for (const cmdType of ['queryOrderStatus', 'queryDeviceStatus']) {
        await this.command(link, this.api.controlBoxBleControl({ cmdType, deviceIndex, macAddress }));
        await this.passOn(link, await this.answer(link));
      }
    }
  }
}

@Injectable({ providedIn: 'root' })
export class ShowerBleService extends FrameRelay {
  protected override readonly refusal = undefined;

  protected report({ macAddress }: FrameLink, packages: string[]) {
    return this.api.showerBleReport({ macAddress, packages });
  }

  protected async talk(link: FrameLink) {
    if (link.options.optionType === 'version') return this.reportVersion(link);
    await this.command(link, this.control(link));

    const answer = this.answer(link);
    const answered = answer.then(async frame => {
      await this.passOn(link, frame);
      if (link.options.optionType === 'bind') await this.reportVersion(link);
    });
    // The run may end before anybody waits for this.
    answered.catch(() => undefined);
    const isSilent = await Promise.race([
      answer.then(() => false),
      link.run.delay(SILENT_SHOWER_MS).then(() => true),
    ]);
    // A silent shower may have obeyed: what it keeps tells. Its answer may still come first.
    await (isSilent ? Promise.race([answered, this.reportKey(link)]) : answered);
  }

  private control({ macAddress, options }: FrameLink): Reply<DevicePackages> {
    const { optionType, params, deviceId } = options;
    if (optionType === 'bind') return this.api.showerBleBind({ macAddress, ...params });
    if (optionType === 'delete') return this.api.showerBleUnbind({ macAddress, deviceId });
    return this.api.showerBleShowControl({ macAddr: macAddress, deviceId, cmd: 'a0' });
  }

  private async reportVersion(link: FrameLink) {
    const bleVersion = await link.read('VERSION');
    await link.run.ask(this.api.showerBleVersion({ deviceId: link.options.deviceId, bleVersion }));
  }

  private async reportKey(link: FrameLink) {
    const { optionType } = link.options;
    const action = optionType === 'delete' ? 'unbind' : optionType;
    const data = await link.read('SHOWER_READ_PSK2');
    await link.run.ask(this.api.showerBlePskStatus({ macAddr: link.macAddress, data, action }));
  }
}

/** Tries one command against the platform's test paths. No screen uses it. */
@Injectable({ providedIn: 'root' })
export class ControlBoxVersionTestBleService extends FrameRelay {
  protected report({ macAddress }: FrameLink, packages: string[]) {
    return this.api.testBleReport({ macAddress, packages });
  }

  protected async talk(link: FrameLink) {
    await this.command(link, this.api.testBleControl(commandFor(link)));
    await this.passOn(link, await this.answer(link));
  }
}
