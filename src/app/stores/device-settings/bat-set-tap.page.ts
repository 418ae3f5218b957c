import { Component, computed, inject, input, linkedSignal } from '@angular/core';
import { doneWhenCounted } from '@api/batch-result';
import type { BatchResult } from '@api/device-kind.records';
import { WaterService } from '@api/water.service';
import { StepperComponent } from '@ui/buttons/stepper.component';
import { storeBatch } from '@ui/store-batch/store-batch';
import { StoreBatchFormComponent } from '@ui/store-batch/store-batch-form.component';
import { batchEnd } from './batch-end';
import { setKind } from './device-kind';
import { stepped, TAP_VALUES, type TapValue, wrong } from './tap-value';

/** Sets one metering value on the taps of all devices of many stores. */
@Component({
  selector: 'app-bat-set-tap',
  imports: [StepperComponent, StoreBatchFormComponent],
  template: `
    @let value = shown();
    <app-store-batch-form [batch]="batch" [title]="value.title">
      <section class="card">
        <header class="section-title">
          <h2>{{ value.section }}</h2>
        </header>
        @for (tip of value.tips; track tip) {
          <p class="tip">{{ tip }}</p>
        }
        @if (value.lowest === undefined) {
          <label class="row">
            <span>{{ value.label }}</span>
            <input
              #field
              inputmode="numeric"
              placeholder="请输入"
              [attr.maxlength]="value.maxlength"
              [value]="typed()"
              (input)="typed.set(field.value)"
            />
            {{ value.unit }}
          </label>
        } @else {
          <div class="row">
            <span>{{ value.label }}</span>
            <app-stepper
              typing
              [label]="value.label"
              [value]="typed()"
              [maxlength]="value.maxlength"
              [lowest]="value.lowest"
              (step)="step($event)"
              (typed)="typed.set($event)"
            />
          </div>
        }
      </section>
    </app-store-batch-form>
  `,
  styles: `
    .tip {
      color: var(--ink-3);
      font-size: var(--note);
    }
  `,
})
export class BatSetTapPage {
  private readonly client = inject(WaterService);
  private readonly end = batchEnd();

  readonly what = input.required<TapValue['field']>();
  readonly type = input('');
  readonly categoryType = input<string>();

  protected readonly shown = computed(() => TAP_VALUES[this.what()]);
  protected readonly typed = linkedSignal(() => this.shown().initial);

  protected readonly batch = storeBatch<BatchResult>({
    type: () => this.categoryType(),
    missing: '请选择营业点！',
    save: storeIds => {
      const { field, title, staysMs } = this.shown();
      const value = Number(this.typed());
      return (
        wrong(this.shown(), this.typed()) || {
          busy: '批量设置中...',
          send: () =>
            this.client
              .batchSetDeviceTap({ storeIds, [field]: value }, setKind(this.type()))
              .pipe(doneWhenCounted),
          ...this.end(title, staysMs),
        }
      );
    },
  });

  protected step(step: 1 | -1) {
    this.typed.update(typed => stepped(this.shown(), typed, step));
  }
}
