import { booleanAttribute, Component, computed, input, signal } from '@angular/core';
import type { TrendPeriod } from '@api/device-kind.records';
import { DataBuriedPointDirective } from '@ui/directives/data-buried-point.directive';
import { addIcons, IconComponent } from '@ui/icons/icon.component';
import { chevronDown } from 'ionicons/icons';
import { inUnit } from '../figures';

addIcons({ chevronDown });

const FOLDED_ROWS = 3;

/** The days or months of a trend, the latest first. */
@Component({
  selector: 'app-chart-time',
  imports: [DataBuriedPointDirective, IconComponent],
  template: `
    <table class="table">
      <tr>
        <th></th>
        <th>实际收入</th>
        @if (showsDevices()) {
          <th>运行设备</th>
        }
        <th>订单数</th>
      </tr>
      @for (row of rows(); track row.key) {
        <tr>
          <th>{{ row.key }}</th>
          <td>{{ inUnit(row.income, '元') }}</td>
          @if (showsDevices()) {
            <td>{{ row.runDevices }}</td>
          }
          <td>{{ row.runTimes }}</td>
        </tr>
      }
    </table>
    @if (rows().length) {
      <button
        type="button"
        class="link is-wide"
        [attr.aria-expanded]="open()"
        [appDataBuriedPoint]="reported()"
        (click)="open.set(!open())"
      >
        {{ open() ? '收起' : '展开更多' }}
        <app-icon class="icon is-minor" name="chevron-down" [class.is-up]="open()" />
      </button>
    }
  `,
  styles: `
    .icon {
      transition: rotate var(--fast);
      &.is-up {
        rotate: 180deg;
      }
    }
  `,
})
export class ChartTimeComponent {
  readonly chartList = input.required<TrendPeriod[]>();
  readonly showsDevices = input(true, { transform: booleanAttribute });
  readonly reported = input('');

  protected readonly inUnit = inUnit;
  protected readonly open = signal(false);
  protected readonly rows = computed(() => {
    const latestFirst = this.chartList().toReversed();
    return this.open() ? latestFirst : latestFirst.slice(0, FOLDED_ROWS);
  });
}
