/*
 * Puts filter boxes, a subject chooser and two checklists on one page and prints the latest report
 * as text. The handlers share `heard`, and a new report replaces the one before it. `open` says
 * which checklist is out, 'one' or 'many'; since it holds a single value, the two are not opened
 * together. Both checklists draw from the same entries and report to `choose`, which also closes
 * them.
 */
import { Component, signal } from '@angular/core';
import { ChecklistEntry } from '@ui/choosers/checklist';
import { FilterCheckedComponent } from '@ui/choosers/filter-checked.component';
import { FixMultipleSubjectComponent } from '@ui/choosers/fix-multiple-subject.component';
import { FilterBoxComponent } from '@ui/filter-box/filter-box.component';
import type { FilterBoxConfig, FilterResult } from '@ui/filter-box/filter-box.records';

@Component({
  selector: 'app-filter-gallery',
  imports: [FilterBoxComponent, FilterCheckedComponent, FixMultipleSubjectComponent],
  host: { style: 'display: contents' },
  template: `
    <div class="band"><app-filter-box [config]="devices" (optionsChange)="show($event)" /></div>
    <div class="band"><app-filter-box [config]="records" (optionsChange)="show($event)" /></div>
    <div class="band">
      <app-fix-multiple-subject (optionsCheckedChange)="heard.set($event.length + '个主体')" />
    </div>
    <div class="line">
      <button type="button" class="btn is-quiet" (click)="open.set('one')">单选清单</button>
      <button type="button" class="btn is-quiet" (click)="open.set('many')">多选清单</button>
    </div>
    <app-filter-checked
      isSingle
      [checkedList]="stores"
      [isShowCheckout]="open() === 'one'"
      (optionsCheckedChange)="choose($event)"
    />
    <app-filter-checked
      [checkedList]="stores"
      [isShowCheckout]="open() === 'many'"
      (optionsCheckedChange)="choose($event)"
    />
    <p class="card">{{ heard() }}</p>
  `,
})
export class FilterGalleryComponent {
  protected readonly heard = signal('');
  protected readonly open = signal('');
  /**
   * The ids are the positions in the array, so the first entry has id 0 and a check for a truthy
   * id would miss it.
   */
  protected readonly stores: ChecklistEntry[] = ['1号楼洗衣房', '2号楼洗衣房', '图书馆负一层洗衣房'].map(
    (name, id) => ({
      id,
      name,
    }),
  );
  protected readonly devices: FilterBoxConfig = {
    showSubject: true,
    isSubjectMultiple: true,
    showSalesPoint: true,
    isSalesPointMultiple: true,
    showKeepTime: true,
    customOptions: [
      {
        code: 'deviceTypeId',
        name: '选择机型',
        type: 1,
        isMultiple: true,
        list: ['波轮机', '10kg滚筒机', '大容量滚筒洗烘一体机'].map((name, code) => ({ code, name })),
      },
    ],
  };
  protected readonly records: FilterBoxConfig = {
    showSubject: true,
    showCouponOperator: true,
    operatorName: '创建人',
    showServiceType: true,
    showTimeRange: true,
  };

  protected show(result: FilterResult) {
    // The replacer swaps a value that has a code for its name: { code: 1, name: '10kg滚筒机' } prints
    // as "10kg滚筒机". The optional chaining lets null and undefined pass through instead of
    // throwing.
    this.heard.set(JSON.stringify(result, (key, value) => (value?.code === undefined ? value : value.name)));
  }

  protected choose(entries: ChecklistEntry[]) {
    this.open.set('');
    // No entries join to an empty text, so an empty choice reads as 不限.
    this.heard.set(entries.map(entry => entry.name).join('、') || '不限');
  }
}
