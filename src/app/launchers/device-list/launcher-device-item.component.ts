/*
 * Draws one launcher as an entry of a list and opens its detail page when tapped. Everything shown
 * comes from the info input; the component keeps no state and loads nothing. The month's income is
 * divided by 100 for display, so 12345 appears as 123.45, and a missing income as 0. The duration
 * is left out unless it is above 0.
 */
import { Component, inject, input } from '@angular/core';
import type { ListedLauncher } from '@api/launcher.records';
import { NavController } from '@ionic/angular';
import { CheckPermissionDirective } from '@ui/directives/check-permission.directive';
import { IconComponent } from '@ui/icons/icon.component';
import { ModuleTypePipe, OnlineStatusPipe, Status2NamePipe } from '@ui/pipes/device.pipes';
import { MsFormatPipe } from '@ui/pipes/time.pipes';

/**
 * The one onlineStatus that gets the alarm colour; it is compared strictly, so it has to stay a
 * number.
 */
const LONG_OFFLINE = 3;

/** A launcher among the others of its store, and the liquids that it lacks. */
@Component({
  selector: 'app-device-item',
  imports: [
    CheckPermissionDirective,
    IconComponent,
    ModuleTypePipe,
    MsFormatPipe,
    OnlineStatusPipe,
    Status2NamePipe,
  ],
  host: {
    class: 'entry device',
    role: 'link',
    tabindex: '0',
    '(click)': 'open()',
  },
  template: `
    <p>
      <b>{{ info().no }}</b>
      @if (info().custom?.noLaundryDetergent) {
        <span class="tag is-danger">缺洗衣液</span>
      }
      @if (info().custom?.noDisinfectant) {
        <span class="tag is-danger">缺除菌液</span>
      }
      <span class="end">{{ info().moduleType | moduleType }}</span>
      <span [class.alarm]="info().onlineStatus === longOffline">{{
        info().onlineStatus | onlineStatus
      }}</span>
    </p>
    <p>
      {{ info().name }}
      <span class="status end" [class]="'is-' + info().status">{{ info().status | status2Name }}</span>
      <app-icon class="icon is-minor" name="chevronForward" />
    </p>
    <p>
      @if ((info().duration ?? 0) > 0) {
        持续{{ info().duration | msFormat: 'custom' }}
      }
      <span class="end" appCheckPermission="washingPartnerDeviceIncome">
        本月收<b class="money">{{ (info().incomeMonth ?? 0) / 100 }}</b
        >元
      </span>
    </p>
  `,
})
export class LauncherDeviceItemComponent {
  private readonly nav = inject(NavController);

  readonly info = input.required<ListedLauncher>();
  /**
   * A template sees only members of its component, so the constant needs a field.
   */
  protected readonly longOffline = LONG_OFFLINE;

  protected open() {
    // As an array element of its own, the id stays a single path segment, even with a slash in it.
    this.nav.navigateForward(['/launcher-home/device-detail', this.info().virtualId]);
  }
}
