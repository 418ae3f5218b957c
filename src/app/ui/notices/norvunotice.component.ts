import { Component, input } from '@angular/core';
import { IconComponent } from '../icons/icon.component';

/** One line that must not be missed. */
@Component({
  selector: 'app-norvunotice',
  imports: [IconComponent],
  host: { class: 'notice' },
  template: `<app-icon class="icon" name="warningOutline" /><span>{{ noticeText() }}</span>`,
})
export class NorvunoticeComponent {
  readonly noticeText = input('');
}
