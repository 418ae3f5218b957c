/*
 * Serves three batch settings with one page. The required input names an entry in a table, and
 * that entry supplies both the texts of the template and the call that saves. The batch form
 * brings the store ids, the toggle brings on or off, and the entry's save joins them into one
 * request. After a success the page is left.
 */
import { Component, computed, inject, input, signal } from '@angular/core';
import type { Flag, Id } from '@api/values';
import { WasherService } from '@api/washer.service';
import type { Reply } from '@core/request.service';
import { ToggleComponent } from '@ui/buttons/toggle.component';
import { leavePage } from '@ui/flow/leave-page';
import { storeBatch } from '@ui/store-batch/store-batch';
import { leaveRefused } from '@ui/store-batch/leave-refused';
import { StoreBatchFormComponent } from '@ui/store-batch/store-batch-form.component';

interface StoreSwitch {
  /** What the messages call it. */
  name: string;
  title: string;
  section: string;
  label: string;
  /** The word beside the switch says where it stands. */
  hasWord?: true;
  /**
   * The client is handed in because the table is built outside any injection context and cannot
   * inject it.
   */
  save: (client: WasherService, storeIds: Id[], value: Flag) => Reply<unknown>;
}

/**
 * The keys are spelled out in the type, so an entry that is missing or misspelled fails to
 * compile. The page's input takes its allowed values from these keys.
 */
const SWITCHES: Record<'selfClean' | 'reservation' | 'highTemperature', StoreSwitch> = {
  selfClean: {
    name: '批量修改筒自洁',
    title: '批量开/关筒自洁',
    section: '设置批量筒自洁',
    label: '开启筒自洁',
    hasWord: true,
    save: (client, storeIds, selfCleanEnable) => client.updateSelfClean({ storeIds, selfCleanEnable }),
  },
  reservation: {
    name: '批量修改预约',
    title: '批量开/关预约',
    section: '设置批量预约',
    label: '开启预约功能',
    hasWord: true,
    save: (client, storeIds, reservationEnable) =>
      client.updateReservationEnable({ storeIds, reservationEnable }),
  },
  highTemperature: {
    name: '批量修改高温洗',
    title: '批量开/关高温洗',
    section: '设置批量高温洗',
    label: '是否开启高温洗功能',
    // Without hasWord the template leaves the place beside the switch empty.
    save: (client, storeIds, washTempEnable) => client.updateWaterTemp({ storeIds, washTempEnable }),
  },
};

/** Switches one thing on or off for all washers of many stores. What the stores had before is not shown. */
@Component({
  selector: 'app-store-switch',
  imports: [StoreBatchFormComponent, ToggleComponent],
  template: `
    <app-store-batch-form [batch]="batch" [title]="shown().title">
      <section class="card">
        <header class="section-title">
          <h2>{{ shown().section }}</h2>
        </header>
        <label class="row">
          <span>{{ shown().label }}</span>
          <span>{{ shown().hasWord ? (on() ? '开' : '关') : '' }}</span>
          <app-toggle [value]="on()" (handleChange)="on.set(!$event)" />
        </label>
      </section>
    </app-store-batch-form>
  `,
})
export class StoreSwitchPage {
  private readonly client = inject(WasherService);
  private readonly leave = leavePage();
  private readonly leaveRefused = leaveRefused();

  readonly what = input.required<keyof typeof SWITCHES>();
  protected readonly shown = computed(() => SWITCHES[this.what()]);
  /**
   * An untouched switch is a real choice: saving then sends 0 and turns the thing off in each
   * chosen store.
   */
  protected readonly on = signal(false);

  protected readonly batch = storeBatch({
    type: () => 1,
    missing: '请选择营业点！',
    save: storeIds => {
      // Read when saving and not when the batch is built: a required input has no value yet while
      // fields are initialised, and reading it there would throw.
      const { name, save } = this.shown();
      return {
        busy: '批量设置中...',
        // The switch is read at the moment of sending, and its boolean goes out as 1 or 0.
        send: () => save(this.client, storeIds, this.on() ? 1 : 0),
        said: () => `${name}成功`,
        done: () => this.leave(),
        failed: this.leaveRefused(`${name}失败`),
      };
    },
  });
}
