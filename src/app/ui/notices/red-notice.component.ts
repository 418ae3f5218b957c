import { Component, input } from '@angular/core';
import { megaphoneOutline } from 'ionicons/icons';
import { addIcons, IconComponent } from '../icons/icon.component';

addIcons({ megaphoneOutline });

/** One red line of warning. */
@Component({
  selector: 'app-red-notice',
  imports: [IconComponent],
  host: { class: 'notice is-danger' },
  template: `<app-icon class="icon" name="megaphone-outline" /><span>{{ tipText() }}</span>`,
})
export class RedNoticeComponent {
  readonly tipText = input('');
}
