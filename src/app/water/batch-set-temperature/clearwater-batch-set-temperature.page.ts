/*
 * Sends one water temperature to the chosen devices and polls until each of them counts as set or
 * failed. `execute` checks the number, sets aside the devices that can't take it and sends the
 * rest; the batch key that comes back feeds `follow`, which asks every 3 seconds and merges the
 * answers into `states`. Both counts are derived from `states`, and their sum ends the polling.
 * `phase` leads from 'chosen' through 'sent' to 'settled' and decides whether polling resumes when
 * the page is entered again.
 */
import { Component, computed, inject, signal } from '@angular/core';
import type { ListedWaterDevice } from '@api/water.records';
import { WaterService } from '@api/water.service';
import { EventsBusService } from '@core/events-bus.service';
import { ToastService } from '@core/toast.service';
import type { InStore } from '@devices/device-list/device-list';
import { DeviceOpenerService } from '@devices/device-opener.service';
import { machineTraits } from '@devices/water-devices/machine-traits';
import { IonContent } from '@ionic/angular';
import { NorvubuttonComponent } from '@ui/buttons/norvubutton.component';
import { StepperComponent } from '@ui/buttons/stepper.component';
import { command } from '@ui/flow/command';
import { pollUntil } from '@ui/flow/poll-until';
import { BatchService } from '@ui/holders/batch.service';
import { IconComponent } from '@ui/icons/icon.component';
import { NavHeaderComponent } from '@ui/nav-header/nav-header.component';
import { ModuleTypePipe } from '@ui/pipes/device.pipes';
import { BATCH_HEATING, wrongNumber, step } from '../limits';

type Device = InStore<ListedWaterDevice>;

/** Rows that show before the operator asks for all. */
const FIRST_ROWS = 2;

/** Why a device can't take the command; nothing when it can. */
function refusalOf({ online, is112Device, machineConfiguration, filterCartridgeInfo }: Device) {
  // The first reason wins, so an unsupported device that is offline is reported as offline. Only
  // an exact 0 counts as offline; a missing value passes.
  if (online === 0) return '设备离线';
  if (!is112Device) return '设备不支持';
  // The traits are worked out only when there are both a configuration and at least one cartridge.
  // A device that lacks either isn't refused on this ground.
  const isConfigured = !!machineConfiguration && !!filterCartridgeInfo?.length;
  const isInvalid =
    isConfigured && machineTraits(machineConfiguration, filterCartridgeInfo).hasInvalidFilters;
  return isInvalid ? '物联网功能已失效' : '';
}

/** Heats the water of many devices alike, and follows what becomes of it on each. */
@Component({
  selector: 'app-clearwater-batch-set-temperature',
  imports: [
    IconComponent,
    IonContent,
    ModuleTypePipe,
    NavHeaderComponent,
    NorvubuttonComponent,
    StepperComponent,
  ],
  templateUrl: './clearwater-batch-set-temperature.page.html',
  styles: `
    .progress {
      display: flex;
      gap: var(--s8);
    }
    .entry > p {
      flex-wrap: wrap;
    }
  `,
})
export class ClearwaterBatchSetTemperaturePage {
  private readonly client = inject(WaterService);
  private readonly events = inject(EventsBusService);
  private readonly toast = inject(ToastService);
  protected readonly opener = inject(DeviceOpenerService);

  /** Those of this opening: another list may choose others while a device lies over this page. */
  protected readonly devices = inject(BatchService).batchList as Device[];
  protected readonly temperature = signal<string | number>(95);
  /** By virtual id: none until it was sent, then empty until the device has answered, "1" set, "0" failed. */
  protected readonly states = signal<Record<string, string>>({});
  protected readonly refusals = signal<Record<string, string>>({});
  protected readonly phase = signal<'chosen' | 'sent' | 'settled'>('chosen');
  protected readonly showingAll = signal(false);

  protected readonly shown = computed(() =>
    this.showingAll() ? this.devices : this.devices.slice(0, FIRST_ROWS),
  );
  protected readonly hasMore = this.devices.length > FIRST_ROWS;
  protected readonly succeeded = computed(() => this.count('1'));
  protected readonly failed = computed(() => this.count('0'));

  private batchKey = '';
  private readonly results = pollUntil((batchKey: string) => ({
    every: 3000,
    ask: () => this.client.getBatchSetTemperatureRes({ batchKey }),
    seen: (answer: Record<string, string>) => this.states.update(states => ({ ...states, ...answer })),
    // Refused devices count as failed from the start. With 5 devices of which 2 were refused,
    // polling ends once the other 3 have answered "1" or "0".
    reached: () => this.succeeded() + this.failed() === this.devices.length,
  }));

  /** A tap on a device leads away, and back. */
  ionViewWillEnter() {
    if (this.phase() === 'sent') void this.follow();
  }

  ionViewWillLeave() {
    this.results.stop();
  }

  private async follow() {
    // Without a truthy outcome the phase stays 'sent', so the next entry of the page takes up the
    // same batch key again.
    if (!(await this.results(this.batchKey))) return;
    this.phase.set('settled');
    this.events.$emit('clearWaterDeviceListRefresh');
    void this.toast.showToast('设置完成！');
  }

  protected step(by: 1 | -1) {
    this.temperature.update(value => step(value, by, BATCH_HEATING, text => this.toast.showToast(text)));
  }

  protected readonly execute = command(() => {
    const wrong = wrongNumber(this.temperature(), BATCH_HEATING);
    if (wrong) return wrong;
    const refusals = this.devices.map(device => [device.virtualId, refusalOf(device)]);
    const refused = refusals.filter(([, reason]) => reason);
    this.refusals.set(Object.fromEntries(refused));
    // Drops the states of an earlier run and marks refused devices as failed at once, since they
    // aren't part of the request and no answer is awaited for them.
    this.states.set(Object.fromEntries(refused.map(([id]) => [id, '0'])));
    const deviceIds = refusals.filter(([, reason]) => !reason).map(([id]) => id);
    // When every device was refused, the page settles without a request, a list refresh or a
    // toast.
    if (!deviceIds.length) {
      this.phase.set('settled');
      return undefined;
    }
    const temperature = Number(this.temperature());
    return {
      send: () => this.client.batchSetWaterTemperature({ deviceIds, temperature }),
      done: batch => {
        this.batchKey = batch?.batchKey ?? '';
        this.phase.set('sent');
        // Merging keeps the "0" of the refused devices, while those just sent start out empty and
        // so are in neither count.
        this.states.update(states => ({ ...states, ...Object.fromEntries(deviceIds.map(id => [id, ''])) }));
        void this.follow();
      },
    };
  });

  private count(wanted: string) {
    return this.devices.filter(({ virtualId }) => this.states()[virtualId] === wanted).length;
  }
}
