import { Component } from '@angular/core';
import { addIcons, IconComponent } from '@ui/icons/icon.component';
import { chevronForward } from 'ionicons/icons';

addIcons({ chevronForward });

/** One record of a list, with what it is at the left and, marked with `end`, its amount and time at the right. */
@Component({
  selector: 'app-record-card',
  imports: [IconComponent],
  host: { class: 'card', role: 'button', tabindex: '0', '(keydown.enter)': 'press($event)' },
  template: `
    <div><ng-content /></div>
    <div class="end"><ng-content select="[end]" /></div>
    <app-icon class="icon is-minor hint" name="chevron-forward" />
  `,
  styles: `
    :host {
      display: flex;
      align-items: center;
      gap: var(--s8);
      padding-block: var(--s12);
    }
    div {
      display: grid;
      gap: var(--s4);
      overflow-wrap: anywhere;
    }
    .end {
      flex: none;
      justify-items: end;
    }
  `,
})
export class RecordCardComponent {
  protected press(key: Event) {
    (key.currentTarget as HTMLElement).click();
  }
}
