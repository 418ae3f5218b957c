/*
 * Shows three amounts as stars until the operator asks for them, and loads them at that moment.
 * The signal for being shown and the loaded value together decide the text: toggling loads first
 * and uncovers afterwards, and the computed figures follow. At the change of day, amounts that
 * stand open are covered and loaded again.
 */
import { Component, computed, inject, input, signal } from '@angular/core';
import type { DeviceKey } from '@api/device-kind.records';
import { WaterService } from '@api/water.service';
import { shortYuan } from '@devices/figures';
import { DataBuriedPointDirective } from '@ui/directives/data-buried-point.directive';
import { latest } from '@ui/flow/latest';
import { onNewDay } from '@ui/flow/on-new-day';
import { IconComponent } from '@ui/icons/icon.component';
import { FoldCardComponent } from './fold-card.component';

/** What a water machine has earned, hidden but for as long as the operator wants to see it. */
@Component({
  selector: 'app-machine-income',
  imports: [DataBuriedPointDirective, FoldCardComponent, IconComponent],
  template: `
    <app-fold-card title="收入统计">
      <button
        head
        type="button"
        [attr.aria-label]="shown() ? '隐藏收入' : '显示收入'"
        [appDataBuriedPoint]="shown() ? '饮水设备详情-隐藏收入统计' : '饮水设备详情-查看收入统计'"
        (click)="toggle()"
      >
        <app-icon class="icon" [name]="shown() ? 'eyeOutline' : 'eyeOffOutline'" />
      </button>
      <div class="figures">
        @for (figure of figures(); track figure.caption) {
          <p>
            <b>{{ figure.text }}</b>
            <span>{{ figure.caption }}</span>
          </p>
        }
      </div>
    </app-fold-card>
  `,
  styles: `
    :host {
      display: block;
    }
  `,
})
export class MachineIncomeComponent {
  private readonly client = inject(WaterService);

  readonly virtualId = input.required<string>();

  private readonly income = latest((device: DeviceKey) => this.client.getDeviceIncome(device));
  protected readonly shown = signal(false);
  /**
   * The captions stay while the amounts are hidden, so the layout keeps its three figures. Loaded
   * amounts are not read while hidden.
   */
  protected readonly figures = computed(() => {
    const income = this.shown() ? this.income.value() : undefined;
    return [
      { caption: '总收入（元）', amount: income?.total },
      { caption: '本月收入', amount: income?.month },
      { caption: '今日收入', amount: income?.today },
    ].map(({ caption, amount }) => ({ caption, text: income ? shortYuan(amount) : '***' }));
  });

  constructor() {
    // Yesterday's amount would stand there as today's.
    onNewDay(() => {
      if (!this.shown()) return;
      // Has to come before toggle(), which would otherwise just hide the amounts instead of
      // loading them.
      this.shown.set(false);
      void this.toggle();
    });
  }

  /**
   * Each uncovering loads anew. If the load yields nothing truthy, the stars remain.
   */
  protected async toggle() {
    if (this.shown()) this.shown.set(false);
    else if (await this.income.load({ virtualId: this.virtualId() })) this.shown.set(true);
  }
}
