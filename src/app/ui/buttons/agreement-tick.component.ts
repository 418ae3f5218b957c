import { Component, inject, input, model } from '@angular/core';
import { InAppBrowserService } from '@core/in-app-browser.service';
import { SquareCheckboxComponent } from './square-checkbox.component';

/** A document that the operator can read, and the tick that accepts it. */
@Component({
  selector: 'app-agreement-tick',
  imports: [SquareCheckboxComponent],
  host: { class: 'line' },
  template: `
    <app-square-checkbox [checked]="agreed()" (change)="agreed.set(!$event)" />
    <span (click)="agreed.set(!agreed())">{{ words() }}</span>
    <button type="button" class="link" (click)="browser.createBrowser(url())">{{ name() }}</button>
  `,
  styles: `
    /* On a narrow phone the document gets a line of its own. */
    :host {
      flex-wrap: wrap;
    }
    span {
      white-space: nowrap;
    }
  `,
})
export class AgreementTickComponent {
  protected readonly browser = inject(InAppBrowserService);

  readonly agreed = model(false);
  readonly words = input('我已阅读');
  /** The name of the document, and its address. */
  readonly name = input.required<string>();
  readonly url = input.required<string>();
}
