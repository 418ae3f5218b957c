import { Component, computed, inject, input, output } from '@angular/core';
import { deviceStatusName, ModuleType } from '@api/device.constants';
import type { ListedShower } from '@api/shower.records';
import { ToastService } from '@core/toast.service';
import type { InStore } from '@devices/device-list/device-list';
import type { DeviceSelection } from '@devices/device-list/device-selection';
import { NavController } from '@ionic/angular';
import { CheckPermissionDirective } from '@ui/directives/check-permission.directive';
import { DataBuriedPointDirective } from '@ui/directives/data-buried-point.directive';
import { IconComponent } from '@ui/icons/icon.component';
import { ModuleTypePipe, OnlineStatusPipe } from '@ui/pipes/device.pipes';
import { MsFormatPipe } from '@ui/pipes/time.pipes';
import { isFree } from './free-water-batch';
import type { Suspicion } from './suspicion-sheet.component';

const { TYPE_BLE_NORDIC, TYPE_BLE_CYPRESS, TYPE_BLE } = ModuleType;
const BLUETOOTH_MODULES: number[] = [TYPE_BLE_NORDIC, TYPE_BLE_CYPRESS, TYPE_BLE];
const STRONG_MAGNET = 'E4';

/** A shower among the others of its store: a tap opens it, one on its mark or number ticks it while there is a choice. */
@Component({
  selector: 'app-device-item',
  imports: [
    CheckPermissionDirective,
    DataBuriedPointDirective,
    IconComponent,
    ModuleTypePipe,
    MsFormatPipe,
    OnlineStatusPipe,
  ],
  host: {
    class: 'entry device',
    role: 'link',
    tabindex: '0',
    '(click)': 'open()',
  },
  templateUrl: './shower-device-item.component.html',
  styles: `
    /* As large as a finger, around the mark in its column. */
    .mark {
      position: absolute;
      inset: 0 auto auto 0;
      display: grid;
      place-items: center;
      inline-size: var(--rail);
      block-size: var(--touch);
      color: var(--accent);
      &[aria-disabled='true'] {
        color: var(--off);
      }
      & ~ p .status::before {
        content: none;
      }
    }
    /* What is suspected goes below the name where both have no room. */
    .kind {
      display: flex;
      flex-wrap: wrap;
      gap: var(--s4) var(--s8);
    }
    .tag {
      display: inline-flex;
      align-items: center;
    }
  `,
})
export class ShowerDeviceItemComponent {
  private readonly nav = inject(NavController);
  private readonly toast = inject(ToastService);

  readonly info = input.required<InStore<ListedShower>>();
  readonly selection = input.required<DeviceSelection<InStore<ListedShower>>>();
  /** The operator asks why something is suspected of this shower. */
  readonly explain = output<Suspicion>();

  protected readonly isFree = computed(() => isFree(this.info()));
  protected readonly isBluetooth = computed(() => BLUETOOTH_MODULES.includes(this.info().moduleType));
  protected readonly suspicions = computed(() => {
    const { isFlowErr, isValveErr } = this.info();
    return [
      { part: 'flow', name: '出水故障', isThere: isFlowErr } as const,
      { part: 'valve', name: '阀体异常', isThere: isValveErr } as const,
    ].filter(({ isThere }) => isThere);
  });
  protected readonly status = computed(() => {
    const { status, errorCode } = this.info();
    if (status !== 'fault') return deviceStatusName(status);
    return `${errorCode === STRONG_MAGNET ? '强磁' : (errorCode ?? '')}故障`;
  });

  protected open() {
    this.nav.navigateForward(['/shower-home/device-detail', this.info().virtualId]);
  }

  protected tick(event: Event) {
    event.stopPropagation();
    this.selection().toggle(this.info());
  }

  protected explainOffline(event: Event) {
    event.stopPropagation();
    this.toast.showToast('离线时间超过30分钟');
  }
}
