import { Component, inject, input, signal } from '@angular/core';
import { SalesPointsService } from '@api/sales-points.service';
import { leavePage } from '@ui/flow/leave-page';
import { PickerService } from '@ui/pickers/picker.service';
import { InfoRowComponent } from '@ui/rows/info-row.component';
import { storeBatch } from '@ui/store-batch/store-batch';
import { leaveRefused } from '@ui/store-batch/leave-refused';
import { StoreBatchFormComponent } from '@ui/store-batch/store-batch-form.component';

/** Puts many stores in one place on the map. */
@Component({
  selector: 'app-bat-set-location',
  imports: [InfoRowComponent, StoreBatchFormComponent],
  template: `
    <app-store-batch-form [batch]="batch" title="批量修改营业点定位">
      <section class="card">
        <header class="section-title"><h2>设置营业点定位</h2></header>
        <app-info-row label="营业点定位" value="获取定位" opens (click)="getLocation()" />
        <div class="row">
          @for (field of fields; track field.label) {
            <label>
              {{ field.label }}
              <input
                #input
                inputmode="decimal"
                placeholder="请输入"
                [value]="field.value()"
                (input)="field.value.set(input.value)"
              />
            </label>
          }
        </div>
      </section>
    </app-store-batch-form>
  `,
  styles: `
    label {
      flex: 1;
      display: flex;
      align-items: center;
      min-inline-size: 0;
      color: var(--ink-2);
    }
    input {
      flex: 1;
      color: var(--ink);
      min-inline-size: 0;
      text-align: start;
    }
  `,
})
export class BatSetLocationPage {
  private readonly client = inject(SalesPointsService);
  private readonly pickers = inject(PickerService);
  private readonly leave = leavePage();
  private readonly leaveRefused = leaveRefused();

  readonly categoryType = input<string>();

  private readonly lng = signal('');
  private readonly lat = signal('');
  protected readonly fields = [
    { label: '经度：', value: this.lng },
    { label: '纬度：', value: this.lat },
  ];

  protected readonly batch = storeBatch({
    type: () => this.categoryType(),
    missing: '请选择营业点！',
    save: storeIds => {
      const [lng, lat] = [this.lng(), this.lat()];
      if (!lng) return '请输入经度！';
      if (!lat) return '请输入纬度！';
      return {
        busy: '批量设置中...',
        send: () => this.client.updateStorePosition({ storeIds, coordinate: [lng, lat] }),
        said: () => '批量修改营业点成功',
        done: () => this.leave(),
        failed: this.leaveRefused('批量修改营业点失败'),
      };
    },
  });

  protected async getLocation() {
    const place = await this.pickers.pickLocation();
    if (!place?.lng || !place.lat) return;
    this.lng.set(place.lng);
    this.lat.set(place.lat);
  }
}
