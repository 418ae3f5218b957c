import { computed, linkedSignal, signal } from '@angular/core';
import type { ListedOrder, OrderQuery } from '@api/device-kind.records';
import type { Reply } from '@core/request.service';
import { daysSince, type TimeSpan } from '@ui/dates/day-bounds';
import { recentDays } from '@ui/dates/recent-days';
import { codesOf, type FilterResult } from '@ui/filter-box/filter-box.records';
import { PagedList } from '@ui/flow/paged-list';
import dayjs from 'dayjs';
import { tap } from 'rxjs';
import { onDeviceChanges } from '../device-changes.service';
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

const PAGE_SIZE = 10;

const lastWeek = () => daysSince(dayjs().subtract(7, 'day'));
const threeMonths = () => daysSince(dayjs().subtract(3, 'month'));

/**
 * Orders, the newest first, under what the operator has chosen above them: those of some days, or those that a search
 * finds within three months. It asks for the last week at once. `app-order-list` draws it.
 */
export class OrderList<Page, Order extends ListedOrder> {
  private readonly text = signal('');
  private readonly marks = signal<Partial<FilterResult>>({});

  readonly days = recentDays(lastWeek, () => this.load());
  readonly searching = computed(() => !!this.text());
  /** What is chosen above the tabs. */
  private readonly chosen = computed(
    () => ({
      userMobile: this.text(),
      serviceSubjectId: codesOf(this.marks(), 'Subject'),
      storeId: codesOf(this.marks(), 'SalesPoint'),
      ...(this.searching() ? threeMonths() : this.days()),
    }),
    { equal: (one, other) => JSON.stringify(one) === JSON.stringify(other) },
  );
  /** Every page counts the orders of all tabs anew. */
  private readonly latest = linkedSignal<unknown, Page | undefined>({
    source: this.chosen,
    computation: () => undefined,
  });
  readonly tabs: OrderTab<Page>[];
  /** The chosen tab; none shows all orders. */
  readonly tab = signal<OrderTab<Page> | undefined>(undefined);
  readonly pages: PagedList<Omit<OrderQuery, 'skip' | 'limit'>, Page, Order>;
  readonly rows;

  constructor(private readonly options: OrderListOptions<Page, Order>) {
    this.tabs = options.tabs ?? [];
    this.pages = new PagedList(
      (query, page) =>
        // A search shows no days: asked for again after midnight, it takes in the orders of the new one.
        options.ask({ ...query, ...(this.searching() && threeMonths()), ...page }).pipe(
          tap(({ code, data }) => {
            if (code === 0) this.latest.set(data);
          }),
        ),
      page => options.rows(page) ?? [],
      { pageSize: PAGE_SIZE, keyOf: order => order.id },
    );
    this.rows = this.pages.rows;
    this.load();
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
    this.days.set(days);
    this.load();
  }

  countOf(tab: OrderTab<Page>) {
    const page = this.latest();
    // The platform may leave out a 0.
    return page ? (tab.count(page) ?? 0) : UNKNOWN;
  }

  /** Shows the orders of a tab, or all when it was chosen already. */
  toggle(tab: OrderTab<Page>) {
    this.tab.update(chosen => (chosen === tab ? undefined : tab));
    this.load();
  }

  private load() {
    this.pages.load({
      ...this.chosen(),
      ...(this.options.tabs && { queryType: this.tab()?.queryType ?? -1 }),
    });
  }
}
