import { Component, computed, input } from '@angular/core';
import type { DeviceIncome } from '@api/device-kind.records';
import type { Reply } from '@core/request.service';
import { IonSpinner } from '@ionic/angular';
import { DataBuriedPointDirective } from '@ui/directives/data-buried-point.directive';
import { latest } from '@ui/flow/latest';
import { onNewDay } from '@ui/flow/on-new-day';
import { IconComponent } from '@ui/icons/icon.component';
import { shortYuan } from '../figures';

export type AskIncome = () => Reply<DeviceIncome>;

/** What a device has earned, hidden until somebody asks for it: others may look over the operator's shoulder. */
@Component({
  selector: 'app-device-income',
  imports: [DataBuriedPointDirective, IconComponent, IonSpinner],
  host: { class: 'card' },
  template: `
    <header class="section-title">
      <h2>{{ title() }}</h2>
      @if (income.state() === 'loading') {
        <ion-spinner class="icon" />
      } @else if (!income.value() || income.missed()) {
        <button type="button" aria-label="显示收入" [appDataBuriedPoint]="reported()" (click)="income.load()">
          <app-icon class="icon" name="eyeOffOutline" />
        </button>
      }
    </header>
    <div class="figures">
      @for (figure of figures(); track figure.caption) {
        <p>
          <b>{{ figure.text }}</b>
          <span>{{ figure.caption }}</span>
        </p>
      }
    </div>
  `,
})
export class DeviceIncomeComponent {
  readonly ask = input.required<AskIncome>();
  readonly title = input('收入统计');
  /** Under the three figures: all income, this month's, today's. */
  readonly captions = input(['总收入', '本月收入', '今日收入']);
  /** Reports the look at the income under this name. */
  readonly reported = input('');

  protected readonly income = latest<void, DeviceIncome>(_ => this.ask()());
  protected readonly figures = computed(() => {
    const income = this.income.value();
    const amounts = [income?.total, income?.month, income?.today];
    return this.captions().map((caption, index) => ({
      caption,
      text: income ? shortYuan(amounts[index]) : '***',
    }));
  });

  constructor() {
    onNewDay(() => this.income.renew());
  }
}
