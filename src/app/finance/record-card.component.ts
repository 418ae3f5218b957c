import { Component, ViewEncapsulation } from '@angular/core';
import { IconComponent } from '@ui/icons/icon.component';

/** One record of a list, with what it is at the left and, marked with `end`, its amount and time at the right. What matters less stands in `small`. */
@Component({
  selector: 'app-record-card',
  imports: [IconComponent],
  host: { class: 'card', role: 'button', tabindex: '0' },
  template: `
    <div><ng-content /></div>
    <div class="end"><ng-content select="[end]" /></div>
    <app-icon class="icon is-minor hint" name="chevronForward" />
  `,
  encapsulation: ViewEncapsulation.None,
  styles: `
    app-record-card.card {
      display: flex;
      align-items: center;
      gap: var(--s8);
      padding-block: var(--s12);
    }
    app-record-card > div {
      display: grid;
      gap: var(--s4);
      overflow-wrap: anywhere;
    }
    /* Beside a long number there is still room for what it belongs to. */
    app-record-card > .end {
      flex: none;
      max-inline-size: 50%;
      justify-items: end;
      text-align: end;
    }
    app-record-card small {
      color: var(--ink-2);
      font-size: var(--note);
    }
  `,
})
export class RecordCardComponent {}
