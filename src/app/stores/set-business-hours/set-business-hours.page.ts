import { Component, computed, inject, input, OnInit } from '@angular/core';
import { CategoryId } from '@api/sales-points.records';
import { SalesPointsService } from '@api/sales-points.service';
import { draft } from '@ui/flow/draft';
import { InfoRowComponent } from '@ui/rows/info-row.component';
import { StoreBatchFormComponent } from '@ui/store-batch/store-batch-form.component';
import { categoryName } from '../parts/businesses';
import { endsInTime, type HourRange, joinRanges, overlap, readRanges, WHOLE_DAY } from '../parts/hour-ranges';
import { HourRangesComponent } from '../parts/hour-ranges.component';
import { settingBatch } from '../parts/setting-batch';

/** Sets the hours of one business for many stores, or begins with those of one. */
@Component({
  selector: 'app-set-business-hours',
  imports: [HourRangesComponent, InfoRowComponent, StoreBatchFormComponent],
  template: `
    <app-store-batch-form
      title="设置营业时间"
      submitText="确认提交"
      storesLabel="请选择营业点"
      [storesText]="'已选' + batch.storeIds().length + '个'"
      [batch]="batch"
    >
      <section class="card"><app-info-row label="产品类型" [value]="categoryName()" /></section>
      <section class="card">
        <header class="section-title"><h2>营业时间</h2></header>
        <app-hour-ranges addText="+增加一个" [labelled]="true" [withDays]="isWasher()" [(ranges)]="ranges" />
      </section>
    </app-store-batch-form>
  `,
})
export class SetBusinessHoursPage implements OnInit {
  private readonly salesPoints = inject(SalesPointsService);

  readonly category = input.required<string>();
  readonly type = input<string>();
  /** The store to begin with, and its hours as the list shows them. */
  readonly storeId = input<string>();
  readonly businessStartTime = input<string>();
  readonly businessEndTime = input<string>();
  readonly businessDay = input<string>();

  protected readonly categoryName = computed(() => categoryName(this.category()));
  /** Only washers have days, and only their ranges may overlap. */
  protected readonly isWasher = computed(() => Number(this.category()) === CategoryId.washer);
  private readonly begunWith = computed(() => (this.type() === 'edit' && this.storeId()) || undefined);
  protected readonly ranges = draft((): HourRange[] => {
    if (!this.begunWith()) return [WHOLE_DAY];
    const hours = this.batch.newest() ?? {
      businessStartTime: this.businessStartTime(),
      businessEndTime: this.businessEndTime(),
      businessDay: this.businessDay(),
    };
    return readRanges({
      ...hours,
      businessStartTime: hours.businessStartTime || WHOLE_DAY.start,
      businessEndTime: hours.businessEndTime || WHOLE_DAY.end,
    });
  });

  protected readonly batch = settingBatch({
    begunWith: this.begunWith,
    category: this.category,
    problem: () => this.problem(),
    send: storeIds => {
      const { businessDay, ...times } = joinRanges(this.ranges());
      return this.salesPoints.batchModifyStoreBusinessTime({
        storeIds,
        ...times,
        businessDay: this.isWasher() ? businessDay : null,
        businessType: this.category(),
      });
    },
    list: query => this.salesPoints.getServiceAndStoreTimeList(query),
    isSet: store => {
      const { businessDay, ...times } = joinRanges(this.ranges());
      return agrees(store, this.isWasher() ? { ...times, businessDay } : times);
    },
    refreshEvent: 'businessHoursRefresh',
  });

  ngOnInit() {
    const storeId = this.begunWith();
    if (storeId) this.batch.storeIds.set([storeId]);
  }

  private problem() {
    const ranges = this.ranges();
    if (ranges.some(range => !range.start)) return '请选择开始时间';
    if (ranges.some(range => !range.end)) return '请选择结束时间';
    if (!endsInTime(ranges)) return '开始时间必须小于结束时间';
    if (!this.isWasher() && overlap(ranges)) return '时间范围不能重合';
    return undefined;
  }
}
