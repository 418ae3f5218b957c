import { Component, input } from '@angular/core';
import { Name2pathPipe } from '@ui/pipes/text.pipes';

/** Heads whatever explains why the phone and a device did not come together. */
@Component({
  selector: 'app-link-failed',
  imports: [Name2pathPipe],
  template: `
    <img [src]="'ble_failed' | name2path" alt="" />
    <h2>{{ title() }}</h2>
    <ng-content />
  `,
  styles: `
    :host {
      display: grid;
      justify-items: center;
      gap: var(--s8);
      padding-block: var(--s12);
      text-align: center;
    }
    img {
      inline-size: 13rem;
    }
    h2 {
      font-size: var(--figure);
    }
  `,
})
export class LinkFailedComponent {
  readonly title = input('');
}
