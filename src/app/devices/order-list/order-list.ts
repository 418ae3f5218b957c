import { computed, DestroyRef, inject, signal } from '@angular/core';
import type { ListedOrder, OrderQuery } from '@api/device-kind.records';
import { EventsBusService } from '@core/events-bus.service';
import type { Reply } from '@core/request.service';
import { daysSince, sameDays, type TimeSpan } from '@ui/dates/day-bounds';
import { codesOf, type FilterResult } from '@ui/filter-box/filter-box.records';
import { type Filters, PagedList } from '@ui/flow/paged-list';
import dayjs from 'dayjs';
import { tap } from 'rxjs';
import { UNKNOWN } from '../figures';

/** One kind of orders, with how many there are. A list shows one kind at a time, or all. */
export interface OrderTab<Page> {
  name: string;
  queryType: number;
  count: (page: Page) => number;
}

interface OrderListOptions<Page, Order> {
  /** Asks for one page; the client of a device kind has the call. */
  ask: (query: OrderQuery) => Reply<Page>;
  rows: (page: Page) => Order[] | null;
  /** None when absent. */
  tabs?: OrderTab<Page>[];
}

const lastWeek = () => daysSince(dayjs().subtract(7, 'day'));
const threeMonths = () => daysSince(dayjs().subtract(3, 'month'));

/**
 * Orders, the newest first, under what the operator has chosen above them: those of some days, or those that a search
 * finds within three months. It asks for the last week at once. `app-order-list` draws it.
 */
export class OrderList<Page, Order extends ListedOrder> {
  private readonly text = signal('');
  private readonly marks = signal<Partial<FilterResult>>({});
  /** The last week up to today, until the operator chooses other days. */
  readonly days = signal(lastWeek(), sameDays);
  private hasChosenDays = false;
  readonly searching = computed(() => !!this.text());
  /** What the newest page tells: it counts the orders of all tabs. */
  private readonly counts = signal<Page | undefined>(undefined);
  /** What the counts are about. */
  private counted = '';
  readonly tabs: OrderTab<Page>[];
  /** The chosen tab; none shows all orders. */
  readonly tab = signal<OrderTab<Page> | undefined>(undefined);
  readonly pages: PagedList<Filters<OrderQuery>, Page, Order>;
  readonly drawn;

  constructor(private readonly options: OrderListOptions<Page, Order>) {
    this.tabs = options.tabs ?? [];
    this.pages = new PagedList(
      (query, page) =>
        options.ask({ ...query, ...page }).pipe(
          tap(({ code, data }) => {
            if (code === 0) this.counts.set(data);
          }),
        ),
      page => options.rows(page) ?? [],
      { keyOf: order => order.id },
    );
    this.drawn = this.pages.drawn;
    this.load();
    // What was done to an order shows where the operator left the list.
    const stop = inject(EventsBusService).$on('orderListRefresh', () => void this.pages.renew());
    inject(DestroyRef).onDestroy(stop);
  }

  /** Shows what a text finds; the empty text goes back to the chosen days. */
  search(text: string) {
    this.text.set(text);
    this.load();
  }

  filter(marks: FilterResult) {
    this.marks.set(marks);
    this.load();
  }

  within(days: TimeSpan) {
    this.hasChosenDays = true;
    this.days.set(days);
    this.load();
  }

  countOf(tab: OrderTab<Page>) {
    const page = this.counts();
    return page ? (tab.count(page) ?? 0) : UNKNOWN;
  }

  /** Shows the orders of a tab, or all when it was chosen already. */
  toggle(tab: OrderTab<Page>) {
    this.tab.update(chosen => (chosen === tab ? undefined : tab));
    this.load();
  }

  load() {
    if (!this.hasChosenDays) this.days.set(lastWeek());
    const chosen = {
      userMobile: this.text(),
      serviceSubjectId: codesOf(this.marks(), 'Subject'),
      storeId: codesOf(this.marks(), 'SalesPoint'),
      ...(this.searching() ? threeMonths() : this.days()),
    };
    const about = JSON.stringify(chosen);
    if (about !== this.counted) this.counts.set(undefined);
    this.counted = about;
    void this.pages.load({
      ...chosen,
      ...(this.options.tabs && { queryType: this.tab()?.queryType ?? -1 }),
    });
  }
}
