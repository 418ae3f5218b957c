import { Component, computed, effect, inject, input, signal } from '@angular/core';
import { isBatchStartOver } from '@api/washer.constants';
import type { BatchStartDevice, BatchStartRecord } from '@api/washer.records';
import { WasherService } from '@api/washer.service';
import { IonContent } from '@ionic/angular';
import { LoadStateComponent } from '@ui/empty/load-state.component';
import { latest } from '@ui/flow/latest';
import { pollUntil } from '@ui/flow/poll-until';
import { NavHeaderComponent } from '@ui/nav-header/nav-header.component';
import { TimeFormatPipe } from '@ui/pipes/time.pipes';
import { Cmd2NamePipe } from '@ui/pipes/washer.pipes';
import { InfoRowComponent } from '@ui/rows/info-row.component';
import { SendStatusPipe } from './batch-status.pipes';
import { RunningDeviceItemComponent } from './running-device-item.component';

interface Batch {
  record: BatchStartRecord;
  devices: BatchStartDevice[];
}

const isFinished = ({ record }: Batch) => isBatchStartOver(record?.status);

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
    SendStatusPipe,
    TimeFormatPipe,
  ],
  template: `
    <app-nav-header title="启动设备" />
    <ion-content>
      <main class="page">
        @if (loading.state() !== 'ready') {
          <app-load-state [of]="loading" />
        }
        @if (batch(); as batch) {
          <section class="card">
            <app-info-row class="is-one-line" label="启动记录：" [value]="batch.record.no" />
            <app-info-row label="启动程序：" [value]="batch.record.cmdType | cmd2Name" />
            <app-info-row label="创建时间：" [value]="batch.record.createAt | timeFormat: 'ms'" />
            <app-info-row label="操作人：" [value]="batch.record.manager" />
            <app-info-row label="状态：">
              <b>{{ batch.record.status | sendStatus }}</b>
            </app-info-row>
            <p class="row">共{{ batch.record.deviceCount }}台设备</p>
          </section>

          <section class="card">
            <header class="section-title"><h2>设备明细</h2></header>
            @for (device of batch.devices; track $index) {
              <app-running-device-item [item]="device" />
            }
          </section>
        }
      </main>
    </ion-content>
  `,
})
export class WasherBatchRunningPage {
  private readonly client = inject(WasherService);

  readonly recordId = input('');

  protected readonly batch = signal<Batch | undefined>(undefined);
  /** Nobody asks any more, though the batch may still be under way. */
  private readonly lost = signal(false);
  protected readonly loading = {
    value: this.batch,
    state: computed(() => (this.lost() ? 'failed' : this.batch() ? 'ready' : 'loading')),
    reload: () => this.follow(this.recordId()),
  };

  private readonly first = latest((recordId: string) => this.client.batchStartDetail({ recordId }));
  private readonly poll = pollUntil((recordId: string) => ({
    every: 2000,
    ask: () => this.client.batchStartDetail({ recordId }),
    reached: isFinished,
    seen: batch => this.show(batch),
    refused: () => this.lost.set(true),
  }));

  constructor() {
    effect(() => void this.follow(this.recordId()));
  }

  private show(batch: Batch) {
    if (batch.record) this.batch.set(batch);
  }

  /** A first question that fails is no reason to give up: the record is new. */
  private async follow(recordId: string) {
    this.lost.set(false);
    const batch = await this.first.load(recordId);
    if (batch) this.show(batch);
    if (!batch || !isFinished(batch)) void this.poll(recordId);
  }
}
