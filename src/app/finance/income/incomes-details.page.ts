import { Component, inject, input, OnInit, signal } from '@angular/core';
import type { FlowList, FlowListQuery, FlowRecord } from '@api/capital.records';
import { UserInfoApiService } from '@api/user-info-api.service';
import { UNKNOWN } from '@devices/figures';
import { NavController } from '@ionic/angular';
import { DatetimeComponent } from '@ui/dates/datetime.component';
import { daysSince, sameDays, type TimeSpan } from '@ui/dates/day-bounds';
import { EmptyDataComponent } from '@ui/empty/empty-data.component';
import { PagedList } from '@ui/flow/paged-list';
import { NavHeaderComponent } from '@ui/nav-header/nav-header.component';
import { PagedListComponent } from '@ui/paged-list/paged-list.component';
import { YuanPipe } from '@ui/pipes/yuan.pipe';
import { EasyTabComponent } from '@ui/tabs/easy-tab.component';
import dayjs from 'dayjs';
import { tap } from 'rxjs';
import { IncomeItemComponent } from './income-item.component';

const ALL = -1;

/** What came in and went out within some days, with the sums; of one business or of all. */
@Component({
  selector: 'app-incomes-details',
  imports: [
    DatetimeComponent,
    EasyTabComponent,
    EmptyDataComponent,
    IncomeItemComponent,
    NavHeaderComponent,
    PagedListComponent,
    YuanPipe,
  ],
  template: `
    <app-nav-header title="收支明细">
      <div class="band">
        <app-datetime
          rangeType="years"
          isInitEmit="0"
          [timeRange]="days()"
          (handleTimeClick)="within($event)"
        />
        <div class="figures">
          <p>
            <b>{{ sums() ? (sums()?.total | yuan) : unknown }}</b><span>总收益(元)</span>
          </p>
          <p>
            <b>{{ sums() ? (sums()?.income | yuan) : unknown }}</b><span>总收入(元)</span>
          </p>
          <p>
            <b>{{ (sums()?.outlay ?? 0) > 0 ? '-' : '' }}{{ sums() ? (sums()?.outlay | yuan) : unknown }}</b
            ><span>总支出(元)</span>
          </p>
        </div>
        <app-easy-tab [list]="tabs" [skipInitChange]="true" (tabChange)="show($event.code)" />
      </div>
    </app-nav-header>

    <app-paged-list [list]="flows" (pulled)="load()">
      @for (flow of flows.drawn(); track flow.id) {
        <app-income-item [recoderItem]="flow" (click)="open(flow)" />
      }
      <app-empty-data empty emptyText="暂无收支明细～" />
    </app-paged-list>
  `,
  styles: `
    .figures {
      padding-block: 0;
    }
  `,
})
export class IncomesDetailsPage implements OnInit {
  private readonly client = inject(UserInfoApiService);
  private readonly nav = inject(NavController);

  readonly category = input('');

  /** What the operator has chosen; the last month until then. */
  private chosen?: TimeSpan;
  private operation = ALL;
  protected readonly days = signal<TimeSpan | undefined>(undefined, sameDays);
  /** Every page brings the sums of the whole question. */
  protected readonly sums = signal<FlowList | undefined>(undefined);
  protected readonly unknown = UNKNOWN;

  protected readonly tabs = [
    { name: '全部', code: ALL },
    { name: '收入', code: 0 },
    { name: '支出', code: 1 },
  ];
  protected readonly flows = new PagedList(
    (query: Omit<FlowListQuery, 'skip' | 'limit'>, page) =>
      this.client
        .getFlowList({ ...query, ...page })
        .pipe(tap(({ code, data }) => code === 0 && this.sums.set(data))),
    ({ flows }) => flows,
    { keyOf: flow => flow.id },
  );

  ngOnInit() {
    this.load();
  }

  protected within(days: TimeSpan) {
    this.chosen = days;
    this.sums.set(undefined);
    this.load();
  }

  protected show(operation: number) {
    this.operation = operation;
    this.sums.set(undefined);
    this.load();
  }

  protected load() {
    const days = this.chosen ?? daysSince(dayjs().subtract(1, 'month'));
    this.days.set(days);
    const category = this.category() ? Number(this.category()) : ALL;
    void this.flows.load({ from: days.startTime, to: days.endTime, category, operation: this.operation });
  }

  protected open({ id, operation }: FlowRecord) {
    this.nav.navigateForward('/my/operation-details', { queryParams: { id, operation } });
  }
}
