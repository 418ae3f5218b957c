/*
 * Lists the movements of the income account under a band of days, sums and tabs. The chosen days,
 * the chosen tab, the category from the route and a pull on the list all lead to the same load,
 * which gathers the whole query afresh. The rows and the three sums come from that one paged list,
 * so the sums belong to the same filters as the rows; until there is an answer they read as
 * unknown.
 */
import { AfterViewInit, Component, inject, input, viewChild } from '@angular/core';
import type { FlowListQuery, FlowRecord } from '@api/capital.records';
import { UserInfoApiService } from '@api/user-info-api.service';
import { UNKNOWN } from '@devices/figures';
import { NavController } from '@ionic/angular';
import { EmptyDataComponent } from '@ui/empty/empty-data.component';
import { type Filters, PagedList } from '@ui/flow/paged-list';
import { NavHeaderComponent } from '@ui/nav-header/nav-header.component';
import { PagedListComponent } from '@ui/paged-list/paged-list.component';
import { YuanPipe } from '@ui/pipes/yuan.pipe';
import { EasyTabComponent } from '@ui/tabs/easy-tab.component';
import { RecordDaysComponent } from '../record-days.component';
import { IncomeItemComponent } from './income-item.component';

/**
 * Stands for no restriction, both as the code of the first tab and as the category of a query. It
 * must stay apart from 0, which is the code for income.
 */
const ALL = -1;

/** What came in and went out within some days, with the sums; of one business or of all. */
@Component({
  selector: 'app-incomes-details',
  imports: [
    EasyTabComponent,
    EmptyDataComponent,
    IncomeItemComponent,
    NavHeaderComponent,
    PagedListComponent,
    RecordDaysComponent,
    YuanPipe,
  ],
  template: `
    <app-nav-header title="收支明细">
      <div class="band">
        <app-record-days (chosen)="load()" />
        @let sums = flows.answer();
        <div class="figures">
          <p>
            <b>{{ sums ? (sums.total | yuan) : unknown }}</b><span>总收益(元)</span>
          </p>
          <p>
            <b>{{ sums ? (sums.income | yuan) : unknown }}</b><span>总收入(元)</span>
          </p>
          <p>
            <b>{{ (sums?.outlay ?? 0) > 0 ? '-' : '' }}{{ sums ? (sums.outlay | yuan) : unknown }}</b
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
export class IncomesDetailsPage implements AfterViewInit {
  private readonly client = inject(UserInfoApiService);
  private readonly nav = inject(NavController);

  readonly category = input('');

  private readonly days = viewChild.required(RecordDaysComponent);
  /**
   * A plain field is enough, as the template never reads it; load picks it up when it builds the
   * query.
   */
  private operation = ALL;
  protected readonly tabs = [
    { name: '全部', code: ALL },
    { name: '收入', code: 0 },
    { name: '支出', code: 1 },
  ];
  /**
   * The page's fields are spread last, so they would win over a filter of the same name. Rows are
   * told apart by their id.
   */
  protected readonly flows = new PagedList(
    (query: Filters<FlowListQuery>, page) => this.client.getFlowList({ ...query, ...page }),
    ({ flows }) => flows,
    { keyOf: flow => flow.id },
  );
  protected readonly unknown = UNKNOWN;

  /**
   * The first load waits for the view, since the days are read from a child component: a required
   * viewChild throws when read before it is there.
   */
  ngAfterViewInit() {
    this.load();
  }

  /**
   * The operation is stored before the load, which reads it from the field. The other way round,
   * the list would show the tab chosen before.
   */
  protected show(operation: number) {
    this.operation = operation;
    this.load();
  }

  protected load() {
    // The category comes from the route as text. '3' becomes 3 and '0', a truthy string, becomes
    // 0, while an empty or absent one becomes -1 and not 0.
    const category = this.category() ? Number(this.category()) : ALL;
    void this.flows.load({ ...this.days().toQuery(), category, operation: this.operation });
  }

  protected open({ id, operation }: FlowRecord) {
    this.nav.navigateForward('/my/operation-details', { queryParams: { id, operation } });
  }
}
