/*
 * Shows the draining log of one device, page by page. An effect hands the device's id to the paged
 * list, which asks the client for entries and gives the template those to draw.
 */
import { Component, effect, inject, input } from '@angular/core';
import type { DeviceIdKey } from '@api/device-kind.records';
import { drainTypeName } from '@api/water.constants';
import { WaterService } from '@api/water.service';
import { PagedList } from '@ui/flow/paged-list';
import { NavHeaderComponent } from '@ui/nav-header/nav-header.component';
import { PagedListComponent } from '@ui/paged-list/paged-list.component';
import { TimeFormatPipe } from '@ui/pipes/time.pipes';

/** When a device drained its water, and who or what made it do so. */
@Component({
  selector: 'app-clearwater-drainagelog',
  imports: [NavHeaderComponent, PagedListComponent, TimeFormatPipe],
  template: `
    <app-nav-header title="查看排水日志" />
    <app-paged-list emptyText="暂无排水日志～" [list]="log">
      @for (entry of log.drawn(); track $index) {
        <section class="card">
          <div class="entry">
            <p>
              <b>{{ nameOf(entry.drainType) }}</b>
              <span class="end">{{ entry.createdAt | timeFormat: 'ms' }}</span>
            </p>
            <p>
              距离上次出水已超过{{ hours(entry.duration) }}小时
              <span class="end">操作人: {{ entry.manager }}</span>
            </p>
          </div>
        </section>
      }
    </app-paged-list>
  `,
  styles: `
    .entry {
      border: 0;
    }
    .entry > p {
      flex-wrap: wrap;
    }
    b {
      color: var(--ink);
      font-size: var(--body);
    }
  `,
})
export class ClearwaterDrainagelogPage {
  private readonly client = inject(WaterService);

  readonly virtualId = input('');

  protected readonly nameOf = drainTypeName;
  /**
   * Joins the device key given to load() with the paging fields into one request; the page is
   * spread last, so its fields would win over others of the same name. The key of an entry is its
   * createdAt.
   */
  protected readonly log = new PagedList(
    (device: DeviceIdKey, page) => this.client.getDrainWaterLog({ ...device, ...page }),
    entries => entries,
    { keyOf: ({ createdAt }) => createdAt },
  );

  constructor() {
    // Runs first once the input has been bound, and again whenever the id changes, so the log is
    // loaded anew for another device.
    effect(() => this.log.load({ deviceId: this.virtualId() }));
  }

  protected hours(duration: number) {
    // A missing duration counts as 0 and shows as '0.00'; 2.5 becomes '2.50'.
    return Number(duration || 0).toFixed(2);
  }
}
