import { Component, computed, inject, input } from '@angular/core';
import { hasBluetooth } from '@api/washer.constants';
import type { BatchStartDevice } from '@api/washer.records';
import { ToastService } from '@core/toast.service';
import { IconComponent } from '@ui/icons/icon.component';
import { ModuleTypePipe } from '@ui/pipes/device.pipes';
import { RunningStatusPipe } from './batch-status.pipes';

const SENT = 1;
const FAILED = 2;
const COLORS: Record<number, string> = { [SENT]: '#4542ce', [FAILED]: '#ff6258' };

/** How the command to one washer of a batch went. */
@Component({
  selector: 'app-running-device-item',
  imports: [IconComponent, ModuleTypePipe, RunningStatusPipe],
  host: { class: 'entry' },
  template: `
    <p>
      <b>{{ item().no }}</b>({{ item().store }})
      <span class="hue end" [style.color]="color()">
        @if (item().status === 2) {
          <app-icon class="icon is-minor" name="close" />
        } @else if (item().status === 1) {
          <app-icon class="icon is-minor" name="checkmark" />
        }
        {{ item().status | runningStatus }}
      </span>
    </p>
    <p>
      {{ item().deviceTypeName }} {{ item().moduleType | moduleType }} {{ isOffline() ? '离线' : '在线' }}
      @if (canUseBluetooth()) {
        <button type="button" class="link end" (click)="toast.showToast('敬请期待')">蓝牙启动</button>
      }
    </p>
  `,
  styles: `
    b {
      color: var(--ink);
      font-size: var(--title);
    }
    .hue::before {
      content: none;
    }
    .hue {
      display: inline-flex;
      align-items: center;
      gap: var(--s4);
    }
  `,
})
export class RunningDeviceItemComponent {
  protected readonly toast = inject(ToastService);

  readonly item = input.required<BatchStartDevice>();

  protected readonly color = computed(() => COLORS[this.item().status] ?? '#333333');
  /** Only what the platform calls offline is. */
  protected readonly isOffline = computed(() => [0, false].includes(this.item().online));
  protected readonly canUseBluetooth = computed(
    () => this.item().status === FAILED && hasBluetooth(this.item().moduleType),
  );
}
