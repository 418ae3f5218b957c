import { Component, computed, input, model } from '@angular/core';
import type { MarketingFrequency } from '@api/marketing.records';
import { IconComponent } from '@ui/icons/icon.component';
import { YuanPipe } from '@ui/pipes/yuan.pipe';

const FOLDED_ROWS = 3;

/** How often each amount on offer was bought, and what came on top. */
@Component({
  selector: 'app-statistics-table',
  imports: [IconComponent, YuanPipe],
  template: `
    <table class="table">
      <tr>
        <th>选择</th>
        <th>购票次数 (次)</th>
        <th>购票金额 (元)</th>
      </tr>
      @for (tier of shown(); track tier.key) {
        <tr>
          <th>
            {{ tier.key }}
            @if (tier.giftAmount > 0) {
              <small class="alarm">(赠{{ tier.giftAmount | yuan }}元)</small>
            }
          </th>
          <td>{{ tier.orderNum }}次({{ tier.orderNumPercentage }}%)</td>
          <td>{{ tier.amount | yuan }}</td>
        </tr>
      }
    </table>
    <button type="button" class="link is-wide" (click)="isOpen.set(!isOpen())">
      {{ isOpen() ? '收起' : '展开更多' }}
      <app-icon class="icon is-minor" [name]="isOpen() ? 'chevronUp' : 'chevronDown'" />
    </button>
  `,
  styles: `
    small {
      display: block;
    }
  `,
})
export class StatisticsTableComponent {
  readonly tableList = input.required<MarketingFrequency['list']>();

  /** Kept by the page: the table goes while the rows of other days are on their way. */
  readonly isOpen = model(false);
  protected readonly shown = computed(() =>
    this.isOpen() ? this.tableList() : this.tableList().slice(0, FOLDED_ROWS),
  );
}
