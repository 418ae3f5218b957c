import { Component, input, signal } from '@angular/core';
import { DataBuriedPointDirective } from '@ui/directives/data-buried-point.directive';
import { IconComponent } from '@ui/icons/icon.component';
import { OnlineStatusPipe } from '@ui/pipes/device.pipes';
import { PopupCustomComponent } from '@ui/popups/popup-custom.component';

/** Whether a listed device is online. Behind "长时离线" stands a question mark that explains it. */
@Component({
  selector: 'app-online-status',
  imports: [DataBuriedPointDirective, IconComponent, OnlineStatusPipe, PopupCustomComponent],
  template: `
    @if (status() === 3) {
      <span class="alarm">{{ status() | onlineStatus }}</span>
      <button
        type="button"
        class="link alarm"
        aria-label="长时离线说明"
        [appDataBuriedPoint]="reported()"
        (click)="explain($event)"
      >
        <app-icon class="icon is-minor" name="helpCircleOutline" />
      </button>
      @if (explaining() !== undefined) {
        <!-- Without a name of its own it would report its taps as those on the device. -->
        <app-popup-custom
          appDataBuriedPoint
          [isShowPopup]="explaining()"
          (closePopupClick)="explaining.set(false)"
        >
          <p>长时离线：离线时间超过30分钟</p>
        </app-popup-custom>
      }
    } @else {
      <span>{{ status() | onlineStatus }}</span>
    }
  `,
  styles: `
    :host {
      display: contents;
      white-space: nowrap;
    }
    /* It takes no place in the row, which would move when it comes up. */
    app-popup-custom {
      position: absolute;
    }
  `,
})
export class OnlineStatusComponent {
  readonly status = input.required<number>();
  /** Reports taps on the question mark under this name. */
  readonly reported = input('');
  /** Undefined until somebody asks: in a long list, each sheet costs its share. */
  protected readonly explaining = signal<boolean | undefined>(undefined);

  /** The tap is not one on the device. */
  protected explain(event: Event) {
    event.stopPropagation();
    this.explaining.set(true);
  }
}
