import { Component, computed, DestroyRef, inject, signal } from '@angular/core';
import type { DeviceFilters, Filter } from '@api/device-kind.records';
import type { Id } from '@api/values';
import type { ListedWasher } from '@api/washer.records';
import { WasherService } from '@api/washer.service';
import type { Reply } from '@core/request.service';
import { ToastService } from '@core/toast.service';
import { DeviceChangesService } from '@devices/device-changes.service';
import type { InStore } from '@devices/device-list/device-list';
import { storeNamesAmong } from '@devices/store-names';
import { IonContent, IonFooter, NavController } from '@ionic/angular';
import { QUIET_BUTTON } from '@ui/buttons/button-styles';
import { NorvubuttonComponent } from '@ui/buttons/norvubutton.component';
import { command } from '@ui/flow/command';
import { BatchService } from '@ui/holders/batch.service';
import { NavHeaderComponent } from '@ui/nav-header/nav-header.component';
import { PopupCustomComponent } from '@ui/popups/popup-custom.component';
import { map, of, switchMap } from 'rxjs';
import { programStart } from '../program-start';
import { startOnce } from '../start-once';
import { isDrum } from '../washer-types';
import { BatchDeviceItemComponent } from './batch-device-item.component';
import { refusalsOf } from './batch-checks';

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
  private readonly screen = inject(DestroyRef);
  protected readonly nav = inject(NavController);
  private readonly complete = programStart();
  private readonly startOnce = startOnce();
  private readonly changes = inject(DeviceChangesService);
  private readonly client = inject(WasherService);

  protected readonly program = signal(this.batch.batchItem);
  protected readonly washers = signal<InStore<ListedWasher>[]>([]);
  protected readonly storeOf = computed(() => storeNamesAmong(this.washers()));
  /** What stands in the way; only another choice of washers helps. */
  protected readonly refusals = computed(() => refusalsOf(this.washers(), Number(this.program().type)));
  protected readonly quiet = QUIET_BUTTON;
  protected readonly refusing = signal(false);

  protected readonly start = command<void, { recordId: Id }>(async (_, given) => {
    // A page that was reloaded has lost its washers.
    if (!this.washers().length) void this.toast.showToast('请至少选择1台设备');
    // Whoever waits here until the last customer has gone is not refused for what was.
    if (this.refusals().length) await given(this.look());
    this.refusing.set(this.refusals().length > 0);
    if (!this.washers().length || this.refusing()) return undefined;
    const choice = {
      cmd: String(this.program().cmd),
      virtualIds: this.washers().map(({ virtualId }) => virtualId),
      hasDrum: this.washers().some(isDrum),
      cold: ['spin', 'highTempSelfClean'],
    };
    const request = await given(this.complete(choice, given));
    return {
      busy: '指令下发中...',
      send: () => this.startOnce(certainly, request, send => this.ifStillFit(send)),
      // Here the page of the start says so.
      said: () => (this.screen.destroyed ? '批量启动指令下发成功' : ''),
      // Started is started: without its record he finds it among the others.
      done: reply =>
        this.nav.navigateForward(
          reply?.recordId ? ['/washer-home/batch-running', reply.recordId] : '/washer-home/start-record',
        ),
    };
  });

  /** Since the washers were chosen, customers may have begun to wash: looks at them once more, and then sends. */
  private ifStillFit<Data>(send: () => Reply<Data>): Reply<Data> {
    return this.look().pipe(
      switchMap(reply => {
        if (reply.code !== 0) return of(reply);
        const [refusal] = this.refusals();
        if (!refusal) return send();
        // Who has left would take them for started.
        if (this.screen.destroyed) this.toast.showToast(refusal);
        this.refusing.set(true);
        return of({ code: -1 });
      }),
    );
  }

  /** Shows the washers as they are now. */
  private look(): Reply<never> {
    const storeIds = new Set(this.washers().map(({ storeId }) => storeId));
    return this.client.deviceStoreList(allOf([...storeIds])).pipe(
      map(({ code, data }) => {
        if (code !== 0) return { code };
        const now = new Map((data ?? []).map(it => [it.virtualId, it]));
        this.washers.update(washers => washers.map(it => ({ ...it, ...now.get(it.virtualId) })));
        return { code };
      }),
    );
  }

  /** The same page may come back for another choice. */
  ionViewWillEnter() {
    this.program.set(this.batch.batchItem);
    this.washers.set(this.batch.batchList as InStore<ListedWasher>[]);
    this.look().subscribe({ error: () => undefined });
  }
}

/** The filters of the device list, for everything in these stores. */
function allOf(storeIds: Id[]): DeviceFilters {
  const values: Record<string, Filter['values']> = { keyword: [''], status: ['all'], storeIds };
  const fields = ['keyword', 'status', 'serviceSubjectIds', 'storeIds', 'duration', 'tag', 'deviceTypeId'];
  return { parameters: fields.map(field => ({ field, values: values[field] ?? [] })) };
}
