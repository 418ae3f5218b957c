import { Component, computed, input } from '@angular/core';
import type { RankedDevice } from '@api/device-kind.records';
import { portStatusName } from '@api/device.constants';
import { inUnit } from '../figures';

/** What one device earned, and how often it ran. Some kinds count what was consumed, whatever it was paid with. */
@Component({
  selector: 'app-chart-device-item',
  host: { class: 'entry device' },
  template: `
    <p>
      <b>{{ devicesItem().deviceNo }}</b>
      @if (devicesItem().deviceBindedAt; as since) {
        <span class="end">{{ since }}投用</span>
      }
    </p>
    <p>
      <span>
        @for (port of ports(); track port.index) {
          {{ port.index === 1 ? '左机' : '右机' }}{{ portStatus(port.status) }}
        } @empty {
          {{ devicesItem().deviceCategoryName }}
          @if (devicesItem().isRemoved === 1) {
            <span class="removed">(已解绑)</span>
          }
        }
      </span>
      <span class="end">
        {{ devicesItem().payment === undefined ? '收入' : '消费额'
        }}<b class="money">{{ inUnit(devicesItem().incomeSum ?? devicesItem().payment, '元') }}</b
        >元
      </span>
    </p>
    <p>
      <span>运行{{ devicesItem().totalRuns || 0 }}次</span>
      <span class="end">日均{{ devicesItem().runsPerDay || 0 }}次</span>
    </p>
  `,
  styles: `
    .removed {
      color: var(--warn);
    }
  `,
})
export class ChartDeviceIncomeItemComponent {
  readonly devicesItem = input.required<RankedDevice>();

  protected readonly inUnit = inUnit;
  protected readonly portStatus = portStatusName;
  /** What the ports of a bound power controller do tells more than that it is one. */
  protected readonly ports = computed(() => {
    const { isRemoved, subDevice } = this.devicesItem();
    return isRemoved === 1 ? [] : (subDevice ?? []);
  });
}
