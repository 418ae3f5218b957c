import { Component, input } from '@angular/core';

/** One price of a group: what is sold, how much of it, and the price, which is put inside. */
@Component({
  selector: 'app-price-line',
  template: `
    <span>{{ name() }}</span>
    <small>{{ note() }}</small>
    <b><ng-content /></b>
  `,
  styles: `
    :host {
      display: flex;
      align-items: baseline;
      gap: var(--s12);
      padding-block: var(--s4);
    }
    span {
      color: var(--ink-2);
    }
    small {
      color: var(--ink-3);
      font-size: var(--note);
    }
    b {
      margin-inline-start: auto;
      font-weight: 400;
      text-align: end;
    }
  `,
})
export class PriceLineComponent {
  readonly name = input('');
  readonly note = input('');
}
