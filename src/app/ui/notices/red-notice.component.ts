import { Component, input } from '@angular/core';
import { IconComponent } from '../icons/icon.component';

/** One red line of warning. */
@Component({
  selector: 'app-red-notice',
  imports: [IconComponent],
  host: { class: 'notice is-danger' },
  template: `<app-icon class="icon" name="megaphoneOutline" /><span>{{ tipText() }}</span>`,
})
export class RedNoticeComponent {
  readonly tipText = input('');
}
