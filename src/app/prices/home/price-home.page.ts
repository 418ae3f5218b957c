/*
 * Lists service subjects for one device category and leads from a tapped one to its prices or to
 * the making of its first price. The open tab and the chosen subjects together form `query`;
 * changing either sets the signal first and then loads the list. On a tap, `open` settles which
 * record of the subject to believe, fetches its stores, leaves them in `StoreInfoService` and only
 * then navigates. `PriceGroups` reads those stores when it is constructed, so saving them has to
 * come before the page change.
 */
import { Component, computed, inject, input, linkedSignal, signal } from '@angular/core';
import type { PriceCategory } from '@api/price.constants';
import type { PriceSubject } from '@api/price.records';
import { PriceSettingService } from '@api/price-setting.service';
import type { Id } from '@api/values';
import { createUuid } from '@core/common-utils';
import { NavController } from '@ionic/angular';
import { DebounceClickDirective } from '@ui/directives/debounce-click.directive';
import { FilterBoxComponent } from '@ui/filter-box/filter-box.component';
import type { FilterResult } from '@ui/filter-box/filter-box.records';
import { command } from '@ui/flow/command';
import { PagedList } from '@ui/flow/paged-list';
import { StoreInfoService } from '@ui/holders/store-info.service';
import { IconComponent } from '@ui/icons/icon.component';
import { NavHeaderComponent } from '@ui/nav-header/nav-header.component';
import { PagedListComponent } from '@ui/paged-list/paged-list.component';
import { PRICE_TABS, type PriceTab, PriceTabComponent } from './price-tab.component';

/** Where a service subject leads: to the prices that it has, or to its first one. */
const PAGES: Record<PriceCategory, { prices: string; first: string }> = {
  washer: { prices: 'wahser-device-kind', first: 'wahser-device-kind' },
  water: { prices: 'clearwater-price-detail', first: 'water-special-price' },
  shower: { prices: 'shower-price-detail', first: 'shower-set-price' },
  power_controller: { prices: 'control-box-device-kind', first: 'control-box-device-kind' },
  washingPartner: { prices: 'launcher-price-detail', first: 'launcher-set-price' },
};

/** These have prices by device type, so their number says nothing. */
const BY_TYPE = ['洗烘', '电源控制器'];

/** The service subjects, and whether customers can pay there: one kind of device at a time. */
@Component({
  selector: 'app-price-home',
  imports: [
    DebounceClickDirective,
    FilterBoxComponent,
    IconComponent,
    NavHeaderComponent,
    PagedListComponent,
    PriceTabComponent,
  ],
  template: `
    <app-nav-header title="计费价格">
      <div class="band">
        <app-filter-box [config]="filters" [skipInitChange]="true" (optionsChange)="filter($event)" />
        <app-price-tab [defaultCount]="tab().id" (selectTabClick)="select($event)" />
      </div>
    </app-nav-header>

    <app-paged-list [list]="subjects" emptyText="暂无价格数据">
      @for (subject of subjects.drawn(); track subject.id) {
        <section
          class="card"
          [appDebounceClick]="hasPrice(subject) ? 'priceInfo' : 'priceSet'"
          (debounceClick)="open(subject)"
        >
          <div class="row is-text">
            <div>
              <h2>{{ subject.name }}</h2>
              <p class="hint">
                {{ subject.categoryName || '暂无' }}{{ rules(subject) }}
                @if (!hasPrice(subject)) {
                  <span>(价格尚未设置)</span>
                }
              </p>
            </div>
            <button type="button" class="link end" [class.is-plain]="hasPrice(subject)">
              {{ hasPrice(subject) ? '查看' : '新建'
              }}<app-icon class="icon is-minor" name="chevronForward" />
            </button>
          </div>
        </section>
      }
    </app-paged-list>
  `,
  styles: `
    .row > div:first-child {
      flex: 1;
    }
    h2 {
      color: var(--ink);
      font-size: var(--title);
    }
    .row > .link {
      flex: none;
    }
    .is-plain {
      color: var(--ink-2);
    }
  `,
})
export class PriceHomePage {
  private readonly client = inject(PriceSettingService);
  private readonly storeInfo = inject(StoreInfoService);
  private readonly nav = inject(NavController);

  readonly id = input('');
  readonly type = input('');

  /** The tab of the address until another is tapped. An id without a tab lights none. */
  protected readonly tab = linkedSignal((): Pick<PriceTab, 'id' | 'type'> => {
    // The type decides the tab, and the id only which button is lit. With type water and id 2, the
    // second tab is lit; with water and no id, `Number('')` gives 0, which no tab has, though
    // water is still listed. An unknown type falls back to the first tab, whatever the id says.
    const named = PRICE_TABS.find(({ type }) => type === this.type());
    return named ? { id: Number(this.id()), type: named.type } : PRICE_TABS[0];
  });
  private readonly chosen = signal<Id[]>([]);
  /**
   * Computed from both signals, so a choice of subjects stays in force when the tab changes.
   */
  private readonly query = computed(() => ({ category: this.tab().type, chooseIds: this.chosen() }));

  protected readonly filters = { showSubject: true };
  /**
   * The list counts in rows to skip, the service in pages from 1: skipping 40 at a limit of 20
   * asks for page 3.
   */
  protected readonly subjects = new PagedList(
    (query: { category: PriceCategory; chooseIds: Id[] }, page) =>
      this.client.getServiceSubjectByConditions(
        { ...query, page: page.skip / page.limit + 1, size: page.limit },
        query.category,
      ),
    subjects => subjects,
    { keyOf: subject => subject.id },
  );

  /**
   * Ionic calls this each time the page comes up, also on the way back from a price. Stores saved
   * for the last subject are dropped, and the list is loaded afresh.
   */
  ionViewWillEnter() {
    this.storeInfo.clearStoreInfo();
    this.subjects.load(this.query());
  }

  protected select(tab: PriceTab) {
    // Must come before the load, since `query` takes the category from this signal.
    this.tab.set(tab);
    this.subjects.load(this.query());
  }

  protected filter({ Subject }: FilterResult) {
    this.chosen.set(Subject.map(({ code }) => code));
    this.subjects.load(this.query());
  }

  protected hasPrice({ ruleCount }: PriceSubject) {
    return ruleCount > 0;
  }

  protected rules({ categoryName = '', ruleCount }: PriceSubject) {
    // Follows the category name in the row: 饮水 with 3 rules reads 饮水-3种计费规则. The comparison is
    // with the displayed name, not with the tab's type.
    return BY_TYPE.includes(categoryName) ? '' : `-${ruleCount}种计费规则`;
  }

  /**
   * A row that already has prices is taken as it stands. For one without, the row may be out of
   * date, so the list's current answer is consulted, and after that the service for this subject
   * alone.
   */
  protected readonly open = command<PriceSubject, { id: Id; name: string }[]>(async (tapped, given) => {
    const { type: category } = this.tab();
    const isTapped = ({ id }: PriceSubject) => id === tapped.id;
    // Only a row that offers a first price needs the newest list.
    let subjects = this.hasPrice(tapped) ? [tapped] : await given(this.subjects.current());
    // Back from a price, the list begins anew: a subject further down is not in it, and may have its first price by now.
    if (!subjects.some(isTapped)) {
      const alone = { category, chooseIds: [tapped.id], page: 1, size: 1 };
      subjects = await given(this.client.getServiceSubjectByConditions(alone, category));
    }
    // If neither lookup knows the subject, the tapped row itself serves.
    const subject = subjects.find(isTapped) ?? tapped;
    const pages = PAGES[category];
    const about = { serviceSubjectId: subject.id, serviceSubjectName: subject.name };
    return {
      send: () => this.client.getStoreFilter({ serviceSubjectIds: [subject.id] }),
      done: stores => {
        // Without stores there is nothing to set a price for, so the page stays where it is.
        if (!stores?.length) return undefined;
        // The store's id is kept as `code`, the field from which `PriceGroups` takes it back as
        // the id.
        this.storeInfo.saveStoreInfo(stores.map(({ id, name }) => ({ name, code: id })));
        // Asks the record found above, not the tapped row: one tapped at 0 rules that has 1 by now
        // leads to its prices instead of a second first price.
        if (this.hasPrice(subject)) {
          const queryParams = { ...about, ruleCount: subject.ruleCount };
          return this.nav.navigateForward(`/price-home/${pages.prices}`, { queryParams });
        }
        const isNew = { uuid: createUuid(), isEdit: false, isDefault: true, id: stores[0].id };
        return this.nav.navigateForward(`/price-home/${pages.first}`, {
          queryParams: { ...about, ...isNew },
        });
      },
    };
  });
}
