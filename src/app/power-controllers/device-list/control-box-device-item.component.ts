/*
 * Draws one controller of the list as an entry that leads to its details when clicked. Everything
 * shown comes from the `info` input, with the kind of module and the ports worked out from it. The
 * online state and a port's work status appear for 4G controllers, the latter unless the port has
 * long been unused.
 */
import { Component, computed, inject, input } from '@angular/core';
import type { ListedControlBox } from '@api/control-box.records';
import { ModuleType } from '@api/device.constants';
import { NavController } from '@ionic/angular';
import { CheckPermissionDirective } from '@ui/directives/check-permission.directive';
import { IconComponent } from '@ui/icons/icon.component';
import { OnlineStatusPipe, Status2NamePipe } from '@ui/pipes/device.pipes';
import { SincePipe } from '../since.pipe';

/** A power controller among the others of its store, with both of its ports. */
@Component({
  selector: 'app-device-item',
  imports: [CheckPermissionDirective, IconComponent, OnlineStatusPipe, SincePipe, Status2NamePipe],
  host: {
    class: 'entry device',
    role: 'link',
    tabindex: '0',
    '(click)': 'open()',
  },
  template: `
    <p>
      <b>{{ info().no }}</b>
      <span class="end">{{ is4G() ? '4G' : '蓝牙' }}</span>
      @if (is4G()) {
        <span>{{ info().onlineStatus | onlineStatus }}</span>
      }
    </p>
    <p>
      {{ info().name }}
      <span class="end"></span>
      <app-icon class="icon is-minor" name="chevronForward" />
    </p>
    @for (side of ports(); track side.name) {
      <p class="port">
        <span>{{ side.name }}</span>
        <b [class.alarm]="side.port.status === 'longNoUse'">{{ side.port.status | status2Name }}</b>
        @if (is4G() && side.port.status !== 'longNoUse') {
          <span>({{ side.port.workStatus | status2Name }})</span>
        }
        <small>{{ side.port | since }}</small>
      </p>
    }
    <p appCheckPermission="powerControllerDeviceIncome">
      <span class="end">
        本月收<b class="money">{{ (info().incomeMonth ?? 0) / 100 }}</b
        >元
      </span>
    </p>
  `,
  styles: `
    .port {
      flex-wrap: wrap;
      row-gap: 0;
    }
    small {
      flex-basis: 100%;
      color: var(--ink-2);
      font-size: var(--note);
    }
  `,
})
export class ControlBoxDeviceItemComponent {
  private readonly nav = inject(NavController);

  /**
   * The month's income arrives in hundredths and is divided by 100 in the template: 1250 shows as
   * 12.5, and a missing one as 0.
   */
  readonly info = input.required<ListedControlBox>();

  protected readonly is4G = computed(() => this.info().moduleType === ModuleType.TYPE_4G);
  /** One without a status says nothing. */
  protected readonly ports = computed(() => {
    // `subDevices` itself must be there, but either port in it may be missing. The names are given
    // before the filter runs, so a right port that is left alone still bears the right one's name
    // and doesn't move up to the left.
    const { left, right } = this.info().subDevices;
    return [
      { name: '左机', port: left },
      { name: '右机', port: right },
    ].filter(({ port }) => port?.status);
  });

  protected open() {
    this.nav.navigateForward(['/control-box-home/device-detail', this.info().virtualId]);
  }
}
