import { Component, input } from '@angular/core';
import type { Latest } from '../flow/latest';

/** Beside figures that stay unknown, or as old as they are, because their request failed: offers to ask again. */
@Component({
  selector: 'app-retry-link',
  template: `
    @if (of().missed()) {
      <button type="button" class="link" (click)="of().reload()">重新加载</button>
    }
  `,
  styles: `
    .link {
      margin-inline-start: var(--s12);
    }
  `,
})
export class RetryLinkComponent {
  readonly of = input.required<Pick<Latest<never, unknown>, 'missed' | 'reload'>>();
}
