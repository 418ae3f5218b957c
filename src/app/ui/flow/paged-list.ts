import { computed, DestroyRef, inject, signal } from '@angular/core';
import type { Reply } from '@core/request.service';
import { finalize, type Subscription } from 'rxjs';
import { byFrames } from './by-frames';

/** The rows that one request asks for; a client that counts pages wants `skip / limit + 1`. */
export interface Page {
  skip: number;
  limit: number;
}

/** A query as the screen keeps it: which of its rows are asked for is up to the list. */
export type Filters<Query extends Page> = Omit<Query, keyof Page>;

export interface PagedListOptions<Data, Row> {
  /** Rows that the platform sends per page. */
  pageSize?: number;
  /** How many rows there are, where the platform says so: without it a page that is not full is the last one. */
  countOf?: (data: Data) => number;
  /**
   * What tells one row from another, where not all that it says does: a row that slid onto the next page meanwhile is not
   * shown twice.
   */
  keyOf?: (row: Row) => unknown;
}

/**
 * Rows that arrive page by page. The newest load wins, and the next page is asked from the rows received so far,
 * so a failed page is simply asked again.
 */
export class PagedList<Query, Data, Row> {
  private readonly pages = signal<Row[]>([]);
  private readonly newest = signal<Data | undefined>(undefined);
  private readonly phase = signal<'new' | 'loading' | 'adding' | 'ready' | 'failed'>('new');
  private readonly complete = signal(false);
  /** Whether the platform has answered this question. */
  private readonly answered = signal(false);
  private query?: Query;
  private readonly beginnings = signal(0);
  private request?: Subscription;
  private readonly destroyRef = inject(DestroyRef);
  /** With those that came twice, because new rows had pushed them onto the next page. */
  private received = 0;
  /** The first row of the page asked for last. */
  private skipped = 0;
  private readonly pageSize: number;

  /** All that has come. */
  readonly rows = this.pages.asReadonly();
  /** What the newest page tells beside its rows, such as the sums of all. It goes with the rows of another question. */
  readonly answer = this.newest.asReadonly();
  /** For the template: those that the screen draws by now. */
  readonly drawn = byFrames(this.pages);
  /** Counts up whenever the list begins anew, and the operator at its top. */
  readonly begun = this.beginnings.asReadonly();
  /** The first page is on its way. */
  readonly loading = computed(() => this.phase() === 'loading');
  /** Some page is on its way to the screen. */
  readonly busy = computed(
    () =>
      this.phase() === 'loading' || this.phase() === 'adding' || this.drawn().length < this.pages().length,
  );
  /** The last page asked for did not come; the rows shown before are still there. */
  readonly failed = computed(() => this.phase() === 'failed');
  /** The rows shown are those of before: asking for them anew has failed. */
  readonly outOfDate = computed(() => this.failed() && !this.skipped && !!this.pages().length);
  /** Every row there is has been shown. */
  readonly noMore = this.complete.asReadonly();
  /** There is nothing, also while an empty list is asked for anew; never true before the platform answered. */
  readonly empty = computed(() => this.answered() && !this.pages().length && !this.failed());

  constructor(
    private readonly ask: (query: Query, page: Page) => Reply<Data>,
    private readonly rowsOf: (data: Data) => Row[] | undefined,
    private readonly options: PagedListOptions<Data, Row> = {},
  ) {
    this.pageSize = options.pageSize ?? 10;
    this.destroyRef.onDestroy(() => this.request?.unsubscribe());
  }

  /** Asks for the first page of a question. Rows of another question go at once: they would answer the wrong one. */
  load(query: Query) {
    if (JSON.stringify(query) !== JSON.stringify(this.query)) {
      this.pages.set([]);
      this.newest.set(undefined);
      this.answered.set(false);
      this.received = 0;
    }
    this.query = query;
    return this.fetch(0);
  }

  /** Asks for the first page again and keeps the rows until it comes. */
  reload() {
    return this.fetch(0);
  }

  /** Asks anew for all pages in hand, so that the operator stays where they are in the list. */
  renew() {
    return this.fetch(0, Math.ceil(this.received / this.pageSize) || 1);
  }

  /** Asks for the page after the rows received. */
  more() {
    return this.busy() || this.complete() ? undefined : this.fetch(this.received);
  }

  /** Asks again for what failed. */
  retry() {
    return this.fetch(this.skipped);
  }

  /**
   * The newest rows, for a tap that goes on with one of them: waits for them while the list begins anew, and asks once more
   * when that has failed. Gives nothing when they do not come.
   */
  async current() {
    if (this.loading()) await new Promise<void>(settle => this.request?.add(settle));
    if (this.outOfDate()) await this.retry();
    return this.loading() || this.outOfDate() ? undefined : this.rows();
  }

  /**
   * Changes the rows in hand, for what the operator has just done, until they are asked for anew. A row whose change gives
   * nothing goes.
   */
  update(change: (row: Row) => Row | undefined) {
    this.pages.update(rows => rows.map(change).filter((row): row is Row => row !== undefined));
  }

  /** Settles when the answer has come, or another question has taken its place. */
  private async fetch(skip: number, pages?: number) {
    const { query } = this;
    if (query === undefined || this.destroyRef.destroyed) return;
    const limit = (pages ?? 1) * this.pageSize;
    this.request?.unsubscribe();
    this.skipped = skip;
    this.phase.set(skip ? 'adding' : 'loading');
    await new Promise<void>(settle => {
      this.request = this.ask(query, { skip, limit })
        .pipe(finalize(settle))
        .subscribe({
          next: ({ code, data }) => {
            if (code !== 0) return this.phase.set('failed');
            const rows = (data && this.rowsOf(data)) ?? [];
            const count = data && this.options.countOf?.(data);
            this.received = skip + rows.length;
            this.complete.set(count === undefined ? rows.length < limit : this.received >= count);
            this.newest.set(data);
            this.pages.update(before => this.joined(skip ? before : [], rows));
            this.answered.set(true);
            if (!skip && !pages) this.beginnings.update(count => count + 1);
            this.phase.set('ready');
          },
          error: () => this.phase.set('failed'),
        });
    });
  }

  /** Rows that came before are left out. */
  private joined(before: Row[], rows: Row[]) {
    const { keyOf = (row: Row): unknown => JSON.stringify(row) } = this.options;
    const seen = new Set(before.map(keyOf));
    return [...before, ...rows.filter(row => !seen.has(keyOf(row)))];
  }
}
