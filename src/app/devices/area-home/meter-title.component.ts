import { Component, input } from '@angular/core';
import { RouterLink } from '@angular/router';
import { DataBuriedPointDirective } from '@ui/directives/data-buried-point.directive';
import { RetryLinkComponent } from '@ui/empty/retry-link.component';
import type { Latest } from '@ui/flow/latest';
import { IconComponent } from '@ui/icons/icon.component';
import type { AreaHome } from './area-home';

/** The title of a panel, and at its end the way to the whole. */
@Component({
  selector: 'app-meter-title',
  imports: [DataBuriedPointDirective, IconComponent, RetryLinkComponent, RouterLink],
  host: { class: 'section-title' },
  template: `
    <h2>{{ title() }}</h2>
    <app-retry-link [of]="{ missed: shown().missed, reload: home().reloadMissed }" />
    <a class="link end" [routerLink]="route()" [appDataBuriedPoint]="reported()">
      {{ link() }}<app-icon class="icon is-minor" name="chevronForward" />
    </a>
  `,
})
export class MeterTitleComponent {
  readonly title = input.required<string>();
  readonly home = input.required<AreaHome>();
  /** What the panel shows. */
  readonly shown = input.required<Pick<Latest<never, unknown>, 'missed'>>();
  readonly link = input.required<string>();
  readonly route = input.required<string>();
  readonly reported = input('');
}
