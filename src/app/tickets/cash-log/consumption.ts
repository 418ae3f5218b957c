import { computed, type Signal, signal } from '@angular/core';
import type { TicketConsumption, TicketConsumptionQuery } from '@api/ticket.records';
import type { Reply } from '@core/request.service';
import { PagedList } from '@ui/flow/paged-list';
import dayjs from 'dayjs';

export type ConsumptionFilters = Omit<TicketConsumptionQuery, 'skip' | 'limit' | 'beforeThreeMonths'>;

/** The platform keeps orders from before this moment apart, and answers one side of it at a time. */
const boundary = () => dayjs().startOf('month').subtract(3, 'month').valueOf();

/**
 * What customers' tickets paid for, the newest first. When the days reach back over the boundary, the orders before it
 * are offered once all others are shown. `app-paged-list` draws it.
 */
export class Consumption {
  private readonly filters = signal<ConsumptionFilters | undefined>(undefined);
  private readonly recent: PagedList<ConsumptionFilters, TicketConsumption[], TicketConsumption>;
  private readonly older: typeof this.recent;
  /** The operator wants those before the boundary too. */
  private readonly goesOn = signal(false);
  private readonly current = computed(() => (this.goesOn() ? this.older : this.recent));

  readonly offersOlder = computed(() => {
    const filters = this.filters();
    const reachesBack = !!filters && filters.startTime <= boundary() && filters.endTime >= boundary();
    const hasEnded = this.recent.noMore() && !this.recent.busy() && !this.recent.failed();
    return reachesBack && hasEnded && !this.goesOn();
  });

  readonly drawn = computed(() => [...this.recent.drawn(), ...(this.goesOn() ? this.older.drawn() : [])]);
  /** The orders before the boundary go on from those shown. */
  readonly begun: Signal<number>;
  readonly loading = computed(() => this.current().loading());
  readonly busy = computed(() => this.current().busy());
  readonly failed = computed(() => this.current().failed());
  readonly outOfDate = computed(() => this.current().outOfDate());
  readonly noMore = computed(() => this.current().noMore() && !this.offersOlder());
  readonly empty = computed(() => this.current().empty() && !this.drawn().length && !this.offersOlder());

  constructor(ask: (query: TicketConsumptionQuery) => Reply<TicketConsumption[]>) {
    const side = (isOlder: boolean) =>
      new PagedList(
        (filters: ConsumptionFilters, page) =>
          ask({
            ...filters,
            ...page,
            beforeThreeMonths: isOlder || filters.endTime < boundary(),
          }),
        (rows: TicketConsumption[]) => rows,
      );
    this.recent = side(false);
    this.older = side(true);
    this.begun = this.recent.begun;
  }

  load(filters: ConsumptionFilters) {
    this.goesOn.set(false);
    this.filters.set(filters);
    this.recent.load(filters);
  }

  /** Begins anew, on this side of the boundary. */
  reload() {
    this.goesOn.set(false);
    this.recent.reload();
  }

  goOn() {
    const filters = this.filters();
    if (!filters || !this.offersOlder()) return;
    this.older.load(filters);
    this.goesOn.set(true);
  }

  more() {
    return this.offersOlder() ? undefined : this.current().more();
  }

  retry() {
    this.current().retry();
  }
}
