import { Component } from '@angular/core';
import { IconComponent } from '@ui/icons/icon.component';

/** The picture of a bank card with what is to be said of it. */
@Component({
  selector: 'app-bank-banner',
  imports: [IconComponent],
  host: { class: 'card' },
  template: `<app-icon class="icon" name="cardOutline" /><b><ng-content /></b>`,
  styles: `
    :host {
      display: grid;
      justify-items: center;
      gap: var(--s12);
      padding-block: var(--s24);
      font-size: var(--title);
    }
    .icon {
      padding: var(--s16);
      border-radius: 50%;
      background: var(--ground);
      color: var(--ink-2);
    }
  `,
})
export class BankBannerComponent {}
