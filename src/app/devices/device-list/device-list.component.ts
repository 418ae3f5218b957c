import {
  booleanAttribute,
  Component,
  computed,
  contentChild,
  effect,
  inject,
  input,
  OnInit,
  viewChild,
} from '@angular/core';
import { ActivatedRoute } from '@angular/router';
import type { DeviceKey, DeviceTip } from '@api/device-kind.records';
import { LogService } from '@core/log.service';
import { DataBuriedPointDirective } from '@ui/directives/data-buried-point.directive';
import { FilterBoxComponent } from '@ui/filter-box/filter-box.component';
import type { FilterBoxConfig, FilterDefaultData } from '@ui/filter-box/filter-box.records';
import { NavHeaderComponent } from '@ui/nav-header/nav-header.component';
import { PagedListComponent } from '@ui/paged-list/paged-list.component';
import { StatusTabComponent } from '@ui/tabs/status-tab.component';
import { StatusTipsComponent } from '@ui/tabs/status-tips.component';
import { UNKNOWN } from '../figures';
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
 * The page of a device list: search, filters, status tabs and tips over the stores with their devices. It begins where
 * its route says: on the status tab `:defaultIndex`, and in one store when the query names one.
 *
 * The page draws one device with `*appDevice`. What else it puts inside stands under the stores, with `tab` beside the
 * tabs, with `band` under them, with `slot="fixed"` over the list.
 */
@Component({
  selector: 'app-device-list',
  imports: [
    DataBuriedPointDirective,
    FilterBoxComponent,
    NavHeaderComponent,
    PagedListComponent,
    SalesPointItemComponent,
    StatusTabComponent,
    StatusTipsComponent,
  ],
  templateUrl: './device-list.component.html',
  styles: `
    :host {
      display: contents;
    }
    .states {
      display: flex;
      & > app-status-tab {
        flex: 1;
      }
    }
  `,
})
export class DeviceListComponent<Device extends DeviceKey> implements OnInit {
  private readonly log = inject(LogService);
  private readonly route = inject(ActivatedRoute).snapshot;

  readonly list = input.required<DeviceList<Device>>();
  readonly title = input.required<string>();
  readonly tabs = input.required<DeviceStatusTab[]>();
  /** Stands in the empty search field; without it there is none. */
  readonly search = input('搜索营业点和设备编号');
  /**
   * What the filter box offers besides service subjects, stores and how long a status lasts. The list heeds what is marked
   * there once its own `filters` ask for it, by `marked`.
   */
  readonly moreFilters = input<FilterBoxConfig>({});
  /** The words of a tip. */
  readonly tipText = input((tip: DeviceTip) => `${tip.text}${tip.count ?? 0}台`);
  readonly tipsOpen = input(false, { transform: booleanAttribute });
  /** What the names of reported taps begin with. */
  readonly reported = input.required<string>();
  /** Reports neither the tab that the list begins on nor tips. */
  readonly reportsLess = input(false, { transform: booleanAttribute });
  /** Reports a tap on a store only at its head, not on its devices too. */
  readonly reportsHeads = input(false, { transform: booleanAttribute });
  /** The end of the filter box's name among them. */
  readonly filterReported = input('筛选');

  protected readonly row = contentChild.required<DeviceRowDirective<Device>>(DeviceRowDirective);
  private hasBegun = false;
  private readonly statusTabs = viewChild.required(StatusTabComponent);
  protected readonly defaultIndex = Number(this.route.paramMap.get('defaultIndex') ?? 0);
  protected readonly preset = this.readPreset();
  protected readonly filters = computed<FilterBoxConfig>(() => ({
    showSubject: true,
    isSubjectMultiple: true,
    showSalesPoint: true,
    isSalesPointMultiple: true,
    showKeepTime: true,
    ...this.moreFilters(),
  }));
  protected readonly countedTabs = computed(() => {
    const counts = this.list().counts.value()?.statusTab as Record<string, number> | undefined;
    return this.tabs().map(tab => ({ ...tab, number: counts ? (counts[tab.code] ?? 0) : UNKNOWN }));
  });
  protected readonly tips = computed(() =>
    this.list()
      .tips()
      .map(tip => ({ ...tip, tip: this.tipText()(tip) })),
  );
  /** Their line is there before they come, or they would push the stores from under a thumb. */
  protected readonly showsTips = computed(() => {
    const { hasTips, counts } = this.list();
    return hasTips() && (this.tips().length > 0 || (counts.state() === 'loading' && !counts.value()));
  });

  constructor() {
    effect(() => {
      if (!this.list().status()) this.statusTabs().clear();
    });
  }

  ngOnInit() {
    this.list().open(this.tabs()[this.defaultIndex]?.code, this.preset);
  }

  protected show({ code, name }: DeviceStatusTab) {
    if (this.hasBegun || !this.reportsLess()) this.report(name);
    // The tab strip reports its first tab by itself, and the list has begun with it.
    if (this.hasBegun || code !== this.list().status()) this.list().show(code);
    this.hasBegun = true;
  }

  protected narrow(index: number) {
    const tip = index < 0 ? undefined : this.tips()[index];
    this.list().narrow(tip);
    if (tip && !this.reportsLess()) this.report(tip.text);
  }

  protected report(name: string) {
    this.log.franchiseeEvent('点击按钮', { name: `${this.reported()}-${name}` });
  }

  private readPreset(): FilterDefaultData {
    const { queryParamMap } = this.route;
    // In an address every id is text; the filter box and the platform have numbers.
    const [subject, store] = ['serviceSubjectId', 'storeId'].map(
      key => Number(queryParamMap.get(key)) || queryParamMap.get(key),
    );
    return subject && store ? { Subject: [subject], SalesPoint: [store] } : {};
  }
}
