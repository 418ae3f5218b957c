import { Component, input } from '@angular/core';
import { warningOutline } from 'ionicons/icons';
import { addIcons, IconComponent } from '../icons/icon.component';

addIcons({ warningOutline });

/** One line that must not be missed. */
@Component({
  selector: 'app-norvunotice',
  imports: [IconComponent],
  host: { class: 'notice' },
  template: `<app-icon class="icon" name="warning-outline" /><span>{{ noticeText() }}</span>`,
})
export class NorvunoticeComponent {
  readonly noticeText = input('');
}
