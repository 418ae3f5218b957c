/*
 * Shows the washers chosen for a batch start, and starts them after a last check. The choice isn't
 * passed to the page: it is read from `BatchService`, which has to be filled before the page is
 * entered. A tap on start first looks at `refusals`, then lets `programStart` complete the
 * request, then sends it, and at last opens the page of the new record.
 */
import { Component, computed, inject, signal } from '@angular/core';
import type { Id } from '@api/values';
import type { ListedWasher } from '@api/washer.records';
import { WasherService } from '@api/washer.service';
import { isDrum } from '@api/washer-types';
import type { InStore } from '@devices/device-list/device-list';
import { IonContent, IonFooter, NavController } from '@ionic/angular';
import { QUIET_BUTTON } from '@ui/buttons/button-styles';
import { NorvubuttonComponent } from '@ui/buttons/norvubutton.component';
import { command } from '@ui/flow/command';
import { BatchService } from '@ui/holders/batch.service';
import { NavHeaderComponent } from '@ui/nav-header/nav-header.component';
import { PopupCustomComponent } from '@ui/popups/popup-custom.component';
import { programStart } from '../program-start';
import { BatchDeviceItemComponent } from './batch-device-item.component';
import { wrongBatch } from './batch-checks';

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
  private readonly client = inject(WasherService);
  private readonly batch = inject(BatchService);
  protected readonly nav = inject(NavController);
  /**
   * `programStart` calls `inject`, so it is set up here and not within the command.
   */
  private readonly complete = programStart();

  protected readonly program = signal(this.batch.batchItem);
  /**
   * Empty until the page is entered. `wrongBatch` finds nothing wrong with an empty list, so no
   * refusal shows up before that.
   */
  protected readonly washers = signal<InStore<ListedWasher>[]>([]);
  /** What stands in the way; only another choice of washers helps. */
  protected readonly refusals = computed(() => wrongBatch(this.washers(), Number(this.program().type)));
  protected readonly quiet = QUIET_BUTTON;
  protected readonly refusing = signal(false);

  protected readonly start = command<void, { recordId: Id }>(async (_, given) => {
    // Set on each tap in both directions, so a refusal from an earlier choice does not linger.
    // When there is one, the command ends before any question or request.
    this.refusing.set(this.refusals().length > 0);
    if (this.refusing()) return undefined;
    // A temperature is asked for when a drum is among the washers and the program isn't in `cold`.
    // A drum with `spin` sends just the command and the ids; with a program that is neither in
    // `cold` nor `selfClean`, choosing 60℃ adds `temperature: 5`.
    const choice = {
      cmd: String(this.program().cmd),
      virtualIds: this.washers().map(({ virtualId }) => virtualId),
      hasDrum: this.washers().some(isDrum),
      cold: ['spin', 'highTempSelfClean'],
    };
    const request = await given(this.complete(choice, given));
    return {
      send: () => this.client.batchStartReq(request),
      // The reply may come without data, and then there is no record to open.
      done: started => started && this.nav.navigateForward(['/washer-home/batch-running', started.recordId]),
    };
  });

  /** The same page may come back for another choice. */
  ionViewWillEnter() {
    // Ionic can keep a page alive beneath others, and its fields are not initialised again on
    // return. So both signals are read anew at each entry.
    this.program.set(this.batch.batchItem);
    this.washers.set(this.batch.batchList as InStore<ListedWasher>[]);
  }
}
