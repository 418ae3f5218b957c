/*
 * Edits the opening hours of one business and saves them for all the stores chosen. The query
 * fills in the ranges, the operator changes them, and on submitting they are joined into request
 * fields and checked. storeBatch receives the steps around the request: which store to begin with,
 * what to send, and what to do afterwards, namely emitting businessHoursRefresh and leaving the
 * page.
 */
import { Component, computed, inject, input, linkedSignal } from '@angular/core';
import { CategoryId } from '@api/sales-points.records';
import { SalesPointsService } from '@api/sales-points.service';
import { EventsBusService } from '@core/events-bus.service';
import { leavePage } from '@ui/flow/leave-page';
import { InfoRowComponent } from '@ui/rows/info-row.component';
import { storeBatch } from '@ui/store-batch/store-batch';
import { StoreBatchFormComponent } from '@ui/store-batch/store-batch-form.component';
import { categoryName } from '../parts/businesses';
import { endsInTime, type HourRange, joinRanges, overlap, readRanges, WHOLE_DAY } from '../parts/hour-ranges';
import { HourRangesComponent } from '../parts/hour-ranges.component';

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
export class SetBusinessHoursPage {
  private readonly salesPoints = inject(SalesPointsService);
  private readonly events = inject(EventsBusService);
  private readonly leave = leavePage();

  readonly category = input.required<string>();
  /** "edit" begins with the store of the query, and its hours. */
  readonly type = input<string>();
  readonly storeId = input<string>();
  readonly businessStartTime = input<string>();
  readonly businessEndTime = input<string>();
  readonly businessDay = input<string>();

  protected readonly categoryName = computed(() => categoryName(this.category()));
  /** Only washers have days, and only their ranges may overlap. */
  protected readonly isWasher = computed(() => Number(this.category()) === CategoryId.washer);
  /**
   * Writable, yet derived: the operator's changes hold until one of the inputs read here changes,
   * which computes the ranges afresh. An empty start or end falls back to that of the whole day,
   * each for itself, so a query with only a start keeps it and gets the whole day's end.
   */
  protected readonly ranges = linkedSignal((): HourRange[] => {
    if (this.type() !== 'edit') return [WHOLE_DAY];
    return readRanges({
      businessStartTime: this.businessStartTime() || WHOLE_DAY.start,
      businessEndTime: this.businessEndTime() || WHOLE_DAY.end,
      businessDay: this.businessDay(),
    });
  });

  protected readonly batch = storeBatch({
    type: this.category,
    // A storeId in the query counts only for "edit"; with any other type no store is chosen
    // beforehand.
    first: () => (this.type() === 'edit' ? this.storeId() : undefined),
    missing: '请选择营业点',
    // Yields either a message or the request. wrong() answers with an empty string when all is
    // well, and being falsy that lets the request through.
    save: storeIds => {
      // businessDay is split off because it goes out only for washers, and as null for the rest;
      // the times are spread into the request as they are. joinRanges runs before the check, so it
      // also meets ranges whose start or end is still empty.
      const { businessDay, ...times } = joinRanges(this.ranges());
      return (
        this.wrong() || {
          busy: '设置中,请稍后...',
          send: () =>
            this.salesPoints.batchModifyStoreBusinessTime({
              storeIds,
              ...times,
              businessDay: this.isWasher() ? businessDay : null,
              businessType: this.category(),
            }),
          changed: () => this.events.$emit('businessHoursRefresh'),
          said: () => '批量设置成功',
          done: () => this.leave(),
        }
      );
    },
  });

  /** What has to be corrected in the ranges. */
  private wrong() {
    // The order matters: the first two checks make sure that every range has a start and an end
    // before the next ones compare them. Only the first fault found is told.
    const ranges = this.ranges();
    if (ranges.some(range => !range.start)) return '请选择开始时间';
    if (ranges.some(range => !range.end)) return '请选择结束时间';
    if (!endsInTime(ranges)) return '开始时间必须小于结束时间';
    return !this.isWasher() && overlap(ranges) ? '时间范围不能重合' : '';
  }
}
