/*
 * Renders one washer of a batch start as two lines: its number, store and the outcome of its
 * command, then its type, its module and whether it is online. What is shown derives from the
 * `item` input, through computed signals and a table that turns a status into text, colour and
 * icon. A new record from the parent therefore redraws the row without any call.
 */
import { Component, computed, inject, input } from '@angular/core';
import { hasBluetooth } from '@api/washer.constants';
import type { BatchStartDevice } from '@api/washer.records';
import { ToastService } from '@core/toast.service';
import { IconComponent, type IconName } from '@ui/icons/icon.component';
import { ModuleTypePipe } from '@ui/pipes/device.pipes';

interface Outcome {
  text: string;
  color: string;
  icon?: IconName;
}

/**
 * Named because two places have to agree on it: the table below and the condition for the
 * Bluetooth button.
 */
const FAILED = 2;
const OUTCOMES: Record<number, Outcome> = {
  1: { text: '指令下发成功', color: '#4542ce', icon: 'checkmark' },
  [FAILED]: { text: '指令下发失败', color: '#ff6258', icon: 'close' },
  3: { text: '指令下发中', color: '#333333' },
};

/** How the command to one washer of a batch went. */
@Component({
  selector: 'app-running-device-item',
  imports: [IconComponent, ModuleTypePipe],
  host: { class: 'entry' },
  template: `
    <p>
      <b>{{ item().no }}</b>({{ item().store }})
      <span class="hue end" [style.color]="outcome().color">
        @if (outcome().icon; as icon) {
          <app-icon class="icon is-minor" [name]="icon" />
        }
        {{ outcome().text }}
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

  /**
   * A status without an entry, say 0, falls back to 未知 in the colour of a pending command and has
   * no icon.
   */
  protected readonly outcome = computed(
    () => OUTCOMES[this.item().status] ?? { text: '未知', color: '#333333' },
  );
  /** Only what the platform calls offline is. */
  protected readonly isOffline = computed(() => [0, false].includes(this.item().online));
  /**
   * Both must hold. A command that has arrived (1) or is still under way (3) gives no button,
   * whatever the module.
   */
  protected readonly canUseBluetooth = computed(
    () => this.item().status === FAILED && hasBluetooth(this.item().moduleType),
  );
}
