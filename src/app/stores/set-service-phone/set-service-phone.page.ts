import { Component, computed, inject, input, OnInit } from '@angular/core';
import { SalesPointsService } from '@api/sales-points.service';
import { draft } from '@ui/flow/draft';
import { InfoRowComponent } from '@ui/rows/info-row.component';
import { StoreBatchFormComponent } from '@ui/store-batch/store-batch-form.component';
import { categoryName } from '../parts/businesses';
import { settingBatch } from '../parts/setting-batch';

/** Sets the customer service number of one business for many stores, or begins with that of one. */
@Component({
  selector: 'app-set-service-phone',
  imports: [InfoRowComponent, StoreBatchFormComponent],
  template: `
    <app-store-batch-form
      title="设置客服号码"
      submitText="确认提交"
      storesLabel="请选择营业点"
      [storesText]="'已选' + batch.storeIds().length + '个'"
      [batch]="batch"
    >
      <section class="card">
        <app-info-row label="产品类型" [value]="categoryName()" />
        <label class="row">
          <span>客服号码</span>
          <input #field type="tel" placeholder="请输入" [value]="phone()" (input)="phone.set(field.value)" />
        </label>
      </section>
    </app-store-batch-form>
  `,
})
export class SetServicePhonePage implements OnInit {
  private readonly salesPoints = inject(SalesPointsService);

  readonly category = input.required<string>();
  readonly type = input<string>();
  /** The store to begin with, and its number. */
  readonly storeId = input<string>();
  readonly mobile = input<string>();

  protected readonly categoryName = computed(() => categoryName(this.category()));
  private readonly begunWith = computed(() => (this.type() === 'edit' && this.storeId()) || undefined);
  protected readonly phone = draft((): string =>
    this.begunWith() ? ((this.batch.newest() ?? { mobile: this.mobile() }).mobile ?? '') : '',
  );

  protected readonly batch = settingBatch({
    begunWith: this.begunWith,
    category: this.category,
    problem: () => (this.phone() ? undefined : '客服号码不能为空！'),
    send: storeIds =>
      this.salesPoints.batchModifyStoreMobile({
        storeIds,
        mobile: this.phone(),
        businessType: this.category(),
      }),
    list: query => this.salesPoints.getServiceAndStoreMobileList(query),
    isSet: ({ mobile }) => mobile === this.phone(),
    refreshEvent: 'servicePhoneRefresh',
  });

  ngOnInit() {
    const storeId = this.begunWith();
    if (storeId) this.batch.storeIds.set([storeId]);
  }
}
