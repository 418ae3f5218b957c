import { Component, input, model } from '@angular/core';
import { IonContent } from '@ionic/angular';
import { NorvubuttonComponent } from '@ui/buttons/norvubutton.component';
import { ToggleComponent } from '@ui/buttons/toggle.component';
import { LoadStateComponent } from '@ui/empty/load-state.component';
import { NavHeaderComponent } from '@ui/nav-header/nav-header.component';
import type { DeviceTimers, NewTimer } from './device-timers';

/**
 * The page of some timers of a device, with one switch for all of them. What the page puts inside shows while that is on;
 * an `app-red-notice` stands below the card.
 */
@Component({
  selector: 'app-timers-page',
  imports: [IonContent, LoadStateComponent, NavHeaderComponent, NorvubuttonComponent, ToggleComponent],
  template: `
    <app-nav-header [title]="title()" />
    <ion-content>
      <main class="page">
        @if (timers().list.state() !== 'ready') {
          <app-load-state [of]="timers().list" />
        } @else {
          <section class="card">
            <label class="row">
              <span>{{ switchName() }}</span>
              <app-toggle class="end" [value]="on()" (handleChange)="on.set(!on())" />
            </label>
            @if (on()) {
              <ng-content />
            }
          </section>
          <ng-content select="app-red-notice" />
          <app-norvubutton buttonText="保存" (clickFn)="timers().save(wanted())" />
        }
      </main>
    </ion-content>
  `,
  styles: ':host { display: contents; }',
})
export class TimersPageComponent {
  readonly title = input.required<string>();
  readonly switchName = input.required<string>();
  readonly timers = input.required<DeviceTimers>();
  readonly on = model.required<boolean>();
  /** The timers to save as they are set now, or what is wrong with them; none while the switch is off. */
  readonly wanted = input.required<NewTimer[] | string | undefined>();
}
