import { Component, computed, inject, input, signal } from '@angular/core';
import { doneWhenCounted } from '@api/batch-result';
import type { BatchResult } from '@api/device-kind.records';
import { WaterService } from '@api/water.service';
import { storeBatch } from '@ui/store-batch/store-batch';
import { StoreBatchFormComponent } from '@ui/store-batch/store-batch-form.component';
import { batchEnd } from './batch-end';
import { setKind } from './device-kind';

const KINDS = {
  water: { title: '触屏', section: '触屏管理密码', length: '6-8位', fits: /^\d{6,8}$/ },
  shower: { title: '管理', section: '管理密码', length: '8位', fits: /^\d{8}$/ },
};

/** Gives the devices of many stores a new admin password. */
@Component({
  selector: 'app-bat-set-password',
  imports: [StoreBatchFormComponent],
  template: `
    <app-store-batch-form [batch]="batch" [title]="'批量修改' + kind().title + '密码'">
      <section class="card">
        <header class="section-title">
          <h2>设置{{ kind().section }}</h2>
        </header>
        @for (field of fields; track field.label) {
          <label class="row">
            <span>{{ field.label }}</span>
            <input
              #input
              type="password"
              inputmode="numeric"
              autocomplete="new-password"
              maxlength="8"
              [placeholder]="'请输入' + kind().length + '数字'"
              [value]="field.value()"
              (input)="field.value.set(input.value)"
            />
          </label>
        }
      </section>
    </app-store-batch-form>
  `,
})
export class BatSetPasswordPage {
  private readonly client = inject(WaterService);
  private readonly end = batchEnd();

  readonly type = input('');
  readonly categoryType = input<string>();

  protected readonly kind = computed(() => KINDS[setKind(this.type())]);
  private readonly password = signal('');
  private readonly again = signal('');
  protected readonly fields = [
    { label: '修改密码', value: this.password },
    { label: '确认密码', value: this.again },
  ];

  protected readonly batch = storeBatch<BatchResult>({
    type: () => this.categoryType(),
    missing: '请选择营业点！',
    save: storeIds => {
      const password = this.password();
      return (
        this.wrong() || {
          busy: '批量设置中...',
          send: () =>
            this.client
              .batchSetDevicePassword({ storeIds, password }, setKind(this.type()))
              .pipe(doneWhenCounted),
          ...this.end('批量修改密码'),
        }
      );
    },
  });

  private wrong() {
    const { fits, length } = this.kind();
    if (!this.password()) return '请输入修改密码！';
    if (!fits.test(this.password())) return `请输入正确的${length}数字密码！`;
    if (!this.again()) return '请输入确认密码！';
    return this.again() === this.password() ? '' : '密码不一致，请重新输入！';
  }
}
