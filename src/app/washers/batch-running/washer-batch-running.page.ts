/*
 * Shows the record of a batch start with its washers, and keeps asking while the start is under
 * way. A first request fills `batch`; unless its answer is already final, a poll takes over and
 * writes newer answers into the same signal, which the template reads. The `recordId` input sets
 * this off through an effect, and a retry from the load state takes the same path.
 */
import { Component, effect, inject, input, linkedSignal } from '@angular/core';
import { names } from '@api/names';
import { batchStartStates, isBatchStartOver } from '@api/washer.constants';
import { WasherService } from '@api/washer.service';
import { EventsBusService } from '@core/events-bus.service';
import { IonContent } from '@ionic/angular';
import { LoadStateComponent } from '@ui/empty/load-state.component';
import { latest } from '@ui/flow/latest';
import { pollUntil } from '@ui/flow/poll-until';
import { NavHeaderComponent } from '@ui/nav-header/nav-header.component';
import { TimeFormatPipe } from '@ui/pipes/time.pipes';
import { Cmd2NamePipe } from '@ui/pipes/washer.pipes';
import { InfoRowComponent } from '@ui/rows/info-row.component';
import { tap } from 'rxjs';
import { RunningDeviceItemComponent } from './running-device-item.component';

/** Follows a batch start until the command has reached, or missed, each of its washers. */
@Component({
  selector: 'app-washer-batch-running',
  imports: [
    Cmd2NamePipe,
    InfoRowComponent,
    IonContent,
    LoadStateComponent,
    NavHeaderComponent,
    RunningDeviceItemComponent,
    TimeFormatPipe,
  ],
  template: `
    <app-nav-header title="启动设备" />
    <ion-content>
      <main class="page">
        @if (batch(); as batch) {
          <section class="card">
            <app-info-row class="is-one-line" label="启动记录：" [value]="batch.record.no" />
            <app-info-row label="启动程序：" [value]="batch.record.cmdType | cmd2Name" />
            <app-info-row label="创建时间：" [value]="batch.record.createAt | timeFormat: 'ms'" />
            <app-info-row label="操作人：" [value]="batch.record.manager" />
            <app-info-row label="状态：">
              <b>{{ statusName(batch.record.status) }}</b>
            </app-info-row>
            <p class="row">共{{ batch.record.deviceCount }}台设备</p>
          </section>

          <section class="card">
            <header class="section-title"><h2>设备明细</h2></header>
            @for (device of batch.devices; track $index) {
              <app-running-device-item [item]="device" />
            }
          </section>
        } @else {
          <app-load-state [of]="opening" />
        }
      </main>
    </ion-content>
  `,
})
export class WasherBatchRunningPage {
  private readonly client = inject(WasherService);
  private readonly events = inject(EventsBusService);

  readonly recordId = input('');
  protected readonly statusName = names(batchStartStates);

  /** Also while the first answer is on its way. */
  private wasRunning = true;

  protected readonly first = latest((recordId: string) => this.client.batchStartDetail({ recordId }));
  /**
   * Replaces only `reload`, so that a retry goes through `follow`. The request's own `reload`
   * knows neither `wasRunning` nor the poll.
   */
  protected readonly opening = { ...this.first, reload: () => this.follow(this.recordId()) };
  /** As the newest answer tells of it. */
  protected readonly batch = linkedSignal(() => this.first.value());
  /** A refusal ends it; after a lost answer it goes on. */
  private readonly untilFinished = pollUntil((recordId: string) => ({
    every: 2000,
    // The callback may name `untilFinished` inside its own initializer, because it runs only after
    // a poll was started, when the field is set.
    ask: () =>
      this.client
        .batchStartDetail({ recordId })
        .pipe(tap(({ code }) => code !== 0 && this.untilFinished.stop())),
    // Overwrites the linked signal until `first` delivers a new value, which resets `batch` to
    // that.
    seen: batch => this.batch.set(batch),
    reached: ({ record }) => isBatchStartOver(record.status),
  }));

  constructor() {
    // The effect runs during change detection, when the input has its bound value, and again when
    // the id changes.
    effect(() => void this.follow(this.recordId()));
  }

  /** The washers in the list below have changed, also when nobody has waited for the last. */
  ionViewWillLeave() {
    // The poll does not touch this flag: a start that ended while the page was open still counts,
    // because its washers changed meanwhile. Only a first answer that was already final keeps the
    // list from refreshing.
    if (this.wasRunning) this.events.$emit('washerDeviceListRefresh');
  }

  private async follow(recordId: string) {
    const batch = await this.first.load(recordId);
    this.wasRunning = !isBatchStartOver(batch?.record.status);
    // Nobody waits for the poll here; its answers arrive through `seen`.
    if (this.wasRunning) void this.untilFinished(recordId);
  }
}
