/*
 * Lists batch starts page by page and opens the one that is tapped. Search, filters and dates each
 * store their value in a signal and then call `load`, which builds the whole query from all
 * signals and inputs, so a change to one keeps the others. With `pureList` the search bar, the
 * filters and the dates are not drawn, and the inputs narrow the list instead.
 */
import { Component, inject, input, OnInit, signal } from '@angular/core';
import type { DeviceFilters } from '@api/device-kind.records';
import type { BatchStartRecord } from '@api/washer.records';
import { WasherService } from '@api/washer.service';
import { NavController } from '@ionic/angular';
import { DatetimeComponent } from '@ui/dates/datetime.component';
import { daysSince, sameDays, type TimeSpan } from '@ui/dates/day-bounds';
import { FilterBoxComponent } from '@ui/filter-box/filter-box.component';
import { codesOf, type FilterResult } from '@ui/filter-box/filter-box.records';
import { PagedList } from '@ui/flow/paged-list';
import { NavHeaderComponent } from '@ui/nav-header/nav-header.component';
import { PagedListComponent } from '@ui/paged-list/paged-list.component';
import { recordFilters } from './record-filters';
import { StartRecordItemComponent } from './start-record-item.component';

/** The batch starts of a day or a few, or what one washer went through: then without search and filters. */
@Component({
  selector: 'app-washer-start-record',
  imports: [
    DatetimeComponent,
    FilterBoxComponent,
    NavHeaderComponent,
    PagedListComponent,
    StartRecordItemComponent,
  ],
  template: `
    <app-nav-header
      title="启动记录"
      [showSearchBar]="!pureList()"
      searchBarPlaceholder="请输入设备ID搜索"
      (handleSearchBar)="search($event)"
    >
      @if (!pureList()) {
        <div class="band">
          <app-filter-box [config]="filters" [skipInitChange]="true" (optionsChange)="filter($event)" />
          <app-datetime isInitEmit="0" [timeRange]="days()" (handleTimeClick)="within($event)" />
        </div>
      }
    </app-nav-header>

    <app-paged-list [list]="records" emptyText="～我是有底线的～" (pulled)="load()">
      @for (record of records.drawn(); track record.id) {
        <app-start-record-item [record]="record" (click)="open(record)" />
      }
    </app-paged-list>
  `,
})
export class WasherStartRecordPage implements OnInit {
  private readonly client = inject(WasherService);
  private readonly nav = inject(NavController);

  /**
   * Used as a switch although it is text: any text that isn't empty turns it on, even 'false'.
   */
  readonly pureList = input('');
  readonly cmdType = input('');
  readonly virtualId = input('');

  private readonly keyword = signal('');
  private readonly marks = signal<Partial<FilterResult>>({});
  /**
   * Kept apart from `days`, so that `load` can tell a choice of the operator from the default.
   */
  private readonly chosenDays = signal<TimeSpan | undefined>(undefined);
  /** Today, until the operator chooses other days. */
  protected readonly days = signal(daysSince(Date.now()), sameDays);

  protected readonly filters = {
    showSubject: true,
    showSalesPoint: true,
    showCouponOperator: true,
    showWasherBatchOperation: true,
  };
  /**
   * The list counts in records and the platform in pages from 1: with a limit of 10, a skip of 20
   * asks for page 3. This holds as long as the skip is a multiple of the limit.
   */
  protected readonly records = new PagedList(
    (query: DeviceFilters, page) =>
      this.client.batchStartRecordList({
        pageNumber: page.skip / page.limit + 1,
        pageSize: page.limit,
        ...query,
      }),
    records => records,
    { keyOf: record => record.id },
  );

  ngOnInit() {
    // The filter box is told to skip its first change, so the first load starts here. In the
    // constructor it would be too early, because the inputs are not bound yet.
    this.load();
  }

  protected search(text: string) {
    this.keyword.set(text);
    this.load();
  }

  protected filter(marks: FilterResult) {
    this.marks.set(marks);
    this.load();
  }

  protected within(days: TimeSpan) {
    this.chosenDays.set(days);
    this.load();
  }

  protected open({ id }: BatchStartRecord) {
    this.nav.navigateForward(['/washer-home/batch-running', id]);
  }

  protected load() {
    // Today is worked out again at each load, so a page left open past midnight moves on to the
    // new day. `sameDays` keeps the signal as it is when the days are the same.
    this.days.set(this.chosenDays() ?? daysSince(Date.now()));
    const { startTime, endTime } = this.days();
    const marked = (key: string) => codesOf(this.marks(), key);
    // Takes both inputs. With a `cmdType` of 'spin' the query asks for that command and sets no
    // dates; with `pureList` alone the dates still apply.
    const ofOneKind = !!this.pureList() && !!this.cmdType();
    // The order of the keys doesn't matter here, for `recordFilters` puts the fields into the
    // platform's order and fills in those that are left out.
    const parameters = recordFilters({
      keyword: [this.keyword()],
      serviceSubjectIds: marked('Subject'),
      storeIds: marked('SalesPoint'),
      cmdType: ofOneKind ? [this.cmdType()] : marked('WasherBatchOperation'),
      managerId: marked('CouponOperator'),
      deviceIds: this.virtualId() ? [this.virtualId()] : [],
      createAt: ofOneKind ? [] : [startTime, endTime],
    });
    void this.records.load({ parameters });
  }
}
