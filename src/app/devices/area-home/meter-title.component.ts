/*
 * Draws the heading row of a panel: its title, a retry link, and at the end a button that moves
 * forward to the given route. It loads nothing itself: the retry link learns from `shown` what was
 * missed, and gets its reload from the home.
 */
import { Component, inject, input } from '@angular/core';
import { NavController } from '@ionic/angular';
import { DataBuriedPointDirective } from '@ui/directives/data-buried-point.directive';
import { RetryLinkComponent } from '@ui/empty/retry-link.component';
import type { Latest } from '@ui/flow/latest';
import { IconComponent } from '@ui/icons/icon.component';
import type { AreaHome } from './area-home';

/** The title of a panel, and at its end the way to the whole. */
@Component({
  selector: 'app-meter-title',
  imports: [DataBuriedPointDirective, IconComponent, RetryLinkComponent],
  host: { class: 'section-title' },
  template: `
    <h2>{{ title() }}</h2>
    <app-retry-link [of]="{ missed: shown().missed, reload: home().reloadMissed }" />
    <button
      type="button"
      class="link end"
      [appDataBuriedPoint]="reported()"
      (click)="nav.navigateForward(route())"
    >
      {{ link() }}<app-icon class="icon is-minor" name="chevronForward" />
    </button>
  `,
})
export class MeterTitleComponent {
  protected readonly nav = inject(NavController);

  readonly title = input.required<string>();
  /**
   * Its `reloadMissed` is handed on as a bare function, so it must not count on the home being its
   * `this`.
   */
  readonly home = input.required<AreaHome>();
  /** What the panel shows. */
  readonly shown = input.required<Pick<Latest<never, unknown>, 'missed'>>();
  readonly link = input.required<string>();
  readonly route = input.required<string>();
  /**
   * Goes to the directive as it comes: callers that want the home's naming wrap it in
   * `home().reported` first.
   */
  readonly reported = input('');
}
