import { booleanAttribute, Component, computed, contentChild, inject, input, OnInit } from '@angular/core';
import type { DeviceKey, DeviceTip } from '@api/device-kind.records';
import { LogService } from '@core/log.service';
import { NavHeaderComponent } from '@ui/nav-header/nav-header.component';
import { PagedListComponent } from '@ui/paged-list/paged-list.component';
import { StatusTabComponent } from '@ui/tabs/status-tab.component';
import { StatusTipsComponent } from '@ui/tabs/status-tips.component';
import type { DeviceList } from './device-list';
import { DeviceRowDirective } from './device-row.directive';
import { SalesPointItemComponent } from './sales-point-item.component';

/** A status tab of a device list; the platform counts by its code. */
export interface DeviceStatusTab {
  code: string;
  name: string;
  color?: string;
}

/**
 * The page of a device list: search, filters, status tabs and tips over the stores with their devices.
 * The template draws one device with `*appDevice`. What else it holds stands under the stores, with `band` among the
 * tabs, with `slot="fixed"` over the list.
 */
@Component({
  selector: 'app-device-list',
  imports: [
    NavHeaderComponent,
    PagedListComponent,
    SalesPointItemComponent,
    StatusTabComponent,
    StatusTipsComponent,
  ],
  templateUrl: './device-list.component.html',
  styles: ':host { display: contents; }',
})
export class DeviceListComponent<Device extends DeviceKey> implements OnInit {
  private readonly log = inject(LogService);

  readonly list = input.required<DeviceList<Device>>();
  readonly title = input.required<string>();
  /** What the names of reported taps begin with. */
  readonly reported = input.required<string>();
  readonly tabs = input.required<DeviceStatusTab[]>();
  /** The tab that is chosen at first. */
  readonly defaultIndex = input(0, { transform: Number });
  /** The words of a tip. */
  readonly tipText = input((tip: DeviceTip) => `${tip.text}${tip.count ?? 0}台`);
  readonly tipsOpen = input(false, { transform: booleanAttribute });

  protected readonly row = contentChild.required<DeviceRowDirective<Device>>(DeviceRowDirective);
  protected readonly countedTabs = computed(() => {
    const counts = this.list().counts.value()?.statusTab as Record<string, number> | undefined;
    return this.tabs().map(tab => ({ ...tab, number: counts ? (counts[tab.code] ?? 0) : '--' }));
  });
  protected readonly tips = computed(() =>
    (this.list().counts.value()?.customTab ?? []).map(tip => ({ ...tip, tip: this.tipText()(tip) })),
  );

  ngOnInit() {
    this.list().open(this.tabs()[this.defaultIndex()]?.code);
  }

  protected show({ code, name }: DeviceStatusTab) {
    this.list().show(code);
    this.report(name);
  }

  protected narrow(index: number) {
    const tip = this.tips().at(index);
    this.list().narrow(index < 0 ? undefined : tip?.tag);
    if (index >= 0 && tip) this.report(tip.text);
  }

  protected report(name: string) {
    this.log.franchiseeEvent('点击按钮', { name: `${this.reported()}-${name}` });
  }
}
