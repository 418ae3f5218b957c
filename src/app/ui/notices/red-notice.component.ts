import { Component, input } from '@angular/core';
import { IonIcon } from '@ionic/angular';
import { addIcons } from 'ionicons';
import { alertCircleOutline } from 'ionicons/icons';

addIcons({ alertCircleOutline });

/** One red line of warning. */
@Component({
  selector: 'app-red-notice',
  imports: [IonIcon],
  host: { class: 'notice is-danger' },
  template: `<ion-icon class="icon" name="alert-circle-outline" /><span>{{ tipText() }}</span>`,
})
export class RedNoticeComponent {
  readonly tipText = input('');
}
