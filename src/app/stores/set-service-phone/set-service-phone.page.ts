/*
 * Edits the customer service number of one business and saves it for all the stores chosen. The
 * number starts from the query when one store is edited and otherwise empty, and the field writes
 * each keystroke back into the signal. On submitting, storeBatch gets a message or a request from
 * save; after a change servicePhoneRefresh is emitted, the event by which the list of numbers is
 * told to refresh.
 */
import { Component, computed, inject, input, linkedSignal } from '@angular/core';
import { SalesPointsService } from '@api/sales-points.service';
import { EventsBusService } from '@core/events-bus.service';
import { leavePage } from '@ui/flow/leave-page';
import { InfoRowComponent } from '@ui/rows/info-row.component';
import { storeBatch } from '@ui/store-batch/store-batch';
import { StoreBatchFormComponent } from '@ui/store-batch/store-batch-form.component';
import { categoryName } from '../parts/businesses';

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
export class SetServicePhonePage {
  private readonly salesPoints = inject(SalesPointsService);
  private readonly events = inject(EventsBusService);
  private readonly leave = leavePage();

  readonly category = input.required<string>();
  /** "edit" begins with the store of the query. */
  readonly type = input<string>();
  readonly storeId = input<string>();
  readonly mobile = input<string>();

  protected readonly categoryName = computed(() => categoryName(this.category()));
  /**
   * Follows the query but can be typed over; a change of type or mobile replaces what was typed. A
   * mobile that comes with a type other than "edit" is ignored.
   */
  protected readonly phone = linkedSignal(() => (this.type() === 'edit' && this.mobile()) || '');

  protected readonly batch = storeBatch({
    type: this.category,
    // Only "edit" brings a store along; otherwise the choice begins empty.
    first: () => (this.type() === 'edit' ? this.storeId() : undefined),
    missing: '请选择营业点',
    save: storeIds => {
      // Number and category are read once, when save is called, so send works with the very values
      // that were checked.
      const request = { storeIds, mobile: this.phone(), businessType: this.category() };
      // Emptiness is the only check of the number made here: its form isn't looked at, and a
      // single space passes.
      if (!request.mobile) return '客服号码不能为空！';
      return {
        busy: '设置中,请稍后...',
        send: () => this.salesPoints.batchModifyStoreMobile(request),
        changed: () => this.events.$emit('servicePhoneRefresh'),
        said: () => '批量设置成功',
        done: () => this.leave(),
      };
    },
  });
}
