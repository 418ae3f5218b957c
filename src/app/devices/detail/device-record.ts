import { computed, inject } from '@angular/core';
import type { DeviceDetail, DeviceKey } from '@api/device-kind.records';
import { type AppEvent, EventsBusService } from '@core/events-bus.service';
import type { Reply, RequestOptions } from '@core/request.service';
import type { Setting } from '@ui/flow/certainly';
import type { CommandSteps } from '@ui/flow/command';
import { latest } from '@ui/flow/latest';
import { retry, tap } from 'rxjs';
import { DeviceChangesService, OBEYS_WITHIN_MS, onDeviceChanges } from '../device-changes.service';

/** The call behind a device's detail; the client of a device kind has it. */
export interface DetailSource<Device> {
  getDeviceDetail(device: DeviceKey, options?: RequestOptions): Reply<DeviceDetail<Device>>;
}

/** The device that a detail page is about, as the platform last told of it. The page loads it whenever it appears. */
export class DeviceRecord<Device extends DeviceKey> {
  private readonly changes = inject(DeviceChangesService);
  private readonly events = inject(EventsBusService);
  readonly detail = latest((device: DeviceKey) => this.source.getDeviceDetail(device));

  readonly device = computed(() => this.detail.value()?.device);
  readonly store = computed(() => this.detail.value()?.store);
  readonly simCard = computed(() => this.detail.value()?.simcard);

  /** How many changes there had been when it was last asked for. */
  private known = 0;
  /** How many settings the device has been told of, and not yet had the time to obey. */
  private obeying = 0;
  /** Whether what stands here tells of all that he has done to devices. */
  readonly isCurrent = () => this.detail.state() === 'ready' && this.known === this.changes.count();

  constructor(private readonly source: DetailSource<Device>) {}

  /** Gives the device as it is now, or undefined when the platform did not tell. */
  async load(virtualId: string) {
    this.known = this.changes.count();
    return (await this.detail.load({ virtualId }))?.device;
  }

  async reload() {
    this.known = this.changes.count();
    return (await this.detail.reload())?.device;
  }

  /** After something was done to the device, however it ended: what the operator has read of that is enough. */
  renew() {
    void this.reload({ quiet: true });
  }

  /**
   * What a deletion reloads. The list of this event begins anew; one that was refused, or that nobody knows of, leaves the
   * list as it stands but for the device.
   */
  deletedFrom(list: AppEvent) {
    return () => (how ? this.renew() : this.events.$emit(list));
  }

  /** After a command, shows the device at once and when it has had the time to obey: nobody must command it twice. */
  follow() {
    return this.reload({ quiet: true });
  }

  /** On the side, for the next command may be waiting for an answer of its own, and without a word when it fails. */
  private showOutcome() {
    const virtualId = this.device()?.virtualId;
    // The time of an earlier command is over first: what its record tells of a later one is from before. That one looks, too.
    if (!virtualId || this.obeying) return;
    const changes = this.changes.count();
    const look = this.source.getDeviceDetail({ virtualId }, { quiet: true });
    this.detail.beside(
      look.pipe(
        retry({ count: 3, delay: OBEYS_WITHIN_MS }),
        tap(({ code }) => code === 0 && (this.known = Math.max(this.known, changes))),
      ),
    );
  }

  /** How `certainly` finds out whether a setting has reached the device. */
  shows(isSet: (device: Device) => boolean): Setting<DeviceDetail<Device>> {
    const { virtualId } = this.device()!;
    return {
      look: () => this.source.getDeviceDetail({ virtualId }),
      isSet: now => !!now?.device && isSet(now.device),
    };
  }

  /**
   * What a command does that sets something which the record tells of, such as `setting({ isFree: true }, …)`: a lost answer
   * is made up for by a look, and the page shows at once what the platform has confirmed.
   */
  setting(changes: Partial<Device>, send: Reply): Pick<CommandSteps<unknown>, 'send' | 'reload' | 'changed'> {
    const isSet = this.shows(device =>
      (Object.keys(changes) as (keyof Device)[]).every(key =>
        typeof changes[key] === 'boolean' ? !!device[key] === changes[key] : device[key] === changes[key],
      ),
    );
    return {
      send: () => send,
      reload: failed => failed && this.follow(),
      changed: () => this.told(changes),
    };
  }

  /** Shows what the device has just been told to be until it has had the time to obey, and then the device as it is. */
  told(changes: Partial<Device>) {
    this.obeying++;
    setTimeout(() => this.obeying--, OBEYS_WITHIN_MS);
    this.show(changes);
    const answer = this.follow();
    const known = this.changes.count();
    void answer.then(device => {
      if (!device) return;
      // Until then its record may tell of before: the switch would go back.
      this.show(changes);
      // On a slow line that time is over by now: what has been asked for since would be taken for older than this.
      if (this.changes.count() !== known) this.showOutcome();
    });
  }

  /** Shows at once what the platform has just confirmed, and then the device as it is: on a slow line that takes its time. */
  confirm(changes: Partial<Device>) {
    this.show(changes);
    void this.follow();
  }

  private show(changes: Partial<Device>) {
    this.detail.update(detail => ({ ...detail, device: { ...detail.device, ...changes } }));
  }

  /** Shows a number that the platform has just confirmed. */
  renumber(no: string) {
    this.known = this.changes.count();
    this.detail.update(detail => ({ ...detail, device: { ...detail.device, no } }));
  }
}
