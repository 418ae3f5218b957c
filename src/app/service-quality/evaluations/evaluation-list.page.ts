/*
 * Shows customers' evaluations with the average score and the counts by level above them. A change
 * of filter or search alters one part of the query and loads both the rows and the figures. A tab
 * changes the score level, which goes out with the rows but not with the figures, so the summary
 * spans all levels whichever tab is chosen. `query` puts the shared part together from two plain
 * fields at each load.
 */
import { Component, computed, inject, signal } from '@angular/core';
import type { EvaluationQuery, ScoreLevel } from '@api/complaint.records';
import { UserEvaluationService } from '@api/user-evaluation.service';
import { DataBuriedPointDirective } from '@ui/directives/data-buried-point.directive';
import { RetryLinkComponent } from '@ui/empty/retry-link.component';
import { FilterBoxComponent } from '@ui/filter-box/filter-box.component';
import { codesOf, type FilterBoxConfig, type FilterResult } from '@ui/filter-box/filter-box.records';
import { latest } from '@ui/flow/latest';
import { type Filters, PagedList } from '@ui/flow/paged-list';
import { NavHeaderComponent } from '@ui/nav-header/nav-header.component';
import { PagedListComponent } from '@ui/paged-list/paged-list.component';
import { feedbackCategories } from '../categories';
import { feedbackQuery, threeMonthsAgo } from '../feedback-query';
import { EvaluationItemComponent } from './evaluation-item.component';

/**
 * What the requests for rows and for figures have in common; the score level is added for the rows
 * alone.
 */
type Query = Filters<EvaluationQuery>;

/** What customers said about their orders, and the score that comes of it. */
@Component({
  selector: 'app-evaluation-list',
  imports: [
    DataBuriedPointDirective,
    EvaluationItemComponent,
    FilterBoxComponent,
    NavHeaderComponent,
    PagedListComponent,
    RetryLinkComponent,
  ],
  template: `
    <app-nav-header
      title="用户评价"
      [showSearchBar]="true"
      searchBarPlaceholder="请输入手机号查询"
      (handleSearchBar)="search($event)"
    >
      <div class="band">
        <app-filter-box
          appDataBuriedPoint="用户评价-筛选"
          [config]="filterBoxConfig"
          (optionsChange)="filter($event)"
        />
      </div>
    </app-nav-header>

    <app-paged-list [list]="evaluations" emptyText="～我是有底线的～" (pulled)="loadRows()">
      <section class="card">
        <header class="section-title">
          <h2>数据概况</h2>
          <app-retry-link class="end" [of]="statistics" />
        </header>
        <p class="score">
          @let counted = statistics.value();
          <b>{{ counted ? counted.avgScore || 0 : '--' }}</b>
          平均得分
          <small>平均得分 = (差评*30 + 中评*70 + 好评*100)/ 评价数</small>
        </p>
        <div class="figures is-minor">
          @for (count of counts(); track count.name) {
            <p>
              <b>{{ count.value }}</b>
              <span>{{ count.name }}</span>
            </p>
          }
        </div>
      </section>
      <div class="chips" role="tablist">
        @for (tab of tabList; track tab.name) {
          <button
            type="button"
            role="tab"
            class="chip"
            [attr.aria-selected]="tab.level === level()"
            [appDataBuriedPoint]="tab.name"
            (click)="changeTab(tab.level)"
          >
            {{ tab.name }}
          </button>
        }
      </div>
      @for (evaluation of evaluations.drawn(); track $index) {
        <app-evaluation-item appDataBuriedPoint="跳转订单详情" [item]="evaluation" />
      }
    </app-paged-list>
  `,
  styles: `
    .score {
      display: grid;
      justify-items: center;
      gap: var(--s4);
      color: var(--ink-2);
      & > b {
        color: var(--accent);
        font-size: var(--hero);
        line-height: 1.1;
      }
      & > small {
        font-size: var(--note);
      }
    }
    .figures {
      padding-block-start: var(--s12);
      text-align: center;
    }
  `,
})
export class EvaluationListPage {
  private readonly client = inject(UserEvaluationService);

  private mobile = '';
  private marks: Partial<FilterResult> = {};

  /**
   * The category option leaves out entries of the kind `washing_partner`. Its code, 'category', is
   * the key under which `query` looks up the choice, so the two must stay the same.
   */
  protected readonly filterBoxConfig: FilterBoxConfig = {
    showSubject: true,
    showSalesPoint: true,
    isSalesPointMultiple: true,
    showTimeRange: true,
    timeRangeTitle: '三个月内',
    customOptions: [
      {
        code: 'category',
        name: '品类',
        type: 1,
        list: feedbackCategories
          .filter(({ kind }) => kind !== 'washing_partner')
          .map(({ code, longName: name }) => ({ code, name })),
      },
    ],
  };
  /**
   * A level of null stands for the tab of all evaluations.
   */
  protected readonly tabList: { name: string; level: ScoreLevel | null }[] = [
    { name: '全部', level: null },
    { name: '好评', level: 3 },
    { name: '中评', level: 2 },
    { name: '差评', level: 1 },
  ];
  protected readonly level = signal<ScoreLevel | null>(null);

  /**
   * No key is given for the rows, and the template tracks them by position.
   */
  protected readonly evaluations = new PagedList(
    (query: Query & { scoreLevel: ScoreLevel | null }, page) =>
      this.client.evaluationListReq({ ...query, ...page }),
    ({ list }) => list,
  );
  /**
   * This request takes paging as the list does. Skip and limit are fixed at 0 and 10, and the
   * level is left out.
   */
  protected readonly statistics = latest((query: Query) =>
    this.client.evaluationStatisticsReq({ ...query, skip: 0, limit: 10 }),
  );
  /**
   * Tells two kinds of nothing apart: '--' while there is no answer, and 0 when an answer lacks
   * the number. An answer with only goodNum 12 reads 0, 0 and 12.
   */
  protected readonly counts = computed(() => {
    const counted = this.statistics.value();
    return [
      { name: '差评数', value: counted ? counted.poorNum || 0 : '--' },
      { name: '中评数', value: counted ? counted.averageNum || 0 : '--' },
      { name: '好评数', value: counted ? counted.goodNum || 0 : '--' },
    ];
  });

  protected filter(marks: FilterResult) {
    this.marks = marks;
    this.load();
  }

  protected search(text: string) {
    this.mobile = text;
    this.load();
  }

  protected changeTab(level: ScoreLevel | null) {
    // Tapping the tab that is already chosen sends no request.
    if (level === this.level()) return;
    // Set before loading, because `loadRows` reads the level from this signal.
    this.level.set(level);
    this.loadRows();
  }

  /**
   * For changes that touch the figures too. Pulling the list calls `loadRows` alone and leaves the
   * figures as they are.
   */
  private load() {
    this.loadRows();
    this.statistics.load(this.query());
  }

  protected loadRows() {
    this.evaluations.load({ ...this.query(), scoreLevel: this.level() });
  }

  /**
   * The start of the range is worked out at each call, so a page left open past midnight moves on
   * with the day. Of the category codes the first one counts: ['2', '5'] gives 2, and no choice
   * gives 0.
   */
  private query(): Query {
    return {
      ...feedbackQuery(this.marks, threeMonthsAgo()),
      category: Number(codesOf(this.marks, 'category')[0] ?? 0),
      mobile: this.mobile,
    };
  }
}
