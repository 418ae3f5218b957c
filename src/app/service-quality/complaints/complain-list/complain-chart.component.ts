/*
 * Draws two charts for one category of devices: a ring with the share of each kind of problem, and
 * bars that count complaints by the time they took. It loads nothing itself. The parent hands in
 * the query and both sets of data, and a tapped chip only emits its category, so the pressed chip
 * moves when the parent passes a new orderType. Data that is undefined shows neither a chart nor
 * the empty notice, which keeps the notice from flashing up during a load.
 */
import { NgTemplateOutlet } from '@angular/common';
import { Component, computed, inject, input, output } from '@angular/core';
import type { ComplaintShare } from '@api/complaint.records';
import { ToastService } from '@core/toast.service';
import { calm, legendBelow, letters, palette, plotArea, token } from '@ui/charts/chart-style';
import { ChartViewComponent } from '@ui/charts/chart-view.component';
import { DataBuriedPointDirective } from '@ui/directives/data-buried-point.directive';
import { IconComponent } from '@ui/icons/icon.component';
import type { EChartsOption } from 'echarts';
import { type FeedbackCategory, feedbackCategories } from '../../categories';

/** What customers complain about, and how long the answers took. */
@Component({
  selector: 'app-complain-chart',
  imports: [ChartViewComponent, DataBuriedPointDirective, IconComponent, NgTemplateOutlet],
  template: `
    <div class="chips is-wrapped">
      @for (category of categories; track category.code) {
        <button
          type="button"
          class="chip"
          [attr.aria-pressed]="category.code === chooseCategory().orderType"
          [appDataBuriedPoint]="'问题反馈-数据概况-' + category.name"
          (click)="changeCategoryFn.emit(category)"
        >
          {{ category.name }}
        </button>
      }
    </div>

    <header class="section-title">
      <h2>问题反馈占比</h2>
      <button
        type="button"
        aria-label="问题反馈占比说明"
        appDataBuriedPoint="问题反馈-问题反馈占比问号提示"
        (click)="toast.showToast('该品类下，所有问题的分布情况')"
      >
        <app-icon class="icon" name="helpCircleOutline" />
      </button>
    </header>
    @if (pieData()?.length) {
      <app-chart-view [option]="ring()" />
    } @else if (pieData()) {
      <ng-container [ngTemplateOutlet]="empty" />
    }

    <header class="section-title">
      <h2>处理时效</h2>
      <button
        type="button"
        aria-label="处理时效说明"
        appDataBuriedPoint="问题反馈-处理时效问号提示"
        (click)="toast.showToast('处理时效是指“已处理问题所耗费的时间”，‘未处理问题’不在统计范畴内')"
      >
        <app-icon class="icon" name="helpCircleOutline" />
      </button>
    </header>
    @if (hasTimes()) {
      <app-chart-view [option]="bars()" />
    } @else if (barData()) {
      <ng-container [ngTemplateOutlet]="empty" />
    }

    <ng-template #empty>
      <div class="empty">
        <img src="assets/images/no-data-chart.png" alt="" />
        <p>暂无数据～</p>
      </div>
    </ng-template>
  `,
  styles: `
    :host {
      display: block;
    }
    app-chart-view {
      block-size: 20rem;
    }
  `,
})
export class ComplainChartComponent {
  protected readonly toast = inject(ToastService);

  /** The query that the charts answer. */
  readonly chooseCategory = input.required<{ orderType: number }>();
  // Both are absent until they are known.
  readonly pieData = input<ComplaintShare[]>();
  readonly barData = input<ComplaintShare[]>();
  readonly changeCategoryFn = output<FeedbackCategory>();

  protected readonly categories = feedbackCategories;
  /**
   * Rows whose counts are all 0 are treated like no rows: [0, 0, 0] brings the empty notice, where
   * a chart would be axes without a bar. The ring needs only a row to be drawn.
   */
  protected readonly hasTimes = computed(() => this.barData()?.some(({ count }) => count > 0));
  /**
   * The empty array is there for the type. The template reads ring() only when pieData has rows.
   */
  protected readonly ring = computed(() => ringOf(this.pieData() ?? []));
  protected readonly bars = computed(() => barsOf(this.barData() ?? []));
}

/**
 * The counts go in as they are, since ECharts derives each percentage from their sum.
 */
function ringOf(shares: ComplaintShare[]): EChartsOption {
  return {
    ...calm,
    color: palette(),
    legend: legendBelow(),
    series: [
      {
        type: 'pie',
        radius: ['36%', '60%'],
        center: ['50%', '44%'],
        startAngle: 180, // begun at the top, it leaves out two names on a narrow phone
        label: {
          ...letters(),
          // A long name takes a second line: cut off, it would lose its share.
          overflow: 'break',
          // Each share is rounded by itself, so the labels need not add up to 100: three equal
          // counts read 33% each, 99% together.
          formatter: ({ name, percent }) => `${name}${Math.round(percent ?? 0)}%`,
        },
        labelLine: { length: 6, length2: 4 },
        data: shares.map(({ name, count }) => ({ name, value: count })),
      },
    ],
  };
}

/**
 * Names and counts come from the same array in the same order, and ECharts pairs them by index, so
 * neither may be sorted or filtered alone. ECharts places the first category at the bottom of a
 * vertical axis. These are whole complaints, so minInterval keeps the axis from showing steps such
 * as 0.5.
 */
function barsOf(times: ComplaintShare[]): EChartsOption {
  return {
    ...calm,
    grid: plotArea('15%'),
    xAxis: { type: 'value', name: '数量', minInterval: 1, axisLabel: letters(), nameTextStyle: letters() },
    yAxis: { type: 'category', name: '耗时', data: times.map(({ name }) => name), axisLabel: letters() },
    series: [
      { type: 'bar', color: token('--accent'), barMaxWidth: 16, data: times.map(({ count }) => count) },
    ],
  };
}
