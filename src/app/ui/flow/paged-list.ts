import { computed, DestroyRef, inject, signal } from '@angular/core';
import type { Reply, RequestOptions } from '@core/request.service';
import { forkJoin, Subscription } from 'rxjs';
import { byFrames } from './by-frames';

export interface PagedListOptions<Row> {
  /** Rows that the platform sends per page; a shorter page is the last one. */
  pageSize?: number;
  /** What tells one row from another: a row that slid onto the next page meanwhile is not shown twice. */
  keyOf?: (row: Row) => unknown;
}

/**
 * Rows that arrive page by page. The newest load wins, and the next page is asked from the rows received so far,
 * so a failed page is simply asked again.
 */
export class PagedList<Query, Data, Row> {
  private readonly pages = signal<Row[]>([]);
  private readonly phase = signal<'new' | 'loading' | 'adding' | 'ready' | 'failed'>('new');
  private readonly complete = signal(false);
  private query?: Query;
  private last: 'loading' | 'adding' = 'loading';
  private readonly beginnings = signal(0);
  private request?: Subscription;
  private readonly screen = inject(DestroyRef);
  /** With those that came twice, because new rows had pushed them onto the next page. */
  private received = 0;

  readonly rows = byFrames(this.pages);
  /** Counts up whenever the list begins anew, and the operator at its top. */
  readonly begun = this.beginnings.asReadonly();
  /** The first page is on its way. */
  readonly loading = computed(() => this.phase() === 'loading');
  /** Some page is on its way to the screen. */
  readonly busy = computed(
    () => this.phase() === 'loading' || this.phase() === 'adding' || this.rows().length < this.pages().length,
  );
  /** The last page asked for did not come; the rows shown before are still there. */
  readonly failed = computed(() => this.phase() === 'failed');
  /** The rows shown are those of before: asking for them anew has failed. */
  readonly outOfDate = computed(() => this.failed() && this.last === 'loading' && !!this.pages().length);
  /** Every row there is has been shown. */
  readonly noMore = this.complete.asReadonly();
  /** The platform said that there is nothing; never true before it answered. */
  readonly empty = computed(() => this.phase() === 'ready' && !this.pages().length);

  constructor(
    private readonly ask: (query: Query, skip: number, how?: RequestOptions) => Reply<Data>,
    private readonly rowsOf: (data: Data) => Row[] | undefined,
    private readonly options: PagedListOptions<Row> = {},
  ) {
    this.screen.onDestroy(() => this.request?.unsubscribe());
  }

  /** Asks for the first page of a question. Rows of another question go at once: they would answer the wrong one. */
  load(query: Query) {
    if (JSON.stringify(query) !== JSON.stringify(this.query)) this.pages.set([]);
    this.query = query;
    this.fetch('loading', [0]);
  }

  /** Asks for the first page again and keeps the rows until it comes. */
  reload(how?: RequestOptions) {
    if (this.query !== undefined) this.fetch('loading', [0], { how });
  }

  /** Asks again for all the rows in hand and changes them where they stand: the operator keeps his place. */
  renew(how?: RequestOptions) {
    if (this.query === undefined) return;
    const pages = Math.max(1, Math.ceil(this.received / this.pageSize));
    const skips = Array.from({ length: pages }, (_, page) => page * this.pageSize);
    this.fetch('loading', skips, { begins: false, how });
  }

  /** Asks for the page after the rows received. */
  more() {
    if (this.query === undefined || this.busy() || this.complete()) return;
    this.fetch('adding', [this.received]);
  }

  /** Asks again for the page that failed. */
  retry() {
    if (this.query !== undefined) this.fetch(this.last, [this.last === 'adding' ? this.received : 0]);
  }

  private get pageSize() {
    return this.options.pageSize ?? 10;
  }

  private fetch(
    phase: 'loading' | 'adding',
    skips: number[],
    { begins = phase === 'loading', how }: { begins?: boolean; how?: RequestOptions } = {},
  ) {
    if (this.screen.destroyed) return;
    this.request?.unsubscribe();
    this.last = phase;
    this.phase.set(phase);
    const [start] = skips;
    this.request = forkJoin(skips.map(skip => this.ask(this.query as Query, skip, how))).subscribe({
      next: replies => {
        if (replies.some(({ code }) => code !== 0)) return this.phase.set('failed');
        const pages = replies.map(({ data }) => (data && this.rowsOf(data)) ?? []);
        this.complete.set(pages.at(-1)!.length < this.pageSize);
        this.received = start + pages.flat().length;
        this.pages.update(before =>
          pages.reduce((rows, page) => [...rows, ...this.unseen(rows, page)], start ? before : []),
        );
        if (begins) this.beginnings.update(count => count + 1);
        this.phase.set('ready');
      },
      error: () => this.phase.set('failed'),
    });
  }

  private unseen(rows: Row[], page: Row[]) {
    const { keyOf } = this.options;
    if (!keyOf) return page;
    const seen = new Set(rows.map(keyOf));
    return page.filter(row => !seen.has(keyOf(row)));
  }
}
