import { Component, computed, inject, signal } from '@angular/core';
import type { Id } from '@api/values';
import type { ListedWasher } from '@api/washer.records';
import { ToastService } from '@core/toast.service';
import type { InStore } from '@devices/device-list/device-list';
import { IonContent, IonFooter, NavController } from '@ionic/angular';
import { NorvubuttonComponent } from '@ui/buttons/norvubutton.component';
import { command } from '@ui/flow/command';
import { BatchService } from '@ui/holders/batch.service';
import { NavHeaderComponent } from '@ui/nav-header/nav-header.component';
import { PopupCustomComponent } from '@ui/popups/popup-custom.component';
import { programStart } from '../program-start';
import { isDrum } from '../washer-types';
import { BatchDeviceItemComponent } from './batch-device-item.component';
import { refusalsOf } from './batch-checks';
import { startOnce } from './start-once';

/** The last look at the washers that are about to run one program together. */
@Component({
  selector: 'app-washer-start-prepare',
  imports: [
    BatchDeviceItemComponent,
    IonContent,
    IonFooter,
    NavHeaderComponent,
    NorvubuttonComponent,
    PopupCustomComponent,
  ],
  templateUrl: './washer-start-prepare.page.html',
  styles: `
    .summary {
      display: block;
    }
    .refusal {
      padding-block: var(--s8);
    }
  `,
})
export class WasherStartPreparePage {
  private readonly batch = inject(BatchService);
  private readonly toast = inject(ToastService);
  protected readonly nav = inject(NavController);
  private readonly complete = programStart();
  private readonly startOnce = startOnce();

  protected readonly program = signal(this.batch.batchItem);
  protected readonly washers = signal<InStore<ListedWasher>[]>([]);
  /** What stands in the way; only another choice of washers helps. */
  protected readonly refusals = computed(() => refusalsOf(this.washers(), Number(this.program().type)));
  protected readonly quiet = {
    backgroundColor: 'var(--surface)',
    borderColor: 'var(--accent)',
    color: 'var(--accent)',
  };
  protected readonly refusing = signal(false);

  protected readonly start = command<void, { recordId: Id }>(async () => {
    // A page that was reloaded has lost its washers.
    if (!this.washers().length) void this.toast.showToast('请至少选择1台设备');
    this.refusing.set(this.refusals().length > 0);
    if (!this.washers().length || this.refusing()) return undefined;
    const request = await this.complete({
      cmd: String(this.program().cmd),
      virtualIds: this.washers().map(({ virtualId }) => virtualId),
      hasDrum: this.washers().some(isDrum),
      cold: ['spin', 'highTempSelfClean'],
    });
    return (
      request && {
        busy: '指令下发中...',
        send: () => this.startOnce(request),
        done: reply => reply && this.nav.navigateForward(['/washer-home/batch-running', reply.recordId]),
      }
    );
  });

  /** The same page may come back for another choice. */
  ionViewWillEnter() {
    this.program.set(this.batch.batchItem);
    this.washers.set(this.batch.batchList as InStore<ListedWasher>[]);
  }
}
